#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/Economy/Factories/APIModelFactories.h"

namespace Aldoran::Vantor::Wallet {

class VantorWallet;

// The backend sends a new balance and tier. The operations are the differences from the values in the wallet.
class APIModelWalletEntryOperationFactory final : public Economy::APIModelWalletEntryFactory {
 public:
  void RegisterWallet(const std::shared_ptr<VantorWallet>& wallet);

 private:
  void AddOperations(const API::Models::WalletEntry& data,
                     Economy::OperationCollector& operations) const override;

  Ref<VantorWallet> _wallet;
};

}  // namespace Aldoran::Vantor::Wallet
