#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/Economy/IOperationFactory.h"

// Factories from which a game may derive. A container then creates the derived class in place of its base.
namespace Aldoran::Vantor::Economy {

class APIModelCostItemFactory : public BaseOperationFactory<API::Models::CostItem> {
 protected:
  void AddOperations(const API::Models::CostItem& data, OperationCollector& operations) const override;
  // Called for a type of item that only the game knows.
  virtual void AddCustomOperations(const API::Models::CostItem&, OperationCollector&) const {}
};

class APIModelReceivedRewardFactory : public BaseOperationFactory<API::Models::ReceivedReward> {
 protected:
  void AddOperations(const API::Models::ReceivedReward& data, OperationCollector& operations) const override;
  // Called for a type of item that only the game knows.
  virtual void AddCustomOperations(const API::Models::ReceivedReward&, OperationCollector&) const {}
};

class APIModelRewardFactory : public BaseOperationFactory<API::Models::Reward> {
 protected:
  void AddOperations(const API::Models::Reward& data, OperationCollector& operations) const override;
  // Called for a type of item that only the game knows.
  virtual void AddCustomOperations(const API::Models::Reward&, OperationCollector&) const {}
};

// This base adds no operation, because a balance means a change only in comparison with a wallet.
class APIModelWalletEntryFactory : public BaseOperationFactory<API::Models::WalletEntry> {
 protected:
  void AddOperations(const API::Models::WalletEntry&, OperationCollector&) const override {}
};

}  // namespace Aldoran::Vantor::Economy
