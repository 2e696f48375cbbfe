#pragma once

#include "engine/core/Error.h"

namespace engine {

// Another program has locked the folder.
class FolderInUseError : public IoError {
 public:
  using IoError::IoError;
};

// Keeps other programs out of a data folder while it exists. The system releases it when the program ends,
// even in a crash, so no stale lock is left.
class FolderLock {
 public:
  // Creates the folder when it is missing. Throws IoError when that fails, and FolderInUseError when another
  // program has locked it.
  explicit FolderLock(const std::string& folder);
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  ~FolderLock();

 private:
  int descriptor_;
};

}  // namespace engine
