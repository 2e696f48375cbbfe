#include "engine/camera/Camera.h"

#include "engine/canvas/CanvasTest.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

using PlainCameraTest = CanvasTest;

TEST_F(PlainCameraTest, TheMainOneIsTheFirstEnabledOneThatIsMarked) {
  showTemplate(
      R"({"/Preview": {"Camera": {}}, "/Map": {"Camera": {"main": true}}, "/Room": {"Camera": {"main": true}}})");
  EXPECT_EQ(Camera::main(), &component<Camera>("Map"));
  object("Map").setActive(false);
  EXPECT_EQ(Camera::main(), &component<Camera>("Room"));
  object("Room").destroy();
  frames();
  EXPECT_EQ(Camera::main(), nullptr);
}

TEST_F(PlainCameraTest, ThatOfTheActiveSceneComesFirst) {
  showTemplate(R"({"/Map": {"Camera": {"main": true}}, "/Crate": {"Camera": {"main": true}}})");
  Scene& crates = Scenes::loadEmpty(LoadMode::Additive);
  const Camera& crateCamera = component<Camera>("Crate");
  crateCamera.object().moveTo(crates);
  EXPECT_EQ(Camera::main(), &component<Camera>("Map"));
  Scenes::setActive(&crates);
  EXPECT_EQ(Camera::main(), &crateCamera);
}

TEST_F(PlainCameraTest, APointComesBackFromTheScreenWithItsDepth) {
  showTemplate(
      R"({"/Room": {"position": [3, 20, -14], "rotation": [55, 10, 0], "Camera": {"fieldOfView": 38}}})");
  const auto& camera = component<Camera>("Room");
  const Vec3 point{-4, 1, 2};
  EXPECT_LT((camera.screenToWorld(camera.worldToScreen(point)) - point).length(), 1e-3f);
  const Vec3 ahead = camera.transform().position() + camera.transform().forward() * 7;
  EXPECT_LT((camera.worldToScreen(ahead) - Vec3{960, 540, 7}).length(), 1e-2f);
}

}  // namespace
}  // namespace engine
