#pragma once
#include "framework/Names.h"

namespace Tessarin {

class ButtonWithStates;

struct WaitButtonWidgetFields {
  Ref<ButtonWithStates> _button;
  Ref<SceneObject> _loadingWidget;  // Shown in place of the button while that is hidden.
};

// A button that is replaced by a spinner while it can't be used.
class WaitButtonWidget final : public Component, WaitButtonWidgetFields {
 public:
  Event<> OnClick;

  void SetupButton(Ref<const ILocalizationProvider> localizationProvider);
  void SetButtonInteractable(bool isInteractable);
  void SetButtonState(int stateIndex);

 protected:
  void onCreated() override;
};

}  // namespace Tessarin
