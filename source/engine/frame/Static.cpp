#include "engine/frame/Static.h"

#include "engine/frame/LoopStep.h"

namespace engine {
namespace {

std::vector<StaticBase*>& allStatics() {
  static std::vector<StaticBase*> all;
  return all;
}

const LoopHook resetStatics(LoopPlace::ShutDownStorage, [] {
  // By index: the destructor of a value may reach a function's Static for the first time.
  for (std::size_t i = 0; i < allStatics().size(); ++i) allStatics()[i]->reset();
});

}  // namespace

StaticBase::StaticBase() { allStatics().push_back(this); }
StaticBase::~StaticBase() { std::erase(allStatics(), this); }

}  // namespace engine
