#include "host/Installation.h"

#include <filesystem>

#include "engine/assets/AssetFolder.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/reflection/Json.h"
#include "framework/Localization/TextAssetCultureDataLoader.h"

// The program is in the same folder as the assets, or in a build folder below it.
static std::string findAssets() {
  std::error_code unknown;
  const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", unknown);
  for (auto folder = program; folder.has_relative_path();) {
    folder = folder.parent_path();
    if (engine::Files::isFolder(folder / "assets/application")) return folder / "assets";
  }
  throw engine::NotFoundError("its folder \"assets\" is neither beside nor above " + program.string());
}

static const std::string& dataFolder() {
  const std::string& folder = engine::Device::facts().persistentFolder;
  if (folder.empty())
    throw engine::NotFoundError("there is no home folder; name one for the data in TESSARIN_DATA");
  return folder;
}

// Returns what the player has chosen in the settings, or else the language of the system.
static std::string playersLanguage() {
  try {
    const auto stored = engine::Files::readIfThere(dataFolder() + "/preferences.json");
    const engine::Json preferences = engine::Json::parse(stored.value_or("{}"));
    const engine::Json& chosen = preferences["texts"]["Aldoran.Localization.SavedCulture"];
    if (chosen.kind() == engine::Json::Kind::Text) return chosen.text();
  } catch (
      const engine::Error&) {  // NOLINT(bugprone-empty-catch): the running game reports its file's faults
  }
  return engine::Device::facts().language;
}

std::string alreadyRunningNotice() {
  const std::string folder = findAssets() + "/resources/", ending = "(Initial).txt",
                    culture = playersLanguage();
  std::string file = culture + ending;
  for (const std::string& each : engine::Files::filesIn(folder))
    if (!engine::Files::exists(folder + file) && each.ends_with(ending) &&
        each.starts_with(culture.substr(0, 2)))
      file = each;
  if (!engine::Files::exists(folder + file)) file = "en-US" + ending;
  return Aldoran::Localization::TextAssetCultureDataLoader::GetLocalizationFromText(
      engine::Files::read(folder + file))["start_alreadyRunning"];
}

Installation::Installation() : dataLock_(dataFolder()) {
  engine::AssetFolder::root = findAssets();
  engine::Device::preferences();  // A login that can't be read now must not be replaced by a new one.
}
