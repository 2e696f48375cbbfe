#pragma once
#include "engine/reflection/Map.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

struct Account {
  Text Token;  // The backend's own credential. With it, the player can log in without a provider.
};

struct AccountHistory {
  Text UserId;
  Text ProviderKey;
  double Timestamp = 0;  // Unix seconds of the backend's clock.
};

// The logins that the device remembers. Players have this form on their devices, so don't change it.
struct LoginData {
  struct HistoryEntry {
    double Key = 0;  // The same as the timestamp.
    AccountHistory Value;
  };

  Text LastLoggedInUserId;
  Text LastLoggedInProviderKey;
  Text LastLoggedInProviderUserId;
  Text LastLoggedInToken;        // The provider's own token.
  bool LastLoginActive = false;  // False after a logout.

  Map<Account> Accounts = noItems;             // By the backend's user ids.
  List<HistoryEntry> SortedHistory = noItems;  // The latest login of each user, the newest first.
};

}  // namespace Aldoran::Vantor::Login
