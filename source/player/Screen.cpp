#include "player/Screen.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/Scenes.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace player {

using namespace Aldoran;

static std::vector<std::string> shownTexts(const std::vector<Label*>& labels) {
  std::vector<std::string> texts;
  for (const Label* label : labels)
    if (label->shown() && !label->text().empty()) texts.push_back(label->visibleText());
  return texts;
}

static bool isPartOf(const SceneObject& object, const SceneObject& whole) {
  for (const SceneObject* each = &object; each; each = each->parent())
    if (each == &whole) return true;
  return false;
}

static bool isOnScreen(Vec2 point) {
  return Rect{0, 0, Canvas::pixelSize().x, Canvas::pixelSize().y}.contains(point);
}

std::vector<std::string> Screen::texts() { return shownTexts(Scenes::findAll<Label>()); }

std::vector<std::string> Screen::textsOf(const SceneObject& object) {
  return shownTexts(object.findAllBelow<Label>());
}

bool Screen::shows(std::string_view text) { return std::ranges::count(texts(), text) > 0; }

std::optional<Vec2> Screen::findButton(std::string_view label) {
  for (const Label* each : Scenes::findAll<Label>()) {
    const auto* button = each->object().findAbove<Button>();
    const auto* rectangle = each->object().find<Rectangle>();
    if (!button || !rectangle || !each->shown() || each->visibleText() != label) continue;
    const Vec2 point = rectangle->screenRect().center();
    const auto hits = Pointers::hitTest(point);
    if (isOnScreen(point) && !hits.empty() && hits.front()->findAbove<Button>() == button) return point;
  }
  return std::nullopt;
}

std::optional<Vec2> Screen::findIconButton(std::string_view icon) {
  for (const Button* button : Scenes::findAll<Button>()) {
    const auto* picture = button->object().find<Picture>();
    if (!picture || picture->look().icon != icon) continue;
    if (const auto point = findTouchPoint(button->object())) return point;
  }
  return std::nullopt;
}

std::optional<Vec2> Screen::findTouchPoint(const SceneObject& widget) {
  const auto* rectangle = widget.find<Rectangle>();
  if (!rectangle || !widget.active()) return std::nullopt;
  const Vec2 point = rectangle->screenRect().center();
  const auto hits = Pointers::hitTest(point);
  const bool isOnTop = !hits.empty() && isPartOf(*hits.front(), widget);
  return isOnTop && isOnScreen(point) ? std::optional(point) : std::nullopt;
}

std::string Screen::wording(std::string_view key) {
  // Asking for a text that isn't loaded yet would count as a fault of the texts.
  const auto texts = Resolver::GetInstance<ILocalizationProvider>();
  return texts->ContainsKey(key) ? texts->GetText(key) : std::string(key);
}

}  // namespace player
