#pragma once
#include "Data/Popups/PopupData.h"
#include "engine/assets/Sprite.h"
#include "framework/Vantor/API/Models/Players.h"

namespace Tessarin {

struct PopupButtonFields {
  Text LocalizationKey;
  Ref<engine::Sprite> Sprite;
  bool ShouldInvokeWhenBackIsPressed = false;  // The device's back key also presses this button.
};
struct PopupButtonData : PopupButtonFields {
  Event<> OnPressed;
};

// Shows a message and lets the player choose an answer.
struct InformationPopupData : PopupData {
  Text TitleLocalizationKey;
  Text DescriptionLocalizationKey;
  LocalizationArguments DescriptionLocalizationArguments;
  std::vector<std::shared_ptr<PopupButtonData>> Buttons;  // In this order.
  Event<> OnBackgroundPressed;                            // Raised when the player taps beside the popup.
};

// What happens when an error popup closes. The highest value wins.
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
