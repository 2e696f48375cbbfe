/*
 * Feeds the sanctuary screen with the player's data and checks that it follows while it is open.
 * Show subscribes to the view's events, opens it and waits; changes then arrive through
 * session.Receive or the player's data controller, and the tests read them from named parts of the
 * screen. The messages about the player carry rising versions, 5 in the first test and 6 and 7 in
 * the second. Requests to leave the screen end up as words in heard.
 */
#include "View/Sanctuary/SanctuaryView.h"

#include "Data/Player/PlayerDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "View/Sanctuary/MasteryWidget.h"
#include "View/ScreenTest.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

class SanctuaryViewTest : public SessionScreenTest {
 protected:
  void Show(bool isPlayerNameEnabled = true) {
    view.OnDinosaurRosterRequested.add(this, [this](const Text& id) { heard.push_back("to " + id); });
    view.OnEditNameRequested.add(this, note("edit"));
    view.Open(Args(SanctuaryView::Parameters{.CharacterDatabase = _characters.get<CharacterDatabase>(),
                                             .IsPlayerNameEnabled = isPlayerNameEnabled,
                                             .UI = ui.get()}));
    frames(20);
  }
  const SceneObject& Part(std::string_view name) const { return *Ref(view.object().findChild(name)); }
  static std::string TextOf(const SceneObject& object, std::string_view name) {
    return Ref(Ref(object.findChild(name))->find<Label>())->visibleText();
  }
  std::vector<MasteryWidget*> GetCards() const { return view.object().findAllBelow<MasteryWidget>(); }

  // Can be loaded right here, because the base class has built its services before this member is
  // initialized.
  SanctuaryView& view = load<SanctuaryView>();

 private:
  const AssetUse _characters = AssetUse::of("application/databases/Characters.json");
};

TEST_F(SanctuaryViewTest, ShowsWhoThePlayerIsAndWhatHisLevelsBring) {
  session.Receive(R"("updatedData": {"player": {"objectId": "player", "version": 5,
    "data": {"sanctuary": {"level": 5, "xp": 20}, "masteries": {}}}})");
  Show();
  EXPECT_EQ(TextOf(view.object(), "Name"), texts->GetText("sanctuary_title"));
  session.userData->GetPlayerDataController().UpdatePlayerProfile("Rex#1234");
  // The profile name is split at the "#", which neither of the two texts shows.
  EXPECT_EQ(TextOf(view.object(), "Name") + TextOf(view.object(), "Suffix"), "Rex1234");
  // Shown levels are one above the stored ones, so the stored 5 is level 6 and the upcoming
  // rewards belong to 7.
  EXPECT_TRUE(showsText(texts->GetText("sanctuary_UpcomingRewards_title", {7})));
  tap(Part("EditName"));
  press("hub_creatures");
  // The general button asks for the roster without naming a creature, so nothing follows "to ".
  EXPECT_EQ(takeHeard(), (Words{"edit", "to "}));
  EXPECT_NE(analytics->events.back().find(R"("button_name":"Creatures","menu_name":"SanctuaryView")"),
            std::string::npos)
      << analytics->events.back();
  // Whether the name can be edited is passed to Open, so the view has to be closed and opened
  // again to change it.
  view.Close();
  frames(10);
  Show(/*isPlayerNameEnabled=*/false);
  EXPECT_FALSE(Part("EditName").active());
}

TEST_F(SanctuaryViewTest, MasteriesOfOwnCreaturesComeFirstAndFollowTheData) {
  // The only creature the player owns belongs to M3, which moves that card ahead of the other two.
  session.Receive(R"("updatedData": {"characters": [
    {"objectId": "call", "version": 1, "data": {"definitionId": "Dino_Parasaur", "level": 2, "rank": 1}}]})");
  Show();
  press("sanctuary_masteries");
  ASSERT_EQ(GetCards().size(), 3);
  savePictureIfAsked("screens/Masteries");
  EXPECT_EQ(layoutFaults(view.object()), std::vector<std::string>());
  // This reference is kept across the messages below, so the checks also require that the card is
  // updated in place and not replaced.
  const SceneObject& calls = GetCards().front()->object();
  EXPECT_EQ(TextOf(calls, "Title"), texts->GetText("sanctuary_dinoFamily_M3_name"));
  // There is no entry for M3 yet, which counts as level 1.
  EXPECT_EQ(TextOf(calls, "Number"), "1");
  EXPECT_EQ(calls.findChild("Rewards")->childCount(), 1);
  EXPECT_EQ(GetCards().back()->object().findChild("Rewards")->childCount(), 0);

  session.Receive(R"("updatedData": {"player": {"objectId": "player", "version": 6,
    "data": {"sanctuary": {"level": 1, "xp": 0}, "masteries": {"M3": {"level": 1, "xp": 50}}}}})");
  // Three texts in a row: the stored level 1 shown as "2", then "50" and "/ 200" for the
  // experience.
  EXPECT_EQ(TextOf(calls, "Number") + " " + TextOf(calls, "Current") + TextOf(calls, "Needed"), "2 50/ 200");

  // The highest level has no price, and doesn't tell what the next one would add.
  session.Receive(R"("updatedData": {"player": {"objectId": "player", "version": 7,
    "data": {"sanctuary": {"level": 1, "xp": 0}, "masteries": {"M3": {"level": 9, "xp": 50}}}}})");
  // The stored 9 is shown as 10.
  EXPECT_EQ(TextOf(calls, "Number"), "10");
  EXPECT_TRUE(showsText(texts->GetText("characterScreen_MaxLevel")));
  EXPECT_FALSE(calls.findChild("Needed")->active());
  EXPECT_FALSE(calls.findChild("RewardsTitle")->active());
  EXPECT_EQ(TextOf(*calls.findChild("Bonus"), "Text").find('+'), std::string::npos);

  // A creature's tooltip leads to its own screen.
  Ref(calls.findChild("Creatures")->children()[0]->find<Button>())->click();
  frames(5);
  // Calls the tooltip's handler directly instead of tapping its button.
  Ref(session.tooltip->object().findBelow<TooltipWidget>())->OnButtonClicked();
  pressBack();  // It closes the tooltip.
  EXPECT_FALSE(session.tooltip->IsTooltipOpen());
  view.OnBackRequested.add(this, [this] {
    heard.emplace_back("left");
    return true;
  });
  // Drops what the tooltip's button has left in heard, so the comparison below sees only the last
  // press of the back key.
  takeHeard();
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"left"});
}

}  // namespace
}  // namespace Tessarin
