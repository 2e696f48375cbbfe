#pragma once
#include "engine/scene/Component.h"
#include "engine/tasks/Steps.h"
#include "framework/ExtendedRoutines/Routine.h"

namespace Aldoran::ExtendedRoutines {

// The component that a routine follows. While the component or its object is switched off the routine is
// paused. Then its next part comes at once, without the rest of a wait for time. When the host is destroyed,
// the routine is cancelled.
using Host = std::optional<Ref<Component>>;

// Runs Steps that somebody has to cancel, pause, await or follow:
//
//   _routine = SimpleRoutine::StartRoutine(ShowFeedback());
//   …
//   SafeCancel(_routine);
//
// The steps may belong to anybody: a component, a service, a function. An error in them fails the routine; it
// is cancelled when their component is destroyed, or when TaskCancelled leaves them. A component that only
// wants its own steps to end with it takes startRoutine() instead.
class SimpleRoutine : public Routine {
 public:
  // Runs the first part inside the call. Without steps the routine comes back cancelled.
  static std::shared_ptr<SimpleRoutine> StartRoutine(Steps steps, std::string name = {}, Host host = {});
  static void CancelAll(const Component& host);

  // For std::make_shared, when it is to start later.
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
  std::shared_ptr<Routine> GetCurrentRoutine() const;  // The one that the steps wait for.

  static inline std::vector<std::shared_ptr<SimpleRoutine>> sWithHost;  // Those that run.
  static const LoopHook hooks[];

  Steps _steps;  // Empty once it has started.
  Host _host;
  bool _isHostInactive = false;
  std::shared_ptr<engine::Routine> _coroutine;
};

}  // namespace Aldoran::ExtendedRoutines
