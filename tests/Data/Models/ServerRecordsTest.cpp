/*
 * Reads server records from JSON and checks that a field which was not sent stays distinguishable
 * from one sent empty.
 */
#include <gtest/gtest.h>

#include "Data/Models/Messages.h"
#include "Data/Models/SplinteredStates.h"
#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

TEST(ServerRecords, ACalendarsCloneHasClaimedDaysEvenWhenNoneWereSent) {
  const auto calendar = reflect::fromJson<WelcomeBackSplinteredState>(R"({"objectId": "Week", "data": {}})");
  EXPECT_FALSE(calendar.data.claimedDays.present());
  // Cloning fills in the absent list, so code that works on a clone finds one to use; the record
  // it was cloned from stays as it was read.
  EXPECT_TRUE(calendar.Clone().data.claimedDays.present());
  EXPECT_EQ(calendar.Clone().objectId, "Week");
}

TEST(ServerRecords, AMessageTellsAbsentDataFromEmptyData) {
  const auto read = [](std::string_view text) {
    return reflect::fromJson<InboxMessageData>(text).gameSpecificData;
  };
  EXPECT_FALSE(read("{}"));
  // An empty object makes the outer field present while the field inside it is still absent.
  EXPECT_FALSE(read(R"({"gameSpecificData": {}})").value().goToData);
  EXPECT_TRUE(read(R"({"gameSpecificData": {"goToData": {}}})").value().goToData);
}

}  // namespace
}  // namespace Tessarin
