#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"

void ComportementsPlateforme::AffichePopupRating(bool) {}
