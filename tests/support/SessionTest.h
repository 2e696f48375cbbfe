#pragma once
#include "Core/AssetLoader/AssetController.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/TessarinSessionUISubsystem.h"
#include "support/GameTest.h"

namespace Tessarin {

// Base of tests that start in a session, after the complete start of the game.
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

  void fetchPlayerData();  // Loads changes that were made on the backend.
  // These return the player's amount of a currency: as stored on the backend, and as shown by the game
  // without asking the backend.
  std::int32_t ownedOf(std::string_view currency);
  static std::int32_t foreseenBalance(std::string_view currency);
};

}  // namespace Tessarin
