#pragma once
#include "engine/trees/BehaviorTree.h"
#include "engine/trees/TreeTask.h"

namespace engine {

// A task as a file has it: either a prototype, whose fields every instance copies, or another tree.
struct AuthoredTask {
  std::shared_ptr<const TreeTask> prototype;
  Ref<BehaviorTree> included;
  std::vector<AuthoredTask> children;

  // For errors that are found only when the tree is copied.
  std::string place;  // "/Selector/1/Wait"
  std::uint32_t line = 0;
};

}  // namespace engine
