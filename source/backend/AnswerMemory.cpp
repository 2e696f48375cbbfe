/*
 * Keeps answers under the request id that the client sends in a header, up to a fixed number.
 */
#include "backend/AnswerMemory.h"

namespace backend {

static const std::string* idOf(const ServerRequest& request) {
  return request.headers.find("x-tessarin-request-id");
}

const ServerAnswer* AnswerMemory::find(const ServerRequest& request) const {
  const std::string* id = idOf(request);
  // A request without an id matches no entry, so it is never taken for a repetition.
  const auto known =
      std::ranges::find_if(answers_, [&](const auto& entry) { return id && entry.first == *id; });
  return known == answers_.end() ? nullptr : &known->second;
}

void AnswerMemory::add(const ServerRequest& request, const ServerAnswer& answer) {
  constexpr std::size_t most = 200;
  const std::string* id = idOf(request);
  if (!id) return;
  answers_.emplace_back(*id, answer);
  // The 201st answer pushes out the oldest one.
  if (answers_.size() > most) answers_.pop_front();
}

}  // namespace backend
