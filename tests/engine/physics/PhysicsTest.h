#pragma once
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "support/LoopTest.h"

namespace engine {

// Records its contacts: "+wall" for enter, "=wall" for stay and "-wall" for exit.
struct ContactDiary : Component {
  std::string heard;
  std::function<void(Collider&)> afterEnter = [](Collider&) {};

  void onContactEnter(Collider& other) override {
    heard += "+" + other.object().name();
    afterEnter(other);
  }
  void onContactStay(Collider& other) override { heard += "=" + other.object().name(); }
  void onContactExit(Collider& other) override { heard += "-" + other.object().name(); }
};

class PhysicsTest : public LoopTest {
 protected:
  // Layers that the game doesn't use. Movers touch movers and walls. Nothing touches the third layer.
  static constexpr int movers = 28, walls = 29, elsewhere = 30;
  static inline const LayerRule rule{1u << movers, 1u << movers | 1u << walls};

  static SceneObject& place(std::string name, int layer, Vec3 position) {
    SceneObject& object = SceneObject::create(std::move(name));
    object.setLayer(layer);
    object.transform().setPosition(position);
    return object;
  }
  static BoxCollider& wall(std::string name, Vec3 position) {
    return place(std::move(name), walls, position).add<BoxCollider>();
  }
  // Creates a kinematic body with a sphere of radius 0.5 and a ContactDiary.
  static SphereCollider& ball(std::string name, Vec3 position) {
    SceneObject& object = place(std::move(name), movers, position);
    object.add<Body>();
    object.add<ContactDiary>();
    return object.add<SphereCollider>();
  }
  static SphereCollider& shot(Vec3 position = {}) {
    SphereCollider& sphere = ball("shot", position);
    sphere.setTrigger(true);
    return sphere;
  }

  static ContactDiary& diaryOf(const Component& component) {
    return *component.object().find<ContactDiary>();
  }
  static std::string heardBy(const Component& component) {
    return std::exchange(diaryOf(component).heard, {});
  }
  static std::string stepHeardBy(const Component& component) {
    frames();
    return heardBy(component);
  }
};

}  // namespace engine
