#pragma once
#include "Data/Popups/PopupData.h"
#include "engine/assets/Sprite.h"
#include "framework/Vantor/API/Models/Players.h"

namespace Tessarin {

struct PopupButtonFields {
  Text LocalizationKey;
  Ref<engine::Sprite> Sprite;
  bool ShouldInvokeWhenBackIsPressed = false;  // The back key of the device presses it.
};
struct PopupButtonData : PopupButtonFields {
  Event<> OnPressed;
};

// Tells the player something and lets him choose an answer.
struct InformationPopupData : PopupData {
  Text TitleLocalizationKey;
  Text DescriptionLocalizationKey;
  LocalizationArguments DescriptionLocalizationArguments;
  std::vector<std::shared_ptr<PopupButtonData>> Buttons;  // In this order.
  Event<> OnBackgroundPressed;                            // The player taps beside the popup.
};

// What follows when an error popup closes. A higher value outdoes a lower one.
enum class CloseBehaviour { DoNothing, Retry, Reboot };

struct ErrorPopupFields {
  CloseBehaviour OnCloseBehaviour = CloseBehaviour::DoNothing;
  bool ShouldDisplayCustomerSupportButton = false;
  bool ShouldCustomerSupportButtonOpenTicketDirectly = false;
  bool ShouldDisplayEulaButton = false;
};
struct ErrorPopupData : InformationPopupData, ErrorPopupFields {
  std::string ErrorCode;
  std::string ErrorDescription;
  std::string Url;
};
struct ConnectionLostErrorPopupData : ErrorPopupData {};
struct BannedErrorPopupData : ErrorPopupData {
  Aldoran::Vantor::API::Models::BanInfo BanInfo;
};

}  // namespace Tessarin
