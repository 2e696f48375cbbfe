/*
 * Checks that the shader collections listed for a place are loaded and warmed up, and that a
 * lightmap template finds textures by name. WarmUp starts the database's task and runs frames
 * until it is done; WarmUps then loads a collection through the same context and reads its
 * counter.
 */
#include "Data/Rendering/ShaderVariantCollectionDatabase.h"

#include "Data/Rendering/LightmapDataTemplate.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/assets/ShaderCollection.h"
#include "framework/AddressableAssets/AddressableContext.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Tessarin {
namespace {

class ShaderVariantCollectionDatabaseTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  ShaderVariantCollectionDatabaseTest() {
    context->Initialize(&downloads, &scenes);
    write("Water.json", R"({"type": "ShaderCollection"})");
    write("Sand.json", R"({"type": "ShaderCollection"})");
    // The empty reference stands between two real ones to show that it is skipped without ending
    // the list.
    write(
        "Beach.json",
        R"({"type": "ShaderVariantCollectionTemplate", "Id": "Beach", "AssetReferences": ["Water", "", "Sand"]})");
    // Dust has no file, so loading this template's first reference fails.
    write(
        "Moon.json",
        R"({"type": "ShaderVariantCollectionTemplate", "Id": "Moon", "AssetReferences": ["Dust", "Sand"]})");
    write("resources/Shaders.json",
          R"({"type": "ShaderVariantCollectionDatabase", "_templates": ["@Beach", "@Moon"]})");
  }
  Task<> WarmUp(const Text& id) {
    auto task = ResourceFolder::load<ShaderVariantCollectionDatabase>("Shaders")->WarmUpShaderCollectionsById(
        id, context);
    // The number of frames is bounded so that a task that doesn't finish can't hang the test. A
    // failure stays in the task and is thrown by result().
    for (int i = 0; i < 20 && !task.done(); ++i) frames();
    return task;
  }
  int WarmUps(const std::string& collection) {
    const auto load = context->Load<ShaderCollection>(collection, true);
    // The load needs frames to finish before its result can be read.
    frames(5);
    return load->GetResult()->warmUps();
  }

  // Created before the constructor's body, which initialises it.
  std::shared_ptr<Aldoran::AddressableAssets::AddressableContext> context =
      std::make_shared<Aldoran::AddressableAssets::AddressableContext>();
};

TEST_F(ShaderVariantCollectionDatabaseTest, CompilesTheShadersOfAPlace) {
  EXPECT_NO_THROW(WarmUp("Beach").result());
  EXPECT_EQ(WarmUps("Water"), 1);
  EXPECT_EQ(WarmUps("Sand"), 1);
  // An unknown id is no error: the task ends without work.
  EXPECT_NO_THROW(WarmUp("Nowhere").result());
  EXPECT_THROW(WarmUp("Moon").result(), IoError);
  // The failed attempt adds no second warm-up to Sand, which Moon also lists.
  EXPECT_EQ(WarmUps("Sand"), 1);
}

TEST_F(ShaderVariantCollectionDatabaseTest, TexturesOfLight) {
  write("resources/Light.json",
        R"({"type": "LightmapDataTemplate", "_lightmapTextureAssets": {"Cave": "light/Cave", "Sea": ""}})");
  const auto light = ResourceFolder::load<LightmapDataTemplate>("Light");
  EXPECT_EQ(light->TryGetLightmapTextureAsset("Cave")->runtimeKey(), "light/Cave");
  // An empty reference counts as no texture, and so does a name in a table that the asset leaves
  // out.
  EXPECT_FALSE(light->TryGetLightmapTextureAsset("Sea"));
  EXPECT_FALSE(light->TryGetShadowMaskTextureAsset("Cave"));
}

}  // namespace
}  // namespace Tessarin
