#pragma once
#include <string>
#include <string_view>

#include "Scripts/Models/InfosMonde.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class Font;
class LocalizableText;
class SpriteRenderer;
class Texture;

/// A row to choose a place: a country with its flag, a region, a city, or "where I am". It loads its flag, and searches a
/// font that can write its name, only while it is on the screen; so its object must have a sprite.
class ItemListePaysRegionVille : public AsyncBehaviour {
    COMPONENT(ItemListePaysRegionVille)
public:
    float Offset = 0.25f;  ///< from the start of the list to the first row
    float Size = 0.5f;     ///< its height

    void InitPays(const Pays& infoPays, const Action<std::string>& onClick);
    /// FONT: one that can write the name; none: it is searched.
    void InitRegion(const Region& infoRegion, const Shared<Font>& font, const Action<std::string, std::string>& onClick);
    void InitVille(const Ville& infoVille, const Shared<Font>& font, const Action<std::string, std::string, int>& onClick);
    void InitLocalisation(const std::string& txt, const Action<>& onClick);

    bool Contains(std::string_view str) const;  ///< its name, whatever the case and accents; always, without a place
    std::string IsoPays() const;                ///< in capitals

    void SeenChanged(bool seen) override;

private:
    void Init(const Pays& lieu, const Shared<Font>& font, const Action<>& onClick);
    Task<> ChercherPolice(CancelToken token);
    void MontrerDrapeau(Shared<Texture> texture);

    Ref<LocalizableText> Texte;
    Ref<SpriteRenderer> icone;  ///< the flag
    Ref<BoutonSprite> bouton;
    Ref<SceneObject> icoLoc, icoPays;

    Pays infosPays;
    std::string urlFlag;                         ///< none: no flag, or it has come
    bool TextIsInit = true;                      ///< its name stands there in a font that can write it
    CancelSource tokenSRC;
};
