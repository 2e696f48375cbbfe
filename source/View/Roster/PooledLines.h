#pragma once
#include "engine/core/Ref.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;

// A column of texts. The labels come from a pool, and are reused when the texts change.
class PooledLines {
 public:
  void Show(const std::vector<std::string>& texts, GameObjectPoolerComponent& pool, SceneObject& parent);

 private:
  std::vector<Ref<Label>> _lines;
};

}  // namespace Tessarin
