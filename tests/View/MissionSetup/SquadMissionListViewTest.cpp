/*
 * Checks what a player sees and can do on the list of squad missions: the marked cards, the place
 * it scrolls to, the text of an empty or locked list, the reason why a creature can't go, and the
 * buttons during a request. Show turns ids into active missions with the session's data, opens the
 * view and lets frames pass; the tests then read the list, the texts or the words in heard.
 * Several tests call Show repeatedly on one view, so they also check that a new filling replaces
 * what the last one left.
 */
#include "View/MissionSetup/SquadMissionListView.h"

#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "View/MissionSetup/SquadMissionCharacterWidget.h"
#include "View/MissionSetup/SquadMissionWidget.h"
#include "View/ScreenTest.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"

namespace Tessarin {
namespace {

// The player has a young raptor, and no other creature.
class SquadMissionListViewTest : public SessionScreenTest {
 protected:
  // The member initialisers at the end of the class run before this body, so the view is already
  // loaded when the listener is added.
  SquadMissionListViewTest() {
    session.Receive(R"("updatedData": {"characters": [
      {"objectId": "raptor", "version": 1, "data": {"definitionId": "Dino_Raptor", "level": 1, "rank": 1}}]})");
    view.OnDinoRosterRequested.add(this, [this](const Text& id) { heard.push_back("to " + id); });
  }
  void Show(const std::vector<std::string>& missionIds, const char* focus = "", const char* lock = "") {
    SquadMissionListView::Parameters parameters{.CharacterDatabase = _characters.get<CharacterDatabase>(),
                                                .PopupController = popups.get(),
                                                .NextRefreshTime = 4'000'000'000,
                                                .LockKey = lock,
                                                .InitialFocusId = focus};
    for (const std::string& id : missionIds)
      parameters.SquadMissions.push_back(
          SquadMissionUtils::MakeActiveSquadMission(id, *session.userData, *session.definitions));
    view.Open(Args(parameters));
    // Callers read the scroll position and the cards straight after Show, so the time for filling
    // and scrolling has to pass here.
    frames(20);
  }
  SquadMissionPoolingScrollHandler& GetList() const {
    return *Ref(view.object().findBelow<SquadMissionPoolingScrollHandler>());
  }
  // Of the cards in view, those with the white frame.
  std::string GetHighlighted() const {
    // The indexes are joined without a separator: "23" means the cards 2 and 3. This stays
    // readable with fewer than eleven missions.
    std::string indexes;
    for (const auto& shown : GetList().GetShownItems())
      for (const SceneObject* part : shown.Item->children())
        if (part->name() == "Highlight" && part->active()) indexes += std::to_string(shown.Index);
    return indexes;
  }
  // What the tooltip of the mission's first creature says; it stays open.
  void TapCreature() {
    tap(Ref(view.object().findBelow<SquadMissionCharacterWidget>())->object());
    finishAnimations();
  }

  // The order matters: Squad_Beacon has index 2 and Squad_Expedition index 3, which the test of
  // the links expects.
  const std::vector<std::string> all = {"Squad_Patrol", "Squad_Haul", "Squad_Beacon", "Squad_Expedition"};
  SquadMissionListView& view = load<SquadMissionListView>();

 private:
  const AssetUse _characters = AssetUse::of("application/databases/Characters.json");
};

TEST_F(SquadMissionListViewTest, ScrollsToWhatALinkAsksForWheneverItIsFilled) {
  Show(all, "Squad_Expedition,Squad_Beacon");
  EXPECT_EQ(GetHighlighted(), "23");
  const float place = GetList().GetNormalizedPosition();
  EXPECT_GT(place, 0);
  // Moves the list away first, so that finding the old place again proves a new scroll and not a
  // leftover.
  GetList().SetNormalizedPosition(0);
  Show(all, "Squad_Expedition,Squad_Beacon");  // As after every change of the player's data.
  EXPECT_EQ(GetList().GetNormalizedPosition(), place);
  Show(all);
  EXPECT_EQ(GetList().GetNormalizedPosition(), 0);
  EXPECT_EQ(GetHighlighted(), "");
  Show({"Squad_Haul"});
  EXPECT_EQ(GetList().GetNormalizedPosition(), 0);
  EXPECT_EQ(GetList().GetShownItems().size(), 1);
  Show({});
  EXPECT_TRUE(shows("squadMission_none"));
}

TEST_F(SquadMissionListViewTest, WhoHasNoSquadsYetReadsWhatOpensThem) {
  Show({}, "", "requirement_squads");
  EXPECT_TRUE(showsText(texts->GetText("squadMission_lockedList", {texts->GetText("requirement_squads")})));
}

TEST_F(SquadMissionListViewTest, ACreatureExplainsWhyItCanNotGo) {
  Show({"Squad_Patrol"});
  // The raptor is at level 1, and the tooltip below names 2 as the level he needs.
  EXPECT_FALSE(canPress("squadMission_go"));
  TapCreature();
  EXPECT_TRUE(showsText(
      texts->GetText("squad_dino_failedReq_desc", {texts->GetText("requirement_DinoMinLevel_desc"), "2"})));
  pressBack();
  EXPECT_FALSE(session.tooltip->IsTooltipOpen());

  Show({"Squad_Haul"});
  TapCreature();
  EXPECT_TRUE(shows("squad_dino_locked_desc"));
  // The search can also return buttons that are switched off, hence the check before the click.
  for (Button* button : session.tooltip->object().findAllBelow<Button>())
    if (button->activeAndEnabled() && button->object().name() == "Action") button->click();
  EXPECT_EQ(takeHeard(), Words{"to Dino_Ankylosaur"});
}

TEST_F(SquadMissionListViewTest, NoButtonWorksWhileARequestRuns) {
  view.OnGoRequested.add(this, [this](const auto&) { heard.emplace_back("go"); });
  session.Receive(R"("updatedData": {"characters": [
    {"objectId": "raptor", "version": 2, "data": {"definitionId": "Dino_Raptor", "level": 2, "rank": 1}}]})");
  Show({"Squad_Patrol"});
  view.SetButtonsInteractability(false);
  // Filling the list again must not bring back a button that works while the lock is on.
  Show({"Squad_Patrol"});
  press("squadMission_go");
  EXPECT_EQ(takeHeard(), Words{});
  view.SetButtonsInteractability(true);
  press("squadMission_go");
  EXPECT_EQ(takeHeard(), Words{"go"});
}

}  // namespace
}  // namespace Tessarin
