/*
 * Issues session ids, and finds the session again from the cookie that a request brings back.
 * Times are passed in by the caller, so both must use the same clock.
 */
#include "backend/Sessions.h"

#include "engine/core/Guid.h"
#include "engine/text/Unicode.h"

namespace backend {

static constexpr std::string_view cookie = "session=";

const Session& Sessions::open(const std::string& userId, DateTime now) {
  // Ended sessions are removed only here, so find() has to check the end itself.
  std::erase_if(sessions_, [&](const auto& entry) { return entry.second.end <= now; });
  const std::string id = newGuid();
  return sessions_[id] = {.id = id, .userId = userId, .begin = now, .end = now + length};
}

const Session* Sessions::find(const Headers& request, DateTime now) const {
  const std::string* cookies = request.find("Cookie");
  for (std::string_view one : split(cookies ? std::string_view(*cookies) : "", ";")) {
    one = trim(one);
    // In "a=1; session=X" the second part matches once its leading space is trimmed.
    if (!one.starts_with(cookie)) continue;
    const auto session = sessions_.find(one.substr(cookie.size()));
    if (session != sessions_.end() && now < session->second.end) return &session->second;
  }
  return nullptr;
}

std::string Sessions::cookieOf(const Session& session) {
  return std::string(cookie) + session.id + "; Path=/; HttpOnly";
}

}  // namespace backend
