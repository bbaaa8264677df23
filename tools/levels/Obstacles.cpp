#include "Course.h"

Json MakeObstacle(const Json&) { return {}; }
