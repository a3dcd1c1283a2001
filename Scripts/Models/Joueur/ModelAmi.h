#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class Json;
class Sprite;
class Texture;

/// What is known of a player.
struct InfosAmi {
    int no_joueur = 0;  ///< 0 when he does not play this game
    int no_base = 0;
    int ugc_id = 0;       ///< his profile; 0: none
    int ugc_version = 0;  ///< of its photo; 0: none
    std::string ugc_pseudo;
    std::string fake_img;  ///< an address, or the name of one of the server's faces
    std::string fake_nom;
    bool joueAuJeu = false;
    std::string isoPays;
    int nbLikes = 0;
    int grade = 0;
    std::string genre;  ///< "m", "f" or another
    int Rang = 0;
};

/// Another player as this one sees him: a friend, an entry of the ranking, an attacker. He has a profile of his own, with
/// a photo and a name, or generated ones.
class ModelAmi : public InfosAmi, public std::enable_shared_from_this<ModelAmi> {
public:
    ModelAmi() = default;
    explicit ModelAmi(const InfosAmi& infos) : InfosAmi(infos) {}

    /// A list of ten values: what is known of friends. None when it is shorter.
    static std::shared_ptr<ModelAmi> FromUGCInfos(const Json& liste);
    /// The same with a generated name and picture behind them; a shorter list changes nothing.
    void SetInfosFromListe(const Json& liste);

    bool IsMoi() const;
    std::string GetTexteGrade() const;
    std::string GetNom() const;  ///< as screens show it

    using OnSprite = Action<Shared<Sprite>>;
    /// Tells each once what it asks for, at once when it is known. Who has no photo gets a picture all the same, a country
    /// without a flag none. For records that are shared.
    void LoadInfos(const OnSprite& onCompleteImage, const Action<std::string>& onCompleteNom, const OnSprite& onCompleteFlag);

    virtual ~ModelAmi() = default;

private:
    bool IsGenere() const;  ///< has no photo of his own
    void LoadImage(const OnSprite& onComplete);
    void ChargerFakeImage();
    void OnPhoto(Shared<Texture> texture);
    void OnFakeImage(Shared<Texture> texture);
    void Montrer(Shared<Sprite> sprite);

    Shared<Sprite> image;
    std::vector<OnSprite> onCompleteLoadingImg;  ///< who waits for it
};
