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
  Ref<SceneObject> _tapHint;  // Shown while a tap continues the dialogue.
};

// The small speech bubble of the tutorial. The position in the line of dialogue decides at which sides of the
// area it is placed.
class FTUEDialogView final : public TessarinView,
                             public ILocalizedView,
                             public ISessionSpriteView,
                             public IDialogView,
                             FTUEDialogViewFields {
 public:
  // Localisation keys for the names of the keys that control the game. The program sets them on a computer
  // with a keyboard; elsewhere the list is empty. If there are any, a line of dialogue with the text key KEY
  // shows the text KEY_keys, if that exists, with the names as its values.
  static inline Static<std::vector<std::string>> KeyNames;
  // Returns the text of this key, or what stands in its place for somebody with a keyboard.
  static std::string GetWording(const Text& line, const ILocalizationProvider& texts);

  // Ignores `formatStringLocID`.
  void UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                    const Text& formatStringLocID, bool isRaycastBlockingEnabled) override;
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void onStart() override;
  void onDestroyed() override;

 private:
  void MoveBox();

  DataModels::DialogPosition _dialogPosition = DataModels::DialogPosition::MidCenter;
  std::optional<Vec2> _reach;  // The distance from the middle position to the corner position. Measured once.
};

}  // namespace Tessarin
