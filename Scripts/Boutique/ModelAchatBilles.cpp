#include "Scripts/Boutique/ModelAchatBilles.h"

void ModelAchatBilles::MajOffresPourClient() {}
