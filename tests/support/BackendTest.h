#pragma once
#include "engine/assets/AssetTest.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "support/BackendServers.h"

namespace engine {

// Base of tests that talk to the backend: a local one of their own, which begins without any players, and the
// game's way to it.
//
//   const auto login = ask<API::Auth::GuestLogin>();
//   EXPECT_TRUE(login->GetSuccess());
//
// What the game creates by its containers, such as the login service, talks to it, too.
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

  // The request after its end. The function may fill it first.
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
