/*
 * Walks the queue in list order to date the end of each action: running actions hold a thread, and
 * a waiting one takes the thread that falls free first.
 */
#include "Data/Models/ActionQueues.h"

#include <limits>
#include <set>

namespace Tessarin {

void ActionQueueInstance::ComputeActions() {
  const std::size_t threads = size ? static_cast<std::size_t>(std::max(0, size->threads)) : 0;
  std::multiset<double> endTimes;  // of the actions that hold a thread
  for (ActionInstance& action : actions) {
    if (action.claimable) {
      action.computedEndDate = action.progress.value_or(ActionProgress()).updatedDate;
      continue;
    }
    if (actionTimeMultiplier <= 0) {
      action.computedEndDate = std::numeric_limits<double>::max();
      continue;
    }
    double remaining = 0;
    if (action.progress) {
      action.computedUpdatedDate = action.progress->updatedDate;
      remaining = action.progress->remaining;
    } else {
      if (threads == 0 || endTimes.size() < threads)
        throw StateError("Detected a pending action in a queue with available threads.");
      // With two threads held until 100 and 130, a waiting action of 50 seconds starts at 100 and,
      // at multiplier 1, ends at 150, which leaves 130 and 150 for the next.
      action.computedUpdatedDate = endTimes.extract(endTimes.begin()).value();
      remaining = static_cast<double>(action.duration);
    }
    action.computedEndDate = action.computedUpdatedDate + remaining / actionTimeMultiplier;
    endTimes.insert(action.computedEndDate);
  }
}

}  // namespace Tessarin
