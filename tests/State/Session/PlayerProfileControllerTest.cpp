/*
 * Sends names through the real popup to a fake backend and checks what the player sees, which name
 * is stored and which events are raised. A refused name keeps the popup open for another try,
 * while a server failure is repeated without troubling the player. Whether a name is needed at all
 * depends on a backend feature, which the game knows only after a refresh of the features.
 */
#include "State/Session/PlayerProfileController.h"

#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "Utilities/FTUEEvents.h"
#include "View/Settings/EditNamePopup.h"
#include "engine/canvas/TextInput.h"
#include "framework/Vantor/API/Playername.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

class PlayerProfileControllerTest : public SessionTest {
 protected:
  void SetUp() override {
    // The session must exist before views can be loaded into it, so a failure in the base ends the
    // set-up here.
    ASSERT_NO_FATAL_FAILURE(SessionTest::SetUp());
    loadSessionViews({ViewType::Of<EditNamePopup>()});
  }
  static PlayerProfileController& controller() { return *services().playerProfileController; }
  static std::string name() {
    return services().userDataController->GetPlayerDataController().GetPlayerName();
  }
  // Sets the text of the input directly, so the popup has to be loaded already.
  static void type(const std::string& name) {
    const Ref popup = services().sessionUI->FindView<EditNamePopup>();
    Ref(popup->object().findBelow<TextInput>())->setText(name);
  }
};

TEST_F(PlayerProfileControllerTest, ANameIsEditedUntilTheBackendAcceptsIt) {
  // Without this refresh the check below would say nothing about names that are switched on.
  ASSERT_TRUE(waitFor(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus()));
  EXPECT_FALSE(controller().PlayerHasValidName());
  std::vector<std::string> told;
  FTUEEvents::OnEventReceived.add(this, [&](std::string_view id, const auto&) { told.emplace_back(id); });

  controller().OpenEditNameRequested(/*isFTUE=*/true);
  using Aldoran::Vantor::API::Playername::RegisterPlayerName;
  // Applies to one request only, so the second press of the button is accepted.
  backend.refuseNext<RegisterPlayerName>(backend::Refusal::ofInput("a rude name"));
  type("Plim");
  ASSERT_TRUE(press("btn_Confirm"));
  ASSERT_TRUE(waitUntil([] { return shows("error_NameUnavailable_desc"); }));
  EXPECT_EQ(name(), "");

  type(" Plim ");
  ASSERT_TRUE(press("btn_Confirm"));
  ASSERT_TRUE(waitUntil([] { return !shows("FTUE_EditName_Title"); }));
  EXPECT_EQ(name(), "Plim") << "the backend leaves out the spaces";
  EXPECT_TRUE(controller().PlayerHasValidName());
  // Exactly one event for two attempts: the refused name must not raise it.
  EXPECT_EQ(told, std::vector<std::string>{"PlayerNameChangedSuccessfully"});
}

TEST_F(PlayerProfileControllerTest, AServerThatFailsAfterItHasTakenTheNameIsAskedAgain) {
  // The backend takes the name, but the game sees a 500. The flag is shared by pointer, so copies
  // of this function fail only once between them.
  intercept([this, hasFailed = std::make_shared<bool>()](
                const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (!request.path.starts_with("/playername/") || std::exchange(*hasFailed, true)) return std::nullopt;
    (void)backend.answer(request);
    return ServerAnswer{.status = 500};
  });
  controller().OpenEditNameRequested(/*isFTUE=*/true);
  type("Plim");
  ASSERT_TRUE(press("btn_Confirm"));
  // Waits for either outcome, so that a wrong refusal is reported by the next line and not by a
  // timeout.
  ASSERT_TRUE(waitUntil([] { return !shows("FTUE_EditName_Title") || shows("error_NameUnavailable_desc"); }));
  EXPECT_FALSE(shows("error_NameUnavailable_desc"));
  EXPECT_EQ(name(), "Plim");
}

TEST_F(PlayerProfileControllerTest, NobodyNeedsANameWhileNamesAreSwitchedOff) {
  backend.setFeature("editPlayerName", false);
  ASSERT_TRUE(waitFor(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus()));
  EXPECT_TRUE(controller().PlayerHasValidName());
}

}  // namespace
}  // namespace Tessarin
