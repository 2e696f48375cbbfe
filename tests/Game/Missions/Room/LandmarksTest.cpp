/*
 * Builds covers from inline JSON and checks which of their areas a search returns as areas are
 * occupied, left or switched off. It also checks how a LandmarksController sorts the landmarks of
 * a room into lists by type. Covers drop out of their list when triggered, until Clear ends that.
 */
#include "Game/Missions/Room/LandmarksController.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

class LandmarksTest : public RoomTest {
 protected:
  // Its areas lie 1, 2 and 3 to the right of the origin.
  Cover& MakeCover(const std::string& fields = "{}") {
    return Make<Cover>(R"({"Cover": )" + fields + R"(,
      "/Near": {"position": [1, 0, 0], "CoverArea": {}},
      "/Middle": {"position": [2, 0, 0], "CoverArea": {"_isPriority": true}},
      "/Far": {"position": [3, 0, 0], "CoverArea": {"_isHeavyShield": true}}})");
  }
};

TEST_F(LandmarksTest, SearchesPassOverAreasThatAreTakenSwitchedOffOrJustLeft) {
  const Cover& cover = MakeCover();
  ASSERT_EQ(cover.GetAreas().size(), 3u);
  LandmarkArea &near = *cover.GetAreas()[0], &middle = *cover.GetAreas()[1], &far = *cover.GetAreas()[2];
  EXPECT_EQ(cover.GetClosestAreaFromPoint({}), &near);
  EXPECT_EQ(cover.GetClosestAreaFromPoint({}, {.PreviousArea = &near}), &middle);
  EXPECT_EQ(cover.GetFarthestAreaFromPoint({2, 0, 0}), &near);  // The first of two that are equally far.
  EXPECT_EQ(cover.GetPriorityCoverArea(), &middle);
  EXPECT_EQ(cover.GetHeavyShieldCoverArea(), &far);

  far.Occupy();
  EXPECT_EQ(cover.GetFarthestAreaFromPoint({}), &middle);
  // With IgnoreOccupiedAreas the search ignores the occupation, not the area, so the occupied far
  // one is found again.
  EXPECT_EQ(cover.GetFarthestAreaFromPoint({}, {.IgnoreOccupiedAreas = true}), &far);

  far.Leave();
  far.setEnabled(false);
  middle.Occupy();
  EXPECT_FALSE(cover.GetPriorityCoverArea());
  EXPECT_FALSE(cover.GetHeavyShieldCoverArea());
  EXPECT_TRUE(cover.ContainsHeavyShieldArea());
  EXPECT_FALSE(cover.AreAllAreasOccupied());
  // The far area is switched off but not occupied; it does not count as free, so occupying the
  // last enabled one is enough.
  near.Occupy();
  EXPECT_TRUE(cover.AreAllAreasOccupied());
}

TEST_F(LandmarksTest, AnEmptyListOfAreasStaysEmpty) {
  // An explicit empty list is kept, whereas leaving the field out gathers the three areas below
  // the cover. With no areas, "all occupied" holds.
  const Cover& cover = MakeCover(R"({"_areas": []})");
  EXPECT_TRUE(cover.GetAreas().empty());
  EXPECT_TRUE(cover.AreAllAreasOccupied());
}

TEST_F(LandmarksTest, EachPreferenceAcceptsCoversOfItsHeight) {
  using enum CoverHeightPreference;
  const Cover &low = MakeCover(), &high = MakeCover(R"({"_isHigh": true})");
  const std::tuple<CoverHeightPreference, bool, bool> cases[] = {
      {Any, true, true}, {Low, true, false}, {High, false, true}};
  for (const auto& [preference, acceptsLow, acceptsHigh] : cases) {
    EXPECT_EQ(Cover::IsPreferredCoverHeight(preference, low), acceptsLow);
    EXPECT_EQ(Cover::IsPreferredCoverHeight(preference, high), acceptsHigh);
  }
}

TEST_F(LandmarksTest, ADestroyedCoverLeavesItsListUntilTheControllerIsCleared) {
  Cover &first = MakeCover(), &second = MakeCover();
  // The null entry and the plain Landmark belong to no list and must be passed over.
  const std::vector<Ref<Landmark>> room{&first, nullptr, &Make<Landmark>(R"({"Landmark": {}})"),
                                        &Make<Hideout>(R"({"Hideout": {}})"), &second};
  LandmarksController landmarks(room);
  EXPECT_EQ(landmarks.GetHideouts().size(), 1u);
  EXPECT_TRUE(landmarks.GetHealingAnchors().empty());

  first.Trigger();
  // Clear stops the following but keeps the list, so triggering the second cover no longer removes
  // it.
  landmarks.Clear();
  second.Trigger();
  EXPECT_EQ(landmarks.GetCovers(), std::vector<Ref<Cover>>{&second});
}

}  // namespace
}  // namespace Tessarin
