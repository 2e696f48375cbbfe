#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

class BaseUISubsystem;
class ConsentView;
class TessarinStateMachine;

// The screen with which a state asks for a consent. Its view outlives the session, and hides what comes next: the
// state closes it when it exits, at the latest.
class ConsentScreen final : public Tracked {
 public:
  // The view for this consent, with its texts.
  void Show(TessarinStateMachine& machine, const Text& consentId, std::function<void()> onContinue);

  // Both do nothing unless it is shown.
  void SetLoading(bool isLoading);  // in place of the continue button
  void Close();

 private:
  Ref<BaseUISubsystem> _ui;
  Ref<ConsentView> _view;
};

}  // namespace Tessarin
