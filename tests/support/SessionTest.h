#pragma once
#include "Core/AssetLoader/AssetController.h"
#include "Utilities/Tasks/AsyncExtensions.h"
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

  void loadSessionViews(const std::vector<ViewType>& types) {
    ASSERT_TRUE(waitFor(services().assetController->InitializeAsync()));
    ASSERT_TRUE(waitFor(ToTask(services().sessionUI->LoadViews(types))));
  }

  void fetchPlayerData();  // The game learns what has happened on the backend.
  // What the player has of a currency: as the backend knows it, and as the game shows it before it has asked.
  std::int32_t ownedOf(std::string_view currency);
  static std::int32_t foreseenBalance(std::string_view currency);
};

}  // namespace Tessarin
