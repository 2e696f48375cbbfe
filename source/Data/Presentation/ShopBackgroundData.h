#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// What stands behind an offer in the shop.
struct ShopBackgroundData {
  Text NameText;  // The name by which an offer chooses this background.
  Ref<SceneObject> BackgroundObject;
  Ref<SceneObject> GradientTop;
  Ref<SceneObject> GradientBottom;
};

}  // namespace Tessarin
