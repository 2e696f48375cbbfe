#pragma once
#include "Data/Backend/ServerDataDispatcher.h"
#include "engine/tasks/Service.h"

namespace Aldoran::Vantor::Inventory {
class VantorInventory;
}
namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

// The root of what the client knows about the player, one for each session; containers give a complete one. It
// holds what keeps each kind of data, and lets it hear what the backend says.
class UserDataController final : public Service {
 public:
  using Inventory = Aldoran::Vantor::Inventory::VantorInventory;
  using Wallet = Aldoran::Vantor::Wallet::VantorWallet;

  void Initialize(std::shared_ptr<Wallet> wallet, std::shared_ptr<Inventory> inventory);

  Wallet& GetWallet() const { return *_wallet; }
  Inventory& GetInventory() const { return *_inventory; }

  ServerDataDispatcher& GetServerDataDispatcher() { return _serverDataDispatcher; }

 private:
  std::shared_ptr<Wallet> _wallet;
  std::shared_ptr<Inventory> _inventory;
  ServerDataDispatcher _serverDataDispatcher;
};

}  // namespace Tessarin
