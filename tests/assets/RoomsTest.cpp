#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/Cover.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/RoomLayout.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "GameData/GameContent.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/assets/AssetFolder.h"
#include "engine/device/Files.h"
#include "engine/navigation/NavVolume.h"
#include "engine/navigation/Navigation.h"
#include "support/Pictures.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

// ---- The rooms, one layout after the other

struct SampleRoom {
  std::string Shell, Layout;
  int Seed;
};

// Every layout that a shell names.
std::vector<SampleRoom> FindRooms() {
  // With these seeds the rooms have all set pieces between them.
  const std::map<std::string, int> seeds{{"Harbour_Pier", 6},       {"Marsh_Ford", 6},  {"Harbour_Yard", 7},
                                         {"Lighthouse_Terrace", 7}, {"Marsh_Grove", 7}, {"Dredge_Tip", 7}};
  std::vector<SampleRoom> rooms;
  std::error_code noFolder;  // Only when the program is started somewhere else.
  for (const auto& folder :
       std::filesystem::directory_iterator(AssetFolder::root + "/world/rooms", noFolder)) {
    const std::optional<std::string> text = Files::readIfThere(folder.path() / "Shell.json");
    if (!text) continue;
    const Json scene = Json::parse(*text);
    const Json& shell = scene.object().begin()->value;
    for (const Json& each : shell["Shell"]["_layoutsWithIds"].list()) {
      const std::string id(each["Value"]["Id"].text().view().substr(std::string_view("Layout_").size()));
      const std::size_t middle = id.find('_');
      rooms.push_back({id.substr(0, middle), id.substr(middle + 1), seeds.contains(id) ? seeds.at(id) : 1});
    }
  }
  return rooms;
}

class RoomsTest : public RoomTest, public testing::WithParamInterface<SampleRoom> {
 protected:
  void Prepare(const std::string& shell, const std::string& layoutId, int seed) {
    UseSampleContent();
    Launch(Mission{
        .identifier = "Visit",
        .biomeLocations = {{.shellId = "Shell_" + shell,
                            .layoutOverrideList = {{.layoutId = "Layout_" + shell + "_" + layoutId}}}}});
    PrepareRoom(seed);
  }

  template <class T>
  std::size_t ExpectAllReachable(const Reach& reach = {}) const {
    const std::vector<T*> all = FindAllInRoom<T>();
    for (const T* each : all) ExpectReachable(each->object(), reach);
    return all.size();
  }

  void SavePictures() {
    for (const std::string weather : {"Clear", "Storm"}) {
      SetWeather("Weather_" + weather);
      const std::string name = "Room" + GetParam().Shell + GetParam().Layout + weather;
      for (const int z : {0, 13, 25, 38, 52}) {
        LookAt({0, 0, static_cast<float>(z)});
        savePicture(name + std::to_string(z));
      }
      LookFromAbove();
      savePicture(name + "Above");
    }
  }
};

TEST_P(RoomsTest, EverythingInItCanBeReached) {
  const auto& [shell, layoutId, seed] = GetParam();
  Prepare(shell, layoutId, seed);
  ASSERT_EQ(layout->GetLayout()->object().name(), "Layout_" + layoutId + "(Clone)");

  // Each zone has a set piece of its own.
  std::set<std::string> setPieces;
  for (const SetPieceGizmo* each : FindAllInRoom<SetPieceGizmo>()) setPieces.insert(each->object().name());
  EXPECT_EQ(setPieces.size(), FindAllInRoom<SetPieceSpawnZone>().size());

  ExpectReachable(collections->SpawnPoints.GetHeroSpawnPoint().object());
  ExpectReachable(collections->SpawnPoints.GetCompanionSpawnPoint().object());
  for (const Exit* exit : FindAllInRoom<Exit>())
    for (const auto agent :
         {NavMeshAgentId::MediumCharacter, NavMeshAgentId::LargeCharacter, NavMeshAgentId::FlyingCharacter})
      ExpectReachable(exit->object(), {.Agent = agent});
  EXPECT_GE(ExpectAllReachable<WaveSpawn>(), 1u);
  EXPECT_GE(ExpectAllReachable<ObjectiveSpawnZone>(), 1u);
  EXPECT_GE(ExpectAllReachable<CrateSpawner>(), 2u);
  EXPECT_GE(ExpectAllReachable<CoverArea>(), 4u);
  ExpectAllReachable<Hideout>({.FurtherAreas = NavMeshAreas::kHideout});
  ExpectAllReachable<BossFightArea>();
  ExpectAllReachable<BossFightWaypoint>();

  // The set pieces have arrived on the mesh, although it was first baked without them.
  int patches = 0;
  for (const NavVolume* volume : FindAllInRoom<NavVolume>()) {
    const std::uint32_t area = 1u << volume->area;
    if (!(area & (NavMeshAreas::kIce | NavMeshAreas::kMud))) continue;
    ++patches;
    EXPECT_TRUE(Navigation::nearestPoint(volume->transform().position(), 0.1f, {0, area}))
        << volume->object().name();
  }
  EXPECT_GT(patches, 0);
  if (arePicturesWanted()) SavePictures();
}

INSTANTIATE_TEST_SUITE_P(, RoomsTest, testing::ValuesIn(FindRooms()),
                         [](const auto& info) { return info.param.Shell + info.param.Layout; });

// ---- The missions of the content, by the shell in which they take place

class MissionRoomsTest : public RoomTest, public testing::WithParamInterface<const char*> {
 protected:
  // Each mission that takes place there. One with several places is played in the one that counts.
  std::vector<Mission> FindMissions(std::string_view shellId) const {
    std::vector<Mission> found;
    for (const auto& [groupId, group] : definitions->GetGameContent().ChapterGroups)
      for (const Chapter& chapter : group.chapters)
        for (const Mission& mission : chapter.missions)
          for (const BiomeLocation& location : mission.biomeLocations)
            if (location.shellId == shellId) {
              found.push_back(mission);
              found.back().biomeLocations = {location};
            }
    return found;
  }

  // "Layout_Harbour_Pier" leads to the template "Layout_Pier".
  bool IsNamed(const Text& layoutId) const {
    const std::string_view id = layoutId.view();
    return layout->GetLayout()->object().name() ==
           "Layout" + std::string(id.substr(id.rfind('_'))) + "(Clone)";
  }

  // There the hero says goodbye.
  void ExpectRoomForFarewell() const {
    const SceneObject* lastStand = layout->GetLayout()->object().findChild("LastStand");
    if (!lastStand) return;  // The helicopter fetches him.
    const SceneObject& place = *lastStand->findChild("Farewell");
    ExpectReachable(place);
    const auto expectFree = [&](const SceneObject& object) {
      EXPECT_GT(distanceBetween(MathUtils::X0Z(object.transform().position()),
                                MathUtils::X0Z(place.transform().position())),
                1.8f)
          << object.name();
    };
    for (const InteractiveObject* each : FindAllInRoom<InteractiveObject>()) expectFree(each->object());
    for (const CrateSpawner* each : FindAllInRoom<CrateSpawner>()) expectFree(each->object());
  }

  void CheckObjectives(const ObjectivesController& objectives) const {
    std::map<const Objective*, int> counts;
    for (const Ref<IObjective>& each : objectives.GetCurrentObjectives()) {
      ++counts[each->GetMissionObjective()];
      const InteractiveObject* object = each->GetInteractiveObject();
      if (!object) continue;
      ExpectReachable(object->object(), {.Distance = 2});
      EXPECT_EQ(object->object().childAt("Departure") != nullptr, each->GetMissionObjective()->isMandatory)
          << "only the main objective ends the mission";
    }
    std::size_t expected = 0;
    for (const MissionObjectives& each : mission->GetMission().tagObjectives.front().missionObjectives) {
      const Objective& definition = definitions->GetGameContent().Objectives.at(each.objectiveId);
      EXPECT_EQ(counts[&definition], definition.count) << definition.id.view();
      ++expected;
    }
    EXPECT_EQ(counts.size(), expected);
  }
};

TEST_P(MissionRoomsTest, EachMissionHasItsRoomForSeveralSeeds) {
  UseSampleContent();
  const std::vector<Mission> missions = FindMissions(GetParam());
  ASSERT_FALSE(missions.empty());
  for (const Mission& each : missions)
    for (const int seed : {5, 6, 7}) {
      SCOPED_TRACE(each.identifier.view());
      SCOPED_TRACE(seed);
      Launch(each);
      PrepareRoom(seed);
      if (const auto& overrides = each.biomeLocations.front().layoutOverrideList; !overrides.empty())
        EXPECT_TRUE(IsNamed(overrides.front().layoutId)) << overrides.front().layoutId.view();
      const auto objectives = PlaceObjectives();
      frames(5, 1.f / 30);  // For what the objectives bring to the mesh.
      CheckObjectives(*objectives);
      ExpectRoomForFarewell();
      for (const WaveSpawn* spawn : FindAllInRoom<WaveSpawn>()) ExpectReachable(spawn->object());
      for (const Exit* exit : FindAllInRoom<Exit>()) ExpectReachable(exit->object());
      EXPECT_EQ(collections->BossFightControllers.GetBossFightController() != nullptr,
                !each.bossFightId.empty());
      EXPECT_TRUE(log.lines.empty()) << log.lines.front().text;
      log.lines.clear();
      ReleaseRoom();
    }
}

INSTANTIATE_TEST_SUITE_P(, MissionRoomsTest,
                         testing::Values("Shell_Harbour", "Shell_Lighthouse", "Shell_Marsh", "Shell_Dredge"),
                         [](const auto& info) { return std::string(info.param); });

TEST_F(RoomTest, EveryShellOfTheContentIsOneOfThose) {
  UseSampleContent();
  std::set<std::string> shells;
  for (const auto& [groupId, group] : definitions->GetGameContent().ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions)
        for (const BiomeLocation& location : mission.biomeLocations) shells.emplace(location.shellId.view());
  EXPECT_EQ(shells,
            (std::set<std::string>{"Shell_Dredge", "Shell_Harbour", "Shell_Lighthouse", "Shell_Marsh"}));
}

}  // namespace
}  // namespace Tessarin
