/*
 * Runs one visit to the help centre at a time, from the request to the closed popup. Both public
 * shortcuts lead to OpenCustomerSupportPopup, which packs the player's data, pauses the toasts,
 * covers the screen and asks the PopupController for the popup. The visit ends in Finish, reached
 * either from HandlePopupClosed or directly if the popup is refused. _customerSupportPopupData
 * marks the visit as running and identifies its popup among the others. Initialize must come
 * before the first request, because the controllers are used without a check.
 */
#include "View/Settings/CustomerSupportController.h"

#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/CustomerSupportPopup.h"
#include "View/Settings/CustomerSupportSettings.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "engine/device/Device.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::CustomerSupportSettings, engine::Asset,
                               Tessarin::CustomerSupportSettingsFields>;

namespace Tessarin {
namespace {

constexpr const char* kNoName = "No name entered yet";
constexpr const char *kAndroidOS = "Android", *kiOS = "iOS";
constexpr int kCustomerSupportPopupPriority = 20;

}  // namespace

void CustomerSupportController::Initialize(UserDataController& userDataController,
                                           TessarinSessionUISubsystem& sessionUI,
                                           IToastController& toastController,
                                           PopupController& popupController,
                                           const std::string& vantorUserId) {
  _userDataController = &userDataController;
  _sessionUI = &sessionUI;
  _toastController = &toastController;
  _popupController = &popupController;
  _vantorUserId = vantorUserId;
}

void CustomerSupportController::OpenCustomerSupport(const std::string& errorCode) {
  // No tags or message are needed here, as the popup uses them only for CreateRequest.
  OpenCustomerSupportPopup(errorCode, RedirectionType::CustomerSupport, {}, "");
}

void CustomerSupportController::OpenCreateRequest(const std::string& errorCode,
                                                  const std::vector<std::string>& requestTags,
                                                  const std::string& defaultMessage) {
  OpenCustomerSupportPopup(errorCode, RedirectionType::CreateRequest, requestTags, defaultMessage);
}

void CustomerSupportController::OpenCustomerSupportPopup(const std::string& errorCode,
                                                         RedirectionType redirection,
                                                         const std::vector<std::string>& requestTags,
                                                         const std::string& defaultMessage) {
  if (IsOpen()) return;
  const auto data = std::make_shared<CustomerSupportPopupData>();
  data->Priority = kCustomerSupportPopupPriority;
  data->InvisibleField = DescribePlayer(errorCode);
  data->RequestedTags = requestTags;
  data->Redirection = redirection;
  data->DefaultMessage = defaultMessage;
  // Set before the callbacks and ShowPopup, so that IsOpen() is already true for them and a nested
  // request returns at the top.
  _customerSupportPopupData = data;

  OnOpenRequested.callAll();
  _waitingScreen.emplace(*_sessionUI);
  _toastController->PauseQueue();
  // Both handlers are added before ShowPopup, so that they also hear of a popup that opens or
  // closes during that call.
  _popupController->OnPopupOpened.add(this, [this](const auto&) { _waitingScreen.reset(); });
  _popupController->OnPopupClosed.add(this, &CustomerSupportController::HandlePopupClosed);
  _popupController->ShowPopup<CustomerSupportPopup>(data);
  // HandlePopupClosed may already have finished the visit within ShowPopup. Without the IsOpen()
  // check, Finish would resume the toasts and call the listeners twice.
  if (IsOpen() && !_popupController->IsShownOrWaiting(*data)) Finish();  // It refuses to open.
}

std::map<std::int64_t, std::string> CustomerSupportController::DescribePlayer(
    const std::string& errorCode) const {
  using namespace Constants::Currencies;
  const PlayerDataController& player = _userDataController->GetPlayerDataController();
  const std::string& name = player.GetPlayerFullName();
  const auto balance = [this](std::string_view currencyId) {
    return std::to_string(UserDataUtils::GetForeseenBalance(_userDataController->GetWallet(), currencyId));
  };
  const Ref ids = CustomerSupportSettingsProvider().Get();
  // The ids in the settings have to differ: a map holds one value per key, so fields with an equal
  // id, such as the default 0, would leave only one entry.
  return {{ids->_vantorId, _vantorUserId},
          {ids->_playerName, isBlank(name) ? kNoName : name},
          {ids->_playerLevel, std::to_string(player.GetLevel())},
          {ids->_platform, Device::facts().platform == RuntimePlatform::IPhone ? kiOS : kAndroidOS},
          {ids->_deviceModel, Device::facts().model},
          {ids->_hardCurrency, balance(kHardCurrency)},
          {ids->_softCurrency, balance(kSoftCurrency)},
          {ids->_errorCode, errorCode}};
}

void CustomerSupportController::HandlePopupClosed(const std::shared_ptr<PopupData>& data) {
  // The event also reports other popups, hence the comparison. A popup that will come back has
  // only made room for another, so the visit goes on.
  if (data == _customerSupportPopupData && !_popupController->WillComeBack(*data)) Finish();
}

void CustomerSupportController::Finish() {
  _waitingScreen.reset();
  _popupController->OnPopupOpened.remove(this);
  _popupController->OnPopupClosed.remove(this);
  _toastController->ResumeQueue();
  OnCloseRequested.callAll();
  // Cleared last, so IsOpen() stays true while the listeners of OnCloseRequested run, and a
  // request from one of them is ignored.
  _customerSupportPopupData = nullptr;
}

}  // namespace Tessarin
