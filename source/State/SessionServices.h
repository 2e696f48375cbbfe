#pragma once
#include "framework/Names.h"

namespace Aldoran {
namespace Analytics {
class AnalyticsDispatcher;
}
namespace Network {
class IJSONSerializer;
}
namespace Vantor::Consent {
class VantorConsent;
}
namespace Vantor::Content {
class VantorContent;
}
namespace Vantor::Time {
class VantorTime;
}
}  // namespace Aldoran

namespace Tessarin {

class BackendCore;
class DeltaDNAController;
class ErrorHandler;
class GameDefinitionDataController;
class ICustomerSupportController;
class IToastController;
class PopupController;
class RebootController;
class TessarinPersistentUISubsystem;
class TessarinSessionUISubsystem;
class TessarinWebRequestOperationProvider;
class UserDataController;
class VantorLoginHelper;

// What a session gives to its state machine.
struct SessionServices {
  std::shared_ptr<Aldoran::Analytics::AnalyticsDispatcher> analyticsDispatcher;
  std::shared_ptr<VantorLoginHelper> vantorLoginHelper;
  std::shared_ptr<UserDataController> userDataController;
  std::shared_ptr<BackendCore> backendCore;
  std::shared_ptr<PopupController> popupController;
  std::shared_ptr<ILocalizationProvider> localizationProvider;
  std::shared_ptr<TessarinPersistentUISubsystem> persistentUI;
  std::shared_ptr<TessarinSessionUISubsystem> sessionUI;
  std::shared_ptr<Aldoran::Network::IJSONSerializer> jsonSerializer;
  std::shared_ptr<Aldoran::Vantor::Content::VantorContent> vantorContent;
  std::shared_ptr<Aldoran::Vantor::Consent::VantorConsent> vantorConsent;
  std::shared_ptr<GameDefinitionDataController> gameDefinitionDataController;
  std::shared_ptr<Aldoran::Vantor::Time::VantorTime> vantorTime;
  std::shared_ptr<IToastController> toastController;
  Ref<ErrorHandler> errorHandler;
  std::shared_ptr<ICustomerSupportController> customerSupportController;
  std::shared_ptr<RebootController> rebootController;
  std::shared_ptr<TessarinWebRequestOperationProvider> operationProvider;
  std::shared_ptr<DeltaDNAController> deltaDNAController;
};

}  // namespace Tessarin
