#include "server/Service.h"

const Service Services::pays = {"services_pays", "CLIENT__geo_localisation", {}};
