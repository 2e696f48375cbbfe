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
  Ref<SceneObject> _buttonTransform;  // the parent of the buttons
  Ref<Button> _backgroundButton;      // fills the screen, behind all else
  Ref<GameObjectPoolerComponent> _buttonPooler;
};

// A message and the answers to it, as an InformationPopupData has them.
//
// A button only tells its record. That it also closes the popup is the template's doing, which binds it to
// ClosePopup(). So the record's owner hears of the close first, and of the button afterwards.
class InformationPopup : public Popup, InformationPopupFields {
 public:
  virtual void ClosePopup() { RequestClose(); }

  // Presses the buttons that are meant for the back key, if there are any. The key never gets further.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  void AddButton(const std::shared_ptr<PopupButtonData>& data);
  void RemoveButtons();

  std::vector<Ref<PopupButton>> _activeButtons;
  int _timesOpened = 0;
};

}  // namespace Tessarin
