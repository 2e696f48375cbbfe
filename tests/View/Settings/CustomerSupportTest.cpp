/*
 * Opens customer support through its controller, directly or from an error popup, and checks what
 * arrives at the HelpDesk: tickets with their tags and hidden fields, and visited pages. The
 * constructor connects the controller with the player's data, the popups and the toasts before a
 * test opens anything. Controller and popup have to agree on whether support is open, and toasts
 * are held back for that long. Opening and closing leave words in heard.
 */
#include "View/Popups/ErrorPopup.h"
#include "View/ScreenTest.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/Settings/CustomerSupportPopup.h"
#include "View/Toasts/ToastController.h"
#include "View/Toasts/ToastView.h"
#include "engine/canvas/TextInput.h"
#include "engine/device/Device.h"
#include "engine/services/HelpCentre.h"
#include "engine/services/Phone.h"

namespace Tessarin {
namespace {

class CustomerSupportTest : public SessionScreenTest {
 protected:
  CustomerSupportTest() {
    load<ToastView>();
    dynamic_cast<CustomerSupportPopup&>(popup).SetGameDefinitionDataController(session.definitions.get());
    // Set to a known value because the model is sent along with a ticket.
    Device::facts().model = "Pocket 3";
    support->Initialize(*session.userData, *ui, *toasts, *popups, "player-1");
    support->OnOpenRequested.add(this, note("opened"));
    support->OnCloseRequested.add(this, [this] {
      heard.emplace_back("closed");
      return true;
    });
  }
  static HelpDesk& desk() { return phone<HelpDesk>(); }
  // Looks with Search::All, so the input is found even while it isn't showing.
  void write(const char* message) const {
    popup.object().findBelow<TextInput>(Search::All)->setText(message);
  }
  static void leaveHelpCentre() {
    finishAnimations();
    const auto close = player::Screen::findIconButton("close");
    // Returns from this helper only; the calling test goes on even if there is no such button.
    ASSERT_TRUE(close);
    tapAt(*close);
    finishAnimations();
  }

  View& popup = load("CustomerSupportPopup");
  const std::shared_ptr<ToastController> toasts = std::make_shared<ToastController>(views, false);
  const std::shared_ptr<CustomerSupportController> support = std::make_shared<CustomerSupportController>();
};

TEST_F(CustomerSupportTest, ATicketTellsWhoAsksAndWhy) {
  support->OpenCreateRequest("E12", {"a", "b"}, "Please help");
  support->OpenCustomerSupport("again");  // Nothing more happens while it is open.
  press("btn_Send");
  ASSERT_EQ(desk().tickets.size(), 1);
  const HelpDesk::Ticket& ticket = desk().tickets.front();
  EXPECT_EQ(ticket.tags, "a,b");
  EXPECT_EQ(ticket.message, "Please help");
  // The whole map is compared, so an additional field fails the test just as a missing one does.
  // "player-1" comes from Initialize, "Pocket 3" from the device and "E12" from the request.
  const std::map<std::int64_t, std::string> expected{
      {360047292671, "player-1"},  {360043012951, "No name entered yet"},
      {360047388032, "7"},         {360047564031, "Android"},
      {1900000923847, "Pocket 3"}, {1900000924327, "0"},
      {1900000924347, "0"},        {360043013251, "E12"}};
  EXPECT_EQ(ticket.hiddenFields, expected);
  EXPECT_EQ(desk().visited, Words{"https://support.example.com"});
  // One word for two calls: the second request to open isn't announced.
  EXPECT_EQ(takeHeard(), Words{"opened"});
}

TEST_F(CustomerSupportTest, AnEmptyMessageIsNotSent) {
  support->OpenCustomerSupport("none");
  press("btn_WriteToUs");
  press("btn_Send");  // As a double click does.
  // Blanks alone count as an empty message, like the untouched input before.
  write("  ");
  press("btn_Send");
  EXPECT_TRUE(desk().tickets.empty() && !shows("helpCentre_thanks"));
  write("Hello");
  press("btn_Send");
  EXPECT_EQ(desk().tickets.size(), 1);
}

TEST_F(CustomerSupportTest, TheBackKeyChangesNothing) {
  support->OpenCreateRequest("E12", {}, "Please help");
  pressBack();
  // Support stays open and the ticket can still be sent.
  EXPECT_TRUE(support->IsOpen() && canPress("btn_Send"));
}

TEST_F(CustomerSupportTest, ToastsWaitUntilItCloses) {
  // The second round shows that closing leaves nothing behind: support opens again, and a new
  // toast waits and appears as before.
  for (int i = 0; i < 2; ++i) {
    support->OpenCustomerSupport("none");
    EXPECT_TRUE(shows("helpCentre_home"));
    const auto toast = std::make_shared<ToastData>();
    toast->TitleLocKey = "timeout_title";
    toasts->AddToastToQueue(toast);
    // Gives the toast time to appear, so its absence below means that it is being held back.
    finishAnimations();
    EXPECT_TRUE(popup.IsOpen() && support->IsOpen());
    EXPECT_FALSE(shows("timeout_title"));

    leaveHelpCentre();
    finishAnimations();
    EXPECT_FALSE(popup.IsOpen() || support->IsOpen());
    EXPECT_TRUE(shows("timeout_title"));
    EXPECT_EQ(takeHeard(), (Words{"opened", "closed"}));
    frames(100);  // The toast has gone.
  }
}

// Nobody could leave it: the button to do so belongs to the help centre.
TEST_F(CustomerSupportTest, AHelpCentreThatCantBeReachedCloses) {
  // The failure is expected to be logged, so the log is told to accept it beforehand.
  log.allow("help centre");
  desk().error = "no connection";
  support->OpenCustomerSupport("none");
  finishAnimations();
  EXPECT_FALSE(popup.IsOpen() || support->IsOpen());
}

TEST_F(CustomerSupportTest, AnErrorLeadsToItAndTellsItsCode) {
  auto& errorPopup = load<ErrorPopup>();
  // The flag decides where the button leads: false opens the help centre's home page, true goes
  // straight to writing a ticket.
  const auto show = [this](const char* code, bool opensTicket) {
    const auto data = std::make_shared<ErrorPopupData>();
    data->Priority = 100;
    data->TitleLocalizationKey = "serverError_title";
    data->Buttons.emplace_back(std::make_shared<PopupButtonData>())->LocalizationKey = "btn_Close";
    data->ErrorCode = code;
    data->ShouldDisplayCustomerSupportButton = true;
    data->ShouldCustomerSupportButtonOpenTicketDirectly = opensTicket;
    popups->ShowPopup<ErrorPopup>(data);
  };
  show("500", false);
  // Without a controller the press has to leave the error popup open, or the same button couldn't
  // be pressed again below.
  press("btn_CustomerSupport");  // Nobody is there yet.
  errorPopup.SetCustomerSupportController(support.get());
  press("btn_CustomerSupport");
  EXPECT_TRUE(shows("helpCentre_home"));
  leaveHelpCentre();
  // The error popup doesn't come back once the player has left the help centre.
  EXPECT_FALSE(shows("serverError_title"));

  show("403", true);
  press("btn_CustomerSupport");
  write("Let me in");
  press("btn_Send");
  // The error's code arrives in the same field as the "E12" of a direct request.
  EXPECT_EQ(desk().tickets.back().hiddenFields.at(360043013251), "403");
}

}  // namespace
}  // namespace Tessarin
