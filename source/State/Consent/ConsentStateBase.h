#pragma once
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

// Base of the states that are about the backend's record of one consent. They are entered with the record, or with
// its id.
class ConsentStateBase : public TessarinStateBase {
 protected:
  using Consent = Aldoran::Vantor::Consent::Consent;

  void OnEnter(const Args& args) override {
    TessarinStateBase::OnEnter(args);
    _consent = args.Get<std::shared_ptr<Consent>>(0);
    auto& consents = GetTessarinStateMachine().GetVantorConsent();
    if (const auto id = args.TryGet<Text>(0); id && consents.IsValid()) _consent = consents.GetConsent(*id);
  }

  std::shared_ptr<Consent> _consent;  // none when the content doesn't define it
};

}  // namespace Tessarin
