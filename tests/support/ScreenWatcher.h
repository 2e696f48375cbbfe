#pragma once
#include "player/Glances.h"

namespace Aldoran::UI {
class View;
}

namespace Tessarin {

// Looks at each view of the running game when it has opened, filled as the player meets it. A layout fault fails the
// test, and in a run of scripts/screens the view's picture is written to build/pictures/played/.
class ScreenWatcher {
 public:
  void afterFrame();

 private:
  player::Glances glances_;
  std::vector<Ref<Aldoran::UI::View>> opened_;
};

}  // namespace Tessarin
