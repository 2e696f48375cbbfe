#pragma once
#include "engine/scene/Scene.h"

namespace Aldoran {
namespace AddressableAssets {

class ISceneController {
 public:
  virtual ~ISceneController() = default;
  // The only scene that is loaded is about to go. True: another one stands ready now, so it may.
  virtual bool NotifyLastSceneUnload(const Ref<Scene>& unloadingScene) = 0;
};

}  // namespace AddressableAssets

using AddressableAssets::ISceneController;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::ISceneController;
}
