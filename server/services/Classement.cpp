#include "server/Service.h"

const Service Services::classement = {"services_classement_mondial", "CLIENT__concours_mondial", {}};
