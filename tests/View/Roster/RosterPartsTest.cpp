/*
 * Tests single roster widgets, each built from a short template instead of a whole screen. The
 * templates tie the widgets' fields to named child objects, and the tests read the outcome there:
 * which parts are active, what a text says, how far a bar is filled. Data goes in through the
 * widgets' setters, and choices come back through their events.
 */
#include "GameData/Characters.h"
#include "View/Roster/EquipmentListWidgets.h"
#include "View/Roster/EquipmentUpgradeButtonWidget.h"
#include "View/Roster/ExperienceWidgets.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "support/SampleSession.h"
#include "support/Touches.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class RosterPartsTest : public WidgetTest, public Tracked {};

TEST_F(RosterPartsTest, TheHeroesLevelIsTheHighestOneOfHisEquipment) {
  const SampleSession session(localization);
  auto& button = Show<EquipmentUpgradeButtonWidget>(R"({"use": "ui/roster/heroes/EquipmentButton"})");
  button.Setup(localization.get());
  int pressed = 0;
  button.OnButtonPressed.add(this, [&] { ++pressed; });
  const Equipment piece{.id = "Boots", .maxLevel = 10};
  // Joins the names of all active parts, so two states shown at once give something like
  // "BuyTooExpensive" and fail the comparison.
  const auto shown = [&](int level, int heroLevel, int price) {
    button.UpdateButtonState(level, heroLevel, piece, *session.userData,
                             {.costs = {{"SC", price, "currency"}}});
    std::string name;
    for (const char* part : {"Buy", "TooExpensive", "HeroFirst", "Finished"})
      if (Part(button, part).active()) name += part;
    return name;
  };
  EXPECT_EQ(shown(2, 3, 0), "Buy");
  EXPECT_EQ(shown(2, 3, 1), "TooExpensive") << "he has nothing";
  // The piece has reached the hero's level, 3 of 3. This comes before the price, which the player
  // couldn't pay either.
  EXPECT_EQ(shown(3, 3, 1), "HeroFirst");
  // The level asked for is one above the hero's: 3 + 1 = 4.
  EXPECT_EQ(Part(*Part(button, "HeroFirst").find<Button>(), "Text").find<Label>()->text(),
            "Needs hero level 4");
  // Level 10 equals the piece's maxLevel, which outweighs that the hero is only at level 3.
  EXPECT_EQ(shown(10, 3, 1), "Finished");
  // Brings the waiting state back, since the check before it left the button finished.
  shown(3, 3, 1);
  tap(Part(button, "HeroFirst"));
  EXPECT_EQ(pressed, 1) << "whoever listens says why not";
}

TEST_F(RosterPartsTest, ListsOfEquipmentAndExperienceTellWhatIsChosen) {
  // The row lies below an inactive parent and is only the pattern for the pool, so it isn't
  // counted among the rows later. Its button calls ButtonClicked on the row's widget.
  auto& list = Show<EquipmentPoolingScrollHandler>(R"({
    "use": "ui/kit/PoolingColumn", "Rectangle": {"stretch": "None", "size": [600, 600]},
    "EquipmentPoolingScrollHandler": {"_itemParentTransform": "#Items", "_spacerRectTransform": "#Spacer", "_poolableItemTemplate": "#Row", "_itemPool": "#Pool"},
    "/Pool": {"GameObjectPoolerComponent": {"_objectToPool": "#Row", "_keepsWorldPosition": false}},
    "/Rows": {"active": false, "/Row": {"use": "ui/kit/Button", "Poolable": {}, "EquipmentItemWidget": {"_itemNameText": "#Text"},
      "Button": {"bindings": [{"target": "#:EquipmentItemWidget", "function": "ButtonClicked"}]}}}})");
  // Starts at a value that is no index, so a missing event can't look like a choice.
  int chosen = -1;
  list.OnItemSelected.add(this, [&](int index) { chosen = index; });
  list.SetData({{"Boots", "Old boots"}, {"Vest", "Thick vest"}});
  Pass(0.1);
  const auto rows = list.object().findAllBelow<EquipmentItemWidget>();
  ASSERT_EQ(rows.size(), 2);
  EXPECT_EQ(TextOf(*rows[1], "Text"), "Thick vest");
  tap(rows[1]->object());
  EXPECT_EQ(chosen, 1);
}

TEST_F(RosterPartsTest, TheLevelTellsWhenARankHasToComeFirst) {
  auto& progress = Show<CharacterLevelProgressWidget>(R"({
    "CharacterLevelProgressWidget": {"_levelWidget": "#Level", "_progressBarImage": "#Fill", "_rankUpTextGameObject": "#RankFirst", "_progressBarWidget": "#Bar",
      "_currentExperienceText": "#Experience", "_maxLevelText": "#Highest", "_cssColor": "#FFFFFF", "_fractionLocalizationString": "genericProgressBar_GoalFraction_desc", "_maxLocalizationString": "int_number"},
    "/Level": {"IntValueWidget": {"_valueText": "#Number"}, "/Number": {"use": "ui/kit/Text"}},
    "/Bar": {"ProgressBarWidget": {"_smoothedProgressBar": "#Fill"}, "/Fill": {"Picture": {}}},
    "/RankFirst": {}, "/Experience": {"use": "ui/kit/Text"}, "/Highest": {"use": "ui/kit/Text"}})");
  progress.Setup(0.1f, Color::white, {0.5f, 0.5f, 0.5f}, localization.get());
  const Picture& bar = *Part(progress, "Fill").find<Picture>();
  // The 0 leaves nothing to divide by, and the bar has to stay empty instead.
  progress.Initialize(9, 5, 0, 10);
  EXPECT_EQ(bar.fillAmount(), 0) << "there is nothing to fill";
  EXPECT_FALSE(Part(progress, "RankFirst").active());
  progress.UpdateExperience(5, 10, 20);
  // The bar moves smoothly, so its fill is read after some time has passed. It ends at 5 / 20 =
  // 0.25.
  Pass(0.5);
  EXPECT_FLOAT_EQ(bar.fillAmount(), 0.25f);
  progress.UpdateMaxLevelForRank(10);
  EXPECT_TRUE(Part(progress, "RankFirst").active());
}

}  // namespace
}  // namespace Tessarin
