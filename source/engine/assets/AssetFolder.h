#pragma once

namespace engine {

// The folder of authored data. Its files are named by their path below it, such as "application/Start.json".
class AssetFolder {
 public:
  static inline std::string root = "assets";

  // The file that a path names with or without its ending (.json, .txt, .bytes, .png, .jpg), or none. A path
  // that leads out of the folder throws ArgumentError.
  static std::optional<std::string> find(std::string_view path);
  static std::string read(const std::string& file);

  // "Start": the name of what is in a file that gives it no other.
  static std::string nameOf(std::string_view file);
};

}  // namespace engine
