#pragma once
#include "backend/Sessions.h"
#include "backend/Transaction.h"
#include "engine/http/ServerRequest.h"

namespace backend {

// Whole Unix seconds, as the backend stores and tells dates.
inline std::int64_t secondsOf(DateTime date) { return static_cast<std::int64_t>(date.toUnixSeconds()); }

// A request on its way through the backend, and what goes back beside the operation's own answer.
class Call {
 public:
  const ServerRequest& request;
  const DateTime time;           // Of the backend, or the other one that the client asked for.
  std::optional<Session> login;  // Empty: nobody is logged in.

  std::int64_t seconds() const { return secondsOf(time); }

  // The player who asks. Without one the operation ends here, and the client logs in again.
  const std::string& userId() const { return session().userId; }
  const Session& session() const {
    if (!login) throw Refusal(403, {"ForbiddenException", "invalidToken", "nobody is logged in"});
    return *login;
  }

  // The player's record in a table by user id, to be changed. A refusal puts it back as it was.
  template <class T>
  T& recordIn(Map<T>& table) {
    return transaction.edit(table, userId());
  }
  Transaction transaction;

  // What the operation has changed, by the keys that the game's data handlers listen to.
  Map<Json> dataUpdated, dataDeleted;
  Json gameSpecificData;
  Headers answerHeaders;
};

}  // namespace backend
