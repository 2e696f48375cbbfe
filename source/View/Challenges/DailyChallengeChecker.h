#pragma once
#include "engine/reflection/List.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct DailyChallengeCheckerFields {
  Ref<SceneObject> _currentObjectivesCompletedUI;  // For example "All done for today".
};

// Shows a message when the list of daily objectives below it is empty.
class DailyChallengeChecker final : public Component, DailyChallengeCheckerFields {
 public:
  // Call it after entries were destroyed. If the list had only one entry, that still counts.
  void CheckRemainingMissions();

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  std::vector<Ref<SceneObject>> _missionObjects;
};

// Lets an animation of a list entry call the checker above it in the scene.
class DailyChallengeCheckerCaller final : public Component {
 public:
  void CheckMissions();

 protected:
  void onStart() override;

 private:
  Ref<DailyChallengeChecker> _checker;
};

}  // namespace Tessarin
