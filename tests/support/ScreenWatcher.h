#pragma once
#include "player/Glances.h"

namespace Aldoran::UI {
class View;
}

namespace Tessarin {

// Checks each view of the running game when it has opened, with its real data. A layout fault makes the test
// fail. In a run of scripts/screens, the view's picture is saved in build/pictures/played/.
class ScreenWatcher {
 public:
  void afterFrame();

 private:
  player::Glances glances_;
  std::vector<Ref<Aldoran::UI::View>> opened_;
};

}  // namespace Tessarin
