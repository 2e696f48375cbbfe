#pragma once
#include "Data/Popups/InformationPopupData.h"
#include "Data/Popups/ToastData.h"

namespace Tessarin {

// Returns the data of a popup that the player can only close, with its button or the back key.
template <std::derived_from<InformationPopupData> TData = InformationPopupData>
std::shared_ptr<TData> MakeNotice(Text titleKey, Text descriptionKey, Text buttonKey = "btn_OK") {
  auto popup = std::make_shared<TData>();
  popup->TitleLocalizationKey = std::move(titleKey);
  popup->DescriptionLocalizationKey = std::move(descriptionKey);
  const auto& button = popup->Buttons.emplace_back(std::make_shared<PopupButtonData>());
  button->LocalizationKey = std::move(buttonKey);
  button->ShouldInvokeWhenBackIsPressed = true;
  return popup;
}

// Returns a toast about a failed request of the player.
inline std::shared_ptr<ToastData> MakeFailureToast(Text titleKey = "") {
  return std::make_shared<ToastData>(
      ToastData{.TitleLocKey = std::move(titleKey),
                .DescriptionLocKey = "genericError_Transaction_Incomplete_desc",
                .Priority = 1,
                .GroupId = "error",
                .Type = ToastData::ToastType::Error});
}

}  // namespace Tessarin
