#pragma once
#include <filesystem>

namespace engine {

// Links the game's assets, or one folder of them, into a test's own folder. Existing files are kept.
inline void linkGameAssets(const std::filesystem::path& to, const std::filesystem::path& folder = {}) {
  for (const auto& each : std::filesystem::directory_iterator(std::filesystem::absolute("assets" / folder)))
    if (const auto link = to / folder / each.path().filename(); !std::filesystem::exists(link))
      std::filesystem::create_symlink(each.path(), link);
}

}  // namespace engine
