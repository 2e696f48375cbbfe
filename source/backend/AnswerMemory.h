#pragma once
#include <deque>

#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"

namespace backend {

using namespace engine;

// The latest answers. A client that has got none sends its request again, under the same id: it must not pay
// twice.
class AnswerMemory {
 public:
  const ServerAnswer* find(const ServerRequest& request) const;
  void add(const ServerRequest& request, const ServerAnswer& answer);

 private:
  std::deque<std::pair<std::string, ServerAnswer>> answers_;  // By the request's id.
};

}  // namespace backend
