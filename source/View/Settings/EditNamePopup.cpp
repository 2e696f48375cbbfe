/*
 * Takes a new name from the player, checks it while it is typed and sends it with its suffix to
 * the popup's data object. HandleValidateInput decides whether the edit button can be used, and
 * HandleEditButton sends the name. The answer comes back as a state: Success closes the popup,
 * while Failure brings a new suffix and lets the player try again. _data is set from
 * PrepareOpening until OnStartClosing, and the handlers in between rely on it.
 */
#include "View/Settings/EditNamePopup.h"

#include "Utilities/Texts/FontUtils.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/TextInput.h"
#include "engine/core/Guid.h"
#include "engine/input/Input.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EditNamePopup, Tessarin::Popup, Tessarin::EditNamePopupFields>;

namespace Tessarin {
namespace {

constexpr std::size_t kNbCharSuffix = 4;
constexpr std::size_t kNameLengthMin = 4;
constexpr std::size_t kNameLengthMax = 12;

std::string MakeNameSuffix(std::string_view id) {
  // Takes the last 4 characters: "ab12cd34" gives "#cd34". The minimum keeps the start from
  // wrapping below zero for a shorter id, so "x7" gives "#x7".
  return '#' + std::string(id.substr(id.size() - std::min(id.size(), kNbCharSuffix)));
}

bool IsLengthRight(std::string_view name) {
  // Counts UTF-16 units, not bytes: "Zoë" counts as 3 and is too short, while an emoji outside the
  // basic plane counts as 2.
  const std::size_t size = toUtf16(name).size();
  return size >= kNameLengthMin && size <= kNameLengthMax;
}

}  // namespace

void EditNamePopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _data = args.Read<Parameters>();
  _title->setText(GetLocalizationProvider()->GetText(_data->TitleKey));
  _description->setText(GetLocalizationProvider()->GetText(_data->DescriptionKey));
  _nameSuffix->setText(MakeNameSuffix(_data->VantorId));

  // During the FTUE the name can't be skipped: the button is hidden here, and BackRequested
  // refuses, too.
  _closeButton->object().setActive(!_data->IsFTUE);
  Listen(_closeButton->onClicked, &EditNamePopup::RequestClose);
  _editButton->setInteractable(false);
  Listen(_editButton->onClicked, &EditNamePopup::HandleEditButton);
  Listen(_nameField->onValueChanged, &EditNamePopup::HandleValidateInput);
  Listen(_nameField->onEndEdit, [this](const std::string&) {
    // A touch beside the field ends it, too.
    const bool isByEnter = Input::typed().find(Input::enter) != std::u32string_view::npos;
    // The check keeps Enter from sending a name that the button would refuse.
    if (isByEnter && _editButton->interactable()) _editButton->click();
  });

  // The event reports only later changes, so the state that the data already has is applied by
  // hand.
  HandleDataStateChange(_data->GetCurrentState());
  Listen(_data->OnStateChanged, &EditNamePopup::HandleDataStateChange);
  _ftueVisualElementsParent->setActive(_data->IsFTUE);
  _usualVisualElementsParent->setActive(!_data->IsFTUE);
  _nameField->setText("");
}

// The name may have been accepted while a more urgent popup covered this one.
void EditNamePopup::OnEndOpening() {
  Popup::OnEndOpening();
  if (_data->GetCurrentState() == EditNamePopupData::State::Success) return RequestClose();
  _nameField->focus();
}

// A touch beside the field ends the typing, also one that was meant for what the popup has just covered. There
// is nothing else to type into, so the next character is for the field again.
void EditNamePopup::onUpdate() {
  // Enter alone is left out, or it would reopen the field that it has just closed. _data is null
  // once closing starts, so the field isn't focused after that.
  if (_data && !Input::typed().empty() && Input::typed() != std::u32string(1, Input::enter))
    _nameField->focus();
}

void EditNamePopup::OnStartClosing() {
  Popup::OnStartClosing();
  _data = nullptr;
}

void EditNamePopup::HandleDataStateChange(EditNamePopupData::State state) {
  switch (state) {
    case EditNamePopupData::State::Editing: return HideError();
    case EditNamePopupData::State::Success: return RequestClose();
    case EditNamePopupData::State::Failure:
      // The same name may be free with another suffix.
      _nameSuffix->setText(MakeNameSuffix(newGuid()));
      // HandleEditButton has switched the button off, so it is switched on again here, provided
      // that the field still holds a name of the right length.
      _editButton->setInteractable(IsLengthRight(_nameField->text()));
      return ShowError("error_NameUnavailable_desc");
  }
}

void EditNamePopup::HandleValidateInput(const std::string& value) {
  const std::u16string name = toUtf16(value);
  const std::u16string cleaned = RemoveRefusedCharacters(name);
  if (cleaned != name) {
    _nameField->setText(toUtf8(cleaned));  // This checks the cleaned name.
    // Has to follow setText: the nested check ends by hiding the error or by showing the one about
    // the length, and would replace this message.
    return ShowError("error_CharacterUnavailable_desc");
  }

  _editButton->setInteractable(IsLengthRight(value));
  IsLengthRight(value) ? HideError() : ShowError("error_NameLength_desc");
}

std::u16string EditNamePopup::RemoveRefusedCharacters(std::u16string name) const {
  std::u16string refused = toUtf16(_data->ForbiddenCharacters), notInFont;
  // Without a font only the forbidden characters are removed.
  if (const Ref<Font>& font = _nameField->label()->font()) {
    FontUtils::HasCharacters(*font, toUtf8(name), &notInFont);
    refused += notInFont;
  }
  std::erase_if(name, [&](char16_t character) { return refused.find(character) != std::u16string::npos; });
  return name;
}

void EditNamePopup::HandleEditButton() {
  HideError();
  // Switched off before the request, so that a second click can't send the name again. If the
  // request fails at once, the Failure state can still switch the button back on, which the
  // reverse order would undo.
  _editButton->setInteractable(false);
  _data->OnEditNameRequested(_nameField->text() + std::string(_nameSuffix->text().view()));
}

void EditNamePopup::ShowError(const char* key) {
  _errorText->setText(GetLocalizationProvider()->GetText(key));
  _errorVisualsParent->setActive(true);
}

void EditNamePopup::HideError() {
  _errorText->setText("");
  _errorVisualsParent->setActive(false);
}

bool EditNamePopup::BackRequested(bool) {
  if (IsCurrentlyBlockingInput() || !CanRequestBackAction || !_data || _data->IsFTUE) return false;
  RequestClose();
  return true;
}

}  // namespace Tessarin
