#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

class ObjectiveProgress;

// A line of the mission's screen that follows the progress of one objective.
class ObjectiveLine : public Component {
 public:
  virtual void Teardown() = 0;  // Stops following. Its object is destroyed right afterwards.
};

// The part of the mission's screen that lists the objectives. The arguments are the keys of three texts: what is to be
// done, how often, and to whom.
class IObjectiveDisplay {
 public:
  virtual ObjectiveLine& CreatePrimaryObjective(std::shared_ptr<ObjectiveProgress> progress,
                                                const Text& objectiveKey, const Text& countKey,
                                                const Text& secondaryKey) = 0;
  virtual ObjectiveLine& CreateSecondaryObjective(std::shared_ptr<ObjectiveProgress> progress,
                                                  const Text& objectiveKey, const Text& countKey,
                                                  const Text& secondaryKey) = 0;

 protected:
  ~IObjectiveDisplay() = default;
};

}  // namespace Tessarin
