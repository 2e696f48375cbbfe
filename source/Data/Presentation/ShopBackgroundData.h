#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// A background for offers in the shop.
struct ShopBackgroundData {
  Text NameText;  // The name with which an offer chooses this background.
  Ref<SceneObject> BackgroundObject;
  Ref<SceneObject> GradientTop;
  Ref<SceneObject> GradientBottom;
};

}  // namespace Tessarin
