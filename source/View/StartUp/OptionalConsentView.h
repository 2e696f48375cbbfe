#pragma once
#include "View/StartUp/ConsentView.h"

namespace Tessarin {

struct OptionalConsentViewFields {
  Ref<Label> _consentRefusedText;
};

// Asks for any other consent than the mandatory one.
class OptionalConsentView final : public ConsentView, OptionalConsentViewFields {
 public:
  const Text& GetConsentRefusedLocalizedText() const { return _consentRefusedText->text(); }
  void SetConsentRefusedLocalizedText(Text text) { _consentRefusedText->setText(std::move(text)); }
};

}  // namespace Tessarin
