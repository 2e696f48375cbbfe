#pragma once
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Aldoran::ExtendedRoutines {

// Runs several Steps at the same time, each in a routine of its own, and finishes when all have ended, in
// whatever way. GetRoutines() tells how each has ended.
class ParallelRoutine final : public Routine {
 public:
  static std::shared_ptr<ParallelRoutine> StartRoutine(std::vector<Steps> steps, std::string name = {},
                                                       const Host& host = {}) {
    auto routine = std::make_shared<ParallelRoutine>(std::move(steps), std::move(name), host);
    routine->Start();
    return routine;
  }

  explicit ParallelRoutine(std::vector<Steps> steps, std::string name = {}, const Host& host = {});

  const std::vector<std::shared_ptr<SimpleRoutine>>& GetRoutines() const { return _routines; }

  void Start() override;
  void Pause(bool pause = true) override;
  void Cancel() override;
  void Dispose() override;

 private:
  void OnFinished() override { _self = nullptr; }
  void CountEnd();

  std::shared_ptr<Service> _self;  // Keeps the routine alive while its parts run.
  std::vector<std::shared_ptr<SimpleRoutine>> _routines;
  std::size_t _doneCount = 0;
  bool _isCancelling = false;
};

}  // namespace Aldoran::ExtendedRoutines
