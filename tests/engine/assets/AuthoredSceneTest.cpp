#include "engine/assets/AssetSystem.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/TextAsset.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Instantiate.h"

namespace engine::test {

struct HingeFields {
  Ref<SceneObject> door;
  Ref<Transform> handle;
  Ref<class Hinge> other;
  Ref<TextAsset> manual;
  float angle = 90;
};
class Hinge : public Component, public HingeFields {
 public:
  bool complete = false;

 protected:
  void validate() override { angle = std::min(angle, 180.f); }
  void onCreated() override { complete = door && handle && other && manual; }
};

}  // namespace engine::test
template struct reflect::Class<engine::test::Hinge, engine::Component, engine::test::HingeFields>;

namespace engine::test {
namespace {

class AuthoredSceneTest : public AssetTest {};

constexpr std::string_view door = R"({
  "name": "Door", "layer": 5, "position": {"y": 2}, "rotation": {"y": 90},
  "components": [{"type": "Hinge", "door": "#Door", "handle": "#Door/Wing/Handle", "other": "#Door/Wing:Hinge",
                  "manual": "@Manual", "angle": 270}],
  "children": [{"name": "Wing", "active": false,
                "components": [{"type": "Hinge", "enabled": false}],
                "children": [{"name": "Handle", "scale": {"x": 3}}]}]
})";

void expectDoor(const Hinge& hinge) {
  EXPECT_EQ(hinge.door, &hinge.object());
  EXPECT_EQ(hinge.handle->localScale(), Vec3(3, 1, 1));
  EXPECT_FALSE(hinge.other->enabled());
  EXPECT_FALSE(hinge.other->object().activeSelf());
  EXPECT_EQ(hinge.manual->text(), "Push.");
  EXPECT_EQ(hinge.angle, 180);
  EXPECT_EQ(hinge.object().layer(), 5);
  EXPECT_EQ(hinge.transform().localPosition(), Vec3(0, 2, 0));
  EXPECT_EQ(hinge.transform().forward(), Vec3::right);
}

TEST_F(AuthoredSceneTest, TemplatesAreWholeAndNeverCalled) {
  write("Manual.txt", "Push.");
  write("Door.json", door);
  const auto loaded = AssetSystem::load<Hinge>({.key = "Door", .file = "Door"});
  frames();
  expectDoor(*loaded.result());
  EXPECT_FALSE(loaded.result()->complete);
  EXPECT_EQ(AssetUse::of("Door.json").find<SceneObject>(), &loaded.result()->object());

  const Hinge& copy = instantiate(*loaded.result());
  expectDoor(copy);
  EXPECT_TRUE(copy.complete);
}

TEST_F(AuthoredSceneTest, ScenesArriveCreatedInALaterFrame) {
  write("Manual.txt", "Push.");
  write("House.json", R"({"children": [)" + std::string(door) + R"(, {"name": "Roof"}]})");
  const auto loaded = AssetSystem::loadScene("House", LoadMode::Additive);
  EXPECT_EQ(Scenes::count(), 0);
  frames();
  ASSERT_EQ(loaded.status(), OperationStatus::Succeeded) << loaded.error();
  const Ref<Scene> scene = loaded.result().get();
  EXPECT_EQ(scene->name(), "House");
  EXPECT_EQ(scene->roots().size(), 2);
  const Ref<Hinge> hinge = scene->roots().front()->find<Hinge>();
  expectDoor(*hinge);
  EXPECT_TRUE(hinge->complete);

  const Ref<TextAsset> manual = hinge->manual;
  const auto unloaded = AssetSystem::unloadScene(loaded);
  EXPECT_TRUE(scene->loaded());
  frames(3);
  EXPECT_EQ(unloaded.status(), OperationStatus::Succeeded);
  EXPECT_FALSE(loaded.valid());
  EXPECT_FALSE(scene);
  EXPECT_FALSE(hinge);
  EXPECT_FALSE(manual);
}

TEST_F(AuthoredSceneTest, WhatSurvivesItsSceneKeepsWhatItRefersTo) {
  write("Manual.txt", "Push.");
  write("House.json", R"({"children": [)" + std::string(door) + "]}");
  const auto loaded = AssetSystem::loadScene("House", LoadMode::Single);
  frames();
  const Ref<Hinge> hinge = loaded.result()->roots().front()->find<Hinge>();
  hinge->object().surviveSceneLoads();
  Scenes::loadEmpty(LoadMode::Single);
  frames(2);
  expectDoor(*hinge);
}

}  // namespace
}  // namespace engine::test
