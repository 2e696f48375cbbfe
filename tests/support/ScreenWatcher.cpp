#include "support/ScreenWatcher.h"

#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "framework/UI/View.h"
#include "player/Screen.h"
#include "support/ExpectedLayoutFaults.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {

namespace {

using Aldoran::UI::View;

std::vector<std::string> TextsWithoutDigits(const View& view) {
  std::vector<std::string> texts = player::Screen::textsOf(view.object());
  for (std::string& text : texts)
    std::ranges::replace_if(text, [](char letter) { return letter >= '0' && letter <= '9'; }, '0');
  return texts;
}

// Later, a popup of its own may cover parts of a view.
void Check(const View& view, bool isNew) {
  Layout::rebuildAll();  // The view may have opened after the frame's layouts.
  for (const std::string& fault : isNew ? layoutFaults(view.object()) : wordingFaults(view.object()))
    ADD_FAILURE() << view.GetViewType().Name << ", " << fault << "; it shows "
                  << testing::PrintToString(player::Screen::textsOf(view.object()));
}

}  // namespace

void ScreenWatcher::afterFrame() {
  if (ExpectedLayoutFaults::areExpected() || !glances_.isDue()) return;
  const std::vector<Look> before = std::exchange(looks_, {});
  for (View* view : Scenes::findAll<View>()) {
    if (view->GetState() != Aldoran::UI::ViewState::Opened || !view->IsVisible()) continue;
    Look& look = looks_.emplace_back(view, TextsWithoutDigits(*view));
    const auto last = std::ranges::find(before, view, [](const Look& each) { return each.view.get(); });
    const bool isNew = last == before.end();
    look.isChecked = !isNew && last->texts == look.texts;  // What has just changed may still move.
    if (isNew || (look.isChecked && !last->isChecked)) Check(*view, isNew);
    if (!isNew) continue;
    look.isChecked = true;
    static std::set<std::string> pictured;  // The first time is enough, and a picture takes long.
    const std::string name = view->GetViewType().Name;
    if (pictured.insert(name).second) savePictureIfAsked("played/" + name);
  }
}

}  // namespace Tessarin
