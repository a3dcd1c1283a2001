#include "Scripts/Caverne/ModelCarouselGagnants.h"

#include "engine/core/Statics.h"

int ModelCarouselGagnants::Total = AtLoad(Total);

void ModelCarouselGagnants::FromPHPDatas(const Json&) {}
