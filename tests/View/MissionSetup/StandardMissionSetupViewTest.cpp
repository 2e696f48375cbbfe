/*
 * Plays the choice of a team as the player makes it: open a list, tap cards, confirm or cancel,
 * then start the mission. The fixture answers the view's requests as the mission's state would,
 * handing the chosen hero or companions straight back to the view; companions are also written to
 * heard, slot by slot. A test adapts the parameters from Mission(), opens the view with Show,
 * which puts the raptor in the first slot, and then compares heard and the state of the Play
 * button with what it expects.
 */
#include "View/MissionSetup/StandardMissionSetupView.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Roster/CharacterSelectionWidget.h"
#include "View/ScreenTest.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ScrollView.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

// The player has two heroes and three creatures, and looks at a mission that he has not played.
class StandardMissionSetupViewTest : public SessionScreenTest {
 protected:
  StandardMissionSetupViewTest() {
    // Tests rely on these levels: the parasaur at level 2 just meets a minimum of 2, and the
    // triceratops at level 1 does not.
    session.Receive(R"("updatedData": {"characters": [
      {"objectId": "mara", "version": 1, "data": {"definitionId": "Hero_Mara", "level": 3, "rank": 1}},
      {"objectId": "teo", "version": 1, "data": {"definitionId": "Hero_Teo", "level": 1, "rank": 1}},
      {"objectId": "raptor", "version": 1, "data": {"definitionId": "Dino_Raptor", "level": 3, "rank": 1}},
      {"objectId": "parasaur", "version": 1, "data": {"definitionId": "Dino_Parasaur", "level": 2, "rank": 1}},
      {"objectId": "trike", "version": 1, "data": {"definitionId": "Dino_Triceratops", "level": 1, "rank": 1}}]})");
    view.OnPlayRequested.add(this, note("play"));
    view.OnSkipRequested.add(this, note("skip"));
    // As the mission's state answers them.
    view.OnSetSelectedHeroRequested.add(this, [this](Character hero) { view.SetSelectedHero(hero); });
    view.OnSetSelectedCompanionsRequested.add(this,
                                              [this](const MissionSetupViewBase::Companions& companions) {
                                                // A change of hero leaves no word in heard; a change
                                                // of companions does.
                                                heard.push_back(NamesOf(companions));
                                                view.SetSelectedCompanions(companions);
                                              });
  }

  using Character = MissionSetupViewBase::Character;
  // Looks up by definition id, while NamesOf prints the object id: a test chooses "Dino_Raptor"
  // and reads "raptor".
  Character Own(const char* id) const { return session.userData->GetOwnedCharacters().find(id); }
  static std::string NamesOf(const MissionSetupViewBase::Companions& companions) {
    std::string names;
    // An empty slot becomes "- ", so the text keeps the positions: nobody, parasaur, triceratops
    // reads "- parasaur trike ". The space after the last name is part of the expected words.
    for (const Character each : companions) names += each ? each->objectId + " " : "- ";
    return names;
  }

  StandardMissionSetupView::Parameters Mission() const {
    // Without its pictures, which a session loads.
    static DataModels::Mission mission;
    // The parameters point to this mission and to its first difficulty, so it has to outlive the
    // call; that is why it is static. The assignment starts from the content again at each call,
    // which undoes what an earlier test changed in it.
    mission = *session.GetContent().TryGetMissionFromId("Mission_Harbour_01");
    mission.foregroundImage = mission.backgroundImage = "";
    StandardMissionSetupView::Parameters parameters;
    parameters.Mission = &mission;
    parameters.Difficulty = &parameters.Mission->difficulties.front();
    parameters.MissionPowerLevel = parameters.Difficulty->GetShownPower();
    parameters.SlotRequirements = noItems;
    parameters.Rewards = {{{"SC", 120, "currency"}}};
    parameters.Costs = {{"Stamina", 5, "currency"}};
    parameters.Characters = _characters.get<CharacterDatabase>();
    parameters.Classes = _classes.get<ClassDatabase>();
    parameters.MissionBannerSpriteController = _banners.get();
    return parameters;
  }
  void Show(const StandardMissionSetupView::Parameters& parameters, Character hero) {
    view.Open(Args(parameters));
    frames(2);
    // The team is set directly on the view after it has opened, not through its request events, so
    // heard is still empty when a test begins to tap.
    view.SetSelectedCompanions({Own("Dino_Raptor"), nullptr, nullptr});
    view.SetSelectedHero(hero);
    frames(20);
  }
  static void Tap(const SceneObject& object) {
    // Animations run out before the tap, so that it meets a settled screen, and after it, so that
    // the caller sees the final state.
    finishAnimations();
    tap(object);
    finishAnimations();
  }
  const SceneObject& Part(std::string_view name) const { return *Ref(view.object().findChild(name)); }
  bool CanPlay() const { return Ref(Part("Play").find<Button>())->interactable(); }
  // In the list that is open.
  void Choose(const char* id) const {
    // Tapping a card works as a switch: it adds a creature that isn't in the team and removes one
    // that is. An id without a card fails the test instead of passing unnoticed.
    for (const auto* card : view.object().findAllBelow<CharacterSelectionWidget>())
      if (card->GetCharacterId() == id) return Tap(card->object());
    ADD_FAILURE() << id << " is not in the list";
  }

  StandardMissionSetupView& view = load<StandardMissionSetupView>();

 private:
  const AssetUse _characters = AssetUse::of("application/databases/Characters.json");
  const AssetUse _classes = AssetUse::of("application/databases/Classes.json");
  const std::shared_ptr<MultiSourceSpriteController> _banners =
      std::make_shared<MultiSourceSpriteController>(nullptr);
};

TEST_F(StandardMissionSetupViewTest, ThePlayerChoosesHisTeamAndPlays) {
  Show(Mission(), Own("Hero_Mara"));
  EXPECT_EQ(layoutFaults(view.object()), std::vector<std::string>());
  savePictureIfAsked("screens/MissionSetup");

  Tap(Part("Second"));
  savePictureIfAsked("screens/MissionSetupCompanions");
  // The raptor holds the first slot, so the parasaur takes the second and the triceratops the
  // third. When the raptor then leaves, the others don't move up, which gives "- parasaur trike ".
  Choose("Dino_Parasaur");
  Choose("Dino_Triceratops");
  Choose("Dino_Raptor");  // Who is chosen already leaves his place.
  press("btn_OK");
  EXPECT_EQ(takeHeard(), (Words{"- parasaur trike "}));

  Tap(Part("Hero"));
  Choose("Hero_Teo");
  press("btn_Cancel");
  press("btn_Play");
  EXPECT_EQ(takeHeard(), (Words{"play"}));
}

TEST_F(StandardMissionSetupViewTest, NothingElseCanBePressedWhileAListIsOpen) {
  Show(Mission(), Own("Hero_Mara"));
  // Each opener is paired with controls outside the list that it opens: the other list's opener
  // and button, and Play.
  for (const auto& [opener, others] : std::initializer_list<std::pair<const char*, std::vector<const char*>>>{
           {"Hero", {"Second", "ChooseCompanions", "Play"}}, {"First", {"Hero", "ChooseHero", "Play"}}}) {
    Tap(Part(opener));
    for (const char* other : others) Tap(Part(other));
    // The two states differ when exactly one list is open, so this fails if a tap has closed the
    // first list or opened the second one as well.
    EXPECT_NE(Part("Heroes").active(), Part("Companions").active()) << opener;
    EXPECT_EQ(takeHeard(), Words()) << "the team on the screen isn't chosen yet";
    press("btn_Cancel");
    EXPECT_FALSE(Part("Heroes").active() || Part("Companions").active());
  }
  press("btn_Play");
  EXPECT_EQ(takeHeard(), (Words{"play"}));
}

TEST_F(StandardMissionSetupViewTest, TheRewardsScrollAgainAfterALookAtOneOfThem) {
  StandardMissionSetupView::Parameters mission = Mission();
  // One reward would fit into the strip; seven make it long enough to scroll.
  mission.Rewards = noItems;
  for (const char* id : {"SC", "HC", "GachaKey", "DNA_Raptor", "DNA_Parasaur", "DNA_Triceratops", "DNA_Mara"})
    mission.Rewards.push_back({{id, 1, "currency"}});
  Show(mission, Own("Hero_Mara"));
  ScrollView& strip = *Ref(Part("Rewards").find<ScrollView>());
  const Vec2 middle = middleOf(strip.object());
  // Drags sideways from the middle of the strip and returns its offset afterwards. A negative way
  // pulls the content to the left, which makes the offset grow.
  const auto scroll = [&](float way) {
    drag(middle, middle + Vec2{way, 0});
    finishAnimations();
    return strip.scrolled().x;
  };
  const auto lookAtOne = [&] {
    Tap(Ref(strip.object().findBelow<ItemAmountWidget>())->object());
    // While the tooltip of a reward is open, the strip's sideways scrolling is off. Both ways of
    // closing the tooltip have to turn it on again.
    EXPECT_FALSE(strip.horizontal());
  };
  for (const auto& close :
       std::initializer_list<std::function<void()>>{tapBackground, [this] { pressBack(); }}) {
    lookAtOne();
    close();
    EXPECT_GT(scroll(-50), 0);
    // Dragging back by 100 after 50 goes past the start, so the strip must stop at exactly 0, and
    // the next round begins from there.
    EXPECT_EQ(scroll(100), 0);
  }

  // Closes the screen in the worst state: the strip is scrolled away from its start and switched
  // off by an open tooltip. Neither may last into the next opening.
  scroll(-50);
  lookAtOne();
  view.CloseImmediate();
  Show(mission, Own("Hero_Mara"));
  EXPECT_EQ(strip.scrolled().x, 0) << "the next mission's first rewards can be seen";
  session.tooltip->HideTooltip();
  EXPECT_GT(scroll(-50), 0);
}

TEST_F(StandardMissionSetupViewTest, AMissionForSomeTakesNobodyElse) {
  StandardMissionSetupView::Parameters mission = Mission();
  // The parameters hold a pointer to const, but the object behind it is the static mission in
  // Mission(), which isn't const, so writing through the cast is allowed. The next call of
  // Mission() sets the value back.
  const_cast<DataModels::Mission&>(*mission.Mission).requiredDinoFactionSynergy = "UseTags";
  mission.MissionFactionTag = FactionTag::FangForce;
  Show(mission, Own("Hero_Mara"));
  EXPECT_FALSE(shows("missionSetup_requirements")) << "only slots have requirements to show";
  savePictureIfAsked("screens/MissionSetupRestricted");
  Tap(Part("Second"));
  EXPECT_TRUE(shows("roster_barred")) << "a creature that is the player's stays recognisable as his";
  savePictureIfAsked("screens/MissionSetupRestrictedList");
  // This tap changes nothing, because the triceratops is barred from the mission; the parasaur
  // then takes the free second slot.
  Choose("Dino_Triceratops");
  Choose("Dino_Parasaur");
  press("btn_OK");
  EXPECT_EQ(takeHeard(), (Words{"raptor parasaur - "}));
}

TEST_F(StandardMissionSetupViewTest, TheBackKeyClosesTheListBeforeTheScreen) {
  view.OnBackRequested.add(this, [this] {
    heard.push_back("back");
    return true;
  });
  Show(Mission(), Own("Hero_Mara"));
  Tap(Part("Second"));
  Choose("Dino_Parasaur");
  // The first press closes the list and drops the unconfirmed parasaur, so nothing is heard. The
  // second one reaches the screen's own back event.
  pressBack();
  finishAnimations();
  EXPECT_FALSE(canPress("btn_Cancel"));
  EXPECT_EQ(takeHeard(), Words());
  pressBack();
  EXPECT_EQ(takeHeard(), (Words{"back"}));
}

TEST_F(StandardMissionSetupViewTest, WhoDoesNotMeetASlotsRequirementIsNotTaken) {
  StandardMissionSetupView::Parameters mission = Mission();
  // slotId counts from one, so this concerns the empty slot beside the raptor. The minimum is
  // inclusive: level 2 passes.
  mission.SlotRequirements = {
      {.id = "strong",
       .operator_ = "AND",
       .slotId = 2,
       .requirements = {{.operator_ = "AND", .type = "DinoMinLevel", .values = {"2"}}}}};
  Show(mission, Own("Hero_Mara"));
  EXPECT_TRUE(shows("missionSetup_requirements"));
  EXPECT_FALSE(CanPlay());  // The second slot is empty.
  Tap(Part("Second"));
  Choose("Dino_Triceratops");  // He stays here.
  Choose("Dino_Parasaur");
  press("btn_OK");
  // The triceratops wasn't put into the free third slot either: a tapped creature is measured
  // against the first free slot, which was the second.
  EXPECT_EQ(takeHeard(), (Words{"raptor parasaur - "}));
  EXPECT_TRUE(CanPlay());

  view.SetSelectedCompanions({Own("Dino_Raptor"), nullptr, nullptr});
  Tap(Part("Second"));
  Choose("Dino_Raptor");  // He is too weak for the slot that waits, but leaves his own.
  // The raptor has left the first slot, which has no requirement, so the triceratops at level 1
  // may stand there. The second slot stays empty.
  Choose("Dino_Triceratops");
  press("btn_OK");
  EXPECT_EQ(takeHeard(), (Words{"trike - - "}));
}

TEST_F(StandardMissionSetupViewTest, WithoutAHeroNobodyGoes) {
  // The raptor is in the team here too, so it is the lack of a hero alone that keeps Play off.
  Show(Mission(), nullptr);
  EXPECT_FALSE(CanPlay());
  view.SetSelectedHero(Own("Hero_Teo"));
  EXPECT_TRUE(CanPlay());
}

TEST_F(StandardMissionSetupViewTest, OnlySomebodyWhoIsFreeCanBeChosen) {
  StandardMissionSetupView::Parameters mission = Mission();
  // An entry without an end date still counts as busy, so the tap on the parasaur leaves the team
  // as it was.
  mission.BusyEndDatesByCharacterId = {{"parasaur", std::nullopt}};
  Show(mission, Own("Hero_Mara"));
  Tap(Part("Second"));
  Choose("Dino_Parasaur");
  press("btn_OK");
  EXPECT_EQ(takeHeard(), (Words{"raptor - - "}));
}

TEST_F(StandardMissionSetupViewTest, WhoHasSentAllHisCreaturesOutGoesAlone) {
  StandardMissionSetupView::Parameters mission = Mission();
  // Show puts the raptor in the first slot although he is busy. He can still be taken out, and a
  // hero without companions may play.
  for (const char* creature : {"raptor", "parasaur", "trike"})
    mission.BusyEndDatesByCharacterId[creature] = std::nullopt;
  Show(mission, Own("Hero_Mara"));
  Tap(Part("First"));
  Choose("Dino_Raptor");  // He leaves his place.
  press("btn_OK");
  EXPECT_EQ(takeHeard(), (Words{"- - - "}));
  EXPECT_TRUE(CanPlay());
}

}  // namespace
}  // namespace Tessarin
