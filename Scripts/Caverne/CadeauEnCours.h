#pragma once
#include <memory>
#include <vector>

#include "Scripts/Caverne/EcranTresor.h"

class AnimCleOffre;
class Animator;
class BoiteCleCaverne;
class BoutonSprite;
class BulleCochonChoix;
class MonterDescendre2;
class ParticleSystem;
class PhotoCadeau;
class SRMovieClip;
class Waypoints;
enum class ResultatAvanceCadeau;
struct ModelCadeauCaverne;

/// A gift on its way to the player: unlocked, wrapped, carried by the mascot from lock to lock, driven away, delivered.
/// SCENES tells what stands on the screen in each state and what the common button leads to. How far the gift is the
/// server tells: after each reply the gift is read anew.
class CadeauEnCours : public EcranTresor {
    COMPONENT(CadeauEnCours)
public:
    CadeauEnCours() { animeRepos = AnimeCochon::BoiteIddle; }
    void Init(int position, bool forceDeblocage);  ///< FORCEDEBLOCAGE: unlocked just now
    void StartAnim();                              ///< the screen is uncovered
    void OnResize() { PlacerInfo(); }
    void Cancel();                                 ///< it closes

    void Destroyed() override { envoi_.reset(); }  // its memory may outlive it

    int positionCadeau = 0;

protected:
    OptionsParole Parole() const override;
    void Regarder(bool droite) override;

private:
    enum class Etat {
        Decouverte, Emballage, Emballe, Prise, Pret, Course, AvecCle, SansCle, Collections, CleEnvoyee, EtapeFinie, Victoire, Gagne
    };
    struct Scene;
    static const Scene SCENES[];
    void Entrer(Etat etat);
    std::shared_ptr<ModelCadeauCaverne> Cadeau() const;

    // Wrapping

    Task<> Decouvrir();
    Task<> EmballerCadeau();
    Task<> PrendreCadeau();
    void Fumer(const Vec3& sol, float echelle);  ///< puffs on both sides of what lands there

    // From lock to lock

    Task<> Courir();
    void CourirEtape();
    Task<> RunCochon(int etape, int etapeFinal);
    void MajBoites(bool afficheFleche);
    Task<> OnNextAction(bool afficheDirectBulle);
    void StartSequence();

    // A key

    void OnInsertKey();
    void AfficherCollections();
    void ActionUseKey(int typeCle, int modeleCle, const Vec3& depart, float echelle);
    Task<> AnimationInsertKey(int typeCle, int modeleCle, Vec3 depart, float echelle);
    void OnCompleteAvanceCadeau(ResultatAvanceCadeau resultat);
    Task<> Refuser();
    Task<> FinDesVols();

    // Won, and delivered

    Task<> GainCadeau();
    void GestionCadeauGagne();

    // The information pop-up

    void AfficherInfoCadeau();
    void PlacerInfo();  ///< its button keeps its place on the screen, also near the gift

    Etat etat_ = Etat::Decouverte;
    int etapeActu = 0;         ///< the type of keys that the lock beside the mascot takes
    bool isZoomed = false;     ///< near the gift
    int finAnimInsertKey = 0;  ///< keys in the air
    CancelSource tokenAffichageBulle;
    std::vector<Ref<AnimCleOffre>> listeAnimCle;
    Action<> ActionCloseAvant;
    std::unique_ptr<CouvreEcran> envoi_;

    // Its parts

    std::vector<Ref<PhotoCadeau>> photos;
    Ref<BoutonSprite> btnInfo;
    std::vector<Ref<BoiteCleCaverne>> boitesCle;  ///< by type of key
    Ref<SRMovieClip> animPoufBoite;
    Ref<SceneObject> parentTitre, trompettes;
    std::vector<Ref<Text>> nomsCadeau;  ///< wherever its name stands
    Ref<SceneObject> colonne, trKDO;
    Ref<SpriteRenderer> glowKDO;
    Ref<MonterDescendre2> animKDO;
    Ref<SceneObject> parentStart;
    Ref<Text> txtStart, txtCamion, titreGagne;
    Ref<SceneObject> trBoite;
    Ref<SpriteRenderer> spBoite;
    Ref<SRMovieClip> animBoite;
    Ref<Text> txtNomKdoBoite;
    Ref<SceneObject> parentSmokes;
    std::vector<Ref<SRMovieClip>> animSmokeBoite;
    Ref<SRMovieClip> animSmokeCamion;
    Ref<ParticleSystem> plumes;
    Ref<SceneObject> parentCochon;
    Ref<CochonCoinPusher> cochon, cochonGagne;
    Ref<SceneObject> trCamion, cochonCamion, flecheCamion, confettiCamion;
    Ref<Animator> animDepartCamion;
    Ref<SpriteRenderer> renderBlanc;
    std::vector<Ref<Waypoints>> trajetEtapes;  ///< to each lock, and to the truck
    Ref<SceneObject> parentGagne;
    Ref<BulleCochonChoix> _bulleCochonChoix;
    Ref<SpriteRenderer> overlayGagne;
    Ref<SceneObject> posBulleGagne;

    Vec2 posInitKDO, posBoiteKDO, offsetKDO{0, 1.4f};
    Vec2 positionDebutBoite, positionArriveBoite, positionBoiteCochon;
    Vec2 positionDepartCochon, positionMilieuCochon, positionArriveCochon, positionCochonJump;
    static constexpr Vec2 CADRAGE_ZOOM{-3.85f, 1.85f};  ///< height and scale of the scene, near the gift
    float scaleCle = 0.3f;
    static constexpr float HAUTEUR_INFO = 2.9f;
    float offsetXBtnInfo = 0.5f;
};
