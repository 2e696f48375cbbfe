#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

class ObjectiveProgress;

// A line on the mission's screen that shows an objective and its progress.
class ObjectiveLine : public Component {
 public:
  virtual void Teardown() = 0;  // Ends the updates. Its object is destroyed right afterwards.
};

// The list of objectives on the mission's screen. The arguments are the keys of three texts: the objective,
// its count, and its target.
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
