/*
 * Drives interactive objects through their states and checks what moves them: triggers, timers,
 * zones, hits, touches and the interact button. The objects are written as JSON, placed by the
 * base fixture and initialised with the test's characters and layout; each later change of state
 * adds a name to `visited`, which the tests compare as one text. The prompt fixture adds a locker
 * with a button, and the rewards fixture adds the controller that fills crates and mob drops and
 * notes in `visited` what the hero picks up.
 */
#include "Game/Missions/Interactive/InteractiveObject.h"

#include "Data/Rewards/RewardController.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Input/ActionModeInputProcessor.h"
#include "Game/Missions/Interactive/HittableInteractiveObject.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "player/Battlefield.h"
#include "support/FightTest.h"
#include "support/Pictures.h"
#include "support/SmallContent.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

class InteractiveObjectTest : public FightTest {
 protected:
  // The number in the file name comes from the size of _files, and Read adds an entry to it. Each
  // call therefore writes a new file, and no object is built from another's text.
  SceneObject& Place(const std::string& authored, Vec3 position = {}) {
    const std::string file = "test/Prop" + std::to_string(_files.size()) + ".json";
    write(file, authored);
    SceneObject& placed = instantiate(*Read<SceneObject>(file));
    placed.transform().setPosition(position);
    return placed;
  }
  // An initialised object, whose later states are noted in `visited`.
  InteractiveObject& PlaceObject(const std::string& authored, Vec3 position = {}) {
    InteractiveObject& placed = *Place(authored, position).find<InteractiveObject>();
    placed.Initialize(
        {.Characters = &GetCharacters(), .Layout = &GetLayout(), .Localization = localization.get()});
    // The listener comes after Initialize, so the entry into the first state isn't noted and
    // `visited` starts out empty. A change to no state is noted as "none".
    placed.OnStateChanged.add(&log, [this](InteractiveObjectState*, InteractiveObjectState* state) {
      visited += state ? std::string(state->GetName()) + ' ' : "none ";
    });
    return placed;
  }
  template <class T>
  Ref<T> Read(const std::string& file) {
    // The entry keeps the asset in use until the fixture goes, so what was read can be referred to
    // during the whole test.
    return _files.emplace_back(AssetUse::of(file)).get<T>();
  }
  // Warping takes no time; the simulation after it lets the zones and prompts react to the new
  // place.
  static void Walk(CharacterBase& character, Vec3 position) {
    character.GetMovementBehaviour()->Warp(position);
    Simulate(0.2f);
  }

  std::string visited;

 private:
  std::vector<AssetUse> _files;
};

TEST_F(InteractiveObjectTest, AForcedTransitionWaitsOnceAndATimerCountsFromTheEntry) {
  InteractiveObject& gate =
      PlaceObject(R"({"/Bars": {}, "InteractiveObject": {"_objectsToActivateOnReset": ["#Bars"], "_states": [
    {"_name": "Shut", "_transitionIndexIfTriggerIsForced": 1,
     "_forcedTransitions": [{"_settings": {"SecondsToWaitBeforeTransitioning": 0.5, "ObjectsToDeactivate": ["#Bars"], "NextStateIndex": 1}}],
     "_timerExpiredTransitions": [{"_timerInSeconds": 100}]},
    {"_name": "Open", "_timerExpiredTransitions": [{"_timerInSeconds": 1, "_settings": {"NextStateIndex": 7}}]}]}})");
  const SceneObject& bars = *gate.object().findChild("Bars");
  // The second trigger comes 0.3 s into a wait of 0.5 s. Had it started the wait anew, the gate
  // would still be shut at 0.6 s. The bars stay up until the transition itself happens.
  gate.Trigger();
  Simulate(0.3f);
  gate.Trigger();
  EXPECT_TRUE(bars.active());
  Simulate(0.3f);
  EXPECT_EQ(visited, "Open ");
  EXPECT_FALSE(bars.active());

  // Open was entered at about 0.5 s and would run out at 1.5 s. Switching the gate off and on at
  // 1.3 s moves that to 2.3 s, so at 2.0 s it is still open and at 2.4 s it isn't.
  Simulate(0.7f);
  gate.object().setActive(false);
  gate.object().setActive(true);
  Simulate(0.7f);
  EXPECT_EQ(visited, "Open ") << "switched on again, the timer starts over";
  Simulate(0.4f);
  // Index 7 is beyond the two states, so the gate is in none by now and this trigger adds nothing
  // to `visited`. The reset brings back the first state and the bars.
  gate.Trigger();
  gate.ResetToDefaultState();
  EXPECT_EQ(visited, "Open none Shut ");
  EXPECT_TRUE(bars.active());
}

TEST_F(InteractiveObjectTest, ZonesHearOnlyTheirTriggerersAlsoOneWhoIsInsideAlready) {
  Hero& hero = AddHero({-8, 0, 0});
  AddMob({1, 0, 0});
  InteractiveObject& plate = PlaceObject(R"({"/Zone": {"SphereCollider": {"radius": 2}, "TriggerZone": {}},
    "Waypoint": {"_type": "InteractibleObject", "_interactiveObject": "#"}, "InteractiveObject": {"_states": [
    {"_name": "Idle", "_triggerZoneEnteredTransitions": [{"_triggerZone": "#Zone", "_settings": {"NextStateIndex": 1}}]},
    {"_name": "Entered", "_triggerZoneEnteredTransitions": [{"_triggerZone": "#Zone", "_settings": {"NextStateIndex": 2}}]},
    {"_name": "Held", "_triggerZoneExitedTransitions": [{"_triggerZone": "#Zone", "_settings": {"NextStateIndex": 3}}]},
    {"_name": "Interacted"}]}})");
  Waypoint& waypoint = *plate.object().find<Waypoint>();
  waypoint.SetupWaypoint(4);
  waypoint.OnWaypointReached.add(&plate, [&](int index) { visited += "waypoint " + std::to_string(index); });

  // The mob stands inside the zone from the start, but it isn't one of those the zone listens to.
  Simulate(0.2f);
  EXPECT_EQ(visited, "");
  // One step gives two changes: the hero's entry leads to Entered, and as he is already inside
  // when that state begins, its own transition fires too and leads to Held.
  Walk(hero, {-1, 0, 0});
  EXPECT_EQ(visited, "Entered Held ");
  // Leaving the zone leads to Interacted, and the waypoint tied to the object then reports the
  // index it was set up with.
  Walk(hero, {-8, 0, 0});
  EXPECT_EQ(visited, "Entered Held Interacted waypoint 4");
}

TEST_F(InteractiveObjectTest, HitsCountByTheirWeightSinceTheEntryOrOverTheWholeLife) {
  Hero& hero = AddHero({});
  AddMob({0, 0, 6});
  // The crate stands between the hero and the mob, so his shots meet it. Its first transition asks
  // for a heavy hit and must stay quiet under light ones.
  auto& crate = dynamic_cast<HittableInteractiveObject&>(PlaceObject(
      R"({"use": "world/rooms/props/BreakableCrate", "HittableInteractiveObject": {"_states": [
    {"_name": "Whole", "_hitCountReachedTransitions": [
      {"_projectileWeightCondition": "Heavy", "_settings": {"NextStateIndex": -1}},
      {"_projectileWeightCondition": "Light", "_numberOfHitsToReach": 2, "_settings": {"NextStateIndex": 1}}]},
    {"_name": "Cracked", "_hitCountReachedTransitions": [{"_projectileWeightCondition": "Any", "_numberOfHitsToReach": 3,
      "_isMonitoringHitsSinceStateEntry": false, "_settings": {"NextStateIndex": 2}}]},
    {"_name": "Broken"}]}})",
      {0, 0, 3}));
  EXPECT_EQ(crate.object().layer(), LayerIds::LightDestructible);

  hero.GetShootingBehaviour()->PressShooting();
  // The second light hit cracks the crate. The next transition needs 3 hits but counts over the
  // whole life, so the two earlier ones are included and a single further hit breaks it. Counted
  // since the entry, it would take three more.
  for (const char* expected : {"", "Cracked ", "Cracked Broken "}) {
    const int hits = crate.GetNumberOfLightHits();
    ASSERT_TRUE(SimulateUntil([&] { return crate.GetNumberOfLightHits() > hits; }));
    EXPECT_EQ(visited, expected);
  }
}

class InteractPromptTest : public InteractiveObjectTest {
 protected:
  // It can be opened twice, but not with an enemy nearby.
  InteractiveObject& PlaceLocker() {
    // The text stops right before the number of the next state. PlaceLocker adds 1 for the first
    // opening and 2 for the second, along with the closing brackets.
    const std::string opening = R"("_interactedTransitions": [{"_triggerZone": "#Zone", "_settings": {
      "InteractPromptTemplate": "@world/items/OpenPrompt", "InteractPromptConditions": "ShouldMobsBeOutsideDetectionZone", "NextStateIndex": )";
    return PlaceObject(
        R"({"use": "world/rooms/props/Crate", "/Zone": {"SphereCollider": {"radius": 3}, "TriggerZone": {}},
      "InteractiveObject": {"_interactPromptPrefab": "@ui/mission/widgets/FloatingInteractButton", "_interactPromptAnchor": "#",
        "_states": [{"_name": "Shut", )" +
        opening + R"(1}}]}, {"_name": "Ajar", )" + opening + R"(2}}]}, {"_name": "Interacted"}]}})");
  }
};

TEST_F(InteractPromptTest, ATouchCountsOnlyInsideTheZoneAndWithoutALivingEnemyInIt) {
  ShowWidgets();
  Hero& hero = AddHero({-6, 0, 0});
  AICharacter& mob = AddMob({2, 0, 0});
  InteractiveObject& locker = PlaceLocker();
  const SceneObject& button = locker.GetPrompt()->object().findBelow<Button>()->object();
  EXPECT_EQ(locker.GetPrompt()->GetTitleText(), "Open");
  Simulate(0.1f);

  // The hero is 6 away and the zone has a radius of 3, so the button must take no touches yet.
  const Vec2 middle = button.find<Rectangle>()->screenRect().center();
  EXPECT_TRUE(Pointers::hitTest(middle).empty()) << "the thumb that moves the hero may rest there";
  // Now the hero is inside, but so is the mob at (2, 0, 0). The touch is refused, and a speech
  // bubble with some text answers it.
  Walk(hero, {-2, 0, 0});
  tap(button);
  EXPECT_EQ(visited, "");
  const SpeechBubble* answer = Scenes::find<SpeechBubble>();
  ASSERT_TRUE(answer);
  EXPECT_FALSE(answer->object().findBelow<Label>()->text().empty());
  // The answer must be drawn above this layer, or the displays of the fight could cover it.
  constexpr int kLayerOfTheFightsDisplays = 10;
  EXPECT_GT(answer->object().find<Canvas>()->sortingLayerId(), kLayerOfTheFightsDisplays);
  savePictureIfAsked("PromptRefused");

  // With the mob dead the same button works, once for each opening. In the last state there is
  // nothing left to use and it goes away.
  Apply(Damage(1000), mob, &hero);
  Simulate(0.1f);
  tap(button);
  Simulate(0.2f);
  tap(button);
  EXPECT_EQ(visited, "Ajar Interacted ");
  EXPECT_FALSE(button.active());
}

TEST_F(InteractPromptTest, TheInputIgnoresTheConditionsButNotTheZoneOrTheState) {
  ShowWidgets();
  Hero& hero = AddHero({-2, 0, 0});
  AddMob({2, 0, 0});
  InteractiveObject& locker = PlaceLocker();
  Simulate(0.2f);
  // The mob at (2, 0, 0) would refuse a touch, but the press opens the locker all the same. From 6
  // away, outside the zone, a press does nothing.
  GetInputProcessor().OnInteractPressed(true);
  EXPECT_EQ(visited, "Ajar ");

  Simulate(0.2f);
  Walk(hero, {-6, 0, 0});
  GetInputProcessor().OnInteractPressed(true);
  EXPECT_EQ(visited, "Ajar ");

  Walk(hero, {-2, 0, 0});
  // The count is taken while the hero stands at the locker and its prompt listens. The reset must
  // remove that listener at once, or a press would still reach a state the object has left.
  const std::size_t listeners = GetInputProcessor().OnInteractPressed.size();
  locker.ResetToDefaultState();
  EXPECT_EQ(GetInputProcessor().OnInteractPressed.size(), listeners - 1);
}

TEST_F(InteractPromptTest, OnePressUsesTheNearestObjectAndTheMissionsGoalLast) {
  ShowWidgets();
  AddHero({-2, 0, 0});
  InteractiveObject& goal = PlaceLocker();
  InteractiveObject& farther = PlaceLocker();
  farther.transform().setPosition({0.5f, 0, 0});
  Simulate(0.2f);
  // Both zones hold the hero, 2 from the first locker and 2.5 from the other, so the nearer one is
  // next.
  EXPECT_TRUE(goal.GetPrompt()->IsNext());
  EXPECT_FALSE(farther.GetPrompt()->IsNext());

  // Being the mission's goal outweighs the distance: the farther locker goes first now. One press
  // moves one object, so the goal stays shut.
  goal.IsMissionGoal = true;
  Simulate(0.1f);
  EXPECT_FALSE(goal.GetPrompt()->IsNext());
  GetInputProcessor().OnInteractPressed(true);
  EXPECT_EQ(goal.GetCurrentState()->GetName(), "Shut");
  EXPECT_EQ(farther.GetCurrentState()->GetName(), "Ajar");
}

TEST_F(InteractPromptTest, WhoPressesTooOftenAtACrateDoesNotUseTheGoalBesideIt) {
  ShowWidgets();
  AddHero({-2, 0, 0});
  InteractiveObject& goal = PlaceLocker();
  goal.IsMissionGoal = true;
  Simulate(0.2f);
  EXPECT_TRUE(goal.GetPrompt()->IsNext()) << "there is nothing else, so it need not wait";

  InteractiveObject& crate = PlaceLocker();
  crate.transform().setPosition({0.5f, 0, 0});
  visited.clear();
  // The crate is used up after two presses, and two more follow at 0.6 and 0.8 s. Both objects
  // write to `visited`, so the expected text also proves that the goal didn't move.
  for (int i = 0; i < 4; ++i) {
    Simulate(0.2f);
    GetInputProcessor().OnInteractPressed(true);
  }
  ASSERT_EQ(visited, "Ajar Interacted ") << "the crate, which opens twice";
  // For a while after the crate the goal isn't offered to the button, but a touch on its own
  // prompt still counts.
  EXPECT_TRUE(player::Battlefield::prompts().empty());
  tap(goal.GetPrompt()->object().findBelow<Button>()->object());
  EXPECT_EQ(goal.GetCurrentState()->GetName(), "Ajar") << "a finger knows what it touches";

  // A second later the goal is offered again, and a press takes it from Ajar to its last state.
  Simulate(1);
  EXPECT_EQ(player::Battlefield::prompts().size(), 1);
  GetInputProcessor().OnInteractPressed(true);
  EXPECT_EQ(goal.GetCurrentState()->GetName(), "Interacted");
}

TEST_F(InteractPromptTest, AFloorButtonFollowsItsObjectWithOrWithoutAFloor) {
  ShowWidgets();
  write("test/FloorButton.json",
        R"({"InteractButton": {"_button": "#Button", "_interactPromptOffset": [0, 0, 1]},
    "/Button": {"use": "ui/kit/Button"}})");
  // Place is used instead of PlaceObject because the test calls Initialize itself, first without a
  // layout.
  InteractiveObject& lever =
      *Place(R"({"InteractiveObject": {"_interactPromptPrefab": "@test/FloorButton"}})")
           .find<InteractiveObject>();
  const InteractPromptBase& prompt = *lever.GetPrompt();
  // The prompt belongs one step forward of its object, as _interactPromptOffset says, so the gap
  // is measured from there.
  const auto getGapAfterMovingTo = [&](Vec3 position) {
    lever.transform().setPosition(position);
    Simulate(0.1f);
    return distanceBetween(prompt.transform().position(), position + Vec3::forward);
  };

  // The message comes during Initialize, so it has to be announced before. Without a layout the
  // prompt has no floor to hang on, but it must follow the object nonetheless.
  log.expect("couldn't find a GameScreenCanvasController to attach its interact prompt.");
  lever.Initialize({});
  EXPECT_LT(getGapAfterMovingTo({3, 0, 0}), 0.01f);

  // The second call moves the same prompt under the floor's transform; the reference taken above
  // still holds.
  lever.Initialize({.Layout = &GetLayout()});
  EXPECT_EQ(prompt.object().parent(), &GetRoomContainer().GetFloorUITransform()->object());
  EXPECT_LT(getGapAfterMovingTo({-2, 0, 4}), 0.01f);
}

// The game's own pick-ups, in a room whose spawners the test places.
class MissionRewardsTest : public InteractiveObjectTest {
 protected:
  MissionRewardsTest() {
    camera->setMain(true);
    // The ids must match those in the missions below, and "Room" the name that SetUpRewards passes
    // on. An id that isn't listed here has no spawners to go to.
    content.InteractiveObjects["Room"].interactiveObjects = {
        {.id = "Crates", .unlockCondition = "RoomEnter"},
        {.id = "Drops", .unlockCondition = "CharacterDeath"}};
  }

  // The controller is built and loaded on the first call and kept for later ones, so a test can go
  // through several loops. The tests place their spawners before they call it. A failed ASSERT
  // leaves only this function, not the test.
  void SetUpRewards(const BossFight* bossFight = nullptr, int loop = 0) {
    if (!_controller) {
      _controller = std::make_shared<InteractiveObjectsController>(
          GetAssetLoader(), InteractiveObjectsController::Spawners{_crates.get(), _drops.get()},
          Read<PickUpItemDatabase>("application/databases/PickUpItems.json"), nullptr, nullptr);
      _controller->OnInteractiveObjectPickedUp.add(
          _controller.get(), [this](const Text& id, const Text&) { visited += id + " "; });
      const Task<> loading = _controller->LoadAsync();
      ASSERT_TRUE(SimulateUntil([&] { return loading.status() == TaskStatus::Completed; }));
    }
    _controller->SetupInteractiveObjects({&mission, "Room", bossFight, &GetLayout()}, GetCharacters(),
                                         rewards.get(), loop);
  }
  // `kind` is the name of the component, which becomes the only entry of the object; the spawner
  // is then found by its base type.
  InteractiveObjectSpawner& PlaceSpawner(const std::string& kind, Vec3 position) {
    return *Place("{\"" + kind + "\": {}}", position).find<InteractiveObjectSpawner>();
  }

  MissionInfo mission;
  std::shared_ptr<RewardController> rewards =
      std::make_shared<RewardController>(std::make_shared<SmallContent>(), std::make_shared<FakePlayer>());

 private:
  // The order of these members matters. The two collections take a plain pointer to the dispatcher
  // when they are made, and the controller takes plain pointers to the collections. Members are
  // destroyed in reverse order, so each goes before what it points to.
  std::shared_ptr<BridgedComponentDispatcher> _dispatcher = std::make_shared<BridgedComponentDispatcher>();
  std::shared_ptr<CrateSpawnerCollectionController> _crates =
      std::make_shared<CrateSpawnerCollectionController>(_dispatcher.get());
  std::shared_ptr<CharacterDropSpawnerCollectionController> _drops =
      std::make_shared<CharacterDropSpawnerCollectionController>(_dispatcher.get());
  std::shared_ptr<InteractiveObjectsController> _controller;
};

TEST_F(MissionRewardsTest, ACrateBreaksIntoItsOwnContentsWhichTheHeroCollects) {
  // A crate's rewardUniqueId is matched with the groupUniqueId of the rewards. The first crate
  // therefore holds "a", "c" and "d", and the second holds "b".
  mission = reflect::fromJson<MissionInfo>(R"({"interactiveObjects": [{"id": "Crates", "possibleRewards": [
      {"type": "collection", "id": "Supplies", "itemSpecificData": {"rewardUniqueId": "first"}},
      {"type": "collection", "id": "Supplies", "itemSpecificData": {"rewardUniqueId": "second"}}]}],
    "crateRewards": [
      {"type": "currency", "id": "SC", "itemSpecificData": {"groupId": "BasicCurrency", "groupUniqueId": "first", "rewardUniqueId": "a"}},
      {"type": "currency", "id": "SC", "itemSpecificData": {"groupId": "BasicCurrency", "groupUniqueId": "second", "rewardUniqueId": "b"}},
      {"type": "currency", "id": "DinoXP", "itemSpecificData": {"groupId": "Experience", "groupUniqueId": "first", "rewardUniqueId": "c"}},
      {"type": "currency", "id": "DNA_Raptor", "itemSpecificData": {"groupId": "DNA", "groupUniqueId": "first", "rewardUniqueId": "d"}}]})");
  Hero& hero = AddHero({0, 0, -2});
  const InteractiveObjectSpawner &first = PlaceSpawner("CrateSpawner", {0, 0, 3}),
                                 &second = PlaceSpawner("CrateSpawner", {6, 0, 3});
  SetUpRewards();

  hero.GetShootingBehaviour()->PressShooting();
  ASSERT_TRUE(SimulateUntil([&] { return !first.ContainsRewards(); }));
  hero.GetShootingBehaviour()->ReleaseShooting();
  // The contents have had time to spill out, but the hero is still 5 away and has collected
  // nothing.
  Simulate(0.6f);
  savePictureIfAsked("PickUps");
  EXPECT_EQ(visited, "");

  Walk(hero, {0, 0, 3});
  Simulate(0.5f);
  // The order in which he picks them up isn't fixed, so only the set of ids is compared. The
  // second crate is untouched and keeps its own.
  EXPECT_TRUE(std::ranges::is_permutation(rewards->GetCollectedRewardUniqueIds(), List<Text>{"a", "c", "d"}));
  EXPECT_TRUE(second.ContainsRewards());
}

TEST_F(MissionRewardsTest, AMobsDropIsHeldBackForItsWaveAndWhatCannotBePlacedIsSkipped) {
  mission = reflect::fromJson<MissionInfo>(
      R"({"interactiveObjects": [{"id": "Unknown", "possibleRewards": [{"id": "SC"}]},
    {"id": "Crates", "possibleRewards": [{"type": "Item", "id": "Anvil"}, {"type": "collection", "id": "OneTooMany"}]},
    {"id": "Drops", "possibleRewards": [{"type": "currency", "id": "SC", "itemSpecificData": {"groupId": "BasicCurrency", "rewardUniqueId": "a"}}]}]})");
  Hero& hero = AddHero({0, 0, -6});
  AICharacter& mob = AddMob({0, 0, 3}, R"("CharacterDropSpawner": {})");
  // The wave has to be set before the mob dies, since its drop is later claimed under this number.
  mob.WaveId = 2;
  const InteractiveObjectSpawner& crate = PlaceSpawner("CrateSpawner", {6, 0, 3});
  // Two rewards are meant for a single crate, and the one it would get has no template. Both are
  // logged while the rewards are set up, so the messages must be expected before that. The crate
  // stays empty, and the mob's drop is still placed.
  log.expect("are not matching");
  log.expect("no pick-up template \"Anvil\"");
  SetUpRewards();
  EXPECT_FALSE(crate.ContainsRewards());

  Apply(Damage(1000), mob, &hero);
  Walk(hero, {0, 0, 3});
  // Picking the drop up isn't enough: the reward counts as collected only when wave 2 is claimed.
  ASSERT_TRUE(SimulateUntil([&] { return visited == "SC "; }));
  EXPECT_TRUE(rewards->GetCollectedRewardUniqueIds().empty());
  rewards->ClaimWaveRewards(2);
  EXPECT_EQ(rewards->GetCollectedRewardUniqueIds(), List<Text>{"a"});
}

TEST_F(MissionRewardsTest, HealthPacksComeInTheirLoopsAndOnlyPersistentOnesStay) {
  // Odds of 100 take chance out of the test. The pack starts in loop 1 and doesn't repeat.
  const BossLoopHealthPackParams inFirstLoop{
      {.healMin = 10, .healMax = 20, .oddsPercentage = 100}, 5, {.start = 1, .repeat = 0}};
  BossFight fight{.fightAreaHealthPacks = {inFirstLoop}, .restAreaHealthPacks = {inFirstLoop}};
  // Both lists hold copies, so this makes only the pack of the rest area persistent.
  fight.restAreaHealthPacks[0].isPersistent = true;
  const InteractiveObjectSpawner &inFight = PlaceSpawner("FightAreaCrateSpawner", {-2, 0, 0}),
                                 &atRest = PlaceSpawner("RestAreaCrateSpawner", {2, 0, 0}),
                                 &other = PlaceSpawner("CrateSpawner", {});
  // Loop 0 is too early for both packs, loop 1 brings both, and in loop 2 only the persistent one
  // is still there.
  const std::pair<bool, bool> expected[] = {{false, false}, {true, true}, {false, true}};
  for (int loop = 0; loop < 3; ++loop) {
    SetUpRewards(&fight, loop);
    Simulate(0.1f);
    EXPECT_EQ(std::pair(inFight.ContainsRewards(), atRest.ContainsRewards()), expected[loop]) << loop;
  }
  // An ordinary crate belongs to neither area and gets no health pack.
  EXPECT_FALSE(other.ContainsRewards());
  savePictureIfAsked("HealthPack");
}

}  // namespace
}  // namespace Tessarin
