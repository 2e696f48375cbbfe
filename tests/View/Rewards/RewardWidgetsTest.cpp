#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "View/Rewards/ItemAmountClickableWidget.h"
#include "View/Rewards/RewardCollectionWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/SampleSession.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class RewardWidgetsTest : public WidgetTest {
 protected:
  RewardCollectionWidget& ShowCollection() {
    auto& collection = Show<RewardCollectionWidget>(R"({"use": "ui/rewards/Collection"})");
    collection.Initialize(localization.get(), session.sprites.get(), &session.userData->GetWallet(),
                          session.rewards.get());
    return collection;
  }
  // "12,500 Coins, 2 Harbour crate"; only of the cells that are there.
  static std::string Shown(const RewardCollectionWidget& collection) {
    std::string cells;
    for (const SceneObject* cell : collection.object().children()) {
      if (!cell->active() || cell->beingDestroyed()) continue;
      cells += (cells.empty() ? "" : ", ") + Read(*cell, "Amount/Text");
      if (cell->childAt("Description")) cells += " " + Read(*cell, "Description");
    }
    return cells;
  }
  static std::string Read(const SceneObject& cell, std::string_view path) {
    return cell.childAt(path)->find<Label>()->visibleText();
  }

  SampleSession session{localization};
};

TEST_F(RewardWidgetsTest, ACellTellsOfMoreAndOfLessButNotAtItsFirstAmount) {
  auto& cell = Show<ItemAmountWidget>(R"({"use": "ui/rewards/ItemCell"})");
  const SceneObject& gain = Part(cell, "Gain");
  cell.Initialize(localization.get());
  cell.SetDisplayedValue(1500);
  EXPECT_EQ(TextOf(cell, "Text"), "1,500");
  EXPECT_FALSE(gain.activeSelf());
  cell.SetDisplayedValue(1600, {.ShouldPlaySFX = false});
  EXPECT_FALSE(gain.activeSelf());
  cell.SetDisplayedValue(1700);
  EXPECT_TRUE(gain.activeSelf());

  cell.SetDisplayedValue(2700, {.ShouldPlayVFX = true});
  EXPECT_EQ(cell.GetCurrentValue(), 1700);
  Pass(0.2);
  EXPECT_NE(TextOf(cell, "Text"), "2,700") << "it counts up";
  Pass(1);
  EXPECT_EQ(TextOf(cell, "Text"), "2,700");
}

TEST_F(RewardWidgetsTest, OneBackgroundTellsRarityAndSubscription) {
  auto& cell = Show<ItemAmountWidget>(R"({"use": "ui/rewards/ItemCell"})");
  for (const auto& [isRare, isVIP, shown] : {std::tuple{false, false, "Standard"},
                                             {true, false, "Rare"},
                                             {false, true, "VIP"},
                                             {true, true, "RareVIP"}}) {
    cell.SetRarity(isRare, isVIP);
    for (const std::string name : {"Standard", "Rare", "VIP", "RareVIP"})
      EXPECT_EQ(Part(cell, name).activeSelf(), name == shown) << name << " for " << shown;
  }
  EXPECT_TRUE(ItemAmountWidget::IsRare("DNA_Raptor"));
  EXPECT_FALSE(ItemAmountWidget::IsRare("dna_raptor"));
}

TEST_F(RewardWidgetsTest, ACollectionAddsUpWhatIsWorthShowing) {
  const List<Reward> rewards{{{"SC", 10, "currency"}}, {{"Crate_Harbour", 1, "collection"}},
                             {{"HC", 0, "currency"}},  {{"Leaderboard_Storm", 1, "leaderboard"}},
                             {{"SC", 5, "currency"}},  {{"Crate_Field", 2, "collection"}}};
  auto& collection = ShowCollection();
  EXPECT_EQ(collection.FillRewards(rewards, {.ShouldAggregateAmounts = true, .EndMission = true}), 2);
  EXPECT_EQ(Shown(collection), "15 Coins, 1, 2");
  EXPECT_FALSE(collection.GetRewardWidget("Crate_Harbour"));
  EXPECT_EQ(collection.GetAggregatedRewards().at("SC").Amount, 15);

  EXPECT_EQ(collection.FillRewards(rewards, {.ShowThereAreMoreRewards = true}), 0);
  EXPECT_EQ(Shown(collection), "10 Coins, 1 Harbor crate, 5 Coins, 2 Field crate");
  EXPECT_FALSE(Part(*collection.GetRewardWidget("SC"), "More").activeSelf());
  EXPECT_TRUE(Part(*collection.GetRewardWidget("Crate_Field"), "More").activeSelf());
}

TEST_F(RewardWidgetsTest, NoCellOutlivesItsRewards) {
  auto& collection = ShowCollection();
  collection.FillRewards(
      {{{"Crate_Harbour", 1, "collection"}}, {{"SC", 1, "currency"}}, {{"SC", 2, "currency"}}},
      {.EndMission = true});
  collection.ClearRewards();
  EXPECT_EQ(Shown(collection), "");
  frames();
  EXPECT_EQ(collection.object().childCount(), 0);
}

TEST_F(RewardWidgetsTest, ATouchedCellShowsItsTooltip) {
  auto& collection = ShowCollection();
  collection.FillRewards({{{"GachaKey", 1, "currency"}}});
  std::string touched;
  collection.OnTooltipToggled.add(&log, [&](const ItemAmountWidget& cell, bool isActive) {
    touched = cell.TooltipTitleText + ": " + cell.TooltipDescriptionText + (isActive ? "" : ", hidden");
  });
  collection.GetRewardWidget("GachaKey")->object().find<Button>()->click();
  EXPECT_EQ(touched, "Reward: Crate keys");
}

// Without a tick, as in a list of rewards, only the backgrounds follow the objective.
TEST_F(RewardWidgetsTest, AnObjectivesCellIsClaimedOnceAndAtTheRightTime) {
  auto& cell = Show<ItemAmountClickableWidget>(R"({
    "ItemAmountClickableWidget": {"_itemImage": "#Icon", "_itemBackgroundImage": "#Plate", "_itemAmountText": "#Text", "_claimedIcon": "#Tick",
      "_claimButton": "#", "_stackContainer": "#Stack", "_stackImage": "#Stack/Image", "_stackPlusSign": "#Stack/Plus", "_tooltipButton": "#Icon"},
    "Button": {}, "/Icon": {"Picture": {}, "Button": {}}, "/Plate": {"Picture": {}}, "/Text": {"Label": {}}, "/Tick": {"Picture": {}},
    "/Stack": {"/Image": {"Picture": {}}, "/Plus": {"Picture": {}}}})");
  int clicks = 0;
  cell.OnItemClicked.add(&log, [&](const auto&, SceneObject&) { ++clicks; });
  const DailyObjectiveDefinition definition{.id = "Win"};
  const List<Reward> rewards{{{"SC", 1200, "currency"}}, {{"HC", 1, "currency"}}};
  const auto show = [&](const char* status) {
    cell.Initialize(std::make_shared<DailyObjectiveProgress>(DailyObjectiveData{"Win", status}, definition),
                    localization.get(), session.sprites.get(), session.tooltip, rewards);
    Ref(cell.object().find<Button>())->click();
  };
  show("pending");
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(TextOf(cell, "Text"), "1,200");
  EXPECT_TRUE(Ref(Part(cell, "Image").find<Picture>())->enabled());
  show("completed");
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(Ref(Part(cell, "Image").find<Picture>())->enabled());
  show("claimed");
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(Part(cell, "Text").activeSelf());
  EXPECT_TRUE(Part(cell, "Tick").activeSelf());

  Ref(Part(cell, "Icon").find<Button>())->click();
  EXPECT_TRUE(session.tooltip->IsTooltipOpen());
}

}  // namespace
}  // namespace Tessarin
