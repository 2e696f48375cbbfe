#pragma once
#include "View/StartUp/ConsentView.h"

namespace Tessarin {

struct OptionalConsentViewFields {
  Ref<Label> _consentRefusedText;
};

// Asks for a consent that the player may refuse.
class OptionalConsentView final : public ConsentView, OptionalConsentViewFields {
 public:
  const Text& GetConsentRefusedLocalizedText() const { return _consentRefusedText->text(); }
  void SetConsentRefusedLocalizedText(Text text) { _consentRefusedText->setText(std::move(text)); }
};

}  // namespace Tessarin
