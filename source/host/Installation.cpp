#include "host/Installation.h"

#include <filesystem>

#include "engine/assets/AssetFolder.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"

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

Installation::Installation() : dataLock_(dataFolder()) {
  engine::AssetFolder::root = findAssets();
  engine::Device::preferences();  // A login that can't be read now must not be replaced by a new one.
}
