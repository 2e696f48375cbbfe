#include "Data/Player/UserDataController.h"

#include "framework/Vantor/Inventory/VantorInventory.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

void UserDataController::Initialize(std::shared_ptr<Wallet> wallet, std::shared_ptr<Inventory> inventory) {
  _wallet = std::move(wallet);
  _inventory = std::move(inventory);
  _serverDataDispatcher.OnWalletAccountsUpdated.add(this,
                                                    [this](const List<Models::WalletAccount>& accounts) {
                                                      _wallet->ApplyFetchedCurrencyStates(accounts, false);
                                                    });
  _serverDataDispatcher.OnInventoryAccountsUpdated.add(this, [this](const List<Models::Inventory>& accounts) {
    _inventory->ApplyFetchedStates(accounts, false);
  });
}

}  // namespace Tessarin
