#include "server/Service.h"

const Service Services::collections = {"service_collections", "CLIENT__collections", {}};
