/*
 * Turns each set of objectives from the backend into lasting progress objects and finds out what
 * has changed since the previous set. UpdateData drops the objectives that are gone, updates or
 * creates the others, and compares each state before and after. It raises one event at the end,
 * with everything that was just completed or claimed. The remaining methods only read the
 * resulting table.
 */
#include "Data/Player/DailyObjectiveDataController.h"

#include "Data/Player/IServerDataReceiver.h"
#include "Data/Rules/DailyObjectiveRules.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/text/Format.h"

namespace Tessarin {
namespace {

// The toast for a completed objective is shown only when the device has this mark.
void MarkAsSeenPending(const Text& objectiveId) {
  KeyValueStoreUtils::SetString(format(Constants::PlayerPrefStrings::kPlayerPrefLastSeenState, objectiveId),
                                "DailyObjectiveState");
}

}  // namespace

void DailyObjectiveProgress::UpdateProgress(const DailyObjectiveData& userObjective,
                                            const DailyObjectiveDefinition& definition) {
  _userObjective = userObjective;
  // Only the address is kept, so the definition must outlive this object or the next update.
  _definition = &definition;
  if (userObjective.status == "pending") _state = DailyObjectiveState::Pending;
  if (userObjective.status == "completed") _state = DailyObjectiveState::Completed;
  if (userObjective.status == "claimed") _state = DailyObjectiveState::Claimed;
}

void DailyObjectiveDataController::UpdateData(const DailyObjectivesData& objectives,
                                              const List<Reward>& rewards) {
  using enum DailyObjectiveState;
  List<Reward> justClaimed = DropThoseNotIn(objectives.objectives);
  Objectives justCompleted;
  bool isAnyJustClaimed = false;
  List<Reward> promised;  // For the claimed ones.
  const auto& definitions = _gameDefinitions.GetDailyObjectives();
  for (const DailyObjectiveData& objective : objectives.objectives) {
    if (!_progresses.contains(objective.id) && !definitions.contains(objective.id)) {
      WarnOfUnknownDefinition("daily objective", objective.id);
      continue;
    }
    const DailyObjectiveDefinition& definition = definitions.at(objective.id);
    // For a new id, operator[] creates a null pointer. That is how the code below tells a new
    // objective from a known one.
    std::shared_ptr<DailyObjectiveProgress>& progress = _progresses[objective.id];
    // A new objective counts as Pending before. If it arrives as "completed", it is therefore
    // reported as just completed; if it arrives as "claimed", it is in neither list, because only
    // the step from Completed to Claimed counts as a claim.
    const DailyObjectiveState before = progress ? progress->GetDailyObjectiveState() : Pending;
    if (progress)
      progress->UpdateProgress(objective, definition);
    else
      progress = std::make_shared<DailyObjectiveProgress>(objective, definition);

    const DailyObjectiveState after = progress->GetDailyObjectiveState();
    if (after == Pending) MarkAsSeenPending(objective.id);
    if (before == Pending && after == Completed) justCompleted.push_back(progress);
    if (before == Completed && after == Claimed) {
      progress->IsPredictedClaimed = false;
      isAnyJustClaimed = true;
      // Collected for each objective, whereas the answer's own rewards are added once after the
      // loop. If two objectives become claimed together, the answer's list is used a single time,
      // or else the rewards of both definitions.
      for (const Reward& reward : definition.rewards) promised.push_back(reward);
    }
  }
  // The answer to a claim has the rewards of all objectives that it has claimed together. It may be lost, and then data
  // that was fetched tells of the claim alone.
  if (isAnyJustClaimed)
    for (const Reward& reward : rewards.present() ? rewards : promised) justClaimed.push_back(reward);

  // These fields are written before the event, so that a listener sees the end time and the
  // refresh count of the new set.
  ForcedRefreshRequestSent = false;
  _numOfInstantRefreshes = objectives.numOfInstantRefreshes;
  _endsAt = objectives.endsAt;
  OnDailyObjectivesUpdated(justCompleted, justClaimed);
}

// Returns the rewards of the removed objectives that were completed.
List<Reward> DailyObjectiveDataController::DropThoseNotIn(const List<DailyObjectiveData>& objectives) {
  List<Reward> rewards;
  // A second map is filled because erasing from _progresses would disturb the loop over it. The
  // kept entries share the same objects, so pointers held by screens stay current and
  // IsPredictedClaimed survives.
  Map<std::shared_ptr<DailyObjectiveProgress>> kept;
  for (const auto& [id, progress] : _progresses) {
    if (std::ranges::count(objectives, id, &DailyObjectiveData::id) > 0)
      kept[id] = progress;
    else if (progress->GetDailyObjectiveState() == DailyObjectiveState::Completed)
      for (const Reward& reward : progress->GetDailyObjective().rewards) rewards.push_back(reward);
  }
  _progresses = std::move(kept);
  return rewards;
}

// Goes by the state from the backend and not by IsPredictedClaimed, so an objective whose claim is
// still on its way counts as claimable.
bool DailyObjectiveDataController::AreAnyDailyObjectivesClaimable() const {
  return std::ranges::any_of(_progresses, [](const auto& each) {
    return each.value->GetDailyObjectiveState() == DailyObjectiveState::Completed;
  });
}

DailyObjectiveDataController::Objectives DailyObjectiveDataController::FindExchangeable(
    const IPlayerState& player) const {
  List<DailyObjectiveData> held;
  for (const auto& [id, progress] : _progresses) held.push_back(progress->GetUserObjective());
  Objectives found;
  // The rules work on plain data and return ids. The lookup relies on these being ids from the
  // held list.
  for (const Text& id : DailyObjectiveRules::FindExchangeable(_gameDefinitions, held, player))
    found.push_back(_progresses.at(id));
  return found;
}

const DailyObjectiveConfiguration& DailyObjectiveDataController::GetDailyObjectiveConfiguration() const {
  return _gameDefinitions.GetDailyObjectiveConfiguration();
}

}  // namespace Tessarin
