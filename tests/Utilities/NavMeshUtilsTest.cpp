/*
 * Exercises path measuring, position finding and candidate searches against a small mesh that ends
 * 9.5 units from the origin. Path tests work on corner lists alone, while the searches need
 * build() first, after any obstacle has been placed. Candidate searches append to the caller's
 * list and do not clear it, which the tests use to count the results of two calls together.
 */
#include "Utilities/NavMeshUtils.h"

#include "engine/navigation/NavigationTest.h"

namespace Tessarin {
namespace {

using namespace NavMeshUtils;

class NavMeshUtilsTest : public NavigationTest {};

NavPath Through(std::vector<Vec3> corners) { return {std::move(corners), NavPathStatus::Complete}; }

TEST_F(NavMeshUtilsTest, MeasuresPathsOnTheGround) {
  // On the ground the legs measure 5 and 1, as the drop from height 5 is ignored. The squared
  // variant adds the squares of the legs, 25 + 1 = 26, and is not the square of the total, 36.
  NavPath path = Through({{0, 5, 0}, {3, 0, 4}, {3, 0, 5}});
  EXPECT_FLOAT_EQ(GetPathSqrDistance(path), 26);
  EXPECT_FLOAT_EQ(GetPathDistance(path), 6);
  // An incomplete path counts as infinitely far only in the squared variant; the plain distance
  // still adds up the corners.
  path.status = NavPathStatus::Partial;
  EXPECT_EQ(GetPathSqrDistance(path), std::numeric_limits<float>::max());
  EXPECT_FLOAT_EQ(GetPathDistance(path), 6);
}

TEST_F(NavMeshUtilsTest, FindsPositionsAlongAPath) {
  const NavPath path = Through({{0, 5, 0}, {3, 2, 4}});
  // Half of the 5 units gives the middle of the leg at height 0, whereas a distance beyond the end
  // returns the last corner with its own height.
  EXPECT_EQ(GetPositionAlongPath(path, 2.5f), (Vec3{1.5f, 0, 2}));
  EXPECT_EQ(GetPositionAlongPath(path, 9), (Vec3{3, 2, 4}));
  // The first leg has no length, so this guards against a division by zero.
  EXPECT_EQ(GetPositionAlongPath(Through({{1, 0, 2}, {1, 0, 2}, {4, 0, 2}}), 0), (Vec3{1, 0, 2}));
  EXPECT_EQ(LerpPath(Through({{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}), 0.75f), (Vec3{1.25f, 0, 0}));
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
  // Three rays split the 60 degrees into four parts of 15, which keeps them off the borders of the
  // field. They run to the edge of the mesh at 9.5, so the outer ones land 9.5 * tan(15°), about
  // 2.55, to the side.
  const float side = 9.5f * std::tan(toRadians(15));
  expectNear(candidates[0].Candidate, {-side, 0, 9.5f}, 0.15f);
  expectNear(candidates[1].Candidate, {0, 0, 9.5f});
  expectNear(candidates[2].Candidate, {side, 0, 9.5f}, 0.15f);
  EXPECT_LT(candidates[1], candidates[0]);
  // The list still holds the three earlier candidates, so an unchanged size means that nothing was
  // added.
  GetCandidatesInFieldOfView(candidates, {}, Vec3::forward, 30, -30, 12, 20, agent, {}, 3);
  EXPECT_EQ(candidates.size(), 3u) << "rays that start off the mesh find nothing";
}

TEST_F(NavMeshUtilsTest, FindsWalkablePositionsAround) {
  place({1, 1, 1}, {2, 0, 0}, navAreaNotWalkable);
  build();
  std::vector<Vec3> positions;
  FindRandomWalkablePositionAroundOrigin(positions, {0, 0, 0}, {}, 4, 4);
  ASSERT_EQ(positions.size(), 3u) << "the obstacle hides the one to the right";
  // Despite the name, the results come in a fixed order at exactly the radius: forward, back,
  // left, with the blocked right left out.
  expectNear(positions[0], {0, 0, 4}, 1e-4f);
  expectNear(positions[1], {0, 0, -4}, 1e-4f);
  expectNear(positions[2], {-4, 0, 0}, 1e-4f);
}

TEST_F(NavMeshUtilsTest, TriesEachDirectionOfTheScreenBorderOnce) {
  build();
  std::vector<float> angles;
  // A circle of radius 5 around x = 3 stands in for the screen. Its points lie 8, 5.83, 2 and 5.83
  // from the origin on the ground, so the limit of 6 drops the first, and the third, now at index
  // 1, weighs 2.
  const ScreenBorder border = [&](float radians) {
    angles.push_back(toDegrees(radians));
    return Vec3{3 + 5 * std::cos(radians), 1, 5 * std::sin(radians)};
  };
  std::vector<NavMeshCandidate> candidates;
  GetReachableCandidatesAroundScreenBorder(candidates, border, {0, 0, 0}, {}, 4, 6);
  ASSERT_EQ(angles.size(), 4u);
  for (std::size_t i = 0; i < 4; ++i) EXPECT_NEAR(angles[i], 90 * static_cast<float>(i), 1e-3f);
  ASSERT_EQ(candidates.size(), 3u) << "the first is too far away";
  EXPECT_NEAR(candidates[1].Weight, 2, 1e-3f);
  // Without a limit all four directions count, which makes 3 + 4 = 7.
  GetReachableCandidatesAroundScreenBorder(candidates, border, {0, 0, 0}, {}, 4);
  EXPECT_EQ(candidates.size(), 7u);
}

TEST_F(NavMeshUtilsTest, ACurvedPathNeedsRoomOnItsSide) {
  // The obstacle covers z from 1.5 to 4.5, so only a bow to that side is blocked; the last
  // argument mirrors the curve to -z.
  place({4, 1, 3}, {0, 0, 3}, navAreaNotWalkable);
  build();
  const NavPath path = Through({{-4, 0, 0}, {4, 0, 0}});
  const Curve bow{{{0, 0}, {0.5f, 0.5f}, {1, 0}}};
  EXPECT_FALSE(IsCurvedPathValid(path, bow, {}, false));  // bends to +z
  EXPECT_TRUE(IsCurvedPathValid(path, bow, {}, true));
}

TEST_F(NavMeshUtilsTest, GoesAsFarAsTheMeshAllows) {
  build();
  const auto& agent = SceneObject::create("agent").add<NavAgent>();
  EXPECT_EQ(GetFurthestPositionOnNavmesh(agent, Vec3::right, 5), (Vec3{5, 0, 0}));
  expectNear(GetFurthestPositionOnNavmesh(agent, Vec3::right, 50), {9.5f, 0, 0});
  // A height of 8 does not matter here, even with a tolerance of 0.1.
  EXPECT_TRUE(IsPositionInNavMeshArea({3, 8, 0}, 1, 0.1f));
  EXPECT_FALSE(IsPositionInNavMeshArea({3, 0, 0}, 2, 0.1f));
}

}  // namespace
}  // namespace Tessarin
