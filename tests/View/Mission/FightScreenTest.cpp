/*
 * Sets up real fights, opens the mission's views over them and checks that they can be read and
 * don't hide the fighters. Open() creates a view from its file, gives it what it needs and opens
 * it. Look() then repeats one scene for each audience, a pair of language and screen size: it sets
 * up the audience, lets the test fill the views, gives them time to settle and collects layout
 * faults. As the filling runs once per audience, it has to clear away what it made the time
 * before.
 */
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Missions/BossFightEvent.h"
#include "Data/Missions/ObjectiveProgress.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Tags/MobTemplate.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Utilities/Time/Timer.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Mission/BossFightHUDWidget.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/EncounterWavesWidget.h"
#include "View/Mission/EnduranceBar.h"
#include "View/Mission/GameView.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Mission/ObjectiveTimerWidget.h"
#include "View/Mission/SummonButton.h"
#include "engine/assets/Atlas.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/device/Device.h"
#include "engine/scene/Instantiate.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"
#include "support/SampleFightTest.h"

namespace Tessarin {
namespace {

struct Audience {
  const char* name;
  int width, height;
  const char* culture;
};
// Two languages on three screen shapes each. The name marks the audience in failure messages and
// is the first part of the path of its picture.
constexpr Audience kAudiences[] = {{"English16to9", 1280, 720, "en-US"}, {"English20to9", 1600, 720, "en-US"},
                                   {"English4to3", 1024, 768, "en-US"},  {"German16to9", 1280, 720, "de-DE"},
                                   {"German20to9", 1600, 720, "de-DE"},  {"German4to3", 1024, 768, "de-DE"}};

// The screens of a running mission over a real fight, as players look at them.
class FightScreenTest : public SampleFightTest {
 protected:
  FightScreenTest() {
    for (const char* atlas : {"Characters", "Common", "Abilities"})
      sprites.AddAtlas(
          *files.emplace_back(AssetUse::of(std::string("ui/sprites/") + atlas + ".json")).get<Atlas>());
  }

  template <class T>
  T& Open(const char* name) {
    // The use is kept in `files`, so it outlasts this call. The reference to it is good only until
    // the next emplace_back, which may move the elements, so it isn't kept beyond this function.
    const AssetUse& file = files.emplace_back(AssetUse::of(std::string("ui/mission/") + name + ".json"));
    T& view = *instantiate(*file.get<SceneObject>()).find<T>();
    view.SetLocalizationProvider(localization.get());
    // Only views with the matching interface take sprites or a clock, and the choice is made at
    // compile time, so one function serves each type of view. Both are handed over before Open(),
    // so that the view has them when it opens.
    if constexpr (std::derived_from<T, ISessionSpriteView>) view.SetSessionSpritesContainer(&sprites);
    if constexpr (std::derived_from<T, ITimeView>)
      view.SetVantorTime(Resolver::GetInstance<Timer::VantorTime>().get());
    view.GetCanvas().setSortingLayer(view.GetDefaultLayer());
    view.Open();
    return view;
  }

  // The companion and its cost are set before the points, which are measured against that cost.
  // The cast is to a reference and throws std::bad_cast if the id belongs to a character that is
  // no companion.
  void Summon(const GameView& view, std::size_t slot, const char* creature, int cost, float points) {
    const Ref<SummonButton> button = view.GetSummonButtons()[slot];
    button->SetCompanion(cost, dynamic_cast<const CompanionTemplate&>(
                                   *GetDatabases().CharacterDatabase->GetTemplateById(creature)));
    button->HandleAPChanged(points);
  }

  // The fight goes on a little for each, so that every text is written anew.
  void Look(const char* name, std::initializer_list<const Component*> views,
            const std::function<void()>& fill) {
    // A fault is recorded without ending the loop, so one run names the faults of all six
    // audiences.
    for (const Audience& audience : kAudiences) {
      Device::facts().setScreenSize(audience.width, audience.height);
      forget(localization->LoadCulture(Culture(audience.culture), TextSet::Complete));
      Simulate(0.1f);
      // Runs after the size and the language have changed, so the texts are written in the new
      // language. The half second that follows lets animations and layout come to rest before the
      // views are judged.
      fill();
      Simulate(0.5f);
      for (const Component* view : views)
        for (const std::string& fault : layoutFaults(view->object()))
          ADD_FAILURE() << audience.name << ", " << fault;
      savePictureIfAsked(format("{0}/{1}", audience.name, name));
    }
  }

  // Declared before the sprites and therefore destroyed after them, so the atlases' uses outlast
  // the container that was given the atlases.
  std::vector<AssetUse> files;
  SpritesContainer sprites;
};

TEST_F(FightScreenTest, CanBeReadInEveryLanguageOnEveryScreen) {
  Hero& mara = Add<Hero>("Hero_Mara", {0, 0, -2});
  AICharacter& raptor = Add<AICharacter>("Dino_Raptor", {-3, 0, -1});
  Add<AICharacter>("Dino_Ankylosaur", {3, 0, -2});
  AICharacter& brute = Add<AICharacter>("Mob_Brute", {1, 0, 5});
  for (const float x : {-7.f, -4.f, 5.f, 7.f}) Add<AICharacter>("Mob_Guard", {x, 0, 4});

  auto& view = Open<GameView>("GameView");
  auto& header = Open<GameplayHeaderView>("GameplayHeaderView");
  header.AddCurrency(240);
  Transform& endurance = view.GetEnduranceBar()->transform();
  // The bar leaves the view's own tree and goes wherever Mara's underfoot widget goes. With its
  // local position set to zero it sits right at its new parent.
  endurance.object().setParent(&mara.GetTargetWidgets().OwnUnderfootWidget->object(), Keep::Local);
  endurance.setLocalPosition({});
  view.GetEnduranceBar()->UpdateEndurance(65, 100);

  auto& timer = SceneObject::create("Timer").add<Timer>();
  // The 94 is the moment on the backend's clock at which the timer ends, not its length.
  timer.Initialize(94, Resolver::GetInstance<Timer::VantorTime>().get());
  view.GetObjectiveTimerWidget()->SetTimer(&timer);

  PressShoot(mara);
  forget(Use(brute, "Brute_Punch", mara));
  forget(Use(raptor, "Raptor_Claw", brute));
  std::vector<Ref<ObjectiveLine>> lines;
  Look("Fight", {&view, &header}, [&] {
    // Takes away the lines of the previous audience. The list is emptied by the exchange first, so
    // it never holds lines that are already destroyed.
    for (const auto& line : std::exchange(lines, {})) line->object().destroy();
    lines = {&view.CreatePrimaryObjective(std::make_shared<ObjectiveProgress>(3, 1), "objective_clear",
                                          "Objective_Tracker", "objective_target_guards"),
             &view.CreateSecondaryObjective(std::make_shared<ObjectiveProgress>(2, 2), "objective_crates",
                                            "Objective_Tracker", "")};
    view.GetEncounterWavesWidget()->SetFactionSprite(FactionTag::Goliath);
    view.GetEncounterWavesWidget()->UpdateWidget({2, 3, EncounterStatus::Started});
    // The three slots show different states with the same 4 points: a cost of 2 is more than
    // covered and its companion is already in the fight, 6 is still out of reach and 4 is met
    // exactly.
    Summon(view, 0, "Dino_Raptor", 2, 4);
    view.SetCompanionState(0, true);
    Summon(view, 1, "Dino_Ankylosaur", 6, 4);
    Summon(view, 2, "Dino_Triceratops", 4, 4);
    view.SetAmount(4.6f, 10);
  });
}

TEST_F(FightScreenTest, SoCanABossFight) {
  Add<Hero>("Hero_Mara", {0, 0, -4});
  auto& boss = Add<BossCharacter>("Boss_Overseer", {0, 0, 1});
  auto& view = Open<GameView>("GameView");
  auto& header = Open<GameplayHeaderView>("GameplayHeaderView");
  for (const Ref<SummonButton>& button : view.GetSummonButtons()) button->object().setActive(false);

  Ref<ObjectiveLine> line;
  Ref<BossFightView> fight;
  Look("BossFight", {&view, &header}, [&] {
    // The line and the whole boss view are made anew for each audience. Without this they would
    // pile up on the screen.
    if (line) line->object().destroy();
    if (fight) fight->object().destroy();
    line = &view.CreatePrimaryObjective(std::make_shared<ObjectiveProgress>(1, 0), "objective_boss",
                                        "Objective_Tracker", "");
    fight = &Open<BossFightView>("BossFightView");
    frames(2);
    fight->Prepare(&sprites, GetDatabases().MobTagDatabase->GetTemplateById("Boss_Overseer"));
    fight->GetBossFightHUDWidget()->object().find<HealthBar>()->Initialize(boss, nullptr);
    using enum BossFightEvent::Type;
    // Leaves the first loop completed and the second under way, so two different states of the
    // marks are on the screen.
    for (const auto type : {FightReady, LoopStarted, LoopCompleted, LoopStarted})
      fight->AddBossFightEvent({.EventType = type, .DamagePointsMultiplier = 2, .TotalPoints = 12'400});
    // With 25 seconds left the timer is in its warning state, and at 40 points a second the bonus
    // has four digits, 1,000.
    fight->GetBossFightTimer()->Begin(25, 40);
    fight->SetHazardActivation(true, {"UI_BossFight_Blizzard", "blizzard_warning_title"});
    fight->ShowWay("bossFight_return");
    Simulate(0.5f);
    // This view is created inside the filling and so can't be in the list handed to Look(), which
    // is fixed beforehand. It is checked here instead. Comparing with an empty list makes a
    // failure print the faults themselves.
    EXPECT_EQ(layoutFaults(fight->object()), std::vector<std::string>{});
  });
}

TEST_F(FightScreenTest, ItsDisplaysLetThoseBehindThemBeSeen) {
  Hero& mara = Add<Hero>("Hero_Mara", {0, 0, -2});
  auto& view = Open<GameView>("GameView");
  view.CreatePrimaryObjective(std::make_shared<ObjectiveProgress>(3, 1), "objective_clear",
                              "Objective_Tracker", "");
  const auto opacityOfList = [&] {
    return view.object().findChild("Objectives")->find<CanvasGroup>()->alpha;
  };
  Simulate(0.5f);
  EXPECT_EQ(opacityOfList(), 1);
  // Puts the hero where the list of objectives would cover her, so the list has to fade to less
  // than half its opacity.
  mara.transform().setPosition({-10, 0, 8});
  Simulate(0.5f);
  EXPECT_LT(opacityOfList(), 0.5f);
  mara.transform().setPosition({0, 0, -2});
  // She has been gone for 0.3 seconds and the list is still faint, because it waits before it
  // returns. After 1.5 seconds in all it is fully opaque again.
  Simulate(0.3f);
  EXPECT_LT(opacityOfList(), 0.5f) << "it would flicker while fighters pass";
  Simulate(1.2f);
  EXPECT_EQ(opacityOfList(), 1);
}

}  // namespace
}  // namespace Tessarin
