#include "View/Roster/PrefabPreviewWidget.h"

#include "View/Roster/RaisedQuality.h"
#include "engine/camera/RigCamera.h"
#include "engine/rendering/Lighting.h"
#include "engine/rendering/RenderQuality.h"
#include "engine/rendering/Renderer.h"
#include "support/Touches.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class PrefabPreviewWidgetTest : public WidgetTest {
 protected:
  PrefabPreviewWidgetTest() {
    Device::facts().setScreenSize(1920, 1080);
    widget = &Show<PrefabPreviewWidget>(R"({"use": "ui/roster/Stage"})");
    widget->SetPreviewGameObject(
        *Load<SceneObject>(R"({"/Body": {"Renderer": {}}, "/Hat": {"active": false, "Renderer": {}}})"),
        assetLoader, true);
  }
  SceneObject& model() const { return Part(*widget, "Turntable").child(1); }  // Behind the pedestal.
  float yaw() const { return model().transform().rotation().eulerAngles().y; }

  Ref<PrefabPreviewWidget> widget;
};

TEST_F(PrefabPreviewWidgetTest, ADragTurnsTheModelWithItsPedestal) {
  drag({900, 500}, {1000, 520});
  EXPECT_NEAR(yaw(), 330, 0.1f) << "0.3 degrees for each pixel";
  EXPECT_NEAR(Part(*widget, "Pedestal").transform().rotation().eulerAngles().y, 330, 0.1f);
  widget->SetInteractable(false);
  drag({900, 500}, {1000, 520});
  EXPECT_NEAR(yaw(), 330, 0.1f);
  widget->SetTargetRotation(40);
  EXPECT_NEAR(yaw(), 40, 0.1f);
}

TEST_F(PrefabPreviewWidgetTest, TheCameraGoesOnSeeingTheSameSideWhenItMoves) {
  const auto sideSeen = [this] {
    const Vec3 toCamera = Part(*widget, "View").transform().position() - model().transform().position();
    return (model().transform().rotation().inverse() * toCamera).normalized();
  };
  widget->SetCameraSettings({.CameraPosition = {0, 0, -3}, .InitialRotation = 20});
  const Vec3 before = sideSeen();
  widget->MoveCameraPosition({3, 0, 0}, /*shouldAnimate=*/true);
  Pass(0.1);
  EXPECT_GT(Part(*widget, "View").transform().localPosition().x, 0.1f);
  EXPECT_LT((sideSeen() - before).length(), 0.01f) << "also on its way";
  Pass(1);
  EXPECT_EQ(Part(*widget, "View").transform().localPosition(), (Vec3{3, 0, 0}));
  EXPECT_LT((sideSeen() - before).length(), 0.01f);
}

TEST_F(PrefabPreviewWidgetTest, OnlyATabletShiftsTheScene) {
  const Transform& scene = Part(*widget, "Scene").transform();
  for (const auto& [width, offset] : {std::pair{1440, Vec3{1, 2, 3}}, {2160, Vec3{}}}) {
    Device::facts().setScreenSize(width, 1080);
    widget->SetCameraAimComposerScreenX(0.3f);
    widget->SetSceneOffsetFromAspectRatio({1, 2, 3});
    EXPECT_EQ(scene.localPosition(), offset);
    EXPECT_FLOAT_EQ(Ref(Part(*widget, "View").find<RigCamera>())->aim->screenPosition.x, 0.7f);
  }
}

TEST_F(PrefabPreviewWidgetTest, TheLookOfAHologramNeedsAllItsTextures) {
  const auto shaderOf = [this](const char* part) {
    return Ref(model().findChild(part)->find<Renderer>())->ownMaterial().shader();
  };
  const char* incomplete =
      R"({"type": "Material", "shader": "@characters/shared/Hologram", "textures": {"_ScanLines": null, "_HologramTex": null}})";
  widget->SetLockedMaterial(Load<Material>(incomplete));
  EXPECT_FALSE(shaderOf("Body"));
  widget->SetLockedMaterial(Load<Material>("characters/shared/Silhouette"));
  EXPECT_TRUE(shaderOf("Body"));
  EXPECT_FALSE(shaderOf("Hat")) << "it is switched off";
  widget->ClearPreview();
  widget->SetLockedMaterial(Load<Material>("characters/shared/Silhouette"));
}

using RaisedQualityTest = LoopTest;

TEST_F(RaisedQualityTest, TheFirstScreenSavesItAndTheLastOneBringsItBack) {
  RenderQuality& quality = RenderQuality::current();
  quality = {.shadowDistance = 70, .textureLimit = 2};
  Light light;
  std::optional<RaisedQuality> first(std::in_place, light), second(std::in_place, light);
  EXPECT_EQ(light.shadows, LightShadows::Hard);
  first.reset();
  EXPECT_EQ(quality.textureLimit, 0);
  EXPECT_EQ(quality.shadowDistance, RaisedQuality::kMaxShadowDistanceInViewer);
  EXPECT_EQ(quality.shadowProjection, ShadowProjection::CloseFit);
  second.reset();
  EXPECT_EQ(quality.textureLimit, 2);
  EXPECT_EQ(quality.shadowDistance, 70);
  EXPECT_EQ(quality.shadowProjection, ShadowProjection::StableFit);
}

}  // namespace
}  // namespace Tessarin
