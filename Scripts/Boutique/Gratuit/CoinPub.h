#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/math/Vector.h"

class BoutonSprite;
class CommunCoinGratuit;
class InfoJetonsTimer;
class SRMovieClip;
class SortingGroup;
class Sprite;
class SpriteProgressBar;
class SpriteRenderer;
class Text;

/// What a step of the ladder brings: a ticket, whose stub is torn off when the video was watched.
class TicketCoinPub : public AsyncBehaviour {
    COMPONENT(TicketCoinPub)
public:
    void Init(int nb, bool isUsed);
    Task<> DechirerTicket();  ///< torn, it flies to the middle of the screen
    void Disparition();
    const Ref<SceneObject>& GetJeton() const { return jeton; }  ///< where its tokens start

private:
    void Reset();

    Ref<Text> nbJetons;
    Ref<SceneObject> ticketDroit, jeton;
    Ref<SpriteRenderer> glow, srJeton, srTicket;
    Ref<SRMovieClip> particule;
    Ref<SortingGroup> sorting;
    Vec2 posInit{0.482f, 0}, posDechire{0.63f, -0.23f};
    float rotationDechire = -15, rotationMilieu = -3;
    float tpsDechire = 0.3f, tpsMove = 0.3f, tpsFusion = 0.3f, delayGlow = 0.15f;
    float scaleMilieu = 1.5f;
    Vec3 milieu;  ///< in the world
};

/// Videos: each of the day brings the tokens of its step of a ladder. Who sees no adverts gets all of them at once.
class CoinPub : public AsyncBehaviour {
    COMPONENT(CoinPub)
public:
    void Init(const Action<>& onJetonFull, Ref<InfoJetonsTimer> infoJetonsTimer);
    void OnAffiched();  ///< it has slid in

    void Disabled() override;

private:
    void MajTicket();
    void MajBobine(int etape, bool anim);
    void ActionPlayVideo();

    Task<> OnClickPlay();
    void AfficherPopUpDeviensVIP();
    void OnVoirPub();
    void OnVoirPubComplete(bool ok);
    Task<> Recompenser();
    void AfficherPopUpDepenseJetons();

    Ref<SpriteRenderer> overlay, renderPlay;
    Ref<CommunCoinGratuit> communCoinGratuit;
    Ref<SpriteProgressBar> bobine;  ///< the film that was seen today
    std::vector<Ref<TicketCoinPub>> ticketCoin;
    Ref<BoutonSprite> btnPlay;
    std::vector<Shared<Sprite>> spritesBtn;  ///< with adverts, and without

    Action<> _onJetonFull;
    Ref<InfoJetonsTimer> _infoJetonsTimer;
    int etapeActuel = 0;  ///< that the film shows
    float partBobine = 0;
    int previousJetons = 0, previousNBJetonsGratuits = 0;  ///< when play was pressed
};
