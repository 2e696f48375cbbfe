#pragma once
#include "View/TessarinView.h"
#include "View/Tutorial/IDialogView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
class Picture;
class Rectangle;
}  // namespace engine

namespace Tessarin {

struct FTUEDialogViewFields {
  Ref<Picture> _characterImage;
  Ref<Label> _characterName;
  Ref<Label> _characterTitle;
  Ref<Label> _dialogText;
  Ref<Rectangle> _contentRect;  // The area in which the box moves.
  Ref<Rectangle> _dialogRect;   // The box. Its size must not change.
  Ref<Button> _backgroundButton;
  Ref<SceneObject> _tapHint;  // Shown while a tap leads on.
};

// The small speech bubble of the tutorial. It touches the sides of its area that the line's position names.
class FTUEDialogView final : public TessarinView,
                             public ILocalizedView,
                             public ISessionSpriteView,
                             public IDialogView,
                             FTUEDialogViewFields {
 public:
  // The text `formatStringLocID` is not used.
  void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                    const Text& formatStringLocID, bool isRaycastBlockingEnabled) override;

 protected:
  void onStart() override;
  void onDestroyed() override;

 private:
  void MoveBox();

  DataModels::DialogPosition _dialogPosition = DataModels::DialogPosition::MidCenter;
  std::optional<Vec2> _reach;  // From the middle to the corner position. Measured once.
};

}  // namespace Tessarin
