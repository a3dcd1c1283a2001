#include "server/Service.h"

const Service Services::cash = {"service_grumbo_cash", "CLIENT__grumbo_cash", {}};
const Service Services::clubs = {"service_grumbo_clubs", "CLIENT__grumbo_clubs", {}};
const Service Services::wheel = {"service_grumbo_wheel", "CLIENT__grumbo_wheel", {}};
const Service Services::dice = {"service_grumbo_dice", "CLIENT__grumbo_dice", {}};
const Service Services::miner = {"service_grumbo_miner", "CLIENT__grumbo_miner", {}};
const Service Services::ball = {"service_grumbo_ball", "CLIENT__grumbo_ball", {}};
