#include "engine/assets/AssetFolder.h"

#include <filesystem>

#include "engine/device/Files.h"

namespace engine {
namespace {

constexpr std::array<std::string_view, 6> endings{".json", ".txt", ".bytes", ".png", ".jpg", ""};

}  // namespace

std::optional<std::string> AssetFolder::find(std::string_view path) {
  const std::string full = Files::inside(root, path);
  for (const std::string_view ending : endings)
    if (std::error_code none; std::filesystem::is_regular_file(full + std::string(ending), none))
      return std::string(path).append(ending);
  return std::nullopt;
}

std::string AssetFolder::read(const std::string& file) { return Files::read(Files::inside(root, file)); }

std::string AssetFolder::nameOf(std::string_view file) {
  file.remove_prefix(file.rfind('/') + 1);
  const auto ending =
      std::ranges::find_if(endings, [&](std::string_view each) { return file.ends_with(each); });
  return std::string(file.substr(0, file.size() - ending->size()));
}

}  // namespace engine
