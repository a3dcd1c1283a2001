#pragma once
#include <array>
#include <map>
#include <optional>
#include <vector>

#include "engine/core/Action.h"
#include "engine/draw/Drawable.h"
#include "engine/math/Easing.h"
#include "engine/tween/Tween.h"

class FXGainTxt;

/// Gains that fly to the counter that receives them: small items appear where something was won, spread out, and shrink
/// into the counter one after the other, which pulses at each; the amount rises beside them.
///
///     FXGains::StartFXGain({.type = FXGains::TypeGain::JETON, .nb = 5, .from = coffre, .to = icone, .cnt = 5});
///
/// It lives on the object that outlasts every view, and so do its flights.
class FXGains : public Component {
    COMPONENT(FXGains)
public:
    enum class TypeGain { GOLD, BOUCLIER, JETON, GOLD3D, TIRELIRE, BILLE1, BILLE2, BILLE3, BILLE4 };

    static constexpr float BY_DEFAULT = -1;

    /// One flight. Seconds, and units of the world.
    struct ParamFX {
        int idx = 0;  ///< handed to whoever chained several flights
        TypeGain type = TypeGain::GOLD;
        int nb = 0;   ///< items; without any only the amount shows, and nobody is told of an end
        Vec2 from;
        Ref<SceneObject> to;  ///< where it is when an item leaves counts
        Vec2 toPos{};         ///< instead, when there is no TO

        // Spreading out

        bool ecarteAvantDestination = true;
        Vec2 decalageEcartement{};  ///< from FROM to the middle of the spread
        float amplitude = BY_DEFAULT;
        float dureeEcartement = 1;
        float itemStartScale = BY_DEFAULT;  ///< items are 4 units large, like the counters' icons; by default as large as TO

        // Flying

        float delaiDepartMin = BY_DEFAULT, delaiDepartMax = BY_DEFAULT;  ///< times the item's number
        float vitesse = BY_DEFAULT;
        float delaiScaleFin = BY_DEFAULT;  ///< how long it shrinks before it arrives
        Easing easeScaleFin = Easing::InBack;
        bool scaleOnHit = true;
        float scaleOnHitRatio = BY_DEFAULT;
        bool hasFxSon = true;

        // The amount

        int cnt = 0;  ///< 0: not shown
        std::string NbFormat{};  ///< around it: "{nb} !"
        bool showCountOnStart = true, showCountOnHit = false;  ///< where the items spread; where the first one lands
        float durationTextY = 3, posYText = 0.5f, scaleTxt = 1;

        std::optional<SortingLayer> sortingLayer{};  ///< of the items; the amount stands one higher
        int sortingOrder = -1;

        Action<> OnStepComplete{};  ///< an item has landed
        Action<> onComplete{};      ///< all have

        // While it runs

        bool waitForContinue = false;  ///< items hold where they have spread
        int arrives = 0;
    };
    using Vol = std::shared_ptr<ParamFX>;

    static void StartFXGain(ParamFX param);
    static void RangerNombres();  ///< amounts that still stand above the screen make room

    /// Up to five flights that spread side by side. With a delay of 0 or more each leaves so long after the one before has
    /// landed; otherwise all at once.
    static void StartFXMultiple(std::vector<ParamFX> listeFx, Vec2 positionDepart = {}, float delaiEntreFx = -1,
                                Action<int> onFxComplete = {}, Action<> onCompleteAll = {});

    /// Balls of the first four levels. Callbacks get the level, from 0.
    struct ParamMultibilles {
        std::array<int, 4> nbBilles{};
        Vec2 positionDepart{};
        std::vector<Ref<SceneObject>> positionArrivee{};  ///< one a level
        Ref<SceneObject> positionArriveeGlobal{};         ///< for the levels beyond that list
        SortingLayer sortingLayer = SortingLayer::SurFX;
        int sortingOrder = 3;
        bool scaleOnHit = false;
        float itemScale = 0.11f;
        float durationTextY = 3;
        float delaiEntreFx = 1;
        int maxItems = 50;  ///< the amount still tells them all
        bool showCountOnStart = false, showCountOnHit = true;
        Action<int> onStepComplete{}, onFxComplete{};
        Action<> onCompleteAll{};
    };
    static void StartFXMultibilles(const ParamMultibilles& param);

    // For the items

    /// The scale at which a target rests, also while it pulses.
    static float TailleAuRepos(SceneObject& cible);
    static void Pulser(SceneObject& cible, float repos, float ratio);
    static void Atterrir(ParamFX& vol, int id, const Vec3& ou);

private:
    struct Chaine;
    struct Pulsation {
        Ref<SceneObject> cible;
        float repos;
        Tween tween;
    };

    static FXGains& Instance();
    static void Lancer(const Vol& vol);
    static void AfficherNombre(const ParamFX& param, const Vec3& ou);
    Task<> Enchainer(std::shared_ptr<Chaine> chaine, size_t fini);

    std::vector<Pulsation> pulsations;
    std::map<TypeGain, Ref<FXGainTxt>> nombres;  ///< the last amount of each kind: the next one does not stand on it
};
