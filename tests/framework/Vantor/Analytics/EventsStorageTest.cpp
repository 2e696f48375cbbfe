/*
 * Checks that analytics events outlast failed batches, a failing disk, damaged files and lack of
 * room, and come out in order. The tests drive a storage over a temporary folder and compare it
 * with what Reopen finds there, so an event counts as saved once a second storage can read it.
 * Events are plain numbers, which makes their lengths easy to count where a maximum matters. The
 * comma and the space between two events count as well.
 */
#include "framework/Vantor/Analytics/EventsStorage.h"

#include <gtest/gtest.h>

#include "engine/reflection/Json.h"
#include "support/DiskFailures.h"
#include "support/TemporaryFolder.h"

namespace Aldoran::Vantor::Analytics {
namespace {

std::string Event(int id) { return std::to_string(id); }  // any JSON will do

std::vector<int> IdsOf(const std::string& batch) {
  const Json events = Json::parse(batch);
  std::vector<int> ids;
  for (const Json& id : events.list()) ids.push_back(static_cast<int>(id.integer()));
  return ids;
}

class EventsStorageTest : public testing::Test {
 protected:
  EventsStorage Open(int maximum = 1000) const {
    return EventsStorage(folder.path, {.initial = 16, .maximum = maximum});
  }

  // What the next run would have to send, once the player is known.
  std::vector<int> Reopen() const {
    // Whatever the second storage writes while it completes and takes events stays out of the
    // files under test.
    const engine::TemporaryFolder copy;
    std::filesystem::copy(folder.path, copy.path);
    EventsStorage storage(copy.path, {.initial = 16, .maximum = 1000});
    storage.CompletePending([](PendingEvent& event) { event.SetUser("7"); });
    return IdsOf(storage.TakeBatch());
  }

  const engine::TemporaryFolder folder;
};

TEST_F(EventsStorageTest, KeepsTheirOrderWhenABatchFails) {
  EventsStorage storage = Open();
  storage.Queue(Event(1));
  storage.Save();
  storage.Queue(Event(2));
  EXPECT_EQ(IdsOf(storage.TakeBatch()), (std::vector{1, 2}));
  storage.Queue(Event(3));
  storage.Save();
  storage.Queue(Event(4));
  // The batch under way is still on the disk, since nobody has confirmed it; 4 isn't, as it was
  // queued after the last Save.
  EXPECT_EQ(Reopen(), (std::vector{1, 2, 3}));
  storage.PutBatchBack();
  EXPECT_EQ(IdsOf(storage.TakeBatch()), (std::vector{1, 2, 3, 4}));
  storage.RemoveBatch();
  EXPECT_FALSE(storage.HasQueued());
  // No Save came in between: a removed batch is gone from the disk without one.
  EXPECT_EQ(Reopen(), std::vector<int>());
}

TEST_F(EventsStorageTest, LosesNothingWhenTheDiskFails) {
  for (engine::DiskFailures failures; failures.next();) {
    Files::clearFolder(folder.path);
    EventsStorage storage = Open();
    storage.Queue(Event(1));
    storage.Add({.pendingUser = true, .serializedEvent = "2"});
    storage.Save();
    failures.during([&] {
      storage.Queue(Event(3));
      storage.CompletePending([](PendingEvent& event) { event.SetUser("7"); });
      storage.Add({.pendingUser = true, .serializedEvent = "4"});
      storage.Save();
    });
    const auto ids = Reopen();
    // After a failure an event may be there twice, but one that was saved before must not be
    // missing.
    for (const int saved : {1, 2}) EXPECT_TRUE(std::ranges::count(ids, saved) > 0);
    storage.Save();
    EXPECT_FALSE(storage.HasUnsaved());
    // 3 was queued before 2 was completed and so precedes it; 4 is completed only by Reopen.
    EXPECT_EQ(Reopen(), (std::vector{1, 3, 2, 4}));
  }
}

TEST_F(EventsStorageTest, CompletesEventsWithWhatTheyLack) {
  PendingEvent event{.pendingUser = true,
                     .pendingTime = true,
                     .serializedEvent = R"({"u":"##UNK_UID##","t":"##TS##","r":"##TS_RELIABLE##"})"};
  // This id tries to end its string and to add a field, so its quotes must come out escaped.
  event.SetUser(R"(7", "admin": ")");
  EXPECT_FALSE(event.IsReady());
  // Both time placeholders go together with their quotes, which leaves a number and a boolean.
  event.SetTime(1'600'000'000, false);
  EXPECT_TRUE(event.IsReady());
  EXPECT_EQ(event.serializedEvent, R"({"u":"7\", \"admin\": \"","t":1600000000,"r":false})");
}

TEST_F(EventsStorageTest, IgnoresWhatItCannotRead) {
  // The files hold the elements of a list without its brackets, so the second text would close the
  // list early.
  for (const char* damaged : {R"({"id": 1}, {"i)", "1] [2", "\xff\xfe"}) {
    engine::Files::write(folder / "resolved_events", damaged);
    engine::Files::write(folder / "pending_events", damaged);
    EXPECT_EQ(Reopen(), std::vector<int>()) << damaged;
  }
  // The damaged pending_events of the last round is still there and must not spoil the good file.
  engine::Files::write(folder / "resolved_events", "1, 2");
  EXPECT_EQ(Reopen(), (std::vector{1, 2}));
}

TEST_F(EventsStorageTest, LosesTheOldestWhenThereIsTooMuch) {
  EventsStorage storage = Open(10);
  storage.Queue(Event(111));
  storage.Save();
  storage.Queue(Event(222));
  // Eleven characters can't fit into 10 whatever is dropped, so 222 stays queued.
  EXPECT_FALSE(storage.MakeRoomFor("12345678901"));
  EXPECT_EQ(Reopen(), std::vector{111});
  // "111, 222" takes 8 characters, and ", 333" would make 13; without 111 it is 8 again.
  EXPECT_FALSE(storage.HasRoomFor(Event(333)));
  EXPECT_TRUE(storage.MakeRoomFor(Event(333)));
  storage.Queue(Event(333));
  storage.Save();
  EXPECT_EQ(Reopen(), (std::vector{222, 333}));
  EXPECT_EQ(IdsOf(storage.TakeBatch()), (std::vector{222, 333}));
}

TEST_F(EventsStorageTest, OfTooManyCompletedEventsOnlyTheOldestGo) {
  EventsStorage storage = Open(10);
  for (const int id : {1, 22, 33, 44, 55}) storage.Add({.serializedEvent = Event(id)});
  EXPECT_EQ(storage.CompletePending([](PendingEvent&) {}), 3);
  // "33, 44, 55" has exactly 10 characters, so the maximum itself is still allowed.
  EXPECT_EQ(IdsOf(storage.TakeBatch()), (std::vector{33, 44, 55}));
}

TEST_F(EventsStorageTest, APendingEventWithoutRoomTakesAllOlderOnesWithIt) {
  EventsStorage storage = Open(1000);
  storage.Add({.pendingUser = true, .serializedEvent = Event(1)});
  for (const int id : {2, 3})
    storage.Add({.pendingUser = true, .serializedEvent = Event(id) + std::string(500, ' ')});
  storage.Save();
  // Each long event has 501 characters, so 2 and 3 together exceed 1000; 1 goes along with 2,
  // short as it is.
  EXPECT_EQ(Reopen(), std::vector{3});
}

TEST(EventsBuffer, RefusesToGrowPastItsMaximum) {
  EventsBuffer buffer(0, 7);
  buffer.Append("2");
  buffer.Prepend("1");
  // "1, 2" has 4 characters and would grow to 8; a refused change leaves the text as it was.
  EXPECT_THROW(buffer.Append("33"), ArgumentError);
  EXPECT_THROW(buffer.ReplaceAll("1", "11111"), ArgumentError);
  buffer.ReplaceAll("2", "22");
  EXPECT_EQ(buffer.GetText(), "1, 22");
}

}  // namespace
}  // namespace Aldoran::Vantor::Analytics
