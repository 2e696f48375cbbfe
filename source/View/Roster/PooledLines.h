#pragma once
#include "engine/core/Ref.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;

// A column of texts whose labels come from a pool and stay in use from one text to the next.
class PooledLines {
 public:
  void Show(const std::vector<std::string>& texts, GameObjectPoolerComponent& pool, SceneObject& parent);

 private:
  std::vector<Ref<Label>> _lines;
};

}  // namespace Tessarin
