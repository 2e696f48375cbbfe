#pragma once
#include <map>

#include "engine/assets/AssetTest.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "support/LocalServer.h"

namespace Aldoran::Vantor {

// Base of tests for the backend's clients, with answers from the test. To get real answers from a local
// backend, use BackendTest.
class VantorTest : public engine::AssetTest {
 protected:
  VantorTest() {
    write("resources/Aldoran.Vantor.Core.Settings.json",
          R"({"type": "Aldoran::Vantor::Core::Settings", "_projectConfig": "@Test"})");
    write("Test.json", R"({"type": "ProjectConfig", "_server": {"endPoint": ")" + server.url("") + "\"}}");
    Boot::Booter::Run(BootStep::PreBoot);
  }

  // Answers all further requests to that path. Paths without an answer return 404.
  void Answer(const std::string& path, engine::ServerAnswer answer) {
    const std::lock_guard lock(_mutex);
    _answers[path] = std::move(answer);
  }

 private:
  std::mutex _mutex;
  std::map<std::string, engine::ServerAnswer> _answers;

 protected:
  engine::LocalServer server{[this](const engine::ServerRequest& request) {
    const std::lock_guard lock(_mutex);
    const auto answer = _answers.find(request.path);
    return answer == _answers.end() ? engine::ServerAnswer{.status = 404} : answer->second;
  }};
};

}  // namespace Aldoran::Vantor
