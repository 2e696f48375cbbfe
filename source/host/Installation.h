#pragma once
#include "engine/device/FolderLock.h"

// The two folders that the program needs: the assets, found from the program's own place, and the device's data,
// which are this program's alone for as long as this object lives.
class Installation {
 public:
  Installation();  // Throws an Error that says in plain words what is missing or in the way.

 private:
  engine::FolderLock dataLock_;
};
