#include "framework/Vantor/Content/VantorContentUpdater.h"

#include "engine/reflection/Scanner.h"
#include "engine/text/Utf8.h"
#include "framework/Vantor/API/Segmentation.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/Content/Requests.h"

namespace Aldoran::Vantor::Content {

using Network::FailureReason;

namespace {

constexpr int kTriesForAUsableDocument = 2;

void CheckJson(std::string_view text) {
  if (!isUtf8(text)) throw FormatError("it is no UTF-8");
  reflect::Scanner scanner(text);
  scanner.skip();
  scanner.finish();
}

std::string_view GetDocument(const Network::RequestOf<GetContent>& request) {
  if (const Text* text = request.GetSuccess()) return text->view();
  const auto* bytes = request.response.Get<std::string>();
  return bytes ? std::string_view(*bytes) : "";
}

}  // namespace

VantorContentUpdater::VantorContentUpdater(std::shared_ptr<Core::VantorCore> core,
                                           std::shared_ptr<Network::NetworkService> networkService,
                                           std::shared_ptr<IContentUpdateController> controller,
                                           ContentFolder folder)
    : _core(std::move(core)),
      _networkService(std::move(networkService)),
      _session(_networkService->GetOrCreateSession("VantorContent")),
      _controller(std::move(controller)),
      _folder(std::move(folder)) {}

void VantorContentUpdater::Dispose() {
  if (_versionRequest) _versionRequest->Abort();
  _networkService->DisposeSession(_session->GetId());
}

bool VantorContentUpdater::IsValid(const std::optional<Version>& version) const {
  if (!version) return false;
  if (const auto answer = _controller->IsContentVersionValid(*version)) return *answer;
  const Text baseVersion = _controller->GetBaseContentVersion();
  return !baseVersion.empty() && version->id.starts_with(baseVersion.view());
}

Task<VantorContentUpdater::UpdateCheck> VantorContentUpdater::CheckForUpdate(std::optional<Version> current,
                                                                             bool useContentPatches) {
  using enum UpdateCheckResult;
  const bool isPatchInfoMissing = !_patcher || !useContentPatches;
  const Text baseVersion = _controller->GetBaseContentVersion();
  const auto [error, offered] =
      co_await (baseVersion.empty() ? ChooseVersion(current) : FetchLatestVersion(baseVersion));

  if (!error && offered != current && IsValid(offered)) {
    const bool isMinor = current && current->id == offered->id;
    co_return {UpdateAvailable, {isMinor ? UpdateType::Minor : UpdateType::Major, offered}};
  }
  if (IsValid(current) && !GetNeededContentTypes(*current).empty())
    co_return {UpdateAvailable, {UpdateType::Refresh, current}};
  if (error) co_return {*error, {UpdateType::None}};
  if (isPatchInfoMissing) co_return {PatchInfoMissing, {UpdateType::Patch, current}};
  co_return {NoUpdateAvailable, {UpdateType::None}};
}

Task<VantorContentUpdater::Offer> VantorContentUpdater::FetchLatestVersion(Text baseVersion) {
  const auto request = _core->CreateRequest<API::Utils::GetLatestSupportedVersion>();
  if (request) request->data.path.version = baseVersion;
  if (const auto error = co_await SendVersionRequest(request)) co_return {error};
  const auto* answer = request->GetSuccess();
  if (!answer || answer->latestSupportedVersion.empty()) co_return {};
  const auto version = Version::TryParse(answer->latestSupportedVersion);
  if (!version) co_return {UpdateCheckResult::ErrorServiceFailure};
  co_return {{}, version};
}

Task<VantorContentUpdater::Offer> VantorContentUpdater::ChooseVersion(std::optional<Version> current) {
  const auto request = _core->CreateRequest<API::Utils::GetAllAvailableVersions>();
  if (const auto error = co_await SendVersionRequest(request)) co_return {error};
  const auto* answer = request->GetSuccess();
  if (!answer) co_return {UpdateCheckResult::ErrorServiceFailure};
  Map<Version> available;
  if (answer->availableVersions.isObject())
    for (const auto& [key, text] : answer->availableVersions.object())
      if (const auto version = text.isText() ? Version::TryParse(text.text()) : std::nullopt)
        available[key] = *version;
  co_return {{}, _controller->SelectLatestContentVersion(current, available)};
}

Task<std::optional<UpdateCheckResult>> VantorContentUpdater::SendVersionRequest(
    std::shared_ptr<Network::Request> request) {
  using enum UpdateCheckResult;
  if (!request) co_return ErrorUnknown;  // there is no backend any more
  _versionRequest = request.get();
  co_await request->Send();
  if (!request->GetFailureReason()) co_return std::nullopt;
  switch (*request->GetFailureReason()) {
    case FailureReason::HttpError: co_return ErrorServiceFailure;
    case FailureReason::Aborted: co_return Aborted;
    case FailureReason::TimedOut: co_return ErrorServiceUnreachable;
    default: co_return ErrorUnknown;
  }
}

Task<UpdateResult> VantorContentUpdater::Download(AvailableUpdate update, bool useContentPatches) {
  UpdateResult result = UpdateResult::Updated;
  if (useContentPatches) result = std::max(result, co_await FetchPatches());
  if (!update.version) co_return result;
  co_return std::max(result, co_await DownloadDocuments(*update.version));
}

Task<UpdateResult> VantorContentUpdater::DownloadDocuments(Version version) {
  UpdateResult result = UpdateResult::Updated;
  std::vector<Task<UpdateResult>> downloads;
  for (const Text& contentType : GetNeededContentTypes(version))
    downloads.push_back(DownloadDocument(contentType, version));
  for (const UpdateResult each : co_await whenAll(std::move(downloads))) result = std::max(result, each);
  co_return result;
}

Task<std::shared_ptr<Network::Request>> VantorContentUpdater::SendModifierTrigger() {
  const SegmentationRouteType route = co_await _controller->FetchSegmentationRouteAsync(_core);
  std::shared_ptr<Network::Request> request;
  if (route == SegmentationRouteType::Vantor)
    request = _core->CreateRequest<API::Segmentation::ContentModifierTrigger>();
  if (route == SegmentationRouteType::DDNA) request = _core->CreateRequest<TessarinContentModifierTrigger>();
  if (request) co_await request->Send();
  co_return request;
}

const API::Models::SegmentationContentModifiersResponse* VantorContentUpdater::GetModifiers(
    Network::Request& trigger) {
  return trigger.GetDefinition().response.Get<API::Models::SegmentationContentModifiersResponse>();
}

Task<UpdateResult> VantorContentUpdater::FetchPatches() {
  const auto request = co_await SendModifierTrigger();
  if (!request) co_return _core->IsValid() ? UpdateResult::ErrorContentDownload : UpdateResult::Aborted;
  if (request->GetFailureReason() == FailureReason::Aborted) co_return UpdateResult::Aborted;
  const auto* answer = GetModifiers(*request);
  _patcher = answer ? std::make_shared<VantorContentPatcher>(_folder.GetContentTypes(), *answer) : nullptr;
  co_return answer ? UpdateResult::Updated : UpdateResult::ErrorContentDownload;
}

Task<UpdateResult> VantorContentUpdater::DownloadDocument(Text contentType, Version version) {
  using enum UpdateResult;
  for (int tries = 0; tries < kTriesForAUsableDocument; ++tries) {
    const auto request = _session->CreateRequest<GetContent>(_core->GetContentConfig());
    if (!request) co_return Aborted;
    request->data.path.version = version.fullId;
    request->data.path.type = contentType;
    co_await request->Send();
    if (const auto reason = request->GetFailureReason()) {
      if (*reason == FailureReason::Aborted) co_return Aborted;
      co_return *reason == FailureReason::System ? ErrorUnknown : ErrorContentDownload;
    }
    // Something else may answer in the server's place, such as the sign-in page of a hotel's network.
    const std::string_view document = GetDocument(*request);
    if (IsUsable(contentType, document)) co_return Store(contentType, version, document);
  }
  co_return ErrorContentDownload;
}

UpdateResult VantorContentUpdater::Store(const Text& contentType, const Version& version,
                                         std::string_view document) {
  try {
    _folder.Write(contentType, version, document);
  } catch (const IoError& error) {
    logWarning(error.what());
    return UpdateResult::ErrorFileSystem;
  }
  _checkedDocuments.emplace(contentType, version.fullId);
  return UpdateResult::Updated;
}

List<Text> VantorContentUpdater::GetNeededContentTypes(const Version& version) {
  List<Text> needed;
  for (const Text& contentType : _folder.GetContentTypes())
    if (!IsStoredAndUsable(contentType, version)) needed.push_back(contentType);
  return needed;
}

bool VantorContentUpdater::IsStoredAndUsable(const Text& contentType, const Version& version) {
  if (!_folder.Has(contentType, version)) return false;
  if (_checkedDocuments.contains({contentType, version.fullId})) return true;
  try {
    if (!IsUsable(contentType, _folder.Read(contentType, version))) return false;
  } catch (const IoError& error) {
    logWarning(error.what());
    return false;
  }
  _checkedDocuments.emplace(contentType, version.fullId);
  return true;
}

bool VantorContentUpdater::IsUsable(const Text& contentType, std::string_view document) const {
  try {
    CheckJson(document);
    _controller->CheckDocument(contentType, document);
    return true;
  } catch (const FormatError& error) {
    logWarning("The content document '" + contentType + "' is refused: " + error.what());
    return false;
  }
}

void VantorContentUpdater::Forget() {
  _checkedDocuments.clear();
  _patcher = nullptr;
}

}  // namespace Aldoran::Vantor::Content
