#pragma once
#include <set>

#include "Data/Models/ActionQueues.h"
#include "framework/Notifications/INotificationSource.h"

namespace Tessarin {

class GameDefinitions;

// The queues in which the backend runs the player's timed actions, such as squad missions.
class ActionQueuesDataController final : public Tracked, public Aldoran::Notifications::INotificationsSource {
 public:
  explicit ActionQueuesDataController(const GameDefinitions& gameDefinitions)
      : _gameDefinitions(gameDefinitions) {}

  // By their instanceId, with the end of each action worked out. None is ever removed.
  const Map<ActionQueueInstance>& GetActionQueues() const { return _actionQueues; }
  // When the device first meets a queue, it stores for good how many actions were in it.
  void UpdateActionQueue(const ActionQueueInstance& queue);

  // An action counts as starting while its request is under way. The queue is named by its definition's id, and the
  // owner is what the action belongs to. Resolve it after the request, however that went.
  void PredictAction(const std::string& queueId, const std::string& ownerId);
  void ResolvePredictedAction(const std::string& queueId, const std::string& ownerId);
  bool IsActionPredictedToBegin(const std::string& queueId, const std::string& ownerId) const;

  // One for each squad mission that is still to end.
  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;

  Event<const ActionQueueInstance&> OnActionQueueUpdated;
  // Not when it is predicted already.
  Event<const std::string&, const std::string&> OnActionPredictedForQueueAndOwner;

 private:
  const GameDefinitions& _gameDefinitions;
  Map<ActionQueueInstance> _actionQueues;
  std::set<std::pair<std::string, std::string>> _predictedStarts;  // Queue and owner.
};

}  // namespace Tessarin
