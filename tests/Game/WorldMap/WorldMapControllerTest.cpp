/*
 * Checks the world map as a player uses it: which nodes are locked, where the camera stands, and
 * what taps, drags and backend messages change. The fixture boots the framework, loads the map
 * scene and opens a session with sample content. A test first calls Win for the missions already
 * won, then Open, which builds the controller from that state. After that it acts, lets frames run
 * and reads the nodes. AnimateOpeningAsync plays the arrival on the map, both at first and on the
 * way back from a mission or menu.
 */
#include "Game/WorldMap/WorldMapController.h"

#include "Core/Bridge/BridgedComponentDispatcher.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Missions/LastPlayedMissionData.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/PathBetweenNodes.h"
#include "Game/WorldMap/RepeatableNode.h"
#include "Game/WorldMap/WorldMapCameraController.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetSystem.h"
#include "engine/camera/Camera.h"
#include "engine/camera/RigCamera.h"
#include "engine/canvas/Picture.h"
#include "engine/device/Clock.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "support/LoopTest.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SampleContent.h"
#include "support/SampleSession.h"
#include "support/Touches.h"

namespace Tessarin {

// The sample game's map, with a player who has won some of its missions.
class WorldMapControllerTest : public LoopTest {
 protected:
  // The order matters: booting comes before the resolver is asked for an instance, and the session
  // is built with the localization found there. The scene loads over several frames, so the loop
  // runs until it is done.
  WorldMapControllerTest() {
    Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
    localization = Resolver::GetInstance<ILocalizationProvider>();
    forget(localization->LoadCulture(Culture("en-US"), TextSet::Complete));
    session = std::make_unique<SampleSession>(localization);
    scene = AssetSystem::loadScene("WorldMapScene", LoadMode::Additive);
    databases = AssetReader().read("application/databases/Databases.json");
    while (!scene.done()) frames();
  }
  // This body runs before the members are destroyed, so the session, the bridge and the scene
  // still exist while the map is torn down.
  ~WorldMapControllerTest() override {
    if (map) map->Teardown();
  }

  // Goes the way of a backend answer instead of setting the state directly, so the user data is
  // updated as in play. The difficulty's id is the mission's id with a suffix such as _Easy.
  void Win(const std::string& mission, const std::string& difficulty) const {
    session->Receive(R"("updatedData": {"missionHistories": [{"objectId": ")" + mission +
                     R"(", "data": {"missionHistories": {"0": {"difficultyHistories": [{"difficultyId": ")" +
                     difficulty + R"(", "difficultyCompleted": true, "repetitionCount": 1}]}}}}]})");
  }
  // The result is dereferenced unchecked, so the id must belong to a mission of the sample
  // content.
  const DataModels::Chapter& GetChapter(const char* missionId) const {
    return *session->GetContent().TryGetChapterFromMissionId(missionId);
  }
  bool IsShownAt(const char* missionId, const char* spriteName) const {
    const Ref<Sprite> sprite = session->sprites->GetSprite(spriteName);
    const auto pictures = getNode(missionId).object().findAllBelow<Picture>();
    // A sprite that was not found must give false at once: an empty Ref could otherwise match a
    // Picture without a sprite.
    return sprite && std::ranges::count(pictures, sprite, &Picture::sprite) > 0;
  }
  // Call it after the wins are in. It also enables input, since tests tap and drag right away, and
  // gives the map two frames to settle.
  void Open(WorldMapController::Opening opening) {
    map = std::make_shared<WorldMapController>(
        bridge->GetWorldMapContainer(),
        WorldMapController::Dependencies{
            .gameDefinitions = session->definitions,
            .userData = session->userData,
            .localization = localization,
            .sprites = session->sprites,
            .characterDatabase = databases.get<Databases>()->CharacterDatabase,
            .vantorTime = Resolver::GetInstance<Aldoran::Vantor::Time::VantorTime>()});
    map->Setup(opening);
    map->EnableInput();
    frames(2);
  }

  std::shared_ptr<ILocalizationProvider> localization;
  std::unique_ptr<SampleSession> session;
  std::shared_ptr<BridgedComponentDispatcher> dispatcher = std::make_shared<BridgedComponentDispatcher>();
  // Takes a raw pointer to the dispatcher, so it has to be declared after it and is destroyed
  // before it.
  std::shared_ptr<WorldMapContainerBridge> bridge =
      std::make_shared<WorldMapContainerBridge>(dispatcher.get());
  Operation<Ref<Scene>> scene;
  AssetUse databases;
  std::shared_ptr<WorldMapController> map;
};

TEST_F(WorldMapControllerTest, ShowsTheChapterAsFarAsThePlayerHasCome) {
  Win("Mission_Harbour_01", "Mission_Harbour_01_Easy");
  Open({.Chapter = &GetChapter("Mission_Harbour_01")});
  savePicture("WorldMapHarbour");
  EXPECT_EQ(getNode("Mission_Harbour_02").GetNodeState(), Node::State::Unlocked);
  EXPECT_TRUE(getNode("Mission_Harbour_02").IsFocused());
  EXPECT_EQ(getNode("Mission_Harbour_03").GetNodeState(), Node::State::Locked);
  EXPECT_EQ(Scenes::findAll<PathBetweenNodes>().size(), 4U);

  const DataModels::Mission* selected = nullptr;
  map->OnMissionSelected.add(map.get(), [&](const DataModels::Mission& mission) { selected = &mission; });
  // A locked node can be selected, but only for as long as its text is shown, and
  // OnMissionSelected is not raised for it.
  tapNode("Mission_Harbour_03");
  savePicture("WorldMapLocked");
  EXPECT_TRUE(getNode("Mission_Harbour_03").IsSelected());
  frames(60);
  EXPECT_FALSE(getNode("Mission_Harbour_03").IsSelected()) << "the text has faded";
  EXPECT_FALSE(selected);

  tapNode("Mission_Harbour_02");
  EXPECT_TRUE(getNode("Mission_Harbour_02").IsSelected());
  // Input is blocked while the camera travels to the node, so that no second tap can interfere. It
  // is back by the time the selection has been reported.
  EXPECT_FALSE(Pointers::enabled());
  frames(30);
  EXPECT_TRUE(Pointers::enabled());
  ASSERT_TRUE(selected);
  EXPECT_EQ(selected->identifier, "Mission_Harbour_02");
  savePicture("WorldMapEntering");
  // The middle of a screen of 1920 by 1080 is (960, 540). The pin only has to come within 100
  // pixels of it.
  const Vec2 pin = middleOf(getNode("Mission_Harbour_02").object().findBelow<Button>()->object());
  EXPECT_LT((pin - Vec2(960, 540)).length(), 100) << "the camera has come down to it";
  // Stands for the return from the mission, which has to release the node selected before.
  const Task<> opening = map->AnimateOpeningAsync(false);
  frames(30);
  EXPECT_TRUE(opening.done());
  EXPECT_FALSE(getNode("Mission_Harbour_02").IsSelected());
}

// A link in the bar above a mission's set-up leads there.
TEST_F(WorldMapControllerTest, TheCameraGoesToAnotherChapterOnceItIsBackFromAMission) {
  Open({.Chapter = &GetChapter("Mission_Harbour_01")});
  tapNode("Mission_Harbour_01");
  frames(30);
  const Task<> opening = map->AnimateOpeningAsync(false);
  frames(1);
  // Both swaps arrive while the opening still moves the camera: first to the chapter already
  // shown, then to another one. The last must win, and neither may cut the opening short or leave
  // input blocked.
  for (const char* mission : {"Mission_Harbour_01", "Mission_Marsh_01"})
    map->SwapToRegularChapter(&GetChapter(mission), /*focusedMissionId=*/{}, /*shouldAnimate=*/true);
  EXPECT_FALSE(opening.done());
  frames(80);
  const Vec2 pin = middleOf(getNode("Mission_Marsh_01").object().findBelow<Button>()->object());
  EXPECT_LT((pin - Vec2(960, 540)).length(), 100);
  EXPECT_TRUE(Pointers::enabled());
}

TEST_F(WorldMapControllerTest, TheNodeOfABossShowsHisFace) {
  // The boss is the fifth mission, so the four before it are won first.
  for (const char* mission :
       {"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03", "Mission_Harbour_04"})
    Win(mission, std::string(mission) + "_Easy");
  Open({.Chapter = &GetChapter("Mission_Harbour_05")});
  frames(60);
  savePicture("WorldMapBoss");
  EXPECT_TRUE(IsShownAt("Mission_Harbour_05", "UI_Icon_Boss_Overseer"));
}

TEST_F(WorldMapControllerTest, ABossIsUnlockedAndLockedAgainWhileThePlayerIsInAMenu) {
  for (const char* mission :
       {"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03", "Mission_Harbour_04"})
    Win(mission, std::string(mission) + "_Easy");
  Open({.Chapter = &GetChapter("Mission_Harbour_05")});
  // Lets the map come to rest before the first opening is played, so that the later ones are
  // returns from a menu.
  frames(60);
  (void)map->AnimateOpeningAsync(true);
  frames(60);
  // In the end the backend refuses the new level.
  for (const auto& [level, state] :
       {std::pair(3, Node::State::Locked), {4, Node::State::Unlocked}, {3, Node::State::Locked}}) {
    // The wins alone do not open the boss: Ilka must have level 4. Levels 3, 4 and 3 therefore
    // give locked, unlocked and locked again.
    SCOPED_TRACE(level);
    session->Receive(format(R"("updatedData": {{"characters": [{{"objectId": "ilka", "version": 1, "data": {{
        "definitionId": "Hero_Ilka", "level": {0}}}}}]}})",
                            level));
    // Here the return has to be finished within two frames, and the node must already show the new
    // state.
    const Task<> opening = map->AnimateOpeningAsync(false);
    frames(2);
    EXPECT_TRUE(opening.done());
    EXPECT_EQ(getNode("Mission_Harbour_05").GetNodeState(), state);
  }
}

// The player has won the mission before the boss, and a message leads him to the heroes before the map has opened.
TEST_F(WorldMapControllerTest, ABossIsUnlockedInAMenuWhileTheOpeningIsStillDue) {
  for (const char* mission :
       {"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03", "Mission_Harbour_04"})
    Win(mission, std::string(mission) + "_Easy");
  const DataModels::Chapter& chapter = GetChapter("Mission_Harbour_05");
  // No newly unlocked mission is named, because the hero's level still kept the boss locked when
  // the fight ended.
  const LastPlayedMissionData last{.WasMissionSuccessful = true,
                                   .Mission = chapter.TryGetMission("Mission_Harbour_04")};
  Open({.LastPlayedMission = &last, .Chapter = &chapter});
  EXPECT_EQ(getNode("Mission_Harbour_05").GetNodeState(), Node::State::Locked);
  // The level arrives after Open but before the opening is played. The node was built as locked
  // and has to pick up the change on the way.
  session->Receive(R"("updatedData": {"characters": [{"objectId": "ilka", "version": 1, "data": {
      "definitionId": "Hero_Ilka", "level": 4}}]})");
  const Task<> opening = map->AnimateOpeningAsync(true);
  frames(60);
  EXPECT_TRUE(opening.done());
  EXPECT_EQ(getNode("Mission_Harbour_05").GetNodeState(), Node::State::Unlocked);
  const Vec2 pin = middleOf(getNode("Mission_Harbour_04").object().findBelow<Button>()->object());
  EXPECT_LT((pin - Vec2(960, 540)).length(), 150) << "he comes back from that mission";
}

TEST_F(WorldMapControllerTest, TheNodeOfAMissionShowsTheCreatureWhoseDNALiesInItsRoom) {
  // Changes the game content before the map is built. Only the document gameContent is rewritten;
  // for others the callback returns nothing.
  session->definitions->Read([](std::string_view document) -> std::optional<std::string> {
    if (document != "gameContent") return std::nullopt;
    Json content = Json::parse(sampleDocument(document));
    Map<Json>& tables = content.object()["result"].object();
    // Without this reward, the creature can be found only through the loot table of the object
    // placed in the room below.
    tables["ProgressionRewards"].object().erase("Rewards_Harbour_Easy");
    tables["InteractiveObjects"].object()["Objects_Harbour"] = Json::parse(
        R"({"interactiveObjects": [{"rewards": [{"id": "Loot_Marsh", "amount": 1, "type": "lootTable"}]}]})");
    return content.toText();
  });
  Open({.Chapter = &GetChapter("Mission_Harbour_01")});
  EXPECT_TRUE(IsShownAt("Mission_Harbour_01", "UI_Icon_Dino_Triceratops_Active"));
}

TEST_F(WorldMapControllerTest, AVictoryUnlocksTheNextMission) {
  Win("Mission_Harbour_01", "Mission_Harbour_01_Easy");
  // Naming the newly unlocked mission makes the difference: after the same win without it, the
  // node is unlocked at once. Here it waits in Unlocking until the opening has played.
  const LastPlayedMissionData last{
      .WasMissionSuccessful = true,
      .Mission = session->GetContent().TryGetMissionFromId("Mission_Harbour_01"),
      .NewlyUnlockedMission = session->GetContent().TryGetMissionFromId("Mission_Harbour_02")};
  Open({.LastPlayedMission = &last, .Chapter = &GetChapter("Mission_Harbour_01")});
  EXPECT_EQ(getNode("Mission_Harbour_02").GetNodeState(), Node::State::Unlocking);
  const Task<> opening = map->AnimateOpeningAsync(true);
  // After 40 frames the animation is still running and input is blocked; 60 more are enough to end
  // it and give input back.
  frames(40);
  savePicture("WorldMapUnlocking");
  EXPECT_FALSE(Pointers::enabled());
  frames(60);
  EXPECT_TRUE(opening.done());
  EXPECT_TRUE(Pointers::enabled());
  EXPECT_EQ(getNode("Mission_Harbour_02").GetNodeState(), Node::State::Unlocked);
}

TEST_F(WorldMapControllerTest, ANodeThatIsUsedAgainKeepsNothingOfItsLastMission) {
  Open({.Chapter = &GetChapter("Mission_Harbour_01")});
  // The cast to a reference throws if the node is of another kind, so the test stops here instead
  // of going on with a wrong node.
  auto& node = dynamic_cast<GrindableNode&>(getNode("Mission_Harbour_02"));
  // The refresh lies 75600 seconds ahead, which is 21 hours, so the node has a time to show. The
  // update without data below must hide it again.
  node.UpdateNode(
      Node::State::Unlocked,
      {.Count = 1, .RefreshTime = static_cast<std::int64_t>(Clock::utcNow().toUnixSeconds()) + 75600});
  const Ref<SceneObject> time = node.object().findChild("Time");
  EXPECT_TRUE(time->active());
  node.UpdateNode(Node::State::Unlocked, {});
  EXPECT_FALSE(time->active());

  // From here on, a transition is under way when the node is torn down and set up as locked. The
  // transition must still end, but must not unlock the node afterwards.
  node.UpdateNode(Node::State::Unlocking, {});
  const Task<> transition = node.DoPlayTransitionAsync(false);
  frames(2);
  // Fetched before Teardown, while the node surely still has its mission.
  const DataModels::Mission& mission = *node.GetMission();
  node.Teardown();
  // Through the cast, the name Setup is looked up in Node, which has the version with these four
  // arguments.
  static_cast<Node&>(node).Setup(mission, Node::State::Locked, localization.get(), "");
  frames(60);
  EXPECT_TRUE(transition.done());
  EXPECT_EQ(node.GetNodeState(), Node::State::Locked);
}

TEST_F(WorldMapControllerTest, AFingerMovesTheMapUpToItsEdge) {
  Open({.Chapter = &GetChapter("Mission_Marsh_01")});
  savePicture("WorldMapMarsh");
  const Transform& view = Scenes::findAll<RigCamera>().front()->transform();
  const Vec3 before = view.position();
  // The map follows the finger: 200 pixels to the left bring the view to the right. A level drag
  // must leave z as it was.
  drag({900, 300}, {700, 300});
  EXPECT_GT(view.position().x, before.x + 1);
  EXPECT_NEAR(view.position().z, before.z, 0.01f);
  tapNode("Mission_Marsh_01");
  EXPECT_TRUE(getNode("Mission_Marsh_01").IsSelected()) << "a tap after the drag counts again";
  // Twelve long drags to the right push the view against its left edge, and the frames after them
  // let any movement run out. One more drag must then change nothing at all, hence the exact
  // comparison.
  for (int i = 0; i < 12; ++i) drag({200, 500}, {1700, 500});
  frames(60);
  const float edge = view.position().x;
  drag({200, 500}, {1700, 500});
  EXPECT_EQ(view.position().x, edge);
}

TEST_F(WorldMapControllerTest, AFingerThatSlipsOnAMissionSelectsItAndOneThatDragsMovesTheMap) {
  Open({.Chapter = &GetChapter("Mission_Harbour_01")});
  const Node& node = getNode("Mission_Harbour_01");
  // Looked up anew at each call, because the pin's place on the screen changes with the map.
  const auto findPin = [&] { return middleOf(node.object().findBelow<Button>()->object()); };
  const Vec2 pin = findPin();
  // A drag of 60 pixels moves the map and a slip of 4 still counts as a tap, so the limit between
  // them has to lie in that range.
  drag(pin, pin + Vec2{-60, 0});
  EXPECT_LT(findPin().x, pin.x - 50);
  EXPECT_FALSE(node.IsSelected()) << "the pin is still under the finger, but the player meant the map";
  frames(60);
  drag(findPin(), findPin() + Vec2{4, 0});
  EXPECT_TRUE(node.IsSelected());
}

TEST_F(WorldMapControllerTest, EventsHaveNodesOfTheirOwn) {
  Open({.Chapter = &GetChapter("Mission_Harbour_01")});
  const DataModels::TessarinEvent* event =
      session->GetContent().TryGetAssociatedEvent(GetChapter("Mission_Storm_01"));
  map->SwapToEventChapter(&GetChapter("Mission_Storm_01"), event, {}, /*shouldAnimate=*/false);
  frames(2);
  savePicture("WorldMapEvent");
  // Asking for a node that is not on the map throws, which shows that the regular nodes are gone
  // and not just hidden behind the event's.
  EXPECT_THROW(getNode("Mission_Harbour_01"), NotFoundError);
  EXPECT_TRUE(getNode("Mission_Storm_01").IsFocused());
  // Names the mission to focus. No mission is won here, so without that id the focus would not be
  // expected on the third one.
  map->SwapToRegularChapter(&GetChapter("Mission_Harbour_01"), "Mission_Harbour_03", /*shouldAnimate=*/true);
  frames(30);
  EXPECT_TRUE(getNode("Mission_Harbour_03").IsFocused());
  EXPECT_THROW(getNode("Mission_Storm_01"), NotFoundError);
}

}  // namespace Tessarin
