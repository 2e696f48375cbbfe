#pragma once
#include "backend/Refusal.h"
#include "engine/http/Headers.h"
#include "engine/time/DateTime.h"

namespace backend {

struct Session {
  std::string id;
  std::string userId;
  DateTime begin, end;
};

// Who is logged in. The client carries its session's id in a cookie.
class Sessions {
 public:
  static inline const Duration length = Duration::fromHours(12);

  // A player may have several at once. What open() and find() return is only valid until the next call.
  const Session& open(const std::string& userId, DateTime now);
  void close(const std::string& id) { sessions_.erase(id); }
  const Session* find(const Headers& request, DateTime now) const;  // Null: no cookie, or one that is over.

  static std::string cookieOf(const Session& session);

 private:
  std::map<std::string, Session, std::less<>> sessions_;  // By id.
};

}  // namespace backend
