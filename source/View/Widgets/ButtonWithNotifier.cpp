/*
 * Turns clicks of the engine's button into OnClick events.
 */
#include "View/Widgets/ButtonWithNotifier.h"

template struct reflect::Class<Tessarin::ButtonWithNotifier, engine::Component,
                               Tessarin::ButtonWithNotifierFields>;

namespace Tessarin {

void ButtonWithNotifier::onCreated() {
  GetButton().onClicked.add(this, [this] { OnClick(); });
}

void ButtonWithNotifier::onDestroyed() {
  // Unlike GetButton(), this copes with an object that has no button any more.
  if (auto* button = object().find<Button>()) button->removeAllListeners();
}

}  // namespace Tessarin
