/*
 * Hosts a help centre that is created from a template for each opening and destroyed on closing.
 * PrepareOpening creates it and starts loading its address, UpdateData gives it the hidden ticket
 * fields, and OpenHelpCentreAsync shows the ticket form once loading is done, if that was
 * requested. Loading can outlast the popup, so its result counts only for the current help centre.
 */
#include "View/Settings/CustomerSupportPopup.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "GameData/GameContent.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Settings/CustomerSupportSettings.h"
#include "engine/scene/Instantiate.h"
#include "engine/services/HelpCentre.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::CustomerSupportPopup, Tessarin::Popup,
                               Tessarin::CustomerSupportPopupFields>;

namespace Tessarin {

void CustomerSupportPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  // Destroys a help centre that is left from an earlier preparation, which would otherwise stay in
  // the scene without an owner here.
  RemoveHelpCentre();
  _helpCentre = &instantiate(*_helpCentreTemplate, &object());
  _helpCentre->object().setName(_helpCentreTemplate->object().name());
  _helpCentre->onCloseRequested.add(this, &CustomerSupportPopup::RequestClose);
  forget(OpenHelpCentreAsync(_helpCentre));
}

void CustomerSupportPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _data = args.Read<Parameters>();
  _helpCentre->setHiddenFields(_data->InvisibleField);
}

// Closes the popup if the help centre can't be opened, as its only close button is inside the help centre.
Task<> CustomerSupportPopup::OpenHelpCentreAsync(Ref<HelpCentre> helpCentre) {
  try {
    co_await helpCentre->open(GetAddress());
  } catch (const IoError& error) {
    logWarning(std::string("The help centre can't be opened: ") + error.what());
    if (helpCentre && helpCentre == _helpCentre) RequestClose();
    co_return;
  }
  // After closing, _helpCentre and _data are both null. Two null references would compare equal,
  // so helpCentre is tested by itself before _data is used. The tags "a" and "b" are passed as
  // "a,b".
  if (helpCentre && helpCentre == _helpCentre && _data->Redirection == RedirectionType::CreateRequest)
    helpCentre->showForm(join(_data->RequestedTags, ","), _data->DefaultMessage);
}

std::string CustomerSupportPopup::GetAddress() const {
  if (const auto& definitions = GetGameDefinitionDataController())
    if (const auto* constants = definitions->GetGameContent().GameConstants.find("Default"))
      if (!isBlank(constants->customerSupportURL)) return constants->customerSupportURL;
  // Also reached when the constants exist but their address is blank.
  Loggers::ApplicationCore->LogError(
      "CustomerSupportController",
      "The game constants could not be found, so the help centre's default address is used.");
  return CustomerSupportSettingsProvider().Get()->_defaultSupportURL;
}

void CustomerSupportPopup::OnStartClosing() {
  Popup::OnStartClosing();
  RemoveHelpCentre();
  _data = nullptr;
}

void CustomerSupportPopup::RemoveHelpCentre() {
  // The member is null before the object is destroyed, so a repeated call does nothing.
  if (const Ref helpCentre = std::exchange(_helpCentre, nullptr)) helpCentre->object().destroy();
}

}  // namespace Tessarin
