#pragma once
#include "View/TessarinView.h"
#include "View/Tutorial/IDialogView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

struct DialogViewFields {
  Ref<Label> _lineText;
  Ref<Label> _characterName;
  Ref<Label> _characterTitle;
  Ref<Picture> _leftCharacterImage;
  Ref<Picture> _rightCharacterImage;
  Ref<Button> _skipButton;
  Ref<Button> _backgroundButton;
  Ref<SceneObject> _tapHint;  // Shown while a tap continues the dialogue.
};

// The large speech box, with a portrait of the speaker at one side.
class DialogView final : public TessarinView,
                         public ILocalizedView,
                         public ISessionSpriteView,
                         public IDialogView,
                         DialogViewFields {
 public:
  Event<> OnSkipSequenceRequested;  // Raised when the player wants to skip the rest of the dialogue.

  // The text may have a placeholder, which is replaced by the text with the key `formatStringLocID`, such as
  // the mission's objective.
  void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                    const Text& formatStringLocID, bool isRaycastBlockingEnabled) override;
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  static void SetPortraitShown(Picture& portrait, bool isShown);
};

}  // namespace Tessarin
