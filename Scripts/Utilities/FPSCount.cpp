/*
 * Grades the device once from its shorter display side, memory, texture support and graphics chip,
 * keeps the grade in statics, and applies the frame cap and the post-processing switch.
 * GameSettings must be loaded before Init, because FORCE_SD turns the ASTC flag off.
 */
#include "Scripts/Utilities/FPSCount.h"

#include "Scripts/Utilities/GameSettings.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/device/Hardware.h"

DESCRIBE(FPSCount, AsyncBehaviour) {
    FIELD(PostProcessVolume);
}

int FPSCount::QualitySettingsActu = AtLoad(QualitySettingsActu, 0);
int FPSCount::TargetFrameRate = AtLoad(TargetFrameRate, 60);
bool FPSCount::IsInit = AtLoad(IsInit, false);
bool FPSCount::astc_support = AtLoad(astc_support, false);
Ref<FPSCount> FPSCount::instance = AtLoad(instance);

void FPSCount::SetInstance() {
    if (!instance) instance = SingleInstance::Get<FPSCount>(SingleInstance::UTILS);
}

void FPSCount::Init() {
    if (std::exchange(IsInit, true)) return;
    SetInstance();
    const Hardware& machine = Hardware::Machine();
    astc_support = machine.readsAstc && !GameSettings::FORCE_SD;

    const float side = std::min(machine.display.x, machine.display.y);
    const bool memory = machine.memory >= 3000;
    // A side of 1440 gives 2 with memory of 3000 or more, otherwise 1; a side of 1080 gives 1 only
    // with both that memory and ASTC.
    QualitySettingsActu = side >= 1400 ? 1 + memory : side >= 1080 ? astc_support && memory : 0;
    TargetFrameRate = side >= 1080 && memory ? 61 : 31;
    // Comes after the grading, so that these chips get the lowest values whatever their display.
    for (const char* weak : {"GE8322", "GE8320", "GE8300"})
        if (machine.graphics.find(weak) != std::string::npos) QualitySettingsActu = 0, TargetFrameRate = 31;

    if (QualitySettingsActu < 2 && instance->PostProcessVolume) instance->PostProcessVolume->SetActive(false);
    Time::SetFrameCap(TargetFrameRate);
}
