#pragma once
#include "Data/Popups/InformationPopupData.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;
class PopupButton;

struct InformationPopupFields {
  Ref<Label> _title;
  Ref<Label> _description;
  Ref<SceneObject> _buttonTransform;  // The parent of the buttons.
  Ref<Button> _backgroundButton;      // Fills the screen, behind everything else.
  Ref<GameObjectPoolerComponent> _buttonPooler;
  Ref<Sprite> _secondaryButtonSprite;  // For each button before the last one, unless its record has a sprite.
};

// A message and the answers to it, as an InformationPopupData has them.
//
// A button only tells its record. That it also closes the popup is the template's doing, which binds it to
// ClosePopup(). So the record's owner hears of the close first, and of the button afterwards.
class InformationPopup : public Popup, InformationPopupFields {
 public:
  using Parameters = std::shared_ptr<InformationPopupData>;

  virtual void ClosePopup() { RequestClose(); }

  // Presses the buttons that are meant for the back key, if there are any. No other view ever gets the key.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  void AddButton(const std::shared_ptr<PopupButtonData>& data, const Ref<Sprite>& defaultSprite);
  void RemoveButtons();

  std::vector<Ref<PopupButton>> _activeButtons;
  int _timesOpened = 0;
};

}  // namespace Tessarin
