#include <cmath>

#include "Scripts/UI/Slider.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

/// A volume: a gauge that fills up to the knob, and a row of dots that light up with it.
class SliderSettings : public Slider {
    COMPONENT(SliderSettings)
protected:
    void OnValueChanged(float val) override;

private:
    std::vector<Ref<SpriteRenderer>> Picous;
    Ref<SceneObject> scaleJauge;
    Color couleurOn, couleurOff;
    int lastpicous = -1;
};

DESCRIBE(SliderSettings, Slider) {
    REQUIRED(Picous);
    REQUIRED(scaleJauge);
    REQUIRED(couleurOn);
    REQUIRED(couleurOff);
}

void SliderSettings::OnValueChanged(float val) {
    Slider::OnValueChanged(val);
    scaleJauge->SetLocalScale({val, 1, 1});
    const int lit = int(std::nearbyint(val * float(Picous.size()) + 0.5f));  // a half goes to the even one
    if (lit == std::exchange(lastpicous, lit)) return;
    for (int i = 0; i < int(Picous.size()); ++i) Picous[i]->color = i < lit ? couleurOn : couleurOff;
}
