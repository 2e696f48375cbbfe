#pragma once
#include "backend/Sessions.h"
#include "backend/Transaction.h"
#include "engine/http/ServerRequest.h"

namespace backend {

// Converts a date to whole Unix seconds, the form in which the backend stores and sends dates.
inline std::int64_t secondsOf(DateTime date) { return static_cast<std::int64_t>(date.toUnixSeconds()); }

// A request that the backend is processing, and the data that is returned in addition to the operation's
// result.
class Call {
 public:
  const ServerRequest& request;
  const DateTime time;           // The backend's time, or the other one that the client has requested.
  std::optional<Session> login;  // Absent when nobody is logged in.

  std::int64_t seconds() const { return secondsOf(time); }

  // Returns the player who sends the request. When nobody is logged in, it refuses the request, and the
  // client logs in again.
  const std::string& userId() const { return session().userId; }
  const Session& session() const {
    if (!login) throw Refusal(403, {"ForbiddenException", "invalidToken", "nobody is logged in"});
    return *login;
  }

  // Returns the player's record in a table by user id, for changes. A refusal undoes them.
  template <class T>
  T& recordIn(Map<T>& table) {
    return transaction.edit(table, userId());
  }
  Transaction transaction;

  // The data that the operation has changed, by the keys for which the game's data handlers are registered.
  Map<Json> dataUpdated, dataDeleted;
  Json gameSpecificData;
  Headers answerHeaders;
};

}  // namespace backend
