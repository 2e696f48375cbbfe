#pragma once
#include "player/Glances.h"

namespace Aldoran::UI {
class View;
}

namespace Tessarin {

// Checks each view of the running game when it has opened, with its real data, and its texts again whenever it
// shows others, such as those of another page. A layout fault makes the test fail. In a run of scripts/screens,
// the view's picture is saved in build/pictures/played/.
class ScreenWatcher {
 public:
  void afterFrame();

 private:
  struct Look {
    Ref<Aldoran::UI::View> view;
    std::vector<std::string> texts;  // With a 0 for each digit, as clocks and counters say nothing new.
    bool isChecked = false;
  };

  player::Glances glances_;
  std::vector<Look> looks_;  // At the views that are open.
};

}  // namespace Tessarin
