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

  // By instanceId. Each action has its computed end. No queue is ever removed.
  const Map<ActionQueueInstance>& GetActionQueues() const { return _actionQueues; }
  // When the device receives a queue for the first time, it permanently stores the number of its actions.
  void UpdateActionQueue(const ActionQueueInstance& queue);

  // While the request for an action is being sent, the action counts as starting. The queue is identified by
  // its definition's id; the owner is the object to which the action belongs. Resolve the prediction after
  // the request, whatever its result.
  void PredictAction(const std::string& queueId, const std::string& ownerId);
  void ResolvePredictedAction(const std::string& queueId, const std::string& ownerId);
  bool IsActionPredictedToBegin(const std::string& queueId, const std::string& ownerId) const;

  // Returns one for each squad mission that has not ended yet.
  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;

  Event<const ActionQueueInstance&> OnActionQueueUpdated;
  // Not raised when the action is predicted already.
  Event<const std::string&, const std::string&> OnActionPredictedForQueueAndOwner;

 private:
  const GameDefinitions& _gameDefinitions;
  Map<ActionQueueInstance> _actionQueues;
  std::set<std::pair<std::string, std::string>> _predictedStarts;  // Pairs of queue and owner.
};

}  // namespace Tessarin
