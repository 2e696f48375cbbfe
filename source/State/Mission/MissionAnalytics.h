#pragma once
#include "GameData/Chapters.h"
#include "framework/Names.h"

namespace Tessarin {

class ActionModeCharacterData;
class CharacterBase;
class MissionHelper;

// Reports the events of a running mission to analytics.
class MissionAnalytics final : public Tracked {
 public:
  explicit MissionAnalytics(const MissionHelper& mission) : _mission(mission) {}

  // The action is one of the GameplayActions.
  void SendHeroAction(const char* action, const Text& recipient = {}) const;
  void SendInteractiveObjectPickedupAnalytics(const Text& rewardId, const Text& groupId) const;
  void HandleHeroKnockedOut(CharacterBase& hero, const ActionModeCharacterData* attackerData) const;
  void HandleObjectiveContributed(const Objective& objective, std::int32_t currentStep,
                                  std::int32_t finalStep) const;

 private:
  void SendAction(const char* action, const Text& character, const Text& recipient) const;

  const MissionHelper& _mission;
};

}  // namespace Tessarin
