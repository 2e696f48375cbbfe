#pragma once

namespace engine {

// The folder of authored data. Its files are named by their path below it, such as "application/Start.json".
class AssetFolder {
 public:
  static inline std::string root = "assets";

  // Returns the file that a path names with or without its ending (.json, .txt, .bytes, .png, .jpg), or
  // nullopt. A path that leads out of the folder throws ArgumentError.
  static std::optional<std::string> find(std::string_view path);
  static std::string read(const std::string& file);

  // The name of a file's content when the file names none: "Start" for "application/Start.json".
  static std::string nameOf(std::string_view file);
};

}  // namespace engine
