#pragma once
#include "GameData/Dialogs.h"

namespace engine {
class Sprite;
}

namespace Tessarin {

using DataModels::Dialog;

// A view that shows the lines of a dialogue. The DialogManager feeds it.
class IDialogView {
 public:
  virtual ~IDialogView() = default;

  Event<> OnNextDialogRequested;  // The player has tapped beside the buttons.

  // The speaker's name and title are the texts "<actorId>_name" and "<actorId>_title". Unless raycast blocking is
  // enabled, all touches go through the view to what lies below.
  virtual void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                            const Text& formatStringLocID, bool isRaycastBlockingEnabled) = 0;
};

}  // namespace Tessarin
