#pragma once
#include "backend/Refusal.h"
#include "engine/http/ServerAnswer.h"

namespace backend {

// The content documents of a folder, as they are when this is created, and the server that the game downloads
// them from. That one gives the bare documents and knows no players.
class Documents {
 public:
  Documents(const std::string& folder, const std::string& gameVersion);

  // "1.0.0.1-1700000000". The number at its end is another one when a document has changed.
  const std::string& version() const { return version_; }

  const std::string* find(std::string_view type) const;  // the text of a document such as "catalog", or none

  // GET /{version}/{type}
  ServerAnswer answer(const ServerRequest& request) const;

 private:
  std::map<std::string, std::string, std::less<>> texts_;
  std::string version_;
};

}  // namespace backend
