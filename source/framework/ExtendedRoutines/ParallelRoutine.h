#pragma once
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Aldoran::ExtendedRoutines {

// Runs several Steps side by side, each in a routine of its own, and finishes when the last one ends. It
// makes no difference how they end: whoever needs to know asks GetRoutines().
class ParallelRoutine final : public Routine {
 public:
  explicit ParallelRoutine(std::vector<Steps> steps, std::string name = {}, Host host = {})
      : Routine(std::move(name)), _steps(std::move(steps)), _host(std::move(host)) {}

  const std::vector<std::shared_ptr<SimpleRoutine>>& GetRoutines() const {
    return _routines;
  }  // once started

  void Start() override;
  void Pause(bool pause = true) override;
  void Cancel() override;
  void Dispose() override;

 private:
  Steps Run(Steps steps);
  void CountEnd();

  std::vector<Steps> _steps;  // until it starts
  Host _host;
  std::vector<std::shared_ptr<SimpleRoutine>> _routines;
  std::size_t _doneCount = 0;
  bool _isCancelling = false;
};

}  // namespace Aldoran::ExtendedRoutines
