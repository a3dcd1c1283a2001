/*
 * Records falls and ball runs, stores them in two shared assets and plays them back. Started
 * records twelve ball runs first, then a fall. When a fall has been simulated, Garder turns it
 * into frames and adds it to gardees, from which RejouerChutes plays the falls in a chain. The
 * public actions begin with Arreter, so that a playback still going on does not mix with the new
 * one.
 */
#include "Scripts/PhysicsAnimation/AnimationRecorder2D.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "Scripts/PhysicsAnimation/BillesRecorder.h"
#include "Scripts/PhysicsAnimation/ListesBilles.h"
#include "engine/core/Random.h"
#include "engine/core/Shared.h"
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/text/Text.h"

/// Records how things fall and how a ball rolls, keeps that in assets while the viewer runs, and plays it back, for
/// Essais/Enregistreur.
class EssaiEnregistreur : public AsyncBehaviour {
    COMPONENT(EssaiEnregistreur)
public:
    void Created() override {
        // Kept in the order of ObjectsToRecord, since EnregistrerChute puts object i back at
        // places[i] before each new fall.
        for (const Ref<Body>& objet : chute->ObjectsToRecord) places.push_back(objet->Object().Position());
    }
    void Started() override { EnregistrerBilles(), EnregistrerChute(); }

    // Things, as they fell last, or all falls one after the other

    void EnregistrerChute() {
        Arreter();
        for (size_t i = 0; i < places.size(); ++i) Poser(*chute->ObjectsToRecord[i], places[i]);
        chute->StartSimulation({this, [this] { Garder(); }});
        RejouerChute();
    }
    void RejouerChute() {
        Arreter();
        chute->PlayRecording({});
    }
    void RejouerChutes() {
        Arreter();
        Suivante(0);
    }

    // A ball, from either side

    void EnregistrerBilles() {
        Arreter();
        for (int i = 0; i < 12; ++i) {
            // Odd balls start on the right and i / 2 picks the list: ball 7 goes to list 3 of the
            // right side. One call therefore adds one run to lists 0 to 5 of both sides.
            // RecordingData is read straight after StartSimulation, so the run has to be recorded
            // by the time that call returns.
            const bool droite = i % 2;
            Poser(*bille->bille, {droite ? 1.8f : -1.8f, 4, 0});
            bille->StartSimulation({});
            (droite ? trajets->ListeTrajetsDroite : trajets->ListeTrajetsGauche)[i / 2].push_back(bille->RecordingData);
        }
        Compter();
        RejouerBille();
    }
    void RejouerBille() {
        Arreter();
        // PickRandom may find no run, and then nothing plays.
        if (const auto trajet = trajets->PickRandom(Random::Range(0, 2))) bille->PlayRecording(*trajet, {});
    }

private:
    void Arreter() {
        for (const Ref<PhysicsRecorder>& recorder : std::initializer_list<Ref<PhysicsRecorder>>{chute, chutes, bille}) {
            // The handle is taken out of the recorder before it is stopped, so Playback is already
            // empty while Stop runs.
            std::exchange(recorder->Playback, {}).Stop();
            recorder->DisablePhysics();
        }
    }
    static void Poser(Body& corps, Vec3 place) {
        // The random sideways speed and angle make each recording differ, although the start place
        // is the same.
        corps.velocity = {Random::Range(-1.f, 1.f), 0};
        corps.angularVelocity = 0;
        corps.Object().SetPosition(place);
        corps.Object().SetLocalAngle(Random::Range(0.f, 360.f));
    }
    // Turns the recording around, from a list of frames for each object to a list of objects for
    // each frame. Three objects over 50 frames give 50 images of three positions and rotations,
    // stored as 100 entries since each goes in twice. The objects need at least
    // RecordedFrameLength frames each.
    void Garder() {
        RecordingMultiple enregistree;
        for (int i = 0; i < chute->RecordedFrameLength; ++i) {
            RecordingMultipleFrame image;
            for (const RecordingObject& objet : chute->RecordingDataList) {
                image.ObjectsPos.push_back(objet.RecordedAnimation[i].Position);
                image.ObjectsRot.push_back(objet.RecordedAnimation[i].Rotation);
            }
            enregistree.RecordingDatas.insert(enregistree.RecordingDatas.end(), 2, image);  // these play at twice the pace
        }
        gardees->ListeBilles.push_back(std::move(enregistree));
        Compter();
    }
    // Plays fall i and passes itself on as the completion with i + 1. The size is read anew at
    // each step, so a fall added meanwhile is played too, and the chain ends at the end of the
    // list.
    void Suivante(size_t i) {
        if (i < gardees->ListeBilles.size()) chutes->PlayRecording(gardees->ListeBilles[i].RecordingDatas, {this, [this, i] { Suivante(i + 1); }});
    }
    void Compter() {
        nombre->SetText("Chutes : " + std::to_string(gardees->ListeBilles.size()) + ", trajets : " +
                        std::to_string(trajets->GetAllDroite().size() + trajets->GetAllGauche().size()));
    }

    Ref<AnimationRecorder2D> chute;
    Ref<BillesRecorder> chutes;
    Ref<BilleRecorder> bille;
    Shared<BillesAccuSO> gardees;
    Shared<TrajetBillesSO> trajets;
    Ref<Text> nombre;
    std::vector<Vec3> places;
};

DESCRIBE(EssaiEnregistreur, AsyncBehaviour) {
    REQUIRED(chute);
    REQUIRED(chutes);
    REQUIRED(bille);
    REQUIRED(gardees);
    REQUIRED(trajets);
    REQUIRED(nombre);
    METHOD(EnregistrerChute);
    METHOD(RejouerChute);
    METHOD(RejouerChutes);
    METHOD(EnregistrerBilles);
    METHOD(RejouerBille);
}
