#include "State/Update/UpdateDataStateBase.h"

#include "Core/GameDefinitionDataController.h"
#include "Data/BackendCore.h"
#include "Data/TessarinWebRequestOperationProvider.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Localization/SetupLocalizationState.h"
#include "engine/core/OnExit.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::Content::VantorContent;

constexpr const char* kLoadingStep = "update_content";

// A large download gains nothing from starting again: it is tried once, with the time of all tries.
Network::RetryData AsOneTry(const Network::RetryData& tries) {
  Network::RetryData one{.retryCount = 0};
  if (tries.timeoutDelay && tries.retryCount)
    one.timeoutDelay = *tries.timeoutDelay * static_cast<float>(*tries.retryCount + 1);
  return one;
}

}  // namespace

UpdateDataStateBase::UpdateDataStateBase(Aldoran::Vantor::Content::UpdateOptions options,
                                         Transition afterLocalization)
    : _options(options),
      _transitionCache(Transition::InnerEntry<SetupLocalizationState>(std::move(afterLocalization))) {}

void UpdateDataStateBase::OnEnter() {
  TessarinStateBase::OnEnter();
  _pendingUpdate = KeepTryingAsync([this] { return TryLoadContentAsync(); });
  Catch(*_pendingUpdate);
}

Transition UpdateDataStateBase::GetTransition() {
  return CompletedSuccessfully(_pendingUpdate) ? _transitionCache : Transition::None();
}

bool UpdateDataStateBase::TryReadContent() {
  return GetTessarinStateMachine().GetGameDefinitionDataController().TryReadContent();
}

Task<bool> UpdateDataStateBase::TryLoadContentAsync() {
  co_await UpdateVantorContentAsync();
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  VantorContent& content = machine.GetVantorContent();
  if (!TryReadContent()) {
    content.DiscardDocuments();  // or the next try would read the same ones, whatever the backend has by then
    co_return false;
  }
  // The login has announced the version that was on offer, and that one may not have come.
  VantorContent::SetContentVersionHeader(machine.GetBackendCore().GetVantorCore(),
                                         content.GetCurrentVersion());
  co_return true;
}

Task<> UpdateDataStateBase::UpdateVantorContentAsync() {
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  // Both outlive the session, which may end in the middle of this.
  const Ref<TessarinWebRequestOperationProvider> provider = &machine.GetOperationProvider();
  const auto config = machine.GetBackendCore().GetVantorCore().GetConfig();
  const Network::RetryData retryData = config->GetRetryData();
  const engine::OnExit restore{[&] {
    if (provider) provider->GetNetworkLoad().isHeavyNetworkOperationInProgress = false;
    config->SetRetryData(retryData);
  }};
  provider->GetNetworkLoad().isHeavyNetworkOperationInProgress = true;
  config->SetRetryData(AsOneTry(retryData));

  machine.GetLoadingTimeHelper().BeginStep(LoadingTimeHelper::kAppBootContext, kLoadingStep);
  co_await machine.GetVantorContent().Update(_options);
  GetTessarinStateMachine().GetLoadingTimeHelper().EndStep(LoadingTimeHelper::kAppBootContext, kLoadingStep);
}

}  // namespace Tessarin
