/*
 * Holds the latest copy of each action queue, tracks starts that are still being requested, and
 * turns coming ends of squad missions into notifications. An update replaces the held queue as a
 * whole and computes its dates before the event is raised, so listeners read finished dates.
 * Predictions are kept apart, and an update doesn't resolve them.
 */
#include "Data/Player/ActionQueuesDataController.h"

#include "Data/Models/NotificationGoToData.h"
#include "GameData/Actions.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/DateUtils.h"
#include "engine/text/Format.h"

namespace Tessarin {

using Aldoran::Notifications::NotificationData;

void ActionQueuesDataController::UpdateActionQueue(const ActionQueueInstance& queue) {
  // This test must come before the assignment below, which adds the queue. The key is built from
  // the definition's id, so a further instance of the same definition keeps the first count.
  if (!_actionQueues.contains(queue.instanceId)) {
    const std::string key =
        format(Constants::PlayerPrefStrings::kActionQueueCountOnInitialBoot, queue.definitionId);
    if (!KeyValueStoreUtils::Exists(key))
      KeyValueStoreUtils::SetInt(key, static_cast<int>(queue.actions.size()));
  }
  ActionQueueInstance& held = _actionQueues[queue.instanceId] = queue;
  held.ComputeActions();
  OnActionQueueUpdated(held);
}

void ActionQueuesDataController::PredictAction(const std::string& queueId, const std::string& ownerId) {
  // A repeated prediction leaves the set unchanged, and one call to ResolvePredictedAction()
  // removes it.
  if (_predictedStarts.emplace(queueId, ownerId).second) OnActionPredictedForQueueAndOwner(queueId, ownerId);
}

void ActionQueuesDataController::ResolvePredictedAction(const std::string& queueId,
                                                        const std::string& ownerId) {
  _predictedStarts.erase({queueId, ownerId});
}

bool ActionQueuesDataController::IsActionPredictedToBegin(const std::string& queueId,
                                                          const std::string& ownerId) const {
  return _predictedStarts.contains({queueId, ownerId});
}

std::vector<NotificationData> ActionQueuesDataController::GetNotificationsData() {
  const double now = DateUtils::NowInSeconds();
  // Actions in a halted queue end even later.
  const double never = DateTime::utc(9999, 1, 1).toUnixSeconds();
  std::vector<NotificationData> notifications;
  for (const auto& [id, queue] : _actionQueues)
    for (const ActionInstance& action : queue.actions) {
      const ActionDefinition* definition = _gameDefinitions.GetActionDefinitions().find(action.actionId);
      // The upper bound matters because the end is converted to a DateTime below.
      const bool isToEnd = now < action.computedEndDate && action.computedEndDate < never;
      if (!isToEnd || !definition || definition->actionType != "Squad_Mission") continue;
      notifications.push_back(CreateGoToNotification(
          "SquadMissionCompletedTemplate", DateTime::fromUnixSeconds(action.computedEndDate).toLocal(),
          "SquadMissionList", action.customData.owner.id));
    }
  return notifications;
}

}  // namespace Tessarin
