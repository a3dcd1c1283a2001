#include "server/Service.h"

const Service Services::recompenses = {"service_recompenses_externes", "CLIENT__ext_recompense", {}};
