#pragma once
#include "engine/reflection/Map.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

struct Account {
  Text Token;  // the backend's own credential, good for a login without any provider
};

struct AccountHistory {
  Text UserId;
  Text ProviderKey;
  double Timestamp = 0;  // of the backend, in Unix seconds
};

// What the device remembers about logins. Players have it stored in this form.
struct LoginData {
  struct HistoryEntry {
    double Key = 0;  // the timestamp
    AccountHistory Value;
  };

  Text LastLoggedInUserId;
  Text LastLoggedInProviderKey;
  Text LastLoggedInProviderUserId;
  Text LastLoggedInToken;        // as the provider gave it
  bool LastLoginActive = false;  // until a logout

  Map<Account> Accounts = noItems;             // by the backend's user ids
  List<HistoryEntry> SortedHistory = noItems;  // the latest login of each user, the newest first
};

}  // namespace Aldoran::Vantor::Login
