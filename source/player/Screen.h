#pragma once
#include "engine/maths/Vec2.h"
#include "engine/scene/Scenes.h"

namespace player {

// What a person can see on the screen.
class Screen {
 public:
  static std::vector<std::string> texts();  // All visible texts, including those behind a popup.
  static std::vector<std::string> textsOf(const engine::SceneObject& object);
  static bool shows(std::string_view text);

  // Returns where to touch the button with this label. Nullopt when there is none, or something covers it.
  static std::optional<engine::Vec2> findButton(std::string_view label);

  // The same for a button that has only an icon. The name is that of the icon font.
  static std::optional<engine::Vec2> findIconButton(std::string_view icon);

  // Returns where to touch a widget. Nullopt when it is hidden, or something covers it.
  static std::optional<engine::Vec2> findTouchPoint(const engine::SceneObject& widget);
  // The same for all widgets of a class, such as the ShootButton. For widgets that a person recognises by
  // their look.
  template <class Widget>
  static std::vector<engine::Vec2> findWidgets() {
    std::vector<engine::Vec2> points;
    for (const Widget* widget : engine::Scenes::findAll<Widget>())
      if (const auto point = findTouchPoint(widget->object())) points.push_back(*point);
    return points;
  }

  // Returns the game's text for a key, in its present language.
  static std::string wording(std::string_view key);
};

}  // namespace player
