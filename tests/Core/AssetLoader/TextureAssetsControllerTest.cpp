/*
 * Loads textures by key through a shared asset loader and checks that requests for one key share a
 * result, until ReleaseData forgets it.
 */
#include "Core/AssetLoader/TextureAssetsController.h"

#include "support/RoomTest.h"

namespace Tessarin {
namespace {

class TextureAssetsControllerTest : public RoomTest {
 protected:
  Ref<Texture> Load(const char* key) {
    const Task<Ref<Texture>> load = textures->LoadTextureAsset(AssetReference(key));
    for (int left = 20; left > 0 && !load.done(); --left) frames();
    return load.result();
  }

  const std::shared_ptr<TextureAssetsController> textures =
      std::make_shared<TextureAssetsController>(assetLoader);
};

TEST_F(TextureAssetsControllerTest, RequestsShareOneLoadAndItsFailureUntilTheRelease) {
  write("test/Shade.json", R"({"type": "Texture"})");
  EXPECT_FALSE(textures->IsLoaded());
  const Task<Ref<Texture>> first = textures->LoadTextureAsset(AssetReference("test/Shade"));
  EXPECT_TRUE(Load("test/Shade"));
  EXPECT_EQ(first.result(), Load("test/Shade"));

  log.allow("test/Late");
  // The file doesn't exist yet, so the result is empty. That failure is kept: writing the file
  // changes nothing until ReleaseData clears it.
  EXPECT_FALSE(Load("test/Late"));
  write("test/Late.json", R"({"type": "Texture"})");
  EXPECT_FALSE(Load("test/Late"));

  textures->ReleaseData();
  EXPECT_FALSE(textures->IsLoaded());
  EXPECT_TRUE(Load("test/Late"));
}

}  // namespace
}  // namespace Tessarin
