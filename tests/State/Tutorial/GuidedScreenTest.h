#pragma once
#include "View/ScreenTest.h"
#include "View/Tutorial/SpotlightView.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "View/Tutorial/UICallToActionController.h"
#include "View/Tutorial/UISpotlightController.h"
#include "support/SequenceStage.h"

namespace Tessarin {

// Base of tests that guide the player through the game's own screens.
//
//   load("RateAppPopup").Open(…);
//   play(R"([{"WaitForUIElementClick": "RateAppPositiveButton"}])");
//   press("btn_RateAppPositive");
//   EXPECT_TRUE(isOver());
class GuidedScreenTest : public ScreenTest {
 protected:
  using RunState = Aldoran::UserExperience::SequencePlayer::State;

  GuidedScreenTest() {
    load<SpotlightView>();
    spotlight->Setup();
    for (const Ref<Tracked>& service :
         std::initializer_list<Ref<Tracked>>{spotlight.get(), callToAction.get(), views.get()})
      stage.director->RegisterDependency(service);
  }

  // Gives a name to a button that has none in the view's template.
  static TessarinUXInterfaceElement& name(const View& view, std::string_view button, const char* id) {
    auto& element = Ref(view.object().findChild(button))->add<TessarinUXInterfaceElement>();
    element.SetId(id);
    return element;
  }

  void play(const std::string& steps) { run = stage.Play(steps); }
  bool isOver() const { return run->GetCurrentState() == RunState::Completed; }

  Aldoran::UserExperience::SequenceStage stage;
  std::shared_ptr<Aldoran::UserExperience::SequencePlayer> run;
  const std::shared_ptr<UISpotlightController> spotlight = std::make_shared<UISpotlightController>(views);
  const std::shared_ptr<UICallToActionController> callToAction = std::make_shared<UICallToActionController>();
};

}  // namespace Tessarin
