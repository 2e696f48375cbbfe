#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

class BaseUISubsystem;
class ConsentView;
struct SessionServices;

// The screen with which a state asks for a consent. Its view outlives the session, and hides what comes next: the
// state closes it when it exits, at the latest.
class ConsentScreen final : public Tracked {
 public:
  // Opens the view that fits the consent, and gives it the consent's texts.
  void Show(const SessionServices& services, const Text& consentId, std::function<void()> onContinue);

  // Both do nothing unless the screen is shown.
  void SetLoading(bool isLoading);  // A loading widget replaces the continue button.
  void Close();

 private:
  Ref<BaseUISubsystem> _ui;
  Ref<ConsentView> _view;
};

}  // namespace Tessarin
