/*
 * Checks when a NavMeshUpdater rebuilds its surfaces after a volume changes or Refresh is called.
 * The builds are spread over frames, one surface at a time, so the tests step single frames and
 * look at the counter of NavSurface or at whether the origin can be walked on.
 */
#include "Game/Missions/Room/NavMeshUpdater.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/AssetUse.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/NavVolume.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {
namespace {

// A floor that a gate cuts in two, and three surfaces.
class NavMeshUpdaterTest : public AssetTest {
 protected:
  NavMeshUpdaterTest() {
    write("Room.json", R"({
      "/Floor": {"NavVolume": {"ground": true, "size": [10, 1, 10]}},
      "/Gate": {"NavVolume": {"area": 1, "size": [1, 1, 10]}},
      "/First": {"NavSurface": {"agentKind": 0, "voxelSize": 0.5}},
      "/Second": {"NavSurface": {"agentKind": 1, "voxelSize": 0.5}},
      "/Third": {"NavSurface": {"agentKind": 2, "voxelSize": 0.5}},
      "NavMeshBaker": {"_surfaces": ["#First", "#Second", "#Third"]},
      "NavMeshUpdater": {}})");
    _file = AssetUse::of("Room.json");
    updater = &instantiate(*_file.get<NavMeshUpdater>());
    // Lets the builds of the start finish, so that CountBuilds counts only what a test causes.
    frames(10);
    _buildsBefore = NavSurface::changes();
  }

  int CountBuilds() const { return NavSurface::changes() - _buildsBefore; }
  NavVolume& GetGate() const { return *updater->object().findAllBelow<NavVolume>().back(); }
  // The gate covers the origin, so a point this close to it is found only once the surface was
  // rebuilt without the gate.
  static bool CanCross(std::int32_t agentKind) {
    return Navigation::nearestPoint({}, 0.1f, {.agentKind = agentKind}).has_value();
  }

  Ref<NavMeshUpdater> updater;

 private:
  AssetUse _file;
  int _buildsBefore = 0;
};

TEST_F(NavMeshUpdaterTest, AnOpenedGateReachesOneSurfaceAfterTheOther) {
  // Switching the volume off is enough to start a refresh; nobody calls Refresh here.
  GetGate().setEnabled(false);
  EXPECT_FALSE(CanCross(0));
  frames(1);
  EXPECT_TRUE(CanCross(0));
  EXPECT_FALSE(CanCross(1));
  frames(2);
  EXPECT_TRUE(CanCross(2));
}

TEST_F(NavMeshUpdaterTest, RequestsShareARefreshAndThoseDuringItShareOneMore) {
  for (int i = 0; i < 3; ++i) updater->Refresh();
  frames(10);
  EXPECT_EQ(CountBuilds(), 3);

  updater->Refresh();
  frames(2);
  updater->Refresh();
  frames(1);
  // The refresh under way finishes its 3 builds, and the two requests made during it share one
  // more round of 3, hence 6.
  updater->Refresh();
  frames(20);
  EXPECT_EQ(CountBuilds(), 3 + 6);
}

TEST_F(NavMeshUpdaterTest, OneThatIsSwitchedOffOrDestroyedBuildsNothingMore) {
  updater->setEnabled(false);
  GetGate().setEnabled(false);
  frames(5);
  EXPECT_EQ(CountBuilds(), 0);

  updater->setEnabled(true);
  frames(1);
  updater->Refresh();
  updater->destroy();
  frames(20);
  // A whole refresh would be 3 builds, so at most 2 shows that it was cut short.
  EXPECT_LE(CountBuilds(), 2);
}

}  // namespace
}  // namespace Tessarin
