#include "View/Widgets/Tooltips/ViewUtils.h"

#include "engine/camera/Camera.h"
#include "framework/UI/View.h"

namespace Tessarin::ViewUtils {

Vec2 WorldToViewPoint(Vec3 worldPoint, const Camera& worldCamera, const Aldoran::UI::View& view) {
  const Vec3 onScreen = worldCamera.worldToScreen(worldPoint);
  return Rectangle::of(view.object()).toLocal({onScreen.x, onScreen.y});
}

Vec3 WorldToViewScale(const Rectangle& worldRectTransform, const Camera& worldCamera,
                      const Aldoran::UI::View& view) {
  const auto corners = worldRectTransform.worldCorners();
  const Vec2 shown =
      WorldToViewPoint(corners[2], worldCamera, view) - WorldToViewPoint(corners[0], worldCamera, view);
  const Vec2 own = worldRectTransform.size();
  return {own.x == 0 ? 0 : shown.x / own.x, own.y == 0 ? 0 : shown.y / own.y, 0};
}

}  // namespace Tessarin::ViewUtils
