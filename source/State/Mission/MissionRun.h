#pragma once
#include <memory>

namespace Tessarin {

class MissionHelper;

// What the states inside a MissionState are entered with.
struct MissionRun {
  std::shared_ptr<Tessarin::MissionHelper> MissionHelper;
};

}  // namespace Tessarin
