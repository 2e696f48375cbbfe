#pragma once
#include "engine/device/FolderLock.h"

// Says in the player's language that the game is running already. It reads that game's data, and changes nothing.
std::string alreadyRunningNotice();

// The two folders that the program needs: the assets, which it finds from its own place, and the device's
// data. Other programs can't use that data folder while this object exists.
class Installation {
 public:
  Installation();  // Throws an Error that tells the user what is missing or in the way.

 private:
  engine::FolderLock dataLock_;
};
