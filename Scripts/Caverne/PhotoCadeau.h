#pragma once
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class SpriteRenderer;
class Texture;

/// The photo of a gift of the cave, which fades in for a waiting picture.
class PhotoCadeau : public AsyncBehaviour {
    COMPONENT(PhotoCadeau)
public:
    void Montrer(const std::string& url);  ///< one that it shows already stays

    void Destroyed() override { Oublier(); }

private:
    void Recevoir(Shared<Texture> texture);
    void Oublier();

    Ref<SpriteRenderer> photo, attente;
    std::string url_;
};
