#include "server/Service.h"

const Service Services::boutique = {"service_boutique", "CLIENT__boutique", {}};
