#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Wallet.h"

namespace Aldoran::Vantor::API::Wallet {

struct GetActiveAccounts {
  static constexpr Endpoint endpoint{Get, "/wallet/currencies"};
  using Success = Models::WalletAccounts;
};

struct GetAccount {
  static constexpr Endpoint endpoint{Get, "/wallet/currencies/{currencyName}"};
  using Success = Models::WalletEntry;
  struct Path {
    Required<Text> currencyName;
  } path;
};

struct ConvertFundsV2 {
  static constexpr Endpoint endpoint{Post, "/wallet/v2/convert"};
  using Success = Models::WalletConvertFundsV2Response;
  Shared<Models::WalletConvertBody> body;
};

struct WithdrawFunds {
  static constexpr Endpoint endpoint{Post, "/wallet/withdraw"};
  using Success = Models::Balance;
  Shared<Models::WalletDepositOrWithdraw> body;
};

struct ConvertFunds {
  static constexpr Endpoint endpoint{Post, "/wallet/convert"};
  using Success = Models::ConversionBalance;
  Shared<Models::WalletConvertBody> body;
};

struct ExpireCurrencies {
  static constexpr Endpoint endpoint{Post, "/wallet/currencies/expire"};
  using Success = Models::WalletAccounts;
};

struct GetNextAmountToExpire {
  static constexpr Endpoint endpoint{Get, "/wallet/currencies/{currencyName}/nextAmountToExpire"};
  using Success = Models::WalletCurrencyToExpireResponse;
  struct Path {
    Required<Text> currencyName;
  } path;
  struct Query {
    std::optional<std::int32_t> limit;
  } query;
};

}  // namespace Aldoran::Vantor::API::Wallet
