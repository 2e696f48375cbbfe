#pragma once
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Aldoran::ExtendedRoutines {

// Runs several Steps one after the other. An error ends the routine, and the remaining ones don't run.
class IterativeRoutine final : public SimpleRoutine {
 public:
  static std::shared_ptr<IterativeRoutine> StartRoutine(std::vector<Steps> steps, std::string name = {},
                                                        Host host = {}) {
    auto routine = std::make_shared<IterativeRoutine>(std::move(steps), std::move(name), std::move(host));
    routine->Start();
    return routine;
  }

  explicit IterativeRoutine(std::vector<Steps> steps, std::string name = {}, Host host = {})
      : SimpleRoutine(InTurn(std::move(steps)), std::move(name), std::move(host)) {}

 private:
  static Steps InTurn(std::vector<Steps> steps) {
    for (Steps& each : steps) co_yield std::move(each);
  }
};

}  // namespace Aldoran::ExtendedRoutines
