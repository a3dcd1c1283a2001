#include "Scripts/Social/ModelInfosMultibonus.h"

#include "engine/core/Statics.h"

bool ModelInfosMultibonus::AfficheTuto = AtLoad(AfficheTuto), ModelInfosMultibonus::BonusActif = AtLoad(BonusActif);

void ModelInfosMultibonus::FromServerDatas(const Json&) {}
