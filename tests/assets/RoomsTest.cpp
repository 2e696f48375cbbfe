#include <fmt/format.h>

#include "Game/Missions/Room/Cover.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Game/Missions/Room/RoomLayout.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "engine/navigation/NavPath.h"
#include "engine/navigation/NavVolume.h"
#include "engine/navigation/Navigation.h"
#include "support/Pictures.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

struct SampleRoom {
  const char* MissionId;
  int Seed;
  const char* Layout;
};

class RoomsTest : public RoomTest, public testing::WithParamInterface<SampleRoom> {
 protected:
  // The path has to end at the place itself, not merely on the nearest piece of the mesh.
  static void ExpectReachable(const Component& goal, NavMeshAgentId agent,
                              std::uint32_t areas = NavMeshAreas::kReachable) {
    const Vec3 place = goal.transform().position();
    NavPath path;
    Navigation::findPath({}, place, {static_cast<std::int32_t>(agent), areas}, path);
    EXPECT_TRUE(path.complete() && (path.corners.back() - place).length() < 0.1f)
        << goal.object().name() << " at " << place.x << ", " << place.z << " for " << static_cast<int>(agent);
  }

  template <class T>
  std::vector<T*> FindAll() const {
    return layout->GetLayout()->object().findAllBelow<T>(Search::All);
  }
};

TEST_P(RoomsTest, ItIsPreparedFromItsSeedAndEverythingCanBeReached) {
  UseSampleContent();
  Launch(GetParam().MissionId);
  PrepareRoom(GetParam().Seed);
  ASSERT_EQ(layout->GetLayout()->object().name(), std::string("Layout_") + GetParam().Layout + "(Clone)");

  // Two zones and two set pieces: each is used once.
  std::set<std::string> setPieces;
  for (const SetPieceGizmo* each : FindAll<SetPieceGizmo>()) setPieces.insert(each->object().name());
  EXPECT_EQ(setPieces.size(), 2u);

  ASSERT_EQ(FindAll<Exit>().size(), 1u);
  for (const auto agent :
       {NavMeshAgentId::MediumCharacter, NavMeshAgentId::LargeCharacter, NavMeshAgentId::FlyingCharacter})
    ExpectReachable(*FindAll<Exit>().front(), agent);

  EXPECT_EQ(collections->SpawnPoints.GetHeroSpawnPoint().transform().position(), Vec3{});
  ExpectReachable(collections->SpawnPoints.GetCompanionSpawnPoint(), NavMeshAgentId::MediumCharacter);
  EXPECT_TRUE(collections->EncounterMonitors.GetEncounterMonitor());
  EXPECT_EQ(collections->Encounters.GetEncounters().size(), 2u);
  for (const WaveSpawn* spawn : FindAll<WaveSpawn>())
    ExpectReachable(*spawn, NavMeshAgentId::MediumCharacter);
  for (const CrateSpawner* spawner : FindAll<CrateSpawner>())
    ExpectReachable(*spawner, NavMeshAgentId::MediumCharacter);

  EXPECT_GE(FindAll<CoverArea>().size(), 8u);
  for (const CoverArea* area : FindAll<CoverArea>()) ExpectReachable(*area, NavMeshAgentId::MediumCharacter);
  EXPECT_GE(FindAll<Hideout>().size(), 2u);
  for (const Hideout* hideout : FindAll<Hideout>())
    ExpectReachable(*hideout, NavMeshAgentId::MediumCharacter,
                    NavMeshAreas::kReachable | NavMeshAreas::kHideout);

  // The set pieces have arrived on the mesh, although it was first baked without them.
  int patches = 0;
  for (const NavVolume* volume : FindAll<NavVolume>()) {
    const std::uint32_t area = 1u << volume->area;
    if (!(area & (NavMeshAreas::kIce | NavMeshAreas::kMud))) continue;
    ++patches;
    EXPECT_TRUE(Navigation::nearestPoint(volume->transform().position(), 0.1f, {0, area}))
        << volume->object().name();
  }
  EXPECT_GT(patches, 0);

  for (const int z : {0, 13, 25, 38, 52}) {
    LookAt({0, 0, static_cast<float>(z)});
    savePictureIfAsked(fmt::format("Room{}{:02}", GetParam().Layout, z));
  }
}

INSTANTIATE_TEST_SUITE_P(, RoomsTest,
                         testing::Values(SampleRoom{"Mission_Harbour_01", 1, "Pier"},
                                         SampleRoom{"Mission_Harbour_02", 1, "Yard"},
                                         SampleRoom{"Mission_Marsh_01", 3, "Ford"},
                                         SampleRoom{"Mission_Marsh_02", 1, "Grove"}),
                         [](const auto& info) { return info.param.Layout; });

}  // namespace
}  // namespace Tessarin
