/*
 * Fills a popup from a shared data object and lets both of its buttons close it. UpdateData has to
 * run before the mission button is clicked, since the handler calls through the data stored there.
 */
#include "View/MissionSetup/BusyCharacterPopup.h"

#include "Data/Popups/PlayerPopupData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BusyCharacterPopup, Tessarin::Popup,
                               Tessarin::BusyCharacterPopupFields>;

namespace Tessarin {

void BusyCharacterPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _data = args.Read<Parameters>();
  _description->setText(GetLocalizationProvider()->GetText(_data->DescriptionKey));
}

void BusyCharacterPopup::OnStartOpening() {
  Popup::OnStartOpening();
  Listen(_cancelButton->onClicked, &BusyCharacterPopup::RequestClose);
  Listen(_goToSquadMissionButton->onClicked, &BusyCharacterPopup::HandleGoToSquadMissionClicked);
}

void BusyCharacterPopup::HandleGoToSquadMissionClicked() {
  // The local copy shares ownership, so the data outlives its own callback even if that replaces
  // _data.
  const std::shared_ptr<BusyCharacterPopupData> data = _data;
  data->OnGoToSquadMissionRequested();
  RequestClose();
}

}  // namespace Tessarin
