#pragma once
#include <filesystem>

#include "engine/assets/AssetFolder.h"

namespace Tessarin {

// The file of each of the game's views, by the name of its class. Views lie in assets/ui/ and are called
// <Something>View or <Something>Popup; the pieces of the kit are no views.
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
