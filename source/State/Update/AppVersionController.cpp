/*
 * Keeps one optional AppUpdateInfo as the result of the latest check; the queries read it and
 * DeclineOptionalUpdate marks it. A check requests a configuration entry, compares the versions
 * named there with the installed one and overwrites the stored result. Before the first check,
 * each query returns false.
 */
#include "State/Update/AppVersionController.h"

#include "Data/Backend/BackendCore.h"
#include "engine/device/Device.h"
#include "framework/Vantor/API/Config.h"

namespace Tessarin {
namespace {

std::optional<AppVersion> Parse(const std::string& text) {
  auto version = AppVersion::TryParse(text);
  if (!version) logWarning("The check for a newer application can't read the version \"" + text + '"');
  return version;
}

// Returns the version in a member of the configuration if the installed one is lower.
std::optional<AppVersion> FindNewerVersion(const Json& member) {
  if (!member.isText() || member.text().empty()) return std::nullopt;
  const auto installed = Parse(Device::facts().version);
  auto named = Parse(member.text());
  // An equal version is no update. With 1.4.1 installed, "1.4.1" gives nothing, while "1.10" is
  // newer because 10 is compared with 4 as a number.
  if (!installed || !named || *installed >= *named) return std::nullopt;
  return named;
}

}  // namespace

AppVersionController::AppVersionController(std::shared_ptr<BackendCore> backendCore)
    : _backendCore(std::move(backendCore)) {}

Task<> AppVersionController::CheckForAppUpdate(RetryDelegate retryDelegate) {
  const auto request = _backendCore->CreateRequest<Aldoran::Vantor::API::Config::GetConfigItem>();
  request->data.path.keyName = "VER_ANDROID";
  co_await BackendCore::Send(request, std::move(retryDelegate));
  const Json* configuration = request->GetSuccess();
  // FindUpdate runs before the assignment, so it still sees the previous result. Without a body
  // the result is cleared.
  _appUpdateInfo = configuration ? FindUpdate(*configuration) : std::nullopt;
}

std::optional<AppUpdateInfo> AppVersionController::FindUpdate(const Json& configuration) const {
  // The mandatory version goes first: with 1.1 installed, "M" at 1.2 and "C" at 1.4.1, the result
  // is 1.2 and mandatory, and "C" isn't read.
  if (const auto mandatory = FindNewerVersion(configuration["M"]))
    return AppUpdateInfo{.Version = *mandatory, .IsMandatory = true};
  const auto offered = FindNewerVersion(configuration["C"]);
  if (!offered) return std::nullopt;
  // Keeping the stored entry keeps its refusal. After 1.4.1 was declined, a "C" of 1.4.1 stays
  // quiet, but 1.5 makes a fresh entry that is offered.
  const bool isKnown = _appUpdateInfo && _appUpdateInfo->Version >= *offered;  // and perhaps declined
  return isKnown ? _appUpdateInfo : AppUpdateInfo{.Version = *offered};
}

bool AppVersionController::IsANewUpdateAvailable() const {
  return IsANewMandatoryUpdateAvailable() || IsANewOptionalUpdateAvailable();
}

bool AppVersionController::IsANewMandatoryUpdateAvailable() const {
  return _appUpdateInfo && _appUpdateInfo->IsMandatory;
}

bool AppVersionController::IsANewOptionalUpdateAvailable() const {
  return _appUpdateInfo && !_appUpdateInfo->IsMandatory && !_appUpdateInfo->WasDeclinedByUser;
}

void AppVersionController::DeclineOptionalUpdate() {
  if (_appUpdateInfo) _appUpdateInfo->WasDeclinedByUser = true;
}

}  // namespace Tessarin
