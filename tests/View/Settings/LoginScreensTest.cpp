#include "View/ScreenTest.h"
#include "View/Settings/LoginPopup.h"
#include "View/Settings/LoginView.h"

namespace Tessarin {
namespace {

class LoginScreensTest : public ScreenTest {
 protected:
  void Hear(const Text& providerKey) { heard.push_back(providerKey); }

  template <class T>
  T& Open() {
    T& view = load<T>();
    view.OnLoginButtonClicked.add(this, &LoginScreensTest::Hear);
    view.Open();
    view.InitializeView("guest", "apple", "google", "facebook");
    return view;
  }
  static void PressAll() {
    for (const char* key : {"btn_LoginApple", "btn_LoginGoogle", "btn_LoginFacebook", "btn_LoginGuest"})
      press(key);
  }
};

TEST_F(LoginScreensTest, ThePopupTellsOfAGuestWithoutAKey) {
  auto& popup = Open<LoginPopup>();
  popup.OnContinueButtonClicked.add(this, note("continue"));
  PressAll();
  EXPECT_EQ(takeHeard(), (Words{"apple", "google", "facebook", "continue"}));
  EXPECT_TRUE(popup.IsOpen());

  popup.Close();
  finishAnimations();
  popup.Open();
  press("btn_LoginApple");
  EXPECT_EQ(heard, Words{"apple"});
}

TEST_F(LoginScreensTest, TheScreenSaysThatALoginIsUnderWay) {
  auto& view = Open<LoginView>();
  press("btn_LoginGuest");
  EXPECT_FALSE(shows("login_inProgress"));
  PressAll();
  EXPECT_TRUE(shows("login_inProgress"));
  EXPECT_EQ(heard, (Words{"guest", "apple", "google", "facebook", "guest"}));
  view.HideLoginViewContent();
  EXPECT_FALSE(shows("login_inProgress") || shows("btn_LoginGuest"));
}

}  // namespace
}  // namespace Tessarin
