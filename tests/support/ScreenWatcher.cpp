#include "support/ScreenWatcher.h"

#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "framework/UI/View.h"
#include "player/Screen.h"
#include "support/ExpectedLayoutFaults.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {

void ScreenWatcher::afterFrame() {
  using Aldoran::UI::View;
  if (ExpectedLayoutFaults::areExpected() || !glances_.isDue()) return;
  const std::vector<Ref<View>> before = std::exchange(opened_, {});
  for (View* view : Scenes::findAll<View>()) {
    if (view->GetState() != Aldoran::UI::ViewState::Opened || !view->IsVisible()) continue;
    opened_.emplace_back(view);
    if (std::ranges::count(before, view, &Ref<View>::get) > 0) continue;
    const std::string name = view->GetViewType().Name;
    Layout::rebuildAll();  // The view may have opened after the frame's layouts.
    for (const std::string& fault : layoutFaults(view->object()))
      ADD_FAILURE() << name << ", " << fault << "; it shows "
                    << testing::PrintToString(player::Screen::textsOf(view->object()));
    static std::set<std::string> pictured;  // The first time is enough, and a picture takes long.
    if (pictured.insert(name).second) savePictureIfAsked("played/" + name);
  }
}

}  // namespace Tessarin
