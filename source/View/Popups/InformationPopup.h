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
  Ref<Sprite> _secondaryButtonSprite;  // For every button but the last, unless its record has a sprite.
};

// Shows an InformationPopupData: a message with buttons.
//
// A click on a button only notifies the record. The popup closes because the template binds the buttons to
// ClosePopup() as well. The record's owner therefore learns of the closing first, and of the click
// afterwards.
class InformationPopup : public Popup, InformationPopupFields {
 public:
  using Parameters = std::shared_ptr<InformationPopupData>;

  virtual void ClosePopup() { RequestClose(); }

  // Clicks the buttons that are meant for the back key, if there are any. The key never reaches another view.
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
