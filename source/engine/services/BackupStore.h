#pragma once
#include "engine/tasks/Task.h"

namespace engine {

class Preferences;

// Small texts that the phone stores with the player's account, so they survive a reinstall and move to a new
// phone. Here they are files in a folder beside the persistent one.
class BackupStore {
 public:
  std::optional<std::string> get(const std::string& key) const;
  void set(const std::string& key, std::string_view value);
  void remove(const std::string& key);  // Does nothing when there is no such text.

  // Fetches the texts of the account. Returns the phone's error code, 0 for success.
  Task<int> restore();
  int restoreError = 0;

 private:
  static Preferences values();
};

}  // namespace engine
