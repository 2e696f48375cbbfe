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

// The sessions of logged-in players. The client sends its session's id in a cookie.
class Sessions {
 public:
  static inline const Duration length = Duration::fromHours(12);

  // A player may have several sessions at once. The results of open() and find() are valid only until the
  // next call.
  const Session& open(const std::string& userId, DateTime now);
  void close(const std::string& id) { sessions_.erase(id); }
  // Returns null without a cookie, or when the session has ended.
  const Session* find(const Headers& request, DateTime now) const;

  static std::string cookieOf(const Session& session);

 private:
  std::map<std::string, Session, std::less<>> sessions_;  // By id.
};

}  // namespace backend
