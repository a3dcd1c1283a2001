#pragma once
#include "engine/data/Event.h"
