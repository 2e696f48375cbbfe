#pragma once
#include "View/TessarinView.h"
#include "View/Tutorial/IDialogView.h"
#include "View/ViewNeeds.h"
#include "engine/frame/Static.h"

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
  // What a person at a desk presses: the keys of the names of his keys, which the program tells. With them the view
  // says a line's text KEY_keys, if there is one, and hands it the names.
  static inline Static<std::vector<std::string>> KeyNames;

  // The text `formatStringLocID` is not used.
  void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                    const Text& formatStringLocID, bool isRaycastBlockingEnabled) override;

 protected:
  void onStart() override;
  void onDestroyed() override;

 private:
  std::string GetWording(const Text& line) const;
  void MoveBox();

  DataModels::DialogPosition _dialogPosition = DataModels::DialogPosition::MidCenter;
  std::optional<Vec2> _reach;  // From the middle to the corner position. Measured once.
};

}  // namespace Tessarin
