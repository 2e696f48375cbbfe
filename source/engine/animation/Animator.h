#pragma once
#include "engine/animation/NameHash.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

namespace engine {

enum class ParameterKind : std::uint8_t { Float, Int, Bool, Trigger };

// Plays the states of an authored graph. States and parameters are known by nameHash(). While it is disabled it
// stands still.
class Animator : public Component {
 public:
  struct Parameter {
    int id = 0;
    ParameterKind kind = ParameterKind::Float;
  };
  std::vector<Parameter> parameters() const;
  void setTrigger(int id);
  void resetTrigger(int id);

  int layerCount() const;
  bool hasState(int layer, int state) const;
  StateInfo current(int layer) const;
};

}  // namespace engine
