/*
 * Turns the fields of popup templates into popup data. onEnabled builds the template's own popup,
 * and the Create methods make a new object of the wanted type and fill it from that popup plus the
 * caller's details. Because FillMessage dereferences the template's own popup, onEnabled must have
 * run before any of them is called.
 */
#include "Data/Popups/InformationPopupTemplate.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::InformationPopupTemplate, engine::Asset,
                               Tessarin::InformationPopupTemplateFields>;
template struct reflect::Class<Tessarin::ErrorPopupTemplate, Tessarin::InformationPopupTemplate,
                               Tessarin::ErrorPopupTemplateFields>;
template struct reflect::Class<Tessarin::BannedErrorPopupTemplate, Tessarin::ErrorPopupTemplate>;

namespace Tessarin {

void InformationPopupTemplate::onEnabled() {
  // Running this again replaces the popup and its buttons; popups created earlier keep the old
  // buttons alive through their shared pointers.
  _popupData = std::make_shared<InformationPopupData>();
  _popupData->Priority = _priority;
  _popupData->TitleLocalizationKey = _titleLocalizationKey;
  _popupData->DescriptionLocalizationKey = _descriptionLocalizationKey;
  for (const PopupButtonFields& each : _buttons)
    _popupData->Buttons.push_back(std::make_shared<PopupButtonData>(PopupButtonData{each, {}}));
}

std::shared_ptr<InformationPopupData> InformationPopupTemplate::CreateInformationPopupData(
    LocalizationArguments descriptionLocalizationArguments) const {
  auto data = std::make_shared<InformationPopupData>();
  FillMessage(*data, std::move(descriptionLocalizationArguments));
  return data;
}

void InformationPopupTemplate::FillMessage(InformationPopupData& data,
                                           LocalizationArguments arguments) const {
  data.Priority = _popupData->Priority;
  data.ListType = _popupData->ListType;
  data.TitleLocalizationKey = _popupData->TitleLocalizationKey;
  data.DescriptionLocalizationKey = _popupData->DescriptionLocalizationKey;
  data.DescriptionLocalizationArguments = std::move(arguments);
  // Copies the pointers, not the buttons, so a listener added through one popup is also there for
  // the others.
  data.Buttons = _popupData->Buttons;
  data.OnBackgroundPressed = _popupData->OnBackgroundPressed;
}

void ErrorPopupTemplate::Fill(ErrorPopupData& data, Details details) const {
  // Moves only this one member out of details, so the strings read below are still intact.
  FillMessage(data, std::move(details.DescriptionLocalizationArguments));
  data.ErrorCode = std::move(details.ErrorCode);
  data.ErrorDescription = std::move(details.ErrorDescription);
  data.Url = std::move(details.Url);
  // The closing behaviour and the button flags come from the template and are the same for all its
  // errors; only the details vary.
  data.OnCloseBehaviour = _onCloseBehaviour;
  data.ShouldDisplayCustomerSupportButton = _shouldDisplayCustomerSupportButton;
  data.ShouldCustomerSupportButtonOpenTicketDirectly = _shouldCustomerSupportButtonOpenTicketDirectly;
  data.ShouldDisplayEulaButton = _shouldDisplayEulaButton;
}

std::shared_ptr<ErrorPopupData> ErrorPopupTemplate::CreateErrorPopupData(Details details) const {
  auto data = std::make_shared<ErrorPopupData>();
  Fill(*data, std::move(details));
  return data;
}

std::shared_ptr<ConnectionLostErrorPopupData> ErrorPopupTemplate::CreateConnectionLostErrorPopupData(
    Details details) const {
  // Fill takes the base type, so the object has to be created here as the derived type.
  auto data = std::make_shared<ConnectionLostErrorPopupData>();
  Fill(*data, std::move(details));
  return data;
}

std::shared_ptr<BannedErrorPopupData> BannedErrorPopupTemplate::CreateBanPopupData(
    Details details, Aldoran::Vantor::API::Models::BanInfo banInfo) const {
  auto data = std::make_shared<BannedErrorPopupData>();
  Fill(*data, std::move(details));
  // Must follow Fill, which has just assigned the template's own background event.
  data->OnBackgroundPressed = {};
  data->BanInfo = std::move(banInfo);
  return data;
}

}  // namespace Tessarin
