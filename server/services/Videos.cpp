#include "server/Service.h"

const Service Services::videos = {"services_video_ads", "CLIENT__video", {}};
