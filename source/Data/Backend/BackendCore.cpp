#include "Data/Backend/BackendCore.h"

#include "Data/Player/UserDataController.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/core/TypeName.h"

namespace Tessarin {

using Network::Request;
using Network::RequestState;

namespace {

std::string EndpointNameOf(const Request& request) {
  // "Aldoran::Network::RequestOf<Tessarin::LevelUpRequest>".
  const std::string name = typeName(typeid(request));
  const std::size_t begin = name.rfind(':') + 1;
  return name.substr(begin, name.size() - 1 - begin);
}

}  // namespace

void BackendCore::Initialize(std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
                             Ref<UserDataController> userDataController) {
  _vantorCore = std::move(vantorCore);
  _userDataController = std::move(userDataController);
}

Task<> BackendCore::Send(std::shared_ptr<Request> request, RetryDelegate retryDelegate) {
  request->Pend();
  if (auto* operation = dynamic_cast<TessarinWebRequestOperation*>(request->GetOperation());
      operation && retryDelegate)
    operation->SetRetryDelegate(std::move(retryDelegate));
  co_await request->Send();
}

Task<> BackendCore::SendAndApply(std::shared_ptr<Request> request, RetryDelegate retryDelegate) {
  // Callers keep what they have predicted when the request succeeds, so only the backend's own word may count as that.
  request->Pend();
  if (auto* operation = dynamic_cast<TessarinWebRequestOperation*>(request->GetOperation()))
    operation->ExpectJson();
  co_await Send(request, std::move(retryDelegate));
  if (request->GetState() != RequestState::Succeeded) {
    Loggers::NetworkService->LogError("RequestHandle", "Request " + EndpointNameOf(*request) + " failed");
    co_return;
  }
  const auto* response = request->GetDefinition().response.Get<TessarinRequestResponse>();
  if (!response && !request->GetOperation()->GetResponseData().empty())
    logWarning("The answer to " + EndpointNameOf(*request) +
               " can't be read; the player's data stays as it is");
  if (response && _userDataController)
    _userDataController->GetServerDataDispatcher().ProcessServerResponse(*response);
}

}  // namespace Tessarin
