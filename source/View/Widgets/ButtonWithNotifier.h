#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"

namespace Tessarin {

struct ButtonWithNotifierFields {
  Ref<Picture> _notifier;
};

// Stands beside a Button, and adds a badge that draws the player's attention.
class ButtonWithNotifier : public Component, ButtonWithNotifierFields {
 public:
  Event<> OnClick;

  void SetNotifier(bool shouldBeOn) { _notifier->object().setActive(shouldBeOn); }
  bool IsNotificationOn() const { return _notifier->object().active(); }  // False while the button is hidden.

 protected:
  void onCreated() override;
  void onDestroyed() override;
  Button& GetButton() const { return *Ref(object().find<Button>()); }
};

}  // namespace Tessarin
