#pragma once
#include "engine/reflection/List.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct DailyChallengeCheckerFields {
  Ref<SceneObject> _currentObjectivesCompletedUI;  // "All done for today."
};

// Tells the player that no objective is left in the list below it.
class DailyChallengeChecker final : public Component, DailyChallengeCheckerFields {
 public:
  // For entries that were destroyed since it was switched on. A single one that has vanished still counts.
  void CheckRemainingMissions();

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  std::vector<Ref<SceneObject>> _missionObjects;
};

// Lets a template call the checker above it, as at the end of an entry's animation.
class DailyChallengeCheckerCaller final : public Component {
 public:
  void CheckMissions();

 protected:
  void onStart() override;

 private:
  Ref<DailyChallengeChecker> _checker;
};

}  // namespace Tessarin
