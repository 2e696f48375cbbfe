/*
 * Tests rendering components in small scenes built from templates, and two helpers without a
 * scene. Assets are written as files first, because the templates refer to them by "@" and name.
 * The tests then act on components and let frames pass where a result takes time to appear.
 * Materials and profiles follow one pattern: a component gets a copy of its own when it is to be
 * changed, and the shared asset stays as it was.
 */
#include "engine/canvas/CanvasTest.h"
#include "engine/rendering/ParticleEffect.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/ScreenCapture.h"

namespace engine {
namespace {

using RenderingTest = CanvasTest;

TEST_F(RenderingTest, AnOwnMaterialIsOneCopyThatGoesWithItsRenderer) {
  write("Glow.json", R"({"type": "Shader", "numbers": {"_Rim": 2}, "textures": {"_Map": null}})");
  write("Skin.json", R"({"type": "Material", "shader": "@Glow", "colors": {"_Color": [1, 0, 0, 1]}})");
  showTemplate(
      R"({"/A": {"Renderer": {"materials": ["@Skin"]}}, "/B": {"Renderer": {"materials": ["@Skin"]}}})");
  const Ref<Material> own = &component<Renderer>("A").ownMaterial();
  const Ref<Material> shared = component<Renderer>("B").sharedMaterial();
  // Asking again returns the same copy, which from then on also stands in for the shared material
  // of this renderer.
  EXPECT_EQ(own, &component<Renderer>("A").ownMaterial());
  EXPECT_EQ(own, component<Renderer>("A").sharedMaterial());
  // Skin sets just _Color, so _Rim and _Map must come from its shader.
  EXPECT_TRUE(own->has("_Rim") && own->has("_Map") && own->has("_Color") && !own->has("_Other"));

  own->setNumber("_Rim", 5);
  own->setVector("_Color", {0, 1, 3, 1});
  EXPECT_EQ(own->color("_Color"), (Color{0, 1, 3, 1}));
  EXPECT_EQ(shared->number("_Rim"), 2);
  EXPECT_EQ(shared->vector("_Color"), (Vec4{1, 0, 0, 1}));

  object("A").destroy();
  frames();
  // A Ref turns false once its target is gone. The copy went with object A, while the shared
  // material is still there.
  EXPECT_FALSE(own);
  EXPECT_TRUE(shared);
}

TEST_F(RenderingTest, AVolumeChangesOnlyItsCopyOfTheProfile) {
  write("Cold.json", R"({"type": "PostProcessProfile", "colorGrading": {"saturation": [-10]}})");
  showTemplate(R"({"/Volume": {"PostProcessVolume": {"sharedProfile": "@Cold"}}})");
  auto& volume = component<PostProcessVolume>("Volume");
  // Works on the copy, where -10 less 50 gives -60. Destroying the copy brings back the -10 of the
  // asset.
  volume.runtimeProfile().colorGrading->saturation.value -= 50;
  EXPECT_EQ(volume.effects().colorGrading->saturation.value, -60);
  EXPECT_FALSE(volume.effects().bloom);
  volume.destroyRuntimeProfile();
  EXPECT_EQ(volume.effects().colorGrading->saturation.value, -10);
}

TEST_F(RenderingTest, AParticleEffectPlaysForItsDurationWithThoseBelowIt) {
  showTemplate(R"({"/Hit": {"ParticleEffect": {"duration": 0.24, "playsWhenEnabled": false},
                   "/Smoke": {"ParticleEffect": {"duration": 0.12, "loops": true, "playsWhenEnabled": false}}}})");
  auto& hit = component<ParticleEffect>("Hit");
  const auto& smoke = component<ParticleEffect>("Smoke");
  frames();
  EXPECT_FALSE(hit.playing());
  hit.play();
  // Four frames lie within the duration of 0.24, and the next one reaches its end.
  frames(4);
  EXPECT_TRUE(hit.playing());
  frames();
  // Smoke loops and goes on after Hit has run out. Stopping Hit halts it but keeps its progress,
  // which stopAndClear then removes.
  EXPECT_TRUE(!hit.playing() && smoke.playing());
  hit.stop();
  EXPECT_TRUE(!smoke.playing() && smoke.progress());
  hit.stopAndClear();
  EXPECT_FALSE(smoke.progress());
}

TEST_F(RenderingTest, ABodyHopsWhileItIsCarriedAndLandsAfterwards) {
  showTemplate(R"({"/Figure": {"/Body": {"WalkingBob": {"height": 0.2, "stride": 1}}}})");
  // Half a stride puts the body at the top of its hop, at the full height of 0.2.
  object("Figure").transform().move({0.5f, 0, 0});
  frames();
  EXPECT_FLOAT_EQ(object("Body").transform().position().y, 0.2f);
  frames(4);
  EXPECT_FLOAT_EQ(object("Body").transform().position().y, 0);
}

TEST(Mesh, HasBoundsAroundAllItsSolids) {
  Mesh mesh;
  mesh.solids = {{.at = {0, 1, 0}, .to = Vec3{0, 3, 0}, .radius = 0.5f},
                 {.shape = SolidShape::Block, .size = {4, 1, 2}}};
  // The lowest y is 0 because the block stands on its position. Centred there, its height of 1
  // would reach down to -0.5.
  EXPECT_EQ(mesh.bounds().min(), (Vec3{-2, 0, -1}));
  EXPECT_EQ(mesh.bounds().max(), (Vec3{2, 3.5f, 1}));
}

TEST(ScreenCapture, ABlurSpreadsAPixelAndAnySizeGivesAPicture) {
  Image image{3, 1, {0, 0, 0, 255, 90, 0, 0, 255, 0, 0, 0, 255}};
  ScreenCapture::blur(image, 1);
  // The 90 is shared among three pixels. At the border the outermost pixel counts again, since
  // dividing by two there would give 45.
  EXPECT_EQ(image.pixels, (std::vector<std::uint8_t>{30, 0, 0, 255, 30, 0, 0, 255, 30, 0, 0, 255}));
  // 20 bytes are five pixels of four, so a width of 0 is taken as 1.
  EXPECT_EQ(ScreenCapture::take(0, 5).pixels.size(), 20);
}

}  // namespace
}  // namespace engine
