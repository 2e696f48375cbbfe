#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

class BaseUISubsystem;
class ConsentView;
struct SessionServices;

// The screen with which a state asks for a consent. Its view outlives the session and covers the following
// screens, so the state must close it at its exit at the latest.
class ConsentScreen final : public Tracked {
 public:
  // Opens the view for this consent, with the consent's texts.
  void Show(const SessionServices& services, const Text& consentId, std::function<void()> onContinue);

  // Both do nothing unless the screen is open.
  void SetLoading(bool isLoading);  // While it is true, a loading widget replaces the continue button.
  void Close();

 private:
  Ref<BaseUISubsystem> _ui;
  Ref<ConsentView> _view;
};

}  // namespace Tessarin
