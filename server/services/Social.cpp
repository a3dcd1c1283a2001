#include "server/Service.h"

const Service Services::ugc = {"service_ugc", "CLIENT__services_ugc", {}};
const Service Services::syncUgc = {"service_sync_ugc", "CLIENT__sync_ugc", {}};
