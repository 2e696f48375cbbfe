/*
 * Makes a separate instance of a tree from its asset, for running it or as a trial.
 */
#include "engine/trees/BehaviorTree.h"

#include "engine/trees/TreeInstance.h"

template struct reflect::Class<engine::BehaviorTree, engine::Asset, engine::BehaviorTreeFields>;

namespace engine {

std::shared_ptr<TreeInstance> BehaviorTree::instantiate() const {
  return std::make_shared<TreeInstance>(*this);
}

}  // namespace engine
