#pragma once
#include "engine/maths/Vec2.h"

namespace engine {
class SceneObject;
}

namespace player {

// What a person makes out on the screen.
class Screen {
 public:
  static std::vector<std::string> texts();  // all that are shown, also behind a popup
  static std::vector<std::string> textsOf(const engine::SceneObject& object);
  static bool shows(std::string_view text);

  // Where to touch the button with this label. None when there is none, or something lies on top of it.
  static std::optional<engine::Vec2> findButton(std::string_view label);

  // What the game says for a key of its texts, in its present language.
  static std::string wording(std::string_view key);
};

}  // namespace player
