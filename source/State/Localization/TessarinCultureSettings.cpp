#include "State/Localization/TessarinCultureSettings.h"

#include <fmt/format.h>

#include "State/Localization/TessarinCultureDataLoader.h"
#include "State/Update/Versions.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/assets/TextAsset.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/http/HttpRequest.h"
#include "engine/reflection/Class.h"
#include "framework/Build/Version.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/Settings.h"

namespace Tessarin {
namespace {

constexpr const char* kLogTag = "TessarinCultureSettings";
constexpr int kDownloadSeconds = 30;  // the start of the game waits for it

const Aldoran::Vantor::Core::ProjectConfig* GetBackend() {
  return Resolver::GetInstance<Aldoran::ISettingsProvider<Aldoran::Vantor::Core::Settings>>()
      ->Get()
      ->GetActiveConfig();
}

std::string GetResourceName(const Culture& culture, TextSet set) {
  return culture.GetName() + (set == TextSet::Initial ? "(Initial)" : "(Complete)");
}

Text GetLocalizationDataFromResources(const Culture& culture, TextSet set) {
  const auto resource = ResourceFolder::load<TextAsset>(GetResourceName(culture, set));
  if (!resource) return nullptr;
  Text text = resource->text();
  resource->destroy();
  return text;
}

// Of the complete texts, both on the asset server and in the cache. None when there is no version to download.
std::optional<std::string> GetRelativeUriForCulture(const Culture& culture) {
  const std::string_view version = Versions::GetLocalizationVersion();
  if (!Files::isBareName(version) || version.find("..") != version.npos || !GetBackend()) return std::nullopt;
  return fmt::format("{}/Localization/{}/{}/{}.txt", GetBackend()->name(),
                     Aldoran::Build::Version::GetBuildVersion(), version,
                     GetResourceName(culture, TextSet::Complete));
}

// The cache only saves a download, so the game does without it when the disk fails.
std::string GetCacheFolder() { return Device::facts().persistentFolder + "/LocalizationCache"; }

Text ReadFromCache(const std::string& relativePath) {
  const std::string path = Files::inside(GetCacheFolder(), relativePath);
  try {
    if (Files::exists(path)) return Files::read(path);
  } catch (const IoError& error) { logWarning(error.what()); }
  return nullptr;
}

void WriteToCache(const std::string& relativePath, std::string_view text) {
  const std::string path = Files::inside(GetCacheFolder(), relativePath);
  try {
    const bool isNewVersion = !Files::exists(path.substr(0, path.rfind('/')));
    if (isNewVersion) Files::clearFolder(GetCacheFolder());
    Files::write(path, text);
  } catch (const IoError& error) { logWarning(error.what()); }
}

}  // namespace

Task<Text> TessarinCultureSettings::GetCultureData(Culture culture, TextSet set) {
  if (const auto relativeUri = set == TextSet::Complete ? GetRelativeUriForCulture(culture) : std::nullopt) {
    if (Text cached = ReadFromCache(*relativeUri)) co_return cached;
    if (Text downloaded = co_await GetLocalizationDataFromWebAsync(*relativeUri)) {
      WriteToCache(*relativeUri, downloaded);
      co_return downloaded;
    }
  }
  co_return GetLocalizationDataFromResources(culture, set);
}

std::string TessarinCultureSettings::GetAssetServerAddress() const {
  const std::string address =
      _assetServerAddress.empty() ? GetBackend()->GetContent().endPoint : _assetServerAddress;
  return address.ends_with('/') ? address : address + '/';
}

Task<Text> TessarinCultureSettings::GetLocalizationDataFromWebAsync(std::string relativeUri) {
  HttpRequest request;
  request.url = GetAssetServerAddress() + relativeUri;
  request.timeoutSeconds = kDownloadSeconds;
  request.send();
  while (request.result() == HttpResult::InProgress) co_await nextFrame();

  // Something else may answer in the server's place, such as the sign-in page of a hotel's network.
  const bool isAnswered = request.result() == HttpResult::Success;
  if (isAnswered && !TessarinCultureDataLoader::GetLocalizationFromText(request.data()).empty())
    co_return request.data();
  Loggers::ApplicationCore->LogError(
      kLogTag, fmt::format("Error while loading localization from uri {}. {}", request.url,
                           isAnswered ? "The answer holds no texts" : request.error()));
  co_return nullptr;
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TessarinCultureSettings,
                               Aldoran::Localization::ScriptableCultureSettings,
                               Tessarin::TessarinCultureSettingsFields>;
