#pragma once
#include "Core/AssetLoader/AssetController.h"
#include "Utilities/AsyncExtensions.h"
#include "View/TessarinSessionUISubsystem.h"
#include "support/GameTest.h"

namespace Tessarin {

// Base of tests that begin in a session which has gone the whole way of the start-up.
class SessionTest : public GameTest {
 protected:
  void SetUp() override {
    launch();
    ASSERT_TRUE(playToTheEnd());
  }

  // In place of all states that are there.
  template <class T>
  static void enter() {
    machine().Stop();
    machine().Init<T>();
    machine().ProcessStateTransitions();
  }

  void loadSessionViews(const std::vector<ViewType>& types) {
    const Task<> assets = machine().GetAssetController().InitializeAsync();
    ASSERT_TRUE(waitUntil([&] { return assets.done(); }));
    const Task<> loading = ToTask(machine().GetSessionUI().LoadViews(types));
    ASSERT_TRUE(waitUntil([&] { return loading.done(); }));
  }
};

}  // namespace Tessarin
