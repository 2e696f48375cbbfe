#pragma once
#include <filesystem>

namespace engine {

// Puts the game's assets into a test's own folder, or only one folder of them. What the test has there already stays.
inline void linkGameAssets(const std::filesystem::path& to, const std::filesystem::path& folder = {}) {
  for (const auto& each : std::filesystem::directory_iterator(std::filesystem::absolute("assets" / folder)))
    if (const auto link = to / folder / each.path().filename(); !std::filesystem::exists(link))
      std::filesystem::create_symlink(each.path(), link);
}

}  // namespace engine
