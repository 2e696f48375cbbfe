/*
 * Lets new ranking data arrive while the ranking tab is still opening, then checks that the list
 * can be dragged. The player's earlier rank comes from the key value store and the present one
 * from the sample. The test replaces the latter at the moment the tab becomes active.
 */
#include "Data/Player/LeaderboardsController.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Events/EventLeaderboardTab.h"
#include "View/ScreenTest.h"
#include "engine/canvas/ScrollView.h"
#include "support/ScreenSamples.h"

namespace Tessarin {
namespace {

using RankingTabTest = SessionScreenTest;

// The player was the twentieth at his last visit, and is the seventh in the sample.
TEST_F(RankingTabTest, ThePlayerCanScrollThoughHeFellBackWhileItOpened) {
  constexpr const char* tide = "Leaderboard_Tide";
  // Stored before the view is loaded, so that the tab finds the earlier rank when it opens.
  KeyValueStoreUtils::SetInt(format(Constants::PlayerPrefStrings::kPreviousLeaderboardRank, tide), 20);
  View& view = load("EventView");
  for (const ScreenSample& sample : GetScreenSamples("EventView"))
    if (sample.name == "EventView-ranking") sample.open(view, *texts);
  // Search::All is needed because the tab may still be inactive. The loop below waits for the
  // first frame in which it is active.
  const Ref<EventLeaderboardTab> tab = view.object().findBelow<EventLeaderboardTab>(Search::All);
  while (!tab->activeAndEnabled()) frames();
  session.userData->GetLeaderboardsController().UpdateData(
      {{tide, {.id = tide, .scores = {{.id = "player", .rank = 25}}}}});
  // Gives the opening time to finish with the new rank before the scroll position is measured.
  frames(40);

  const ScrollView& list = *Ref(tab->object().findBelow<ScrollView>());
  const Vec2 middle = middleOf(list.object());
  const float before = list.scrolled().y;
  drag(middle, middle + Vec2{0, 200});
  EXPECT_GT(list.scrolled().y, before);
  view.CloseImmediate();
}

}  // namespace
}  // namespace Tessarin
