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
  Ref<SceneObject> _tapHint;  // Shown while a tap leads on.
};

// The large speech box, with the speaker's portrait at one side.
class DialogView final : public TessarinView,
                         public ILocalizedView,
                         public ISessionSpriteView,
                         public IDialogView,
                         DialogViewFields {
 public:
  Event<> OnSkipSequenceRequested;  // The player wants to see no more of this dialogue.

  // The line may have a place for the text `formatStringLocID`, such as the mission's objective.
  void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                    const Text& formatStringLocID, bool isRaycastBlockingEnabled) override;

 protected:
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  static void SetPortraitShown(Picture& portrait, bool isShown);
};

}  // namespace Tessarin
