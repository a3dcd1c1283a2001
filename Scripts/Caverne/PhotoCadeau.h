#pragma once
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class SpriteRenderer;
class Texture;

/// The photo of a gift, which fades in for a waiting picture.
class PhotoCadeau : public AsyncBehaviour {
    COMPONENT(PhotoCadeau)
public:
    void Montrer(const std::string& url);  ///< one that it shows already stays
    void Attendre();                       ///< which one is not known yet
    void Oublier();                        ///< none, and none on its way

    void Destroyed() override { Oublier(); }

private:
    void Recevoir(Shared<Texture> texture);

    Ref<SpriteRenderer> photo, attente;
    bool gagnant = false;  ///< a winner's: these load apart from those of the cave
    std::string url_;
};
