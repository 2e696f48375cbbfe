#pragma once
#include "Data/ServerDataDispatcher.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

// The root of what the client knows about the player, one for each session. It holds what keeps each kind of
// data, and lets it hear what the backend says.
class UserDataController final : public Service {
 public:
  const ServerDataDispatcher& GetServerDataDispatcher() const { return _serverDataDispatcher; }
  ServerDataDispatcher& GetServerDataDispatcher() { return _serverDataDispatcher; }

 private:
  ServerDataDispatcher _serverDataDispatcher;
};

}  // namespace Tessarin
