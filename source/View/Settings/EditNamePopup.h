#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
class TextInput;
}  // namespace engine

namespace Tessarin {

struct EditNamePopupFields {
  Ref<Label> _title;
  Ref<Label> _description;
  Ref<TextInput> _nameField;
  Ref<Label> _nameSuffix;
  Ref<SceneObject> _errorVisualsParent;
  Ref<Label> _errorText;
  Ref<Button> _closeButton;
  Ref<Button> _editButton;
  Ref<SceneObject> _ftueVisualElementsParent, _usualVisualElementsParent;  // Only one of them is active.
};

// Lets the player enter a name. A suffix beside it distinguishes players of the same name. The popup checks
// the input, passes for example "Rex#1a2b" to its EditNamePopupData, and shows the result.
class EditNamePopup final : public Popup, EditNamePopupFields {
 public:
  using Parameters = std::shared_ptr<EditNamePopupData>;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnEndOpening() override;
  void OnStartClosing() override;
  void onUpdate() override;

 private:
  void HandleDataStateChange(EditNamePopupData::State state);
  void HandleValidateInput(const std::string& value);
  void HandleEditButton();
  std::u16string RemoveRefusedCharacters(std::u16string name) const;
  void ShowError(const char* key);
  void HideError();

  std::shared_ptr<EditNamePopupData> _data;
};

}  // namespace Tessarin
