#pragma once
#include "GameData/Dialogs.h"

namespace engine {
class Sprite;
}

namespace Tessarin {

using DataModels::Dialog;

// A view that shows the lines of a dialogue, one after the other. The DialogManager controls it.
class IDialogView {
 public:
  virtual ~IDialogView() = default;

  Event<> OnNextDialogRequested;  // Raised when the player taps outside the buttons.

  // The speaker's name and title are the texts "<actorId>_name" and "<actorId>_title". With raycast blocking
  // disabled, touches pass through the view to the screens below.
  virtual void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                            const Text& formatStringLocID, bool isRaycastBlockingEnabled) = 0;
};

}  // namespace Tessarin
