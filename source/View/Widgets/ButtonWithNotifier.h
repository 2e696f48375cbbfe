#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"

namespace Tessarin {

struct ButtonWithNotifierFields {
  Ref<Picture> _notifier;
};

// Adds a badge to the Button on the same object, to draw the player's attention.
class ButtonWithNotifier : public Component, ButtonWithNotifierFields {
 public:
  Event<> OnClick;

  void SetNotifier(bool shouldBeOn) { _notifier->object().setActive(shouldBeOn); }
  // Returns false while the button is hidden.
  bool IsNotificationOn() const { return _notifier->object().active(); }

 protected:
  void onCreated() override;
  void onDestroyed() override;
  Button& GetButton() const { return *Ref(object().find<Button>()); }
};

}  // namespace Tessarin
