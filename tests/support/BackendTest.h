#pragma once
#include "backend/Backend.h"
#include "backend/BadNetwork.h"
#include "engine/assets/AssetTest.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "support/LocalServer.h"

namespace engine {

// Base of tests that talk to the backend: a local one of their own, which begins without any players, and the
// game's way to it.
//
//   const auto login = ask<API::Auth::GuestLogin>();
//   EXPECT_TRUE(login->GetSuccess());
//
// What the game creates by its containers, such as the login service, talks to it, too. server and documents
// tell what they were asked. A phone's network comes in between with
//
//   goThrough({.seed = 5});
class BackendTest : public AssetTest {
 protected:
  explicit BackendTest(backend::BackendSettings settings = {}) : backend(std::move(settings)) {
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

  void goThrough(const backend::BadNetworkSettings& settings) {
    const std::lock_guard lock(mutex_);
    badNetwork_.emplace(settings, [this](const ServerRequest& request) { return backend.answer(request); });
  }

  backend::Backend backend;

 private:
  std::mutex mutex_;
  std::optional<backend::BadNetwork> badNetwork_;

 protected:
  LocalServer server{[this](const ServerRequest& request) {
    const std::lock_guard lock(mutex_);
    return badNetwork_ ? badNetwork_->carry(request) : backend.answer(request);
  }};
  LocalServer documents{[this](const ServerRequest& request) { return backend.documents().answer(request); }};
  std::shared_ptr<Aldoran::Vantor::Core::VantorCore> core;
};

}  // namespace engine
