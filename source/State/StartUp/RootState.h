#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// The outermost state, which stays until the reboot that ends its session. Behind the boot screen it asks the
// backend which versions of the downloads to use. Then the start-up begins inside it.
class RootState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;

 private:
  Task<bool> InitAsync();

  std::optional<Task<>> _initTask;
};

}  // namespace Tessarin
