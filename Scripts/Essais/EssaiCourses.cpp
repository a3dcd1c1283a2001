#include "Scripts/PhysicsAnimation/AccuRecorder.h"
#include "engine/data/Describe.h"

/// Plays the recorded runs of a machine in turn, for Essais/Courses.
class EssaiCourses : public AsyncBehaviour {
    COMPONENT(EssaiCourses)
public:
    void Started() override {
        accu->SetDatasFromFile(courses, 0);
        accu->InitNbBilles(nombre);
        Suivant();
    }

private:
    void Suivant() {
        Action<> suite(this, &EssaiCourses::Suivant);
        if (nombre > 0 && nombre == accu->GetNbBillesMax()) {
            nombre = 0;
            accu->PlayVidage(suite, {});
        } else {
            accu->PlayAnime(++nombre, suite);
        }
    }

    Ref<AccuRecorder> accu;
    Shared<DataFile> courses;
    int nombre = 0;  ///< balls that lie there at first
};

DESCRIBE(EssaiCourses, AsyncBehaviour) {
    REQUIRED(accu);
    REQUIRED(courses);
    FIELD(nombre);
}
