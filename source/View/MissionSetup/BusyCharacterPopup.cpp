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
  const auto& texts = *GetLocalizationProvider();
  _title->setText(texts.GetText(_data->IsBack ? "busyCharacterBack_title" : "busyCharacter_title"));
  _description->setText(texts.GetText(_data->IsBack ? "busyCharacterBack_desc" : _data->DescriptionKey));
  _collectButton->object().setActive(_data->IsBack);
  _goToSquadMissionButton->object().setActive(!_data->IsBack);
  _goWithoutButton->object().setActive(_data->CanGoWithout && !_data->IsBack);
}

void BusyCharacterPopup::OnStartOpening() {
  Popup::OnStartOpening();
  Listen(_cancelButton->onClicked, &BusyCharacterPopup::RequestClose);
  Listen(_collectButton->onClicked, [this] { CloseWith(&BusyCharacterPopupData::OnCollectRequested); });
  Listen(_goToSquadMissionButton->onClicked,
         [this] { CloseWith(&BusyCharacterPopupData::OnGoToSquadMissionRequested); });
  Listen(_goWithoutButton->onClicked, [this] { CloseWith(&BusyCharacterPopupData::OnGoWithoutRequested); });
}

void BusyCharacterPopup::CloseWith(Event<> BusyCharacterPopupData::* request) {
  const std::shared_ptr<BusyCharacterPopupData> data = _data;
  ((*data).*request)();
  RequestClose();
}

}  // namespace Tessarin
