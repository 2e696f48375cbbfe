#pragma once
#include <filesystem>

#include "engine/assets/AssetFolder.h"

namespace Tessarin {

// Returns the files of the game's views by the names of their classes. Views are in assets/ui/ and named
// <Something>View or <Something>Popup; templates of the kit are not included.
inline std::map<std::string, std::string> GetViewTemplates() {
  std::map<std::string, std::string> files;
  for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root + "/ui")) {
    const std::string name = each.path().stem();
    const std::string file = each.path().lexically_relative(AssetFolder::root);
    if (!file.starts_with("ui/kit/") && (name.ends_with("View") || name.ends_with("Popup")))
      files[name] = file;
  }
  return files;
}

}  // namespace Tessarin
