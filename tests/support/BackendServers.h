#pragma once
#include "backend/Backend.h"
#include "backend/BadNetwork.h"
#include "support/LocalServer.h"

namespace engine {

// A local backend without players for one test, and the network between it and the game. `server` and
// `documents` record their requests.
class BackendServers {
 public:
  explicit BackendServers(backend::BackendSettings settings) : backend(std::move(settings)) {}

  // Simulates the network of a phone: goThrough({.seed = 5}).
  void goThrough(const backend::BadNetworkSettings& settings) {
    const std::lock_guard lock(mutex_);
    toServer_ = backend::over(settings, toServer_);
    toDocuments_ = backend::over(settings, toDocuments_);
  }

  // Called with each request to either server, on that server's thread. It may return an answer instead of
  // the server's. Pass {} to remove it.
  using Interceptor = std::function<std::optional<ServerAnswer>(const ServerRequest&)>;
  void intercept(Interceptor interceptor) {
    const std::lock_guard lock(mutex_);
    interceptor_ = std::move(interceptor);
  }

  // The same with fixed answers. The key is the end of a request: "GET /me", "/me", or "" for all.
  void answerInstead(std::map<std::string, ServerAnswer> answers) {
    intercept([answers = std::move(answers)](const ServerRequest& request) -> std::optional<ServerAnswer> {
      for (const auto& [ending, answer] : answers)
        if ((request.method + " " + request.path).ends_with(ending)) return answer;
      return std::nullopt;
    });
  }
  // The backend carries out each request with this part in its path, but the game gets that in place of the answer.
  void loseAnswers(std::string path, ServerAnswer instead = {.status = 500}) {
    intercept([this, path = std::move(path),
               instead = std::move(instead)](const ServerRequest& request) -> std::optional<ServerAnswer> {
      if (request.path.find(path) == std::string::npos) return std::nullopt;
      (void)backend.answer(request);
      return instead;
    });
  }
  // Wraps a JSON text as the backend wraps its answers.
  static ServerAnswer responseOf(const std::string& json, int status = 200) {
    return {.status = status,
            .headers = {{"Content-Type", "application/json"}},
            .body = R"({"response": )" + json + "}"};
  }

  // Makes the simulated network reliable until the next intercept().
  void calmTheNetwork() {
    intercept([this](const ServerRequest& request) {
      const bool isForDocuments = documents.url("").ends_with(*request.headers.find("Host"));
      return isForDocuments ? backend.documents().answer(request) : backend.answer(request);
    });
  }

  // Publishes a version of the content in which one of the game's constants has this value.
  void publishConstant(const std::string& version, const char* name, const Json& value) {
    Json document = Json::parse(*backend.documents().find("gameContent"));
    document.object()["result"].object()["GameConstants"].object()["Default"].object()[name] = value;
    backend.documents().publish(version, {{"gameContent", document.toText()}});
  }

  backend::Backend backend;

 private:
  ServerAnswer carry(const ServerRequest& request, const ServerHandler& handler) {
    const std::lock_guard lock(mutex_);
    const auto answer = interceptor_ ? interceptor_(request) : std::nullopt;
    return answer ? *answer : handler(request);
  }

  std::mutex mutex_;
  Interceptor interceptor_;
  ServerHandler toServer_ = [this](const ServerRequest& request) { return backend.answer(request); };
  ServerHandler toDocuments_ = [this](const ServerRequest& request) {
    return backend.documents().answer(request);
  };

 public:
  LocalServer server{[this](const ServerRequest& request) { return carry(request, toServer_); }};
  LocalServer documents{[this](const ServerRequest& request) { return carry(request, toDocuments_); }};
};

}  // namespace engine
