#include "engine/trees/BehaviorTree.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::BehaviorTree, engine::Asset>;
