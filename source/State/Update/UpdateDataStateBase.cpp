#include "State/Update/UpdateDataStateBase.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "State/Loading/HeavyNetworkOperation.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Localization/SetupLocalizationState.h"
#include "State/StartUp/RetryPopup.h"
#include "engine/device/StorageAlarm.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::Content::UpdateResult;
using Aldoran::Vantor::Content::VantorContent;

constexpr const char* kLoadingStep = "update_content";

// While this exists, a large download is tried only once, but with the time of all tries, because starting
// again would gain nothing.
class ContentDownload {
 public:
  explicit ContentDownload(const SessionServices& services)
      : _operation(*services.tessarinWebRequestOperationProvider),
        _config(services.backendCore->GetVantorCore().GetConfig()),
        _usual(_config->GetRetryData()) {
    Network::RetryData once{.retryCount = 0};
    if (_usual.timeoutDelay && _usual.retryCount)
      once.timeoutDelay = *_usual.timeoutDelay * static_cast<float>(*_usual.retryCount + 1);
    _config->SetRetryData(once);
  }
  ContentDownload(const ContentDownload&) = delete;
  ContentDownload& operator=(const ContentDownload&) = delete;
  ~ContentDownload() { _config->SetRetryData(_usual); }

 private:
  HeavyNetworkOperation _operation;
  std::shared_ptr<Network::INetworkConfig> _config;
  Network::RetryData _usual;
};

}  // namespace

UpdateDataStateBase::UpdateDataStateBase(Aldoran::Vantor::Content::UpdateOptions options,
                                         Transition afterLocalization)
    : _options(options),
      _transitionCache(Transition::InnerEntry<SetupLocalizationState>({std::move(afterLocalization)})) {}

void UpdateDataStateBase::OnEnter() {
  _pendingUpdate = KeepTryingAsync([this] { return TryLoadContentAsync(); });
  Catch(*_pendingUpdate);
}

Transition UpdateDataStateBase::GetTransition() {
  return CompletedSuccessfully(_pendingUpdate) ? _transitionCache : Transition::None();
}

bool UpdateDataStateBase::TryReadContent() {
  return GetServices().gameDefinitionDataController->TryReadContent();
}

Task<bool> UpdateDataStateBase::TryLoadContentAsync() {
  const UpdateResult result = co_await UpdateVantorContentAsync();
  const SessionServices& services = GetServices();
  VantorContent& content = *services.vantorContent;
  if (!TryReadContent()) {
    content.ForgetWhatWasRead();
    if (result == UpdateResult::ErrorFileSystem) throw StorageError("the content documents can't be stored");
    co_return false;
  }
  // The login has announced the version that was on offer, and that one may not have come.
  VantorContent::SetContentVersionHeader(services.backendCore->GetVantorCore(), content.GetCurrentVersion());
  co_return true;
}

Task<UpdateResult> UpdateDataStateBase::UpdateVantorContentAsync() {
  std::optional<ContentDownload> download(std::in_place, GetServices());
  // After a reboot the next session has the same network, and this task may still wait for an answer then.
  const std::stop_callback atExit(GetExitToken(), [&] { download.reset(); });

  GetServices().loadingTimeHelper->BeginStep(LoadingTimeHelper::kAppBootContext, kLoadingStep);
  const UpdateResult result = co_await GetServices().vantorContent->Update(_options);
  GetServices().loadingTimeHelper->EndStep(LoadingTimeHelper::kAppBootContext, kLoadingStep);
  co_return result;
}

}  // namespace Tessarin
