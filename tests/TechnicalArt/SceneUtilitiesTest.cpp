/*
 * Tests small scene helpers, mostly by placing an object from JSON, letting frames pass and
 * reading the engine components they act on. The later fixture places boats with three levels of
 * detail and runs the controller that loads their meshes or, for weak devices, drops levels. Its
 * loads are tasks, which Finish brings to their end before the results are checked.
 */
#include "TechnicalArt/AddressableLODGroupCollectionController.h"
#include "TechnicalArt/Growing2DLineRenderer.h"
#include "TechnicalArt/MaterialOverride.h"
#include "TechnicalArt/PostProcessingContainer.h"
#include "engine/canvas/Rectangle.h"
#include "engine/rendering/LineRenderer.h"
#include "engine/rendering/LodGroup.h"
#include "engine/rendering/PostProcessVolume.h"
#include "support/DressingTest.h"

namespace Tessarin {
namespace {

using SceneUtilitiesTest = DressingTest;

TEST_F(SceneUtilitiesTest, AGroupSwitchesItsVolumesAlsoOnInactiveChildren) {
  const auto bridge = std::make_shared<PostProcessingContainerBridge>(dispatcher.get());
  EXPECT_FALSE(bridge->GetPostProcessingContainer());
  const auto& volume =
      Place<PostProcessVolume>(R"({"PostProcessingContainer": {"_areVolumesInitiallyActive": true},
    "/Volume": {"active": false, "PostProcessVolume": {}}})");
  // The child was written as inactive, so it is the container's initial setting that switched it
  // on, and its search must include inactive children.
  EXPECT_TRUE(volume.object().active());
  bridge->GetPostProcessingContainer()->SetVolumesActive(false);
  EXPECT_FALSE(volume.object().active());
  EXPECT_FALSE(bridge->GetPostProcessingContainer()->AreVolumesActive());
}

TEST_F(SceneUtilitiesTest, BloomRunsOnlyOnTheHighestTier) {
  for (const Quality quality : {Medium, High}) {
    // Set before the volume is placed, and each turn places a new one, so nothing carries over
    // from the tier before.
    SetQuality(quality);
    const auto& volume = Place<PostProcessVolume>(
        R"({"PostProcessVolume": {"sharedProfile": "@world/weather/WarmColours"}, "BloomEnabler": {}})");
    frames();
    EXPECT_EQ(volume.effects().bloom->active, quality == High);
  }
}

TEST_F(SceneUtilitiesTest, ALineGrowsBetweenItsEndsWhateverTheCurveSays) {
  auto& path =
      Place<Growing2DLineRenderer>(R"({"LineRenderer": {}, "Growing2DLineRenderer": {"_lineRenderer": "#"},
    "/From": {"position": [10, 0], "Rectangle": {}}, "/To": {"position": [30, 0], "Rectangle": {}}})");
  // A reference, so the checks below see the points as the line moves.
  const List<Vec3>& points = path.object().find<LineRenderer>()->points;
  int completions = 0;
  path.OnAnimationCompleted.add(&path, [&] { ++completions; });
  path.Setup(Rectangle::of(Part(path, "From")), Rectangle::of(Part(path, "To")), {}, 2);

  // The ends lie at x 10 and 30, so a curve value v would give 10 + 20v: -10 at the start, 50 in
  // the middle and 20 at the end. The line must stay between its ends and still finish at 30, even
  // though the curve stops at 0.5.
  path.StartGrowAnimation({{{0, -1}, {0.5f, 2}, {1, 0.5f}}}, 1);
  frames();
  EXPECT_EQ(points[1].x, 10);
  Pass(0.5);
  EXPECT_EQ(points[1].x, 30);
  Pass(0.4);
  // Near the end the curve has fallen below 1, so the line is drawn back a little before it
  // finishes.
  EXPECT_LT(points[1].x, 30);
  EXPECT_EQ(completions, 0);
  Pass(0.5);
  EXPECT_EQ(points[1].x, 30);
  EXPECT_EQ(completions, 1);

  // Without a duration the line is at its end as soon as the call returns, even with an empty
  // curve. The completion is checked a frame later.
  path.StartGrowAnimation({}, 0);
  EXPECT_EQ(points[1].x, 30);
  frames();
  EXPECT_EQ(completions, 2);
}

TEST_F(SceneUtilitiesTest, AHeightIsKeptUnlessTheObjectLiesExactlyAtZero) {
  Transform& marker = Place(R"({"HeightConstraint": {"_height": 2}, "LA_ArtGroup": {}})").transform();
  frames();
  // At the origin the height of 2 isn't applied. Once the marker is moved away, y is set and x and
  // z are left alone.
  EXPECT_EQ(marker.position(), Vec3{});
  marker.setPosition({1, -5, 3});
  frames();
  EXPECT_EQ(marker.position(), (Vec3{1, 2, 3}));
}

TEST_F(SceneUtilitiesTest, MaterialsAreOverriddenAndReverted) {
  // The _Alpha value tells Stone from Gold when the original material is looked for below.
  write("Stone.json", R"({"type": "Material", "numbers": {"_Alpha": 0.25}})");
  write("Gold.json", R"({"type": "Material"})");
  auto& statue = Place<Renderer>(
      R"({"Renderer": {"materials": ["@Stone", null, "@Stone"]}, "MaterialOverride": {"NewMat": "@Gold"}})");
  const Ref<Material> gold = Load<Material>("Gold");
  RevertableMaterialOverride event{.TargetRenderer = &statue, .NewMaterial = gold};
  // Reverting before anything was applied must leave the statue as it is.
  event.Revert();
  event.Apply();
  // A second Apply must not remember Gold as the original, or the Revert below would bring back
  // Gold and not Stone.
  event.Apply();
  EXPECT_EQ(statue.sharedMaterial(), gold);
  event.Revert();
  EXPECT_EQ(statue.sharedMaterial()->number("_Alpha"), 0.25f);

  statue.object().find<MaterialOverride>()->ForceUpdate();
  // The empty slot in the middle is filled as well, which makes three.
  EXPECT_EQ(std::ranges::count(statue.materials, gold), 3);
}

class AddressableLODGroupTest : public DressingTest {
 protected:
  AddressableLODGroupTest() { write("Hull.json", R"({"type": "Mesh"})"); }

  // The mesh given goes to the near level; the middle one uses Hull and the far one names none.
  // Text in more is put in front of another field, so it has to end with a comma.
  LodGroup& PlaceBoat(const std::string& mesh, const std::string& more = {}) {
    return Place<LodGroup>(
        R"({"/Near": {"Renderer": {}}, "/Middle": {"SkinnedRenderer": {}}, "/Far": {"Renderer": {}},
      "LodGroup": {"levels": [[0.5, ["#Near"]], [0.2, ["#Middle"]], [0.1, ["#Far"]]]},
      "AddressableLODGroup": {)" +
        more + R"("_lodRendererInfos": [["#Near", ")" + mesh + R"("], ["#Middle", "Hull"], ["#Far"]]}})");
  }
  static Renderer& Level(const LodGroup& boat, std::string_view name) {
    return *Part(boat, name).find<Renderer>();
  }

  std::shared_ptr<AddressableLODGroupCollectionController> groups =
      std::make_shared<AddressableLODGroupCollectionController>(assetLoader, dispatcher.get());
};

TEST_F(AddressableLODGroupTest, AWeakDeviceDropsLevelsOnceAndLoadsNothing) {
  const LodGroup &plain = PlaceBoat("Hull"),
                 &chosen = PlaceBoat("Hull", R"("_lodInfos": [[false], [true]], )");
  // The second turn must not drop levels from what the first one left.
  for (int i = 0; i < 2; ++i) Finish(groups->InitializeAddressableLODsAsync(true));
  ASSERT_EQ(plain.levels.size(), 1U);
  // With no choice of its own, a boat keeps its last level, 0.1. The other boat marks its second
  // entry as true and keeps 0.2.
  EXPECT_EQ(plain.levels[0].screenHeight, 0.1f);
  ASSERT_EQ(chosen.levels.size(), 1U);
  EXPECT_EQ(chosen.levels[0].screenHeight, 0.2f);
  EXPECT_FALSE(Level(plain, "Near").mesh);
}

TEST_F(AddressableLODGroupTest, MeshesAreSharedAndHeldUntilTheEndAndAMissingOneHarmsNoOther) {
  // No Wreck.json is written, so that load fails, and the log has to let its message pass.
  log.allow("Wreck");
  const LodGroup &whole = PlaceBoat("Hull"), &wreck = PlaceBoat("Wreck");
  Finish(groups->InitializeAddressableLODsAsync(false));
  const Ref<Mesh> hull = Level(whole, "Near").mesh;
  ASSERT_TRUE(hull);
  EXPECT_FALSE(Level(whole, "Near").castsShadows);
  EXPECT_FALSE(Level(wreck, "Near").mesh);
  // Both boats name Hull and get the same mesh object. The wreck's middle level has it although
  // its near one failed.
  EXPECT_EQ(Level(wreck, "Middle").mesh, hull);
  EXPECT_TRUE(Level(wreck, "Middle").castsShadows);
  EXPECT_EQ(whole.levels.size(), 3U);

  groups->Dispose();
  frames(2);
  // The reference empties once the mesh is destroyed, so the controller's hold was what kept it
  // alive.
  EXPECT_FALSE(hull);
}

TEST_F(AddressableLODGroupTest, AMissionThatEndsDuringTheLoadsGetsNoMeshes) {
  const LodGroup& boat = PlaceBoat("Hull");
  // Not finished here, so that Dispose falls between the start of the loads and their end.
  const Task<> loading = groups->InitializeAddressableLODsAsync(false);
  groups->Dispose();
  Finish(loading);
  EXPECT_FALSE(Level(boat, "Near").mesh);
}

}  // namespace
}  // namespace Tessarin
