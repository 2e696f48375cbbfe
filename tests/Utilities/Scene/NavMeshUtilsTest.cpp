/*
 * Tests path measuring and the searches for places on a mesh whose edge lies 9.5 from the origin.
 * The search around the screen takes a real camera here, so its expectations follow from the
 * camera's height and field of view. Mesh queries come after build(), which must itself follow the
 * placing of obstacles. The candidate search in the field of view adds to the given list, so a
 * list that is used again has to be cleared when only new results matter.
 */
#include "Utilities/Scene/NavMeshUtils.h"

#include "engine/navigation/NavigationTest.h"

namespace Tessarin {
namespace {

using namespace NavMeshUtils;

class NavMeshUtilsTest : public NavigationTest {};

NavPath Through(std::vector<Vec3> corners) { return {std::move(corners), NavPathStatus::Complete}; }

TEST_F(NavMeshUtilsTest, MeasuresPathsOnTheGround) {
  NavPath path = Through({{0, 5, 0}, {3, 0, 4}, {3, 0, 5}});
  // The ground legs are 5 and 1 long, heights left out, and their squares add up to 26. This
  // compares paths cheaply but is not the squared length.
  EXPECT_FLOAT_EQ(GetPathSqrDistance(path), 26);
  EXPECT_FLOAT_EQ(GetPathDistance(path), 6);
  path.status = NavPathStatus::Partial;
  // The largest float makes an unfinished path lose each comparison for the shortest one.
  EXPECT_EQ(GetPathSqrDistance(path), std::numeric_limits<float>::max());
  EXPECT_FLOAT_EQ(GetPathDistance(path), 6);
}

TEST_F(NavMeshUtilsTest, FindsPositionsAlongAPath) {
  const NavPath path = Through({{0, 5, 0}, {3, 2, 4}});
  // Points between corners lie at height 0, although the corners are at 5 and 2; only the end
  // keeps its height.
  EXPECT_EQ(GetPositionAlongPath(path, 2.5f), (Vec3{1.5f, 0, 2}));
  EXPECT_EQ(GetPositionAlongPath(path, 9), (Vec3{3, 2, 4}));
  EXPECT_EQ(GetPositionAlongPath(Through({{1, 0, 2}, {1, 0, 2}, {4, 0, 2}}), 0), (Vec3{1, 0, 2}));
  EXPECT_EQ(LerpPath(Through({{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}), 0.75f), (Vec3{1.25f, 0, 0}));
  // Both corners coincide, so the length is zero and the fraction must not turn into a division by
  // it.
  EXPECT_EQ(LerpPath(Through({{1, 0, 0}, {1, 0, 0}}), 0.5f), (Vec3{1, 0, 0}));
  EXPECT_THROW(GetPositionAlongPath({}, 1), ArgumentError);
  EXPECT_THROW(LerpPath({}, 1), ArgumentError);
}

TEST_F(NavMeshUtilsTest, SpreadsCandidatesInsideTheFieldOfView) {
  build();
  const auto& agent = SceneObject::create("agent").add<NavAgent>();
  std::vector<NavMeshCandidate> candidates;
  GetCandidatesInFieldOfView(candidates, {}, Vec3::forward, 30, -30, 20, 2, agent, {}, 3);
  ASSERT_EQ(candidates.size(), 3u);
  // The rays stand at -15, 0 and 15 degrees, as the 60 degrees are cut into 3 + 1 parts. At the
  // mesh edge, 9.5 ahead, 15 degrees are about 2.55 to the side.
  const float side = 9.5f * std::tan(toRadians(15));
  expectNear(candidates[0].Candidate, {-side, 0, 9.5f}, 0.15f);
  expectNear(candidates[1].Candidate, {0, 0, 9.5f});
  expectNear(candidates[2].Candidate, {side, 0, 9.5f}, 0.15f);
  // The ordering puts the candidate straight ahead before the one at the side.
  EXPECT_LT(candidates[1], candidates[0]);
  GetCandidatesInFieldOfView(candidates, {}, Vec3::forward, 30, -30, 12, 20, agent, {}, 3);
  EXPECT_EQ(candidates.size(), 3u) << "rays that start off the mesh find nothing";
}

TEST_F(NavMeshUtilsTest, FindsWalkablePositionsAround) {
  place({1, 1, 1}, {2, 0, 0}, navAreaNotWalkable);
  build();
  std::vector<Vec3> positions;
  FindRandomWalkablePositionAroundOrigin(positions, {0, 0, 0}, {}, 4, 4);
  // Four directions are tried at a distance of 4, and a blocked one is dropped without a
  // replacement, so callers can get fewer than they ask for.
  ASSERT_EQ(positions.size(), 3u) << "the obstacle hides the one to the right";
  expectNear(positions[0], {0, 0, 4}, 1e-4f);
  expectNear(positions[1], {0, 0, -4}, 1e-4f);
  expectNear(positions[2], {-4, 0, 0}, 1e-4f);
}

TEST_F(NavMeshUtilsTest, FindsPlacesAroundTheScreenFromWhereTheOriginCanBeReached) {
  build();
  // Sees 16 by 8 of the ground; the middle of its right border lies off the mesh.
  Device::facts().screenWidth = 2000;
  Device::facts().screenHeight = 1000;
  auto& camera = SceneObject::create("camera").add<Camera>();
  camera.setFieldOfView(2 * toDegrees(std::atan(0.5f)));
  camera.transform().setPosition({3, 8, 0});
  camera.transform().lookAlong({0, -1, 0}, Vec3::forward);

  std::vector<NavMeshCandidate> candidates;
  // From x = 3 the view reaches 8 to each side and 4 up and down. The right border is at x = 11,
  // beyond the edge at 9.5, which leaves top, left and bottom in this order.
  GetReachableCandidatesAroundScreenBorder(candidates, camera, {0, 0, 4}, {}, 4, 0);
  ASSERT_EQ(candidates.size(), 3u);
  expectNear(candidates[0].Candidate, {3, 0, 4}, 1e-3f);
  expectNear(candidates[1].Candidate, {-5, 0, 0}, 1e-3f);
  expectNear(candidates[2].Candidate, {3, 0, -4}, 1e-3f);
  // The weight is the distance from the origin (0, 0, 4) to (3, 0, 4).
  EXPECT_NEAR(candidates[0].Weight, 3, 1e-3f);

  // Starts over, so that the next size counts one call only.
  candidates.clear();
  // A margin of 0.25 moves the places outwards here: 4 * 1.25 = 5 and 8 * 1.25 = 10, so the left
  // one is at 3 - 10 = -7. That is 8.06 from the origin and within 8.5, but the bottom one is 9.49
  // away.
  GetReachableCandidatesAroundScreenBorder(candidates, camera, {0, 0, 4}, {}, 4, 0.25f, 8.5f);
  ASSERT_EQ(candidates.size(), 2u) << "the last is too far away";
  expectNear(candidates[0].Candidate, {3, 0, 5}, 1e-3f);
  expectNear(candidates[1].Candidate, {-7, 0, 0}, 1e-3f);
}

TEST_F(NavMeshUtilsTest, ACurvedPathNeedsRoomOnItsSide) {
  place({4, 1, 3}, {0, 0, 3}, navAreaNotWalkable);
  build();
  const NavPath path = Through({{-4, 0, 0}, {4, 0, 0}});
  const Curve bow{{{0, 0}, {0.5f, 0.5f}, {1, 0}}};
  // The obstacle fills z from 1.5 to 4.5 in the middle of the path, where the bow is highest.
  EXPECT_FALSE(IsCurvedPathValid(path, bow, {}, false));  // bends to +z
  EXPECT_TRUE(IsCurvedPathValid(path, bow, {}, true));
}

TEST_F(NavMeshUtilsTest, GoesAsFarAsTheMeshAllows) {
  build();
  const auto& agent = SceneObject::create("agent").add<NavAgent>();
  EXPECT_EQ(GetFurthestPositionOnNavmesh(agent, Vec3::right, 5), (Vec3{5, 0, 0}));
  // A distance of 50 is cut off at the edge, while 5 is reached exactly.
  expectNear(GetFurthestPositionOnNavmesh(agent, Vec3::right, 50), {9.5f, 0, 0});
  EXPECT_TRUE(IsPositionInNavMeshArea({3, 8, 0}, 1, 0.1f));
  // The same spot on the ground does not count when the second argument asks for 2 instead of 1.
  EXPECT_FALSE(IsPositionInNavMeshArea({3, 0, 0}, 2, 0.1f));
}

}  // namespace
}  // namespace Tessarin
