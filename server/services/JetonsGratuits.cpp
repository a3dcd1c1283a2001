#include "server/Service.h"

const Service Services::jetonsGratuits = {"services_jetons_gratuits", "CLIENT__jetons_gratuits", {}};
