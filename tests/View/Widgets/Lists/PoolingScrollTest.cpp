/*
 * Checks scrolling lists that hold items only for the part in view, by comparing the place of
 * shown items with the one they would have in a full list. ListOfRanks writes down which indices
 * come and go, and the fixture builds a window from JSON, lets frames run and hands back the list.
 * The tests then change counts, scroll, drag or move an item, and read the story, the offsets or
 * the events. Lists of one item type come from ShowRanks, those of mixed types from ShowMixed.
 */
#include "View/Widgets/Lists/AnimatedPoolingScrollHandler.h"
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "engine/canvas/CanvasGroup.h"
#include "support/Touches.h"
#include "support/WidgetTest.h"

namespace Tessarin {

struct ListedRank : Component, IHideable {
  void SetVisibility(bool isShown) override { isVisible = isShown; }
  bool isVisible = true;
  int index = -1;
};

struct ListOfRanks : AnimatedPoolingScrollHandler<ListedRank> {
  void UpdateShownItem(ListedRank& item, int index) override {
    item.index = index;
    story += '+' + std::to_string(index);
  }
  void UpdateHiddenItem(ListedRank&, int index) override { story += '-' + std::to_string(index); }
  // Reading empties the story, so an expectation covers only what has happened since the last
  // reading.
  std::string Story() { return std::exchange(story, {}); }
  std::string story;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ListedRank>;
template struct reflect::Class<Tessarin::ListOfRanks, Tessarin::AnimatedPoolingScroll>;

namespace Tessarin {
namespace {

// Rows of 100 with gaps of 10 and a padding of 5, in a window of 250.
class PoolingScrollTest : public WidgetTest {
 protected:
  PoolingScrollTest() {
    write("Rank.json", R"({"Rectangle": {"size": [100, 100]}, "Poolable": {}, "ListedRank": {}})");
    write("Header.json", R"({"Rectangle": {"size": [40, 40]}})");
  }

  // Only the scrolled axis is 250 long: the width for a row, the height for a column or grid. The
  // text in more is pasted in as further members of the window, so it has to come without braces
  // around it.
  static std::string Window(const std::string& kit, const std::string& more) {
    return R"({"use": "ui/kit/)" + kit + R"(", "$gap": 10, "$cell": [100, 100], "$columns": 3,
      "Rectangle": {"stretch": "None", "size": [)" +
           (kit == "PoolingRow" ? "250, 400" : "400, 250") + R"(]},
      "/Items": {"LinearLayout": {"padding": [5, 5, 5, 5]}}, )" +
           more + "}";
  }
  // The item argument replaces only the template that the list is given; the pool makes Rank
  // objects in any case.
  ListOfRanks& ShowRanks(const std::string& kit = "PoolingColumn", const std::string& item = "@Rank") {
    auto& list = Show<ListOfRanks>(Window(
        kit, R"("ListOfRanks": {"_spacerRectTransform": "#Spacer", "_itemPool": "#Pool",
        "_itemParentTransform": ")" +
                 std::string(kit == "PoolingGrid" ? "#Cells" : "#Items") + R"(",
        "_poolableItemTemplate": ")" +
                 item + R"(", "_movingWidget": "#Mover", "_tweenMoveCurve": {"keys": [[0, 0], [1, 1]]}},
      "/Pool": {"GameObjectPoolerComponent": {"_objectToPool": "@Rank", "_keepsWorldPosition": false}},
      "/Mover": {"use": "Rank", "active": false, "position": [300, 0]})"));
    frames();
    return list;
  }
  MultiplePoolingScrollHandler& ShowMixed(const std::string& kit) {
    auto& list = Show<MultiplePoolingScrollHandler>(Window(kit, R"("CanvasGroup": {},
      "MultiplePoolingScrollHandler": {"_spacerRectTransform": "#Spacer", "_itemParentTransform": "#Items", "_canvasGroup": "#",
        "_poolableItemTemplates": [{"Template": "@Header", "Type": "Header"}, {"Template": "@Rank", "Type": "Card"}]})"));
    // The indices are joined without a separator, so "34" means items 3 and 4. That stays readable
    // only while the lists have fewer than eleven entries.
    list.OnFullyShownPoolingScrollElement.add(
        &list, [this](SceneObject&, int index) { fullyShown += std::to_string(index); });
    frames();
    return list;
  }

  // How far the item's leading edge is from that of the window.
  static float OffsetOf(const PoolingScroll& list, int index, bool isVertical = true) {
    // The y axis points up, so a vertical offset is taken downwards from the upper edges, a
    // horizontal one rightwards from the left edges.
    const Rect window = Rectangle::of(list.object()).screenRect();
    for (const auto& shown : list.GetShownItems())
      if (const Rect item = Rectangle::of(*shown.Item).screenRect(); shown.Index == index)
        return isVertical ? window.max().y - item.max().y : item.x - window.x;
    // An index that isn't shown gives NaN, which fails any EXPECT_NEAR instead of passing as some
    // distance.
    return NAN;
  }

  std::string fullyShown;
};

TEST_F(PoolingScrollTest, EveryItemStandsWhereAFullListWouldHaveIt) {
  for (const std::string kit : {"PoolingColumn", "PoolingRow", "PoolingGrid"}) {
    ListOfRanks& list = ShowRanks(kit);
    const int perLine = kit == "PoolingGrid" ? 3 : 1;
    // 10,000 lines of 100, 9,999 gaps of 10 and two paddings of 5 make 1,100,000. The grid gets
    // three times the items, so that its number of lines is the same.
    list.SetCount(10'000 * perLine);
    EXPECT_EQ(list.GetContentSize(), 1'100'000) << kit;
    for (const int line : {0, 1, 2, 5000, 4999, 3}) {
      list.ScrollTo(line * perLine, false);
      frames();
      for (int next = 0; next < 3; ++next)
        EXPECT_NEAR(OffsetOf(list, (line + next) * perLine, kit != "PoolingRow"), 5 + 110 * next, 0.2)
            << kit << line;
    }
    // A window of 250 can touch four lines at once: the end of one, two whole ones and the start
    // of a fourth. The one item more is the mover, which is made from Rank too.
    EXPECT_LE(list.object().findAllBelow<ListedRank>(Search::All).size(), 4 * perLine + 1) << kit;
  }
}

TEST_F(PoolingScrollTest, DraggingRecyclesOnlyTheLinesThatLeaveAndCome) {
  ListOfRanks& list = ShowRanks();
  list.SetCount(20);
  EXPECT_EQ(list.Story(), "+0+1+2");
  const Vec2 middle = middleOf(list.object());
  Input::touchDown(0, middle);
  // After 20 units the window still touches rows 0 to 2. After 130 row 0, which ends at 105, has
  // left and row 3, which begins at 335, has come in.
  for (const float y : {0.0f, 20.0f, 130.0f}) {
    Input::touchMove(0, middle + Vec2{0, y});
    frames();
  }
  EXPECT_EQ(list.Story(), "-0+3");
  Input::touchMove(0, middle);
  frames();
  EXPECT_EQ(list.Story(), "-3+0");
  EXPECT_NEAR(OffsetOf(list, 0), 5, 0.01);
}

TEST_F(PoolingScrollTest, NewCountsKeepOrResetThePosition) {
  ListOfRanks& list = ShowRanks();
  list.SetCount(20);
  // Item 1 takes up 115 to 215 and is wholly in view already, so with true the list stays where it
  // is.
  list.ScrollTo(1, true);
  EXPECT_EQ(list.GetNormalizedPosition(), 0);
  list.ScrollTo(6, false);
  frames();
  list.Story();
  // UpdateScroll keeps the position and fills the shown items again, without hiding them first.
  list.UpdateScroll(19);
  EXPECT_EQ(list.Story(), "+6+7+8");
  // Eight rows are 880 long, so the list can scroll to 630 at most, less than the 660 at which row
  // 6 leads. It moves back: row 8 is gone and row 5, which ends at 655, comes into view.
  list.UpdateScroll(8);
  EXPECT_EQ(list.Story(), "+6+7-8+5");
  frames();
  // SetCount goes back to the start, even though the count is the same as before.
  list.SetCount(8);
  EXPECT_EQ(list.GetShownItems().front().Index, 0);

  list.EmptyScroll();
  EXPECT_TRUE(list.GetShownItems().empty());
  // Only the two paddings of 5 remain.
  EXPECT_EQ(list.GetContentSize(), 10);
  EXPECT_FALSE(Part(list, "Spacer").active());
}

TEST_F(PoolingScrollTest, ItemsWithoutASizeShowNothing) {
  // Only the template is without a size; with that alone the list must not ask for a single item.
  write("Flat.json", R"({"Rectangle": {}})");
  ListOfRanks& list = ShowRanks("PoolingColumn", "@Flat");
  list.SetCount(1000);
  frames();
  EXPECT_EQ(list.Story(), "");
}

TEST_F(PoolingScrollTest, OnlyTheLatestTweenedScrollEnds) {
  ListOfRanks& list = ShowRanks();
  int ends = 0;
  list.OnTweenEnd.add(&list, [&] { ++ends; });
  list.SetCount(50);
  list.TweenedScrollTo(40);
  Pass(0.2);
  // Replaces the first scroll after 0.2 seconds. Only the second may report its end, so the count
  // is 1 and not 2.
  list.TweenedScrollTo(10, 0.5f);
  Pass(1);
  EXPECT_EQ(ends, 1);
  EXPECT_NEAR(OffsetOf(list, 10), 5, 0.01);
}

TEST_F(PoolingScrollTest, AMovingItemLandsOnItsHiddenPlace) {
  ListOfRanks& list = ShowRanks();
  Rectangle::of(Part(list, "Items")).object().find<LinearLayout>()->setPadding({.top = 120});
  int ends = 0;
  list.OnMovingAnimationEnd.add(&list, [&] { ++ends; });
  list.SetCount(20);
  const Transform& mover = list.GetMovingWidget().transform();
  const Vec3 home = mover.position();
  list.AnimateMovingWidgetFromPreviousToNewIndex(12, 15);
  Pass(1.8);
  list.AnimateMovingWidgetFromPreviousToNewIndex(9, 2);

  // Stays at 1000 if the loop below never sees item 2. That would also happen if the replaced move
  // had reported its end, since the loop runs only while ends is 0.
  float nearest = 1000;
  for (int frame = 0; frame < 60 && ends == 0; ++frame) {
    for (const auto& shown : list.GetShownItems()) {
      // Only the place where the mover will land is hidden. An item that the first move had hidden
      // must be visible again, whichever index it now stands for.
      EXPECT_EQ(shown.Item->find<ListedRank>()->isVisible, shown.Index != 2) << frame;
      if (shown.Index == 2)
        nearest = std::min(nearest, distanceBetween(mover.position(), shown.Item->transform().position()));
    }
    frames();
  }
  Pass(2);
  EXPECT_EQ(ends, 1);
  EXPECT_LT(nearest, 5);
  EXPECT_FALSE(mover.object().active());
  EXPECT_EQ(mover.position(), home);
  for (const auto& shown : list.GetShownItems()) EXPECT_TRUE(shown.Item->find<ListedRank>()->isVisible);
}

TEST_F(PoolingScrollTest, AMoveThatReplacesAnotherInMidScrollRunsWhole) {
  ListOfRanks& list = ShowRanks();
  int ends = 0;
  list.OnMovingAnimationEnd.add(&list, [&] { ++ends; });
  list.SetCount(50);
  list.AnimateMovingWidgetFromPreviousToNewIndex(20, 40);
  Pass(1.15);
  // Comes while the first move is still under way. A second later nothing may have ended, so the
  // timing of the old move must not cut the new one short.
  list.AnimateMovingWidgetFromPreviousToNewIndex(9, 2);
  Pass(1);
  EXPECT_EQ(ends, 0);
  Pass(3);
  EXPECT_EQ(ends, 1);
  EXPECT_NEAR(OffsetOf(list, 3), 5, 0.01) << "the item after the new index leads the window";
}

TEST_F(PoolingScrollTest, AListThatIsHiddenInMidMoveComesBackWithAllItsItems) {
  ListOfRanks& list = ShowRanks();
  list.SetCount(20);
  list.AnimateMovingWidgetFromPreviousToNewIndex(0, 1);
  Pass(0.4);
  // Interrupts the move while an item is hidden for it. Once the list is active and filled again,
  // the mover must be gone and no item may stay invisible.
  list.object().setActive(false);
  Pass(2);
  list.object().setActive(true);
  list.SetCount(20);
  EXPECT_FALSE(list.GetMovingWidget().object().active());
  for (const auto& shown : list.GetShownItems()) EXPECT_TRUE(shown.Item->find<ListedRank>()->isVisible);
}

TEST_F(PoolingScrollTest, EntriesOfSeveralTypesAddUpAndAreReportedOnceWhenFullyShown) {
  for (const bool isVertical : {true, false}) {
    MultiplePoolingScrollHandler& list = ShowMixed(isVertical ? "PoolingColumn" : "PoolingRow");
    EXPECT_EQ(list.GetFirstFullyShownItemIndex(), -1);
    list.SetupScroll({"Header", "Card", "Card"});
    // One header of 40, two cards of 100, two gaps of 10 and two paddings of 5.
    EXPECT_EQ(list.GetContentSize(), 270);
    list.EmptyScroll();
    // Drops what the short list has reported, and in the second round also what is left from the
    // vertical one.
    fullyShown.clear();

    // Item 1 ends at 155 and item 2 at 265, beyond the window of 250, so only 0 and 1 are fully
    // shown.
    list.SetupScroll({"Header", "Card", "Card", "Header", "Card", "Card", "Card"});
    frames(2);
    EXPECT_EQ(std::exchange(fullyShown, {}), "01");
    list.TweenedScrollTo(3);
    Pass(0.45);
    EXPECT_EQ(fullyShown, "");
    Pass(0.2);
    // Items passed on the way, such as 2, aren't reported. Item 3 ends up at the very edge,
    // without the padding, so 4 ends at 150 and 5 at 260, just outside.
    EXPECT_EQ(std::exchange(fullyShown, {}), "34");
    EXPECT_NEAR(OffsetOf(list, 3, isVertical), 0, 0.01);
    EXPECT_NEAR(OffsetOf(list, 4, isVertical), 50, 0.01);
    EXPECT_EQ(list.GetFirstFullyShownItemIndex(), 3);

    list.SetNormalizedPosition(0);
    frames();
    // Items that had left the window are reported again when they return.
    EXPECT_EQ(fullyShown, "01");
    EXPECT_EQ(list.GetFirstFullyShownItemIndex(), 0);
    EXPECT_EQ(list.GetShownItems().front().Item->name(), "Header(Clone)");
    EXPECT_THROW(list.SetupScroll({"Banner"}), NotFoundError);
    list.EmptyScroll();
    list.object().destroy();
  }
}

}  // namespace
}  // namespace Tessarin
