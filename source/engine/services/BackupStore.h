#pragma once
#include "engine/tasks/Task.h"

namespace engine {

class Preferences;

// Small texts that the phone keeps with the player's account: they survive a reinstall and move to a new
// phone. Here that is a folder beside the persistent one.
class BackupStore {
 public:
  std::optional<std::string> get(const std::string& key) const;
  void set(const std::string& key, std::string_view value);
  void remove(const std::string& key);  // A missing one is no error.

  // Fetches what the account has. The answer is the phone's error code, 0 for none.
  Task<int> restore();
  int restoreError = 0;

 private:
  static Preferences values();
};

}  // namespace engine
