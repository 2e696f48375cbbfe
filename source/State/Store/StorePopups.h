#pragma once
#include "Data/Popups/InformationPopupData.h"

namespace Tessarin {

// The record of a message that the player can only acknowledge, with its button or the back key.
template <std::derived_from<InformationPopupData> TData = InformationPopupData>
std::shared_ptr<TData> MakeNotice(Text titleKey, Text descriptionKey) {
  auto popup = std::make_shared<TData>();
  popup->TitleLocalizationKey = std::move(titleKey);
  popup->DescriptionLocalizationKey = std::move(descriptionKey);
  const auto& button = popup->Buttons.emplace_back(std::make_shared<PopupButtonData>());
  button->LocalizationKey = "btn_OK";
  button->ShouldInvokeWhenBackIsPressed = true;
  return popup;
}

}  // namespace Tessarin
