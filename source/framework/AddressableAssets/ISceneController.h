#pragma once
#include "engine/scene/Scene.h"

namespace Aldoran {
namespace AddressableAssets {

class ISceneController {
 public:
  virtual ~ISceneController() = default;
  // Called before the only loaded scene is unloaded. Returns true when another scene is ready now, so that it
  // may be unloaded.
  virtual bool NotifyLastSceneUnload(const Ref<Scene>& unloadingScene) = 0;
};

}  // namespace AddressableAssets

using AddressableAssets::ISceneController;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::ISceneController;
}
