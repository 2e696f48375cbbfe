#pragma once
#include <deque>

#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"

namespace backend {

using namespace engine;

// The latest answers. A client that hasn't got an answer sends its request again with the same id, and must
// not pay twice.
class AnswerMemory {
 public:
  const ServerAnswer* find(const ServerRequest& request) const;
  void add(const ServerRequest& request, const ServerAnswer& answer);

 private:
  std::deque<std::pair<std::string, ServerAnswer>> answers_;  // The request ids with their answers.
};

}  // namespace backend
