/*
 * Checks the countdown on an event tile and the order of the event list, both against the sample
 * session's fixed time. The tile gets its clock, pictures, texts and event data through Setup, and
 * shows them after a few frames. The sorter works on plain pointers into the session's content, so
 * the test can compare addresses.
 */
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Data/Player/EventDataController.h"
#include "View/Events/EventsCollectionWidget.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "support/SampleSession.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class EventWidgetsTest : public WidgetTest {
 protected:
  const TessarinEvent& Event(const char* id) const { return session.GetContent().Events.at(id); }

  SampleSession session{localization};
};

TEST_F(EventWidgetsTest, TheCountdownTellsWhatItLeadsTo) {
  auto& tile = Show<EventWidget>(R"({"use": "ui/worldmap/EventTile"})");
  const auto pictures = std::make_shared<MultiSourceSpriteController>(nullptr);
  for (const auto& [id, label, rest] :
       {std::tuple("Event_Storm", "", "20h 59m"), {"Event_Tide", "Starts in", "20h 59m"}}) {
    // The same tile is set up twice, so nothing of the first event may remain. Sand shows only
    // with the countdown that has no label; one that leads to a start has the label and no sand.
    tile.Setup(Event(id), {&session.userData->GetTime(), pictures.get(), localization.get(),
                           &session.userData->GetEventDataController()});
    frames(2);
    EXPECT_EQ(TextOf(tile, "Label"), label);
    EXPECT_EQ(TextOf(tile, "Remaining"), rest);
    EXPECT_EQ(Part(tile, "Sand").active(), std::string_view(label).empty());
  }
}

TEST_F(EventWidgetsTest, TheListBeginsWithWhatEndsSoonest) {
  std::vector<const TessarinEvent*> events{&Event("Event_Tide"), &Event("Event_Storm"), &Event("Event_Hunt")};
  EventSorter::SortEvents(events, session.userData->GetTime(), session.userData->GetEventDataController());
  // Tide's countdown still leads to its start, so it goes behind Storm, though both tiles read 20h
  // 59m.
  EXPECT_EQ(events, (std::vector{&Event("Event_Hunt"), &Event("Event_Storm"), &Event("Event_Tide")}));
}

}  // namespace
}  // namespace Tessarin
