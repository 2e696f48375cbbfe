/*
 * Checks the estimate of the backend's time, which is taken from the dates in its answers and
 * carried on by a local clock. A test sends a real request through the core with Receive, moves
 * the manual clock and compares the estimate. The estimate must not run backwards, except when
 * time travel ends or gets shorter.
 */
#include "framework/Vantor/Time/VantorTime.h"

#include "engine/text/Format.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/VantorTest.h"
#include "support/ManualClock.h"

namespace Aldoran::Vantor::Time {
namespace {

class VantorTimeTest : public VantorTest {
 protected:
  VantorTimeTest() {
    time->Initialize(core, clock);
    time->OnFirstSync.add(core.get(), [this] { ++firstSyncs; });
  }

  // One answer of the backend, with these dates in its headers.
  void Receive(double date, std::optional<double> travelDate = {}, int status = 200) {
    // The header format has whole seconds only, so the dates in the tests have no fractions.
    const auto write = [](double timestamp) { return format("{0:r}", DateTime::fromUnixSeconds(timestamp)); };
    engine::ServerAnswer answer{.status = status, .headers = {{"date", write(date)}}};
    if (travelDate) answer.headers.set("Date-Travel", write(*travelDate));
    Answer("/utils/time/utc/now", answer);
    // Nothing is called on the time object. It has to pick up the dates from the core's answers by
    // itself.
    resultOf(core->CreateRequest<API::Utils::Now>()->Send());
  }

  const std::shared_ptr<Core::VantorCore> core = Resolver::GetInstance<Core::VantorCore>();
  const std::shared_ptr<engine::ManualClock> clock = std::make_shared<engine::ManualClock>();
  const std::shared_ptr<VantorTime> time = std::make_shared<VantorTime>();
  int firstSyncs = 0;
};

TEST_F(VantorTimeTest, GoesOnFromTheLastAnswerAndNeverBack) {
  // Of these statuses none may set the time, even with a good date. Until the first sync the
  // estimate is -1.
  for (const int status : {201, 204, 500}) Receive(1000, {}, status);
  EXPECT_FALSE(time->IsSynced());
  EXPECT_EQ(time->GetEstimatedTimestamp(), -1);

  Receive(1000);
  EXPECT_TRUE(time->IsSynced());
  // 1000 from the answer and 2.5 from the clock give 1002.5. The next answer says 1001, which
  // becomes the last sync, while the estimate holds at 1002.5 instead of going back.
  clock->seconds += 2.5;
  EXPECT_EQ(time->GetEstimatedTimestamp(), 1002.5);
  Receive(1001);
  EXPECT_EQ(time->GetLastSyncTimestamp(), 1001);
  EXPECT_EQ(time->GetEstimatedTimestamp(), 1002.5);
  EXPECT_EQ(firstSyncs, 1);
}

TEST_F(VantorTimeTest, AnswersWithoutAReadableDateLeaveTheClockRunning) {
  Receive(1000);
  clock->seconds += 5;
  // The unreadable date is ignored, and the estimate goes on from the last good one: 1000 + 5.
  Answer("/utils/time/utc/now", {.headers = {{"Date", "someday"}}});
  resultOf(core->CreateRequest<API::Utils::Now>()->Send());
  EXPECT_EQ(time->GetEstimatedTimestamp(), 1005);
}

TEST_F(VantorTimeTest, ATravellersTimeGoesBackWhenTheTravelEndsOrGetsShorter) {
  Receive(1000, 90'000);
  EXPECT_EQ(time->GetEstimatedTimestamp(), 90'000);
  EXPECT_EQ(time->GetEstimatedOriginTimestamp(), 1000);

  // The offset grows from none to 50'000, so the earlier date of 51'000 doesn't pull the estimate
  // back from 90'000. The shorter offset of 20'000 below allows the step back to 21'000, but only
  // once: the next answer, 20'000, is held off again.
  time->SetTimeTravelOffset(50'000);
  Receive(1000, 51'000);
  EXPECT_EQ(time->GetEstimatedTimestamp(), 90'000);
  time->SetTimeTravelOffset(20'000);
  Receive(1000, 21'000);
  EXPECT_EQ(time->GetEstimatedTimestamp(), 21'000);
  Receive(1000, 20'000);
  EXPECT_EQ(time->GetEstimatedTimestamp(), 21'000);

  // An answer without a travel date ends the travel, so the estimate returns to the backend's own
  // time.
  Receive(1001);
  EXPECT_EQ(time->GetEstimatedTimestamp(), 1001);
}

TEST_F(VantorTimeTest, TellsTheBackendWhereToTravel) {
  // The header is read from a request that is sent after the offset has changed.
  const auto offsetSent = [&] {
    Receive(1000);
    return server.lastHeader("DEVICE-TIME-OFFSET");
  };
  time->SetTimeTravelOffset(3600);
  EXPECT_EQ(offsetSent(), "3600");
  time->ClearTimeTravelOffset();
  EXPECT_EQ(offsetSent(), "none");
}

TEST_F(VantorTimeTest, OfAContainerItIsComplete) {
  const auto complete = Resolver::GetInstance<VantorTime>();
  Answer("/utils/time/utc/now", {.headers = {{"Date", "Sun, 06 Nov 1994 08:49:37 GMT"}}});
  complete->Sync();
  ASSERT_TRUE(engine::turnLoopUntil([&] { return complete->IsSynced(); }));
  EXPECT_EQ(complete->GetLastSyncTime(), DateTime::utc(1994, 11, 6, 8, 49, 37));

  complete->Dispose();
  // Both a disposed and a never initialised time throw instead of giving an estimate.
  EXPECT_THROW((void)complete->IsSynced(), StateError);
  EXPECT_THROW((void)std::make_shared<VantorTime>()->GetEstimatedTime(), StateError);
  // Only checks that an answer after Dispose does no harm.
  Receive(1000);
}

}  // namespace
}  // namespace Aldoran::Vantor::Time
