#pragma once
#include "State/TessarinStateBase.h"
#include "engine/assets/Atlas.h"

namespace Tessarin {

// The shop. The pictures of its offers stay loaded while the player is in it.
class ShopState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  std::optional<Task<Ref<Atlas>>> _atlasLoadingTask;
};

// Waits until the pictures are loaded.
class ShopLoadingState final : public TessarinStateBase {
 public:
  struct Parameters {
    std::optional<Task<Ref<Atlas>>> LoadingTask;
  };

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  std::shared_ptr<class WaitingScreen> _waitingScreen;
};

}  // namespace Tessarin
