/*
 * Turns what happens in a mission into analytics events and logs them through the dispatcher of
 * the mission's services. Pickups go through SendHeroAction, which adds the selected hero, and
 * then SendAction, which adds the mission id. A knock-out calls SendAction directly, because there
 * the hero is the recipient. Progress on an objective has its own event, and its last step can add
 * a tutorial step. The mission helper is held by reference, so it must outlive this object.
 */
#include "State/Mission/MissionAnalytics.h"

#include "Core/Analytics/GameEvents.h"
#include "Game/Characters/CharacterBase.h"
#include "State/Mission/MissionHelper.h"
#include "engine/text/Unicode.h"
#include "framework/Analytics/AnalyticsDispatcher.h"

namespace Tessarin {
namespace {

using Actions = GameplayActionEvent::GameplayActions;

// Groups are checked first, because their contents have many different ids.
constexpr std::pair<std::string_view, const char*> kActionsByGroup[] = {
    {"Blueprint", Actions::PickUpBlueprint},
    {"DNA", Actions::PickUpDNA},
    {"GachaKey", Actions::PickUpGachaKey},
};
constexpr std::pair<std::string_view, const char*> kActionsByReward[] = {
    {"HC", Actions::PickUpHC},
    {"SC", Actions::PickUpSC},
    {"DinoXP", Actions::PickUpDinoXP},
    {"HandlerXP", Actions::PickUpHandlerXP},
    {"Crate_HealSelf", Actions::PickUpHealth},
};

// Compares whole ids, case included, and returns null for an id that is not in the table.
const char* FindAction(std::span<const std::pair<std::string_view, const char*>> actions, const Text& id) {
  const auto found = std::ranges::find(actions, id.view(), &std::pair<std::string_view, const char*>::first);
  return found != actions.end() ? found->second : nullptr;
}

}  // namespace

void MissionAnalytics::SendHeroAction(const char* action, const Text& recipient) const {
  SendAction(action, _mission.GetSelectedHero().data.definitionId, recipient);
}

void MissionAnalytics::SendInteractiveObjectPickedupAnalytics(const Text& rewardId,
                                                              const Text& groupId) const {
  // A group "DNA" gives PickUpDNA whatever the reward is. With an unlisted group, the reward "HC"
  // gives PickUpHC, and when neither is listed nothing is sent.
  const char* action = FindAction(kActionsByGroup, groupId);
  if (!action) action = FindAction(kActionsByReward, rewardId);
  if (action) SendHeroAction(action);
}

void MissionAnalytics::HandleHeroKnockedOut(CharacterBase& hero,
                                            const ActionModeCharacterData* attackerData) const {
  // The attacker is the acting character here. Without attacker data the event still goes out,
  // with UnknownCharacter in its place.
  SendAction(Actions::PlayerKilled,
             attackerData ? attackerData->CharacterId : Text(GameplayActionEventData::UnknownCharacter),
             hero.GetCharacterData()->CharacterId);
}

void MissionAnalytics::HandleObjectiveContributed(const Objective& objective, std::int32_t currentStep,
                                                  std::int32_t finalStep) const {
  const Mission& mission = _mission.GetMissionController().GetMission();
  auto& analytics = *_mission.GetServices().analyticsDispatcher;
  analytics.LogEvent(ObjectiveContributedEvent({.mission_id = mission.identifier,
                                                .objective_id = objective.id,
                                                .is_mandatory = objective.isMandatory,
                                                .step_num = currentStep,
                                                .final_steps = finalStep}));
  // Each contribution is logged above, but the tutorial step belongs to the last one: step 2 of 3
  // stops here, step 3 of 3 goes on.
  if (currentStep != finalStep) return;
  for (const TagObjectives& entry : mission.tagObjectives) {
    for (const MissionObjectives& each : entry.missionObjectives) {
      if (each.objectiveId != objective.id) continue;
      if (!isBlank(each.ftueAnalyticsEventStepName) && !isBlank(each.ftueAnalyticsEventSequence))
        analytics.LogEvent(FTUEStepEvent({.step_name = each.ftueAnalyticsEventStepName,
                                          .ftue_sequence = each.ftueAnalyticsEventSequence}));
      // The first entry with this objective id decides, even when its tutorial names are blank, so
      // at most one tutorial step is logged.
      return;
    }
  }
}

void MissionAnalytics::SendAction(const char* action, const Text& character, const Text& recipient) const {
  _mission.GetServices().analyticsDispatcher->LogEvent(
      GameplayActionEvent({.mission_id = _mission.UniqueMissionId,
                           .action = action,
                           .character = character,
                           .recipient = recipient}));
}

}  // namespace Tessarin
