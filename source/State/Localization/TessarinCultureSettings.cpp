/*
 * Supplies the text file of a culture from the first source that has it: the cache on the device,
 * the asset server, or the resources in the application. Only complete texts use the first two,
 * and only when there is a usable localization version and a configured backend. One relative
 * path, made of the backend's name, the build version, the localization version and the culture,
 * serves both as the place in the cache and as the end of the download address, so a new version
 * misses the cache and is downloaded. Cached and downloaded texts have to pass the same check for
 * wholeness.
 */
#include "State/Localization/TessarinCultureSettings.h"

#include <fmt/format.h>

#include "State/Localization/TessarinCultureDataLoader.h"
#include "State/Update/Versions.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/assets/TextAsset.h"
#include "engine/crypto/Hash.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/http/HttpRequest.h"
#include "engine/reflection/Class.h"
#include "engine/text/Utf8.h"
#include "framework/Build/Version.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/Settings.h"

namespace Tessarin {
namespace {

constexpr const char* kLogTag = "TessarinCultureSettings";
constexpr int kDownloadSeconds = 30;  // For all tries together: the start of the game waits for them.
constexpr int kDownloadTries = 3;
constexpr const char* kDigestEnding = ".sha256";  // Of the file that shows whether a cached one is unchanged.

const Aldoran::Vantor::Core::ProjectConfig* GetBackend() {
  return Resolver::GetInstance<Aldoran::ISettingsProvider<Aldoran::Vantor::Core::Settings>>()
      ->Get()
      ->GetActiveConfig();
}

std::string GetResourceName(const Culture& culture, TextSet set) {
  return culture.GetName() + (set == TextSet::Initial ? "(Initial)" : "(Complete)");
}

// The format has no end mark, so a file that was cut between two entries can't be recognised.
bool IsWholeLocalizationFile(std::string_view text) {
  const std::size_t lastEnd = text.rfind("#!");
  // A "!#" after the last "#!" shows a cut file. In "!#a#!x!#b" the last "#!" is at 3, and the
  // search from 5 finds "!#" at 6. Starting two characters later keeps the "!" of the "#!" itself
  // from counting as the start of a "!#".
  if (lastEnd == text.npos || text.find("!#", lastEnd + 2) != text.npos) return false;
  // The parameter has to be unsigned: where char is signed, the bytes of letters such as "ä" are
  // negative, and would count as control characters.
  const auto isNoise = [](unsigned char c) { return c < ' ' && c != '\n' && c != '\r' && c != '\t'; };
  return isUtf8(text) && std::ranges::none_of(text, isNoise) &&
         !TessarinCultureDataLoader::GetLocalizationFromText(text).empty();
}

// Returns the address of the complete texts, which is the same on the asset server and in the cache. Nullopt
// when there is no version to download.
std::optional<std::string> GetRelativeUriForCulture(const Culture& culture) {
  const std::string_view version = Versions::GetLocalizationVersion();
  // The version becomes a folder in the cache path, so it has to be a bare name without "..". The
  // check of the backend has to come before its name is read below.
  if (!Files::isBareName(version) || version.find("..") != version.npos || !GetBackend()) return std::nullopt;
  return fmt::format("{}/Localization/{}/{}/{}.txt", GetBackend()->name(),
                     Aldoran::Build::Version::GetBuildVersion(), version,
                     GetResourceName(culture, TextSet::Complete));
}

// The cache only saves downloads, so errors of the disk are ignored.
std::string GetCacheFolder() { return Device::facts().persistentFolder + "/LocalizationCache"; }

Text ReadFromCache(const std::string& relativePath) {
  const std::string path = Files::inside(GetCacheFolder(), relativePath);
  try {
    const std::optional<std::string> text = Files::readIfThere(path);
    if (!text) return nullptr;
    const std::optional<std::string> digest = Files::readIfThere(path + kDigestEnding);
    // A text without a digest file is accepted by its form alone. When there is a digest, it has
    // to match as well, which also finds a cut between two entries.
    if (IsWholeLocalizationFile(*text) && (!digest || digest == sha256(*text))) return *text;
    logWarning("The cached texts " + path + " are damaged");
  } catch (const IoError& error) { logWarning(error.what()); }
  return nullptr;
}

void WriteToCache(const std::string& relativePath, std::string_view text) {
  const std::string path = Files::inside(GetCacheFolder(), relativePath);
  try {
    const bool isNewVersion = !Files::exists(path.substr(0, path.rfind('/')));
    // The folder's path contains the versions, so a missing folder means the first file of a new
    // version, and the files of earlier ones are deleted. A second culture of the same version
    // finds the folder and leaves the first culture's file alone.
    if (isNewVersion) Files::clearFolder(GetCacheFolder());
    Files::remove(path);  // Even a folder may lie there.
    // The digest is written before the text. If the app stops between the two, there is no text,
    // and the cache counts as empty. If it stops while writing the text, the digest doesn't match
    // the part that was stored.
    Files::write(path + kDigestEnding, sha256(text));
    Files::write(path, text);
  } catch (const IoError& error) { logWarning(error.what()); }
}

}  // namespace

Text TessarinCultureSettings::GetLocalizationDataFromResources(const Culture& culture, TextSet set) {
  const auto resource = ResourceFolder::load<TextAsset>(GetResourceName(culture, set));
  if (!resource) return nullptr;
  Text text = resource->text();
  resource->destroy();
  return text;
}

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
  // The relative path has no slash at its start, so the address has to end with one.
  return address.ends_with('/') ? address : address + '/';
}

Task<Text> TessarinCultureSettings::GetLocalizationDataFromWebAsync(std::string relativeUri) {
  const double deadline = Loop::exactRealTime() + kDownloadSeconds;
  for (int tries = 0; tries < kDownloadTries && Loop::exactRealTime() < deadline; ++tries) {
    // Each try gets only the time that is left: when the first fails after 12 seconds, the next
    // has 18. Rounding up turns 0.4 seconds into 1, where the cast alone would give 0.
    const int secondsLeft = static_cast<int>(std::ceil(deadline - Loop::exactRealTime()));
    if (Text texts = co_await TryToDownloadAsync(GetAssetServerAddress() + relativeUri, secondsLeft))
      co_return texts;
  }
  co_return nullptr;
}

// An answer that isn't a whole file counts as a failed try, so the caller asks again while tries
// and time are left.
Task<Text> TessarinCultureSettings::TryToDownloadAsync(std::string url, int timeoutSeconds) {
  HttpRequest request;
  request.url = std::move(url);
  request.timeoutSeconds = timeoutSeconds;
  request.send();
  while (request.result() == HttpResult::InProgress) co_await nextFrame();

  // Something else may answer in the server's place, such as the sign-in page of a hotel's network.
  const bool isAnswered = request.result() == HttpResult::Success;
  if (isAnswered && IsWholeLocalizationFile(request.data())) co_return request.data();
  Loggers::ApplicationCore->LogError(
      kLogTag, fmt::format("Error while loading localization from uri {}. {}", request.url,
                           isAnswered ? "The answer is no whole file of texts" : request.error()));
  co_return nullptr;
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TessarinCultureSettings,
                               Aldoran::Localization::ScriptableCultureSettings,
                               Tessarin::TessarinCultureSettingsFields>;
