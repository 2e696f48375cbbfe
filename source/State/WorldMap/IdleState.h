#pragma once
#include "Core/RebootController.h"
#include "State/TessarinStateBase.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Tessarin {

// The hub at rest: inside it stands the menu that the player has gone to, by default the selection of missions. The
// session may be replaced here, and is after a long absence.
class IdleState final : public TessarinStateBase,
                        public Aldoran::Application::Lifecycle::IPauseListener,
                        public Aldoran::Application::Lifecycle::IUnpauseListener {
 public:
  static constexpr double kPauseRebootTime = 900;  // Seconds of the backend's time.

  void OnPause() override;
  void OnUnpause() override;

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  Transition GetTransitionTo(ContextType target);

  std::optional<ContextType> _cachedContextType;
  Transition _transitionCache;
  bool _isFirstTransition = true;
  std::optional<double> _pausedTimestamp;
  AllowRebootHandle _allowRebootHandle{};
};

}  // namespace Tessarin
