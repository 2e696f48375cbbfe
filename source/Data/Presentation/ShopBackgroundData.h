#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// What stands behind an offer in the shop.
struct ShopBackgroundData {
  Text NameText;  // by which offers choose it
  Ref<SceneObject> BackgroundObject;
  Ref<SceneObject> GradientTop;
  Ref<SceneObject> GradientBottom;
};

}  // namespace Tessarin
