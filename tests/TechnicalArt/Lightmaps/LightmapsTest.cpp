/*
 * Checks how placed pieces get their lightmap indices, from the ids in a piece's JSON to the
 * textures in the shared list of Lighting::current(). PlacePiece builds the pieces, and
 * BeginMission hands the container a template and a fake loader; until then the renderers stay at
 * -1, which stands for no lightmap. Loads take frames, so indices are read through IndicesOf,
 * which lets some pass first. The last test leaves the loader out and fills the list through
 * LightingUtils.
 */
#include "Core/AssetLoader/ITextureAssetsController.h"
#include "Data/Rendering/LightmapDataTemplate.h"
#include "TechnicalArt/Lightmaps/LightingDataContainer.h"
#include "TechnicalArt/Lightmaps/LightingUtils.h"
#include "engine/rendering/Lighting.h"
#include "support/DressingTest.h"

namespace Tessarin {
namespace {

// Makes one texture for each key, a frame after it is asked for. The key "lost" fails.
class FakeTextureLoader : public Service, public ITextureAssetsController {
 public:
  Task<Ref<Texture>> LoadTextureAsset(AssetReference reference) override {
    // Counted before the wait, so failed and repeated requests count too.
    ++requests;
    co_await nextFrame();
    const std::string key = reference.runtimeKey();
    // For "lost" nothing is stored, so the lookup in the return below yields an empty reference. A
    // key asked for again gives the same texture.
    if (key != "lost" && !textures[key]) textures[key] = &Asset::create<Texture>(key);
    co_return textures[key];
  }

  int requests = 0;
  std::map<std::string, Ref<Texture>> textures;
};

class LightmapsTest : public DressingTest {
 protected:
  void BeginMission() {
    LightingDataContainer::Initialize(
        Load<LightmapDataTemplate>(R"({"type": "LightmapDataTemplate", "Id": "Light",
      "_lightmapTextureAssets": {"Cave": "cave", "Dock": "dock", "Pier": "pier", "Lost": "lost"},
      "_shadowMaskTextureAssets": {"Mask": "mask"}})"),
        loader.get());
  }
  // A piece with one renderer for each lightmap, which is given as its two ids.
  std::vector<Renderer*> PlacePiece(const std::vector<std::string>& lightmaps) {
    std::string children, data;
    for (std::size_t i = 0; i < lightmaps.size(); ++i) {
      const std::string name = "Wall" + std::to_string(i);
      children += "\"/" + name + R"(": {"Renderer": {}}, )";
      // For cave as the first lightmap this adds ["Cave", "Mask", [[null], ["#Wall0", [1, 2, 3,
      // 4]]]]. The [null] puts an entry without a renderer before the real one, so the code under
      // test must get past it.
      data += (i > 0 ? ", [" : "[") + lightmaps[i] + R"(, [[null], ["#)" + name + R"(", [1, 2, 3, 4]]]])";
    }
    return Place("{" + children + R"("LightingDataContainer": {"_lightmapsData": [)" + data + "]}}")
        .findAllBelow<Renderer>();
  }
  static std::vector<int> IndicesOf(const std::vector<Renderer*>& renderers) {
    frames(4);
    std::vector<int> indices;
    indices.reserve(renderers.size());
    for (const Renderer* each : renderers) indices.push_back(each->lightmapIndex);
    return indices;
  }

  const std::string cave = R"("Cave", "Mask")", dock = R"("Dock", "Mask")";
  std::shared_ptr<FakeTextureLoader> loader = std::make_shared<FakeTextureLoader>();
};

TEST_F(LightmapsTest, PiecesWaitForTheMissionShareEntriesAndSkipIncompleteLightmaps) {
  const auto first =
      PlacePiece({R"("Pier", " ")", cave, R"("Lost", "Mask")", R"("Unknown", "Mask")", dock, cave});
  EXPECT_EQ(IndicesOf(first), std::vector(6, -1));
  BeginMission();
  // A later call with nulls must not undo the first, or no index below would be set.
  LightingDataContainer::Initialize(nullptr, nullptr);
  // Pier has a blank shadow mask, Lost fails to load and Unknown isn't in the template, so these
  // three stay at -1. Both cave walls share entry 0.
  EXPECT_EQ(IndicesOf(first), (std::vector{-1, 0, -1, -1, 1, 0}));
  // Five lightmaps name the mask and two the cave, so this low count shows that repeated ids share
  // a load.
  EXPECT_EQ(loader->requests, 5);
  EXPECT_EQ(first[1]->lightmapScaleOffset, (Vec4{1, 2, 3, 4}));
  EXPECT_EQ(IndicesOf(PlacePiece({dock})), std::vector{1});

  first[0]->object().findAbove<LightingDataContainer>()->RemoveLightdataFromScene();
  EXPECT_EQ(IndicesOf(first), std::vector(6, -1));
}

TEST_F(LightmapsTest, AnEmptyEntryIsUsedAgainSoThatOtherIndicesStayRight) {
  BeginMission();
  EXPECT_EQ(IndicesOf(PlacePiece({cave, dock})), (std::vector{0, 1}));
  loader->textures["cave"]->destroy();
  frames();
  // Pier takes the empty place 0. If the list closed up instead, the dock's walls, which hold the
  // plain number 1, would point at the wrong entry.
  EXPECT_EQ(IndicesOf(PlacePiece({R"("Pier", "Mask")"})), std::vector{0});
  EXPECT_EQ(Lighting::current().lightmaps.at(1).color, loader->textures["dock"]);
}

TEST_F(LightmapsTest, NothingIsLoadedForADestroyedPieceOrAWeakDevice) {
  // This piece is still waiting for the mission when it goes, so the start must not load for it.
  PlacePiece({cave})[0]->object().parent()->destroy();
  frames();
  BeginMission();
  SetQuality(Low);
  const auto piece = PlacePiece({dock});
  EXPECT_EQ(IndicesOf(piece), std::vector{-1});
  EXPECT_FALSE(piece[0]->castsShadows);
  EXPECT_EQ(loader->requests, 0);
}

TEST_F(LightmapsTest, AModelsLightmapsAreAddedOnceAndCountedFromItsFirst) {
  const Ref<Texture> textures[] = {&Asset::create<Texture>("A"), &Asset::create<Texture>("B"),
                                   &Asset::create<Texture>("C")};
  const std::span all(textures);
  EXPECT_EQ(LightingUtils::AddLightmapToScene(all.first(1), {}), 0);
  // The second turn finds the two textures already there and gives their first index again,
  // without making the list longer.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(LightingUtils::AddLightmapToScene(all.last(2), all.first(1)), 1);
  ASSERT_EQ(Lighting::current().lightmaps.size(), 3U);
  EXPECT_EQ(Lighting::current().lightmaps[1].shadowMask, textures[0]);
  // One shadow mask was given for two lightmaps, so the second has none.
  EXPECT_FALSE(Lighting::current().lightmaps[2].shadowMask);

  auto& wall = Place<Renderer>(R"({"/Wall": {"active": false, "Renderer": {}}})");
  const LightingUtils::ModelLightmapData data{
      .TargetRenderer = &wall, .Index = 1, .ScaleOffset = {1, 1, 0, 0}};
  // The model's first index 1 plus its own Index 1 gives 2.
  data.ApplyData(1);
  EXPECT_EQ(wall.lightmapIndex, 2);
  data.RemoveData();
  EXPECT_EQ(wall.lightmapIndex, -1);
  // Called on the parent, it must reach the wall although that is inactive.
  LightingUtils::RemoveShadowCasting(wall.object().parent()->transform());
  EXPECT_FALSE(wall.castsShadows);
}

}  // namespace
}  // namespace Tessarin
