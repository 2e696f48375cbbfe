#pragma once

namespace engine {

// Keeps other programs out of a data folder for as long as it lives. The system releases it when the program ends,
// also in a crash, so nothing stale stays behind.
class FolderLock {
 public:
  // Creates the folder if it is missing. Throws IoError when that fails, or when somebody else has locked it.
  explicit FolderLock(const std::string& folder);
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock();

 private:
  int descriptor_;
};

}  // namespace engine
