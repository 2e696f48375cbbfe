#pragma once
#include "backend/Backend.h"
#include "backend/BadNetwork.h"
#include "engine/http/HttpServer.h"

namespace backend {

// Makes the backend available over HTTP for programs on this machine, while this object exists. It has two
// servers: the game's, and that of the content documents.
class LocalBackend {
 public:
  explicit LocalBackend(BackendSettings settings,
                        std::optional<BadNetworkSettings> badNetwork = std::nullopt);

  const std::string& url() const { return server_.url(); }
  const std::string& documentsUrl() const { return documents_.url(); }

 private:
  Backend backend_;
  HttpServer server_, documents_;
};

}  // namespace backend
