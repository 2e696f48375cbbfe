/*
 * Checks the header above the world map: its counters, its experience and the level-up view that
 * it opens. Show replaces the header that the session has opened with one that knows the received
 * rewards, and every test calls it first because the others use the header it stores. The tests
 * then change the configuration, the event or the player's data and read the counters back as one
 * line of text. What the header shows and what the player owns can differ, and several tests are
 * about bringing them together again.
 */
#include "View/WorldMap/WorldMapHeaderView.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "GameData/GameContent.h"
#include "State/SessionServices.h"
#include "State/Store/StoreController.h"
#include "View/Rewards/LevelUpView.h"
#include "View/WorldMap/CurrencyTrackerWidget.h"
#include "engine/assets/AssetUse.h"
#include "engine/canvas/Label.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// With the balances that a new player has: 500 coins, 50 amber and full stamina.
class WorldMapHeaderViewTest : public SessionTest {
 protected:
  void Show(List<Reward> receivedRewards = {}) {
    // LevelUpView is needed as well, because the header opens it when the player gains levels.
    loadSessionViews(
        {ViewType::Of<WorldMapHeaderView>(), ViewType::Of<LevelUpView>(), ViewType{"WaitingView"}});
    services().sessionUI->CloseView<WorldMapHeaderView>();  // That of the world map.
    wait(0.5);
    // The rewards have to be given at this point, since the header holds them back from its
    // counters from the start.
    header = services().sessionUI->ShowView<WorldMapHeaderView>(
        {.UI = services().sessionUI.get(), .ReceivedRewards = std::move(receivedRewards)});
    header->ApplyConfiguration(map.get<WorldMapHeaderConfiguration>());
    wait(0.2);
  }

  // Such as "SC 680, HC 50", in the order of the screen.
  std::string GetCounters() const {
    // Reads the labels as the player sees them, not the balances. The amount is in a child named
    // Text or, for widgets without one, in Value.
    std::string counters;
    for (const auto* widget : header->object().findAllBelow<UXIdSubstringProvider>()) {
      if (!counters.empty()) counters += ", ";
      const auto* amount = widget->object().findChild("Text");
      if (!amount) amount = widget->object().findChild("Value");
      counters += widget->TryGetUXIdSubstring().value_or("") + " " + amount->find<Label>()->visibleText();
    }
    return counters;
  }
  static Reward MakeCoins(int amount) {
    Reward reward;
    reward.id = "SC";
    reward.amount = amount;
    return reward;
  }
  static const TessarinEvent& GetEvent(const char* id) {
    return services().gameDefinitionDataController->GetGameContent().Events.at(id);
  }

  const AssetUse map = AssetUse::of("world/map/Header.json"),
                 menu = AssetUse::of("world/map/MenuHeader.json");
  // Empty until Show has run.
  Ref<WorldMapHeaderView> header;
};

TEST_F(WorldMapHeaderViewTest, ShowsWhatTheScreenWants) {
  Show();
  savePictureIfAsked("played/WorldMapHeaderView");
  EXPECT_EQ(GetCounters(), "Stamina 30, SC 680, HC 50");
  // The configuration decides which counters exist: the one for menus has no stamina.
  header->ApplyConfiguration(menu.get<WorldMapHeaderConfiguration>());
  header->SetTitle("pause_title", nullptr);
  EXPECT_EQ(GetCounters(), "SC 680, HC 50");
  wait(0.2);
  savePictureIfAsked("played/WorldMapHeaderView-menu");

  // Writes 77 on the screen only. The balance is still 50, which the update of all texts brings
  // back.
  header->UpdateCurrencyTexts("HC", 77, false);
  EXPECT_EQ(GetCounters(), "SC 680, HC 77");
  header->UpdateAllCurrencyTexts();
  EXPECT_EQ(GetCounters(), "SC 680, HC 50");

  std::string story;
  header->OnShopRequested = {};  // The shop would cover the other counter.
  header->OnShopRequested.add(header.get(), [&](const Text& currency) { story += currency + " "; });
  // One tap on each tracker. The story shows that each asks for its own currency, in the order of
  // the screen.
  for (const auto* widget : header->object().findAllBelow<CurrencyTrackerWidget>()) tap(widget->object());
  EXPECT_EQ(story, "SC HC ");
}

TEST_F(WorldMapHeaderViewTest, HoldsBackTheFirstFlyingRewardOfEachCurrency) {
  // Only the first reward of a currency is held back: 680 - 50 = 630, and the 30 are in the
  // counter already.
  Show({MakeCoins(50), MakeCoins(30)});
  EXPECT_EQ(GetCounters(), "Stamina 30, SC 630, HC 50");
  // With the rewards cleared nothing is held back any more, and the update shows the full 680.
  header->ClearReceivedRewards();
  header->UpdateAllCurrencyTexts();
  EXPECT_EQ(GetCounters(), "Stamina 30, SC 680, HC 50");
}

// Where they support it, an event's own currencies take the place of the usual ones.
TEST_F(WorldMapHeaderViewTest, ShowsTheCurrenciesOfAnEvent) {
  Show();
  header->SetEvent(GetEvent("Event_Storm"));
  EXPECT_TRUE(GetCounters().find("StormToken 0") != std::string::npos) << GetCounters();
  // The event is still set here, but the configuration for menus shows the usual currencies all
  // the same.
  header->ApplyConfiguration(menu.get<WorldMapHeaderConfiguration>());
  EXPECT_EQ(GetCounters(), "SC 680, HC 50");
  header->ApplyConfiguration(map.get<WorldMapHeaderConfiguration>());
  // Once the event is cleared, the map's configuration has its usual counters again, stamina
  // included.
  header->ClearEvent();
  EXPECT_EQ(GetCounters(), "Stamina 30, SC 680, HC 50");
}

TEST_F(WorldMapHeaderViewTest, AFlyingRewardFindsItsCounter) {
  Show();
  const auto target = [&](const char* currency, const char* group) {
    return header->GetCurrencyWidgetTransform(currency, group)->object().name();
  };
  EXPECT_TRUE(target("HC", "").starts_with("Currency"));
  // Stamina_Small is the id of a reward, not of a counter, so the counter is found by the group.
  EXPECT_TRUE(target("Stamina_Small", "Stamina").starts_with("Stamina"));
  // DNA isn't among the counters of this header, so its rewards fly to the badge.
  EXPECT_EQ(target("DNA_Raptor", "DNA"), "Badge");
}

TEST_F(WorldMapHeaderViewTest, ExperienceThatCameDuringAMenuIsShownAfterIt) {
  Show();
  const auto text = [this](const char* name) {
    return Ref(Ref(header->object().findChild(name))->find<Label>())->visibleText();
  };
  PlayerDataController& player = services().userDataController->GetPlayerDataController();
  header->ApplyConfiguration(menu.get<WorldMapHeaderConfiguration>());
  PlayerSplinteredState state;
  state.data = player.GetData();
  // Starts from a copy of the present data, so that only the experience differs. It arrives while
  // the menu's configuration is in use, and must not be lost when the map's comes back.
  state.data.sanctuary.xp = 17;
  player.UpdateData(state, noItems);
  header->ApplyConfiguration(map.get<WorldMapHeaderConfiguration>());
  EXPECT_EQ(text("Current"), "17");
}

TEST_F(WorldMapHeaderViewTest, NewLevelsShowTheirRewardsOnce) {
  Show();
  PlayerDataController& player = services().userDataController->GetPlayerDataController();
  PlayerSplinteredState state;
  state.data = player.GetData();
  // Two levels at once, so the rewards of both have to be collected.
  state.data.sanctuary.level += 2;
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  List<Reward> rewards;
  // Must come before UpdateData: the span runs from the player's level to the new one, and after
  // the update both would be the same.
  LevelProgressionUtils::FillPlayerLevelUpRewards(player.GetLevel(), state.data.sanctuary.level, content,
                                                  *services().userDataController, rewards);
  player.UpdateData(state, rewards);
  auto* levelUp = services().sessionUI->FindView<LevelUpView>();
  // The view doesn't open within the update itself, so the test waits for it.
  ASSERT_TRUE(waitUntil([&] { return levelUp->IsOpen(); }));
  savePictureIfAsked("played/LevelUp");
  std::size_t shown = 0;
  header->OnLevelUpViewClosed.add(header.get(), [&](const Text&, const List<Reward>& displayed,
                                                    const List<Reward>&) { shown += displayed.size(); });
  wait(1);
  // Going back closes the view and reports the displayed rewards at once, which the count below
  // relies on.
  EXPECT_TRUE(levelUp->BackRequested(/*isFTUECurrentlyPlaying=*/false));
  EXPECT_GT(shown, 0);
  // Leaves time in which the view could open a second time for the same levels.
  wait(3);
  EXPECT_FALSE(levelUp->IsOpen());
}

}  // namespace
}  // namespace Tessarin
