#pragma once
#include "engine/reflection/Map.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

struct Account {
  Text Token;  // The backend's own credential, good for a login without any provider.
};

struct AccountHistory {
  Text UserId;
  Text ProviderKey;
  double Timestamp = 0;  // The backend's time, in Unix seconds.
};

// What the device remembers about logins. Players have it stored in this form.
struct LoginData {
  struct HistoryEntry {
    double Key = 0;  // The timestamp.
    AccountHistory Value;
  };

  Text LastLoggedInUserId;
  Text LastLoggedInProviderKey;
  Text LastLoggedInProviderUserId;
  Text LastLoggedInToken;        // As the provider gave it.
  bool LastLoginActive = false;  // False after a logout.

  Map<Account> Accounts = noItems;             // By the backend's user ids.
  List<HistoryEntry> SortedHistory = noItems;  // The latest login of each user, the newest first.
};

}  // namespace Aldoran::Vantor::Login
