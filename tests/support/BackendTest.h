#pragma once
#include "engine/assets/AssetTest.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "support/BackendServers.h"

namespace engine {

// Base of tests that talk to the backend. Each has its own local backend, without players at first.
//
//   const auto login = ask<API::Auth::GuestLogin>();
//   EXPECT_TRUE(login->GetSuccess());
//
// Objects from the game's containers, such as the login service, use this backend too.
class BackendTest : public AssetTest, protected BackendServers {
 protected:
  explicit BackendTest(backend::BackendSettings settings = {}) : BackendServers(std::move(settings)) {
    write("resources/Aldoran.Vantor.Core.Settings.json",
          R"({"type": "Aldoran::Vantor::Core::Settings", "_projectConfig": "@backends/Local"})");
    write("backends/Local.json", R"({"type": "ProjectConfig", "_server": {"endPoint": ")" + server.url("") +
                                     R"("}, "_content": {"endPoint": ")" + documents.url("") + R"("}})");
    Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
    core = Aldoran::Resolver::GetInstance<Aldoran::Vantor::Core::VantorCore>();
  }

  // Returns the completed request. The function may set its values first.
  template <class Asked>
  auto ask(const std::function<void(Asked&)>& fill = {}) {
    auto request = core->CreateRequest<Asked>();
    if (fill) fill(request->data);
    const Task<> sending = request->Send();
    EXPECT_TRUE(turnLoopUntil([&] { return sending.done(); }));
    return request;
  }

  std::shared_ptr<Aldoran::Vantor::Core::VantorCore> core;
};

}  // namespace engine
