#pragma once
#include <memory>

namespace Tessarin {

class MissionHelper;

// The parameters of the states inside a MissionState.
struct MissionRun {
  std::shared_ptr<Tessarin::MissionHelper> MissionHelper;
};

}  // namespace Tessarin
