#pragma once
#include "engine/maths/Vec2.h"
#include "engine/scene/Scenes.h"

namespace player {

// What a person makes out on the screen.
class Screen {
 public:
  static std::vector<std::string> texts();  // all that are shown, also behind a popup
  static std::vector<std::string> textsOf(const engine::SceneObject& object);
  static bool shows(std::string_view text);

  // Where to touch the button with this label. None when there is none, or something lies on top of it.
  static std::optional<engine::Vec2> findButton(std::string_view label);

  // The same for a button that has only an icon, by its name in the icon font.
  static std::optional<engine::Vec2> findIconButton(std::string_view icon);

  // Where to touch a widget; none when it is hidden, or something lies on top of it.
  static std::optional<engine::Vec2> findTouchPoint(const engine::SceneObject& widget);
  // The same for all widgets of a class, such as the ShootButton, for those that a person knows by their look.
  template <class Widget>
  static std::vector<engine::Vec2> findWidgets() {
    std::vector<engine::Vec2> points;
    for (const Widget* widget : engine::Scenes::findAll<Widget>())
      if (const auto point = findTouchPoint(widget->object())) points.push_back(*point);
    return points;
  }

  // What the game says for a key of its texts, in its present language.
  static std::string wording(std::string_view key);
};

}  // namespace player
