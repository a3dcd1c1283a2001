#include "server/Service.h"

const Service Services::tresor = {"service_tresor", "CLIENT__tresor", {}};
const Service Services::preCaverne = {"service_pre_caverne", "CLIENT__pre_caverne", {}};
