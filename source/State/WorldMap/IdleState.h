#pragma once
#include "Core/RebootController.h"
#include "State/TessarinStateBase.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Tessarin {

// Contains the present menu of the world map, by default the selection of missions. A reboot is allowed here,
// and happens after a long pause.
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
