/*
 * Checks that an event reaches the listeners registered when it is sent and is not kept for later
 * ones, so "lost" is missing from the text heard. Plain and contextual events go to separate
 * listeners.
 */
#include "Utilities/FTUEEvents.h"

#include <gtest/gtest.h>

namespace Tessarin {
namespace {

TEST(FTUEEvents, ReachTheirListeners) {
  FTUEEvents::SendEvent("lost");
  const Tracked tutorial;
  std::string heard;
  FTUEEvents::OnEventReceived.add(
      &tutorial, [&](std::string_view id, const FTUEEvents::Parameters& parameters) {
        // An event with parameters adds the value of its first one, so "mission" with number 3
        // becomes "mission3".
        heard += std::string(id) + (parameters.empty() ? "" : parameters.begin()->second) + " ";
      });
  FTUEEvents::OnContextualEventReceived.add(&tutorial, [&](std::string_view id) { heard += id; });
  FTUEEvents::SendEvent("plain");
  FTUEEvents::SendEvent("mission", {{"number", "3"}});
  FTUEEvents::SendContextualEvent("start-contextual");
  EXPECT_EQ(heard, "plain mission3 start-contextual");
}

}  // namespace
}  // namespace Tessarin
