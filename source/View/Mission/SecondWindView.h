#pragma once
#include "View/TessarinView.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

struct SecondWindViewFields {
  Ref<Label> _timer;
  Ref<Button> _hardCurrencyOption, _adsOption, _continueButton;
  Ref<SceneObject> _adsOptionBlock;
  bool _adsAvailable = true;
};

// Offers a second chance to a player whose hero was knocked out. Nothing in the game opens this view.
class SecondWindView final : public TessarinView, SecondWindViewFields {
 public:
  Event<> OnHardCurrencyUsed, OnAdsRequested, OnContinueRequested;

  void UpdateTimer(int seconds);

 protected:
  void OnStartOpening() override;
};

}  // namespace Tessarin
