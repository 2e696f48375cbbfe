#pragma once
#include "engine/maths/Vec3.h"
#include "engine/reflection/Json.h"

namespace engine {

// A scene object as a file spells it.
struct AuthoredObject {
  Text name;
  std::int32_t layer = 0;
  bool active = true;
  Vec3 position;
  Vec3 rotation;  // degrees; z is applied first, then x, then y
  Vec3 scale{1, 1, 1};
  List<Json> components;  // "type", "enabled", and the fields of that class
  List<AuthoredObject> children;
};

struct AuthoredScene {
  Text name;
  List<AuthoredObject> children;
};

}  // namespace engine
