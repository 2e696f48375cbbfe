#pragma once
#include "engine/assets/Asset.h"

namespace engine {

// What a character does, as a tree of tasks.
class BehaviorTree : public Asset {};

}  // namespace engine
