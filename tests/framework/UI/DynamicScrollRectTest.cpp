/*
 * Checks a scrolling list that shows many entries with few elements. A diary handler records what
 * the list does to its elements, and ListFromTop measures where they stand on screen. Rows are 100
 * high in a view of 300, so scroll distances translate directly into row numbers.
 */
#include "framework/UI/DynamicScrollRect.h"

#include "engine/canvas/ScrollView.h"
#include "support/WidgetTest.h"

namespace Aldoran::UI {
namespace {

// Writes the callbacks as a short text: +3 for enabling index 3, ! for a refresh and -3 for
// disabling it. Story returns the text and empties it, while the count of created elements runs
// on.
struct ElementDiary : Tracked, DynamicScrollRect::IElementHandler {
  void OnElementCreated(BaseDynamicElement&) override { ++created; }
  void OnElementEnabled(BaseDynamicElement&, int index) override { story += '+' + std::to_string(index); }
  void OnElementRefresh(BaseDynamicElement&, int) override { story += '!'; }
  void OnElementDisabled(BaseDynamicElement&, int index) override { story += '-' + std::to_string(index); }
  std::string Story() { return std::exchange(story, {}); }
  int created = 0;
  std::string story;
};

class DynamicScrollRectTest : public Tessarin::WidgetTest {
 protected:
  void ScrollTo(float distance) const {
    list.object().find<ScrollView>()->scrollTo({0, distance});
    frames();
  }
  // Gives index@distance for each element, measured from the top of the view. The view is centred
  // on a screen 1080 high, so its top is at 540 + 150 = 690.
  std::string ListFromTop() const {
    std::string rows;
    for (const auto* each : list.object().findAllBelow<BaseDynamicElement>())
      rows += std::to_string(each->Index) + '@' +
              std::to_string(roundToInt(690 - each->RectTransform->screenRect().max().y)) + ' ';
    return rows;
  }

  ElementDiary diary;
  DynamicScrollRect& list =
      Show<DynamicScrollRect>(R"({"Rectangle": {"size": [400, 300]}, "DynamicScrollRect": {},
    "ScrollView": {"content": "#Content"}, "/Viewport": {"/Content": {"Rectangle": {"align": "Top", "stretch": "Width"},
      "LinearLayout": {"axis": "Vertical", "align": "Top", "fitsContent": true}, "/Stale": {"Rectangle": {"size": [9, 9]}}}}})");
  BaseDynamicElement& row =
      Show<BaseDynamicElement>(R"({"Rectangle": {"size": [400, 100]}, "BaseDynamicElement": {}})");
};

TEST_F(DynamicScrollRectTest, KeepsOneElementMoreThanFitsAndRecyclesThem) {
  list.InitializeWithElement(&diary, row, 100);
  frames();
  // Three rows fit, so four elements are made. Each is reported disabled at index 0 before the
  // first four entries are shown.
  EXPECT_EQ(diary.Story(), "-0-0-0-0+0!+1!+2!+3!");
  ScrollTo(50);
  EXPECT_EQ(diary.Story(), "");
  ScrollTo(150);
  // Row 0 ends at 100 and has left the view, so its element returns as row 4.
  EXPECT_EQ(diary.Story(), "-0+4!");
  ScrollTo(5020);
  // Row 50 begins at 5000, which is 20 above the top of the view.
  EXPECT_EQ(ListFromTop(), "50@-20 51@80 52@180 53@280 ");
  EXPECT_EQ(diary.created, 4);

  diary.Story();
  list.RefreshElement(51);
  // Entry 7 has no element at the moment, so this call leaves no mark in the diary.
  list.RefreshElement(7);
  list.SetElementCount(0);
  EXPECT_EQ(diary.Story(), "!-50-51-52-53");
  list.SetElementCount(2);
  frames();
  EXPECT_EQ(ListFromTop(), "0@0 1@100 ");
}

TEST_F(DynamicScrollRectTest, AHiddenListWaitsAndMoreEntriesGetMoreElements) {
  list.object().setActive(false);
  list.InitializeWithElement(&diary, row, 1);
  frames(2);
  EXPECT_EQ(diary.Story(), "");
  list.object().setActive(true);
  frames(2);
  EXPECT_EQ(diary.Story(), "-0+0!");
  list.SetElementCount(3);
  frames();
  EXPECT_EQ(ListFromTop(), "0@0 1@100 2@200 ");
  diary.Story();
  // Switching the list off disables its elements at once, without a frame.
  list.object().setActive(false);
  EXPECT_EQ(diary.Story(), "-0-1-2");
}

TEST_F(DynamicScrollRectTest, ElementsWithoutAHeightShowNothing) {
  // With no height, the number of rows that fit cannot be worked out, and the list must cope
  // without making elements.
  Rectangle::of(row.object()).setSize({});
  list.InitializeWithElement(&diary, row, 100);
  list.SetElementCount(50);
  EXPECT_EQ(diary.Story(), "");
}

}  // namespace
}  // namespace Aldoran::UI
