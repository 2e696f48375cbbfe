#pragma once
#include "engine/scene/Component.h"
#include "engine/tasks/Steps.h"
#include "framework/ExtendedRoutines/Routine.h"

namespace Aldoran::ExtendedRoutines {

// The component that a routine depends on. While the component or its object is switched off, the routine is
// paused. When it is on again, the next part runs at once, without the rest of a wait for time. When the host
// is destroyed, the routine is cancelled.
using Host = std::optional<Ref<Component>>;

// Runs Steps that other code has to cancel, pause, await or follow:
//
//   _routine = SimpleRoutine::StartRoutine(ShowFeedback());
//   …
//   SafeCancel(_routine);
//
// The steps may belong to a component, a service or a function. An error in them makes the routine fail. It
// is cancelled when their component is destroyed, or when they throw TaskCancelled. For steps that only have
// to end with their component, use startRoutine() instead.
class SimpleRoutine : public Routine {
 public:
  // Runs the first part inside the call. With empty steps it returns a cancelled routine.
  static std::shared_ptr<SimpleRoutine> StartRoutine(Steps steps, std::string name = {}, Host host = {});
  static void CancelAll(const Component& host);

  // For std::make_shared, when the routine has to start later.
  explicit SimpleRoutine(Steps steps, std::string name = {}, Host host = {})
      : Routine(std::move(name)), _steps(std::move(steps)), _host(std::move(host)) {}

  void Start() override;
  void Pause(bool pause = true) override;
  void Cancel() override;
  void Dispose() override;  // Also runs the clean-up guards of the steps.

 protected:
  void OnFinished() override;

 private:
  Steps Execute(Steps steps);
  void GoOn();
  void FollowHost();
  static void FollowHosts();
  template <class Call>
  static void ForEachWithHost(const Call& call);
  // Returns the routine for which the steps wait, or null.
  std::shared_ptr<Routine> GetCurrentRoutine() const;

  // The running routines that have a host.
  static inline std::vector<std::shared_ptr<SimpleRoutine>> sWithHost;
  static const LoopHook hooks[];

  Steps _steps;  // Empty when the routine has started.
  Host _host;
  bool _isHostInactive = false;
  std::shared_ptr<engine::Routine> _coroutine;
};

}  // namespace Aldoran::ExtendedRoutines
