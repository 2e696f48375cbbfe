/*
 * Computes when the actions of a queue end, given its number of threads and its time multiplier.
 * The helpers build running, waiting and claimable actions, and ComputeActions writes an end date
 * into each. A queue whose waiting actions contradict its free threads is refused with a
 * StateError.
 */
#include "Data/Models/ActionQueues.h"

#include <gtest/gtest.h>

#include <limits>

namespace Tessarin {
namespace {

ActionInstance Running(double updatedDate, double remaining) {
  return {.progress = ActionProgress{updatedDate, remaining}};
}
ActionInstance Waiting(std::int64_t duration) { return {.duration = duration}; }
ActionInstance Claimable(double updatedDate) {
  return {.claimable = true, .progress = ActionProgress{updatedDate, 0}};
}

ActionQueueInstance Queue(int threads, float multiplier, List<ActionInstance> actions) {
  ActionQueueInstance queue;
  queue.size = Models::ActionQueueSize{.threads = threads};
  queue.actionTimeMultiplier = multiplier;
  queue.actions = std::move(actions);
  return queue;
}

TEST(ActionQueuesTest, ActionsWaitForTheFirstFreeThread) {
  constexpr double never = std::numeric_limits<double>::max();
  // In the first case the multiplier 2 halves all durations: 100 + 50 / 2 = 125, then 125 + 40 / 2
  // = 145. In the second the threads free up at 30 and 10, so both waiting actions follow the one
  // at 10 and end at 15 and 20. In the third the claimable action keeps its own date and holds no
  // thread. A multiplier of 0 means that nothing ends.
  const struct {
    ActionQueueInstance queue;
    std::vector<double> endDates;
  } cases[] = {
      {Queue(1, 2, {Running(100, 50), Waiting(40)}), {125, 145}},
      {Queue(2, 1, {Running(0, 30), Running(0, 10), Waiting(5), Waiting(5)}), {30, 10, 15, 20}},
      {Queue(1, 1, {Running(0, 10), Claimable(3), Waiting(5)}), {10, 3, 15}},
      {Queue(1, 0, {Running(0, 10), Waiting(5)}), {never, never}},
  };
  // The queue is taken by value because the table is const and ComputeActions writes into the
  // actions.
  for (auto [queue, endDates] : cases) {
    queue.ComputeActions();
    std::vector<double> computed;
    for (const ActionInstance& action : queue.actions) computed.push_back(action.computedEndDate);
    EXPECT_EQ(computed, endDates);
  }
}

TEST(ActionQueuesTest, NoneWaitsWhileAThreadIsFree) {
  EXPECT_THROW(Queue(1, 1, {Waiting(5)}).ComputeActions(), StateError);
  EXPECT_THROW(Queue(2, 1, {Running(0, 5), Waiting(5)}).ComputeActions(), StateError);
  // Without threads there is nothing to wait for, even though an action is running.
  EXPECT_THROW(Queue(0, 1, {Running(0, 5), Waiting(5)}).ComputeActions(), StateError);
}

}  // namespace
}  // namespace Tessarin
