#pragma once
#include <filesystem>

#include "engine/core/Guid.h"

namespace engine {

// An empty folder for one test, which is deleted afterwards.
class TemporaryFolder {
 public:
  const std::string path = std::filesystem::temp_directory_path() / ("tessarin-test-" + newGuid());

  TemporaryFolder() { std::filesystem::create_directories(path); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
  ~TemporaryFolder() { std::filesystem::remove_all(path); }

  std::string operator/(std::string_view name) const { return path + '/' + std::string(name); }
};

}  // namespace engine
