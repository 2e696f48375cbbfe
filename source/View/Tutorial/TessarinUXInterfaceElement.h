#pragma once
#include "framework/UserExperience/UI/UXInterfaceElement.h"

namespace engine {
class Button;
}

namespace Tessarin {

class UXIdSubstringProvider;

struct TessarinUXInterfaceElementFields {
  Ref<Button> _button;  // If null, the button on the same object, if there is one.
  // Replaces "{0}" in the id. If null, the nearest one on the object or its parents.
  Ref<UXIdSubstringProvider> _idSubstringProvider;
};

// An element that guided sequences can point at and wait for. Templates of the kit contain one, which only
// needs a name:
//
//   "/Buy": {"use": "ui/kit/Button", "$key": "btn_buy", "$ux": "BuyButton"}
//   "/Level": {"use": "ui/kit/Button", "$ux": "LevelUp_{0}"}      in an entry of a list
//
// Other objects need the component: "TessarinUXInterfaceElement": {"_id": "OfferPanel"}
class TessarinUXInterfaceElement : public Aldoran::UserExperience::UXInterfaceElement,
                                   TessarinUXInterfaceElementFields {
 public:
  Event<TessarinUXInterfaceElement&> OnClicked;  // Raised when its button is clicked.

 protected:
  void DoStart() override;

 private:
  void HandleButtonClicked() { OnClicked(*this); }
  void HandleUXIdSubstringUpdated(const Text& idSubstring);
  void HandleUXIdSubstringCleared() { SetId(""); }

  Text _idBaseString;  // The id as it is in the template.
  Text _lastId;        // Kept when the substring is cleared.
};

}  // namespace Tessarin
