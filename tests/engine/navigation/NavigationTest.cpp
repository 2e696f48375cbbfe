/*
 * Asks the mesh for paths, rays and nearest points and compares the answers with distances worked
 * out by hand. The tests place volumes in the fixture's room, call build() and then query
 * Navigation with a filter for areas and agent kind. A wall that isn't walkable pushes the mesh
 * back by 0.5, while other areas border it without a margin, which explains many of the expected
 * numbers. The last test drives the baker directly, without a scene.
 */
#include "engine/navigation/NavigationTest.h"

#include "engine/navigation/Navigation.h"

namespace engine {
namespace {

constexpr int hazardous = 7, gate = 30;

// Adds up the straight pieces between neighbouring corners. A path with fewer than two corners has
// length 0.
float lengthOf(const NavPath& path) {
  float length = 0;
  for (std::size_t i = 1; i < path.corners.size(); ++i)
    length += distanceBetween(path.corners[i - 1], path.corners[i]);
  return length;
}

TEST_F(NavigationTest, PathsLeadAroundObstacles) {
  place({1, 1, 10}, {0, 0, 0}, navAreaNotWalkable);
  build();
  NavPath path;
  // The start hangs 3 above the floor and is still put onto it, so height is treated more
  // generously than the distance to the side.
  ASSERT_TRUE(Navigation::findPath({-5, 3, 0}, {5, 0, 0}, {}, path));
  EXPECT_TRUE(path.complete());
  expectNear(path.corners.front(), {-5, 0, 0}, 1e-4f);
  expectNear(path.corners.back(), {5, 0, 0}, 1e-4f);
  EXPECT_NEAR(lengthOf(path), 15.5f, 0.3f);  // past the end of the wall, 0.5 away from it
}

TEST_F(NavigationTest, EndsOfAPathAreMovedToTheMeshByAtMostOne) {
  build();
  NavPath path;
  // 10.4 is 0.9 away from the mesh's edge at 9.5 and is moved there. 10.7 is 1.2 away and fails,
  // which also empties the corners of the earlier path.
  ASSERT_TRUE(Navigation::findPath({0, 0, 0}, {10.4f, 0, 0}, {}, path));
  EXPECT_TRUE(path.complete());
  expectNear(path.corners.back(), {9.5f, 0, 0});
  EXPECT_FALSE(Navigation::findPath({0, 0, 0}, {10.7f, 0, 0}, {}, path));
  EXPECT_TRUE(path.corners.empty());
  EXPECT_FALSE(Navigation::findPath({0, 0, 0}, {1, 0, 0}, {.agentKind = 5}, path));
}

TEST_F(NavigationTest, AMaskClosesAreas) {
  place({2, 1, 20}, {0, 0, 0}, gate);
  build();
  NavPath path;
  EXPECT_TRUE(Navigation::findPath({-5, 0, 0}, {5, 0, 0}, {}, path) && path.complete());
  // Clears only the gate's bit. The strip crosses the whole room, so the goal can't be reached,
  // but findPath still answers true with a partial path up to the strip's near edge.
  ASSERT_TRUE(Navigation::findPath({-5, 0, 0}, {5, 0, 0}, {.areaMask = ~(1u << gate)}, path));
  EXPECT_EQ(path.status, NavPathStatus::Partial);
  expectNear(path.corners.back(), {-1, 0, 0});
}

TEST_F(NavigationTest, RaysStopAtEdges) {
  place({2, 1, 2}, {5, 0, 0}, hazardous);
  build();
  const NavRay free = Navigation::cast({0, 0, 0}, {8, 0, 0}, {});
  EXPECT_FALSE(free.stopped);
  EXPECT_FLOAT_EQ(free.distance, 8);
  const NavRay wall = Navigation::cast({0, 0, 0}, {0, 0, 30}, {});
  EXPECT_TRUE(wall.stopped);
  expectNear(wall.position, {0, 0, 9.5f});
  // Mask 1 admits area 0 only, so the ray ends where the hazardous square begins, at 5 - 1 = 4.
  // With the open filter above it passed straight over.
  const NavRay area = Navigation::cast({0, 0, 0}, {8, 0, 0}, {.areaMask = 1});
  EXPECT_TRUE(area.stopped);
  EXPECT_NEAR(area.distance, 4, 0.1f);
  // A ray that starts off the mesh has no distance to report and answers infinity.
  EXPECT_TRUE(std::isinf(Navigation::cast({12, 0, 0}, {0, 0, 0}, {}).distance));
}

// Among so many some pass exactly through the corners of the mesh's polygons.
TEST_F(NavigationTest, RaysAndPathsAreStraightWhereTheGroundIsFree) {
  for (const Vec3 at : {Vec3{4, 0, 5}, Vec3{-4, 0, 5}, Vec3{0, 0, -6}})
    place({2, 1, 2}, at, navAreaNotWalkable);
  // This square lies in the way of many rays but is open to the default filter. It adds borders
  // between polygons, at which a path must not bend.
  place({3, 1, 3}, {-5, 0, -3}, hazardous);
  build();
  NavPath path;
  for (int fromZ = -4; fromZ <= 3; ++fromZ)
    for (int toZ = -4; toZ <= 3; ++toZ)
      for (int toX = -8; toX <= 9; ++toX) {
        const Vec3 from{-9, 0, static_cast<float>(fromZ)};
        const Vec3 to{static_cast<float>(toX), 0, static_cast<float>(toZ)};
        EXPECT_FALSE(Navigation::cast(from, to, {}).stopped) << fromZ << " to " << toX << ' ' << toZ;
        // Two corners are the start and the end alone, so the path has no needless bend.
        EXPECT_TRUE(Navigation::findPath(from, to, {}, path) && path.corners.size() == 2);
      }
}

TEST_F(NavigationTest, TheNearestPointLiesInTheMaskAndTheRadius) {
  place({2, 1, 2}, {5, 0, 0}, hazardous);
  build();
  const NavFilter onlyHazardous{.areaMask = 1u << hazardous};
  const auto point = Navigation::nearestPoint({2, 0, 0}, 3, onlyHazardous);
  ASSERT_TRUE(point);
  expectNear(*point, {4, 0, 0});
  EXPECT_FALSE(Navigation::nearestPoint({2, 0, 0}, 1.5f, onlyHazardous));
  // The square's nearest corner is (4, 1). It is 2 away in x and 1.9 in z, each within 2.2, but
  // 2.76 in a straight line.
  EXPECT_FALSE(Navigation::nearestPoint({2, 0, 2.9f}, 2.2f, onlyHazardous)) << "the radius is round";
}

TEST_F(NavigationTest, AnUpdateShowsWhatChanged) {
  NavVolume& wall = place({1, 1, 20}, {0, 0, 0}, navAreaNotWalkable);
  build();
  EXPECT_TRUE(Navigation::cast({-5, 0, 0}, {5, 0, 0}, {}).stopped);
  wall.setEnabled(false);
  const auto update = surface->update();
  // The update is finished by a later frame, not by the call itself.
  EXPECT_FALSE(update.done());
  frames();
  EXPECT_EQ(update.status(), OperationStatus::Succeeded);
  EXPECT_FALSE(Navigation::cast({-5, 0, 0}, {5, 0, 0}, {}).stopped);

  // A voxel size of 0 can't be baked, which makes this update fail.
  surface->voxelSize = 0;
  const auto broken = surface->update();
  frames();
  EXPECT_EQ(broken.status(), OperationStatus::Failed);
  EXPECT_FALSE(Navigation::cast({-5, 0, 0}, {5, 0, 0}, {}).stopped) << "the old mesh stays";
}

TEST_F(NavigationTest, AVolumeBelongsOnlyToTheMeshesOfItsKinds) {
  constexpr int flying = 3;
  place({1, 1, 20}, {}, navAreaNotWalkable).agentKinds = {0, 2};
  build();
  auto air = std::make_unique<SceneObject>("air");
  air->add<NavSurface>().agentKind = flying;
  surface->object().addChild(std::move(air));
  EXPECT_TRUE(Navigation::cast({-5, 0, 0}, {5, 0, 0}, {}).stopped);
  // The wall lists kinds 0 and 2, so the same ray is free on the mesh of kind 3.
  EXPECT_FALSE(Navigation::cast({-5, 0, 0}, {5, 0, 0}, {.agentKind = flying}).stopped);
}

TEST_F(NavigationTest, PathsAcrossManyTilesAreNearlyTheShortest) {
  place({1, 1, 4}, {}, navAreaNotWalkable);
  build();
  // Half the wall plus the margin: 0.5 + 0.5 in x and 2 + 0.5 in z. The shortest way bends only
  // here, and the found path may be 3 percent longer.
  const Vec3 corner{1, 0, 2.5f};
  NavPath path;
  for (const float z : {3.f, 4.f, 5.f, 6.f, 7.f, 8.f, 9.f}) {
    const Vec3 from{-9, 0, z}, to{9, 0, -z};
    ASSERT_TRUE(Navigation::findPath(from, to, {}, path));
    EXPECT_LT(lengthOf(path), 1.03f * (distanceBetween(from, corner) + distanceBetween(corner, to))) << z;
  }
}

TEST(NavBakerTest, BakesOnlyTheTilesAroundAChange) {
  const auto square = [](float x, float z, float half, int area) {
    return NavShape{{{{x - half, 0, z - half},
                      {x - half, 0, z + half},
                      {x + half, 0, z + half},
                      {x + half, 0, z - half}}},
                    area};
  };
  NavPlan plan{.ground = {square(0, 0, 12, 0)}, .changes = {square(-6, -6, 1, navAreaNotWalkable)}};
  NavBaker baker;
  baker.bake(plan);
  baker.bake(plan);
  // The count covers the latest bake only. An unchanged plan takes each tile from the one before.
  EXPECT_EQ(baker.bakedTiles(), 0);

  // The crate stands just beside a tile, into which only its margin reaches.
  plan.changes.push_back(square(1.5f, 3, 0.5f, navAreaNotWalkable));
  // The same plan goes to the used baker and to a new one. Equal corners show that the tiles which
  // were kept are still right.
  const NavTileGrid updated = baker.bake(plan), fresh = NavBaker().bake(plan);
  EXPECT_EQ(baker.bakedTiles(), 2);
  // Stops the test on a mismatch, since the loop below indexes both grids alike.
  ASSERT_EQ(updated.cells.size(), fresh.cells.size());
  for (std::size_t i = 0; i < fresh.cells.size(); ++i)
    EXPECT_EQ(updated.cells[i].tile->corners, fresh.cells[i].tile->corners);
}

}  // namespace
}  // namespace engine
