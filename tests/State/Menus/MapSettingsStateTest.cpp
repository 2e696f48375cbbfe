/*
 * Walks through the settings of the running game by touches, from the world map and back to it,
 * and checks language, account links, credits, help desk, privacy and notifications. Each test
 * starts the game with launchAndPlay, opens one tab with openSettings and leaves with goBack.
 * Changes that must last are checked again after a relaunch. Accounts are told apart by the user
 * id that play returns and by their coins.
 */
#include "State/Menus/MapSettingsState.h"

#include <regex>

#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/Login/LoginTest.h"
#include "State/Menus/CreditsState.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Settings/MapSettingsView.h"
#include "engine/services/HelpCentre.h"
#include "engine/services/ShareSheet.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "player/PhoneDialogs.h"
#include "player/Screen.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using Aldoran::Localization::Culture;
using player::Screen;

// All by touches, from the world map.
class MapSettingsStateTest : public LoginTest {
 protected:
  // Expects the world map to be open, so a test that calls it twice has to leave the settings in
  // between.
  void openSettings(const char* tab = "settings_Options_title") {
    wait(2);  // The cover over the map has gone.
    tapAt(*Screen::findIconButton("settings"));
    ASSERT_TRUE(waitUntil([] { return isIn<MapSettingsState>(); }));
    wait(0.5);
    ASSERT_TRUE(press(tab));
  }
  // The back key closes only what lies on top: a list, a dialog or the settings themselves. The
  // pauses let the change before it and its own come to rest, so that the next check doesn't see a
  // screen in transition.
  void goBack() {
    wait(0.5);
    pressBackKey();
    wait(0.5);
  }
  static std::string culture() { return services().localizationProvider->GetCurrentCulture().GetName(); }
  // The list of languages shows these names instead of texts with a key, so they are what the
  // tests press.
  static std::string niceName(const char* culture) { return Culture(culture).GetNiceName(); }
  std::int32_t coins() const {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), "SC");
  }
};

TEST_F(MapSettingsStateTest, TheLanguageChangesOnTheOpenScreenAndStays) {
  const Json languages = Json::parse(
      R"([{"cultureCode": "en-US", "isLanguageAvailable": true}, {"cultureCode": "de-DE", "isLanguageAvailable": true},
          {"cultureCode": "fr-FR", "isLanguageAvailable": true}])");
  // Published before the first launch, so that the game already starts with these three languages.
  publishConstant("1.0.0.2-1", "availableLanguages", languages);
  backend.give(launchAndPlay(), {{"currency", 10'000 - coins(), "SC"}});
  relaunch();
  play();
  openSettings();
  savePictureIfAsked("played/Settings");
  // The first press opens the list by the language in use, the second one chooses from it.
  ASSERT_TRUE(press(niceName("en-US")));
  ASSERT_TRUE(press(niceName("de-DE")));
  ASSERT_TRUE(waitUntil([] { return Screen::shows("Einstellungen"); }, 5)) << "the header";
  EXPECT_TRUE(Screen::shows("Optionen") && Screen::shows("Musik"));
  // The amount is large enough to need a separator, and German sets a dot where English has a
  // comma.
  EXPECT_TRUE(Screen::shows("10.000")) << "the coins in the header";

  // The game has no French texts, whatever the content says.
  log.allow("fr-FR");
  // The list is still open after the choice of German, which is why the back key below closes the
  // list first.
  ASSERT_TRUE(press(niceName("fr-FR")));
  wait(1);
  EXPECT_EQ(culture(), "de-DE");
  goBack();
  EXPECT_TRUE(isIn<MapSettingsState>()) << "the back key has closed only the list";
  EXPECT_TRUE(Screen::shows(niceName("de-DE")));
  ASSERT_TRUE(press("settings_Support_title"));
  EXPECT_TRUE(shows("settings_link_facebook"));
  goBack();
  EXPECT_TRUE(isIn<MissionSelectionState>());
  // Looks for a digit directly followed by d, h or m, as in "5h". Such a text on the map would
  // have kept the English form after the change of language.
  for (const std::string& text : Screen::texts())
    EXPECT_FALSE(std::regex_search(text, std::regex("[0-9][dhm]"))) << "an English countdown: " << text;

  relaunch();
  play();
  EXPECT_EQ(culture(), "de-DE");
}

TEST_F(MapSettingsStateTest, AnAccountIsLinkedLeftAndFoundAgain) {
  const std::string anna = launchAndPlay();
  backend.give(anna, {{"currency", 777, "SC"}});
  relaunch();
  play();
  const std::int32_t owned = coins();
  // The gift comes on top of what a new player starts with, so this is a lower bound.
  EXPECT_GE(owned, 777);

  openSettings("settings_Support_title");
  EXPECT_FALSE(shows("btn_Logout")) << "a guest would never find his account again";
  ASSERT_TRUE(press("settings_link_facebook"));  // Nobody signs in.
  ASSERT_TRUE(press("btn_Close"));
  wait(1);
  EXPECT_TRUE(shows("settings_link_facebook"));
  // From here on the sign-in succeeds. It is called again after the relaunch, before the game is
  // played.
  signInAsAnna();
  ASSERT_TRUE(press("settings_link_facebook"));
  ASSERT_TRUE(waitUntil([] { return shows("settings_linked_facebook"); }));
  savePictureIfAsked("played/SettingsLinked");

  ASSERT_TRUE(press("btn_Logout"));
  ASSERT_TRUE(press("btn_Cancel"));
  wait(0.5);
  EXPECT_EQ(chosenProvider(), "");
  relaunch();
  signInAsAnna();
  ASSERT_EQ(play(), anna);

  openSettings("settings_Support_title");
  ASSERT_TRUE(press("btn_Logout"));
  // The settings and the question have a button with the same text. Without the pause the second
  // press could hit the one in the settings again.
  wait(0.5);
  ASSERT_TRUE(press("btn_Logout"));  // That of the question, which lies on top.
  ASSERT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 0; }));
  ASSERT_NE(play(), anna);
  // The new guest doesn't have the gift, which shows that the coins stayed with the account that
  // was left.
  EXPECT_LT(coins(), owned);

  openSettings("settings_Support_title");
  // This sign-in already belongs to the first account, so the game offers to change to it instead
  // of linking the guest.
  ASSERT_TRUE(press("settings_link_facebook"));
  ASSERT_TRUE(press("btn_ChangeAccount"));
  // The logout has already led through this state once, so only a second entry proves the change
  // of account.
  ASSERT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 1; }));
  EXPECT_EQ(play(), anna);
  EXPECT_EQ(coins(), owned);
}

TEST_F(MapSettingsStateTest, APersonConfirmsOrCancelsTheSignIn) {
  launchAndPlay();
  player::letPersonSignIn();
  // Each provider is refused twice, by the button and by the back key, before the person agrees.
  // Both refusals must end in the failure popup and leave the link on offer.
  for (const char* provider : {"apple", "google", "facebook"}) {
    SCOPED_TRACE(provider);
    openSettings("settings_Support_title");
    const std::string link = std::string("settings_link_") + provider;
    ASSERT_TRUE(press(link));
    ASSERT_TRUE(waitUntil([] { return shows("phone_signIn_desc"); }, 5));
    savePictureIfAsked("played/SignIn");
    ASSERT_TRUE(press("btn_Cancel"));
    ASSERT_TRUE(waitUntil([] { return shows("login_error_popup_desc"); }, 5));
    wait(1);
    savePictureIfAsked("played/SignInFailed");
    ASSERT_TRUE(press("btn_Close"));
    wait(1);
    EXPECT_TRUE(shows(link));
    ASSERT_TRUE(press(link));
    ASSERT_TRUE(waitUntil([] { return shows("phone_signIn_desc"); }, 5));
    goBack();
    ASSERT_TRUE(press("btn_Close"));
    wait(1);
    EXPECT_FALSE(shows("phone_signIn_desc"));
    EXPECT_TRUE(shows(link)) << "the settings stay open behind the phone's dialog";
    ASSERT_TRUE(press(link));
    ASSERT_TRUE(press("phone_signIn_yes"));
    EXPECT_TRUE(waitUntil([&] { return shows(std::string("settings_linked_") + provider); }, 10));
    // Back to the map, where openSettings begins in the next round.
    goBack();
  }
  relaunch();
  // Set again for the new start, so that a question could appear if the phone had forgotten the
  // consent.
  player::letPersonSignIn();
  const auto isAsked = [] { return shows("phone_signIn_desc"); };
  // Waits for whichever comes first. A question then fails in the line below instead of blocking
  // the way to the map until a timeout.
  ASSERT_TRUE(playUntil([&] { return isAsked() || isIn<MissionSelectionState>(); }));
  EXPECT_FALSE(isAsked()) << "the phone remembers that he has agreed";
}

TEST_F(MapSettingsStateTest, ItLeadsToTheTextsAndBack) {
  launchAndPlay();
  openSettings("settings_Support_title");
  ASSERT_TRUE(press("btn_Credits"));
  ASSERT_TRUE(waitUntil([] { return isIn<CreditsState>(); }));
  // The text stands further down, so it appears only after the credits have rolled for a while.
  ASSERT_TRUE(waitUntil([] { return Screen::shows("League Spartan"); }, 60)) << "it rolls by itself";
  savePictureIfAsked("played/Credits");
  goBack();
  EXPECT_TRUE(isIn<MapSettingsState>());
  ASSERT_TRUE(press("btn_Legal"));
  ASSERT_TRUE(waitUntil([] { return isIn<LegalState>(); }));
  wait(0.5);
  savePictureIfAsked("played/Legal");
  tapAt(Screen::findIconButton("arrow-left").value());
  wait(0.5);
  goBack();
  EXPECT_TRUE(isIn<MissionSelectionState>());
}

TEST_F(MapSettingsStateTest, HelpPrivacyAndNotificationsDoWhatTheySay) {
  launchAndPlay();
  openSettings("settings_Support_title");
  ASSERT_TRUE(press("btn_PromoCode"));
  ASSERT_TRUE(waitUntil([] { return shows("promoCode_title"); }, 5));
  ASSERT_TRUE(press("btn_OK"));
  ASSERT_TRUE(waitUntil([] { return !shows("promoCode_title"); }, 5));
  ASSERT_TRUE(press("btn_DeleteAccount"));
  wait(0.5);
  ASSERT_TRUE(press("btn_Cancel"));
  // The first question was cancelled, so it is asked anew. The press after the pause hits the
  // button of the question, which has the same text.
  ASSERT_TRUE(press("btn_DeleteAccount"));
  wait(0.5);
  ASSERT_TRUE(press("btn_DeleteAccount"));
  ASSERT_TRUE(press("btn_Send"));
  // Must hold before front() is used, which is undefined on an empty list. It also shows that the
  // cancelled attempt sent nothing.
  ASSERT_EQ(phone<HelpDesk>().tickets.size(), 1);
  EXPECT_EQ(phone<HelpDesk>().tickets.front().tags, "vkel_accountdeletion");
  EXPECT_EQ(phone<HelpDesk>().tickets.front().hiddenFields.at(360047292671), userId());
  EXPECT_EQ(phone<HelpDesk>().tickets.front().hiddenFields.at(1900000924347), std::to_string(coins()));
  tapAt(Screen::findIconButton("close").value());
  wait(0.5);
  tapAt(Screen::findIconButton("content-copy").value());
  EXPECT_EQ(Device::clipboard, userId());

  ASSERT_TRUE(press("settings_Privacy_title"));
  ASSERT_TRUE(services().trackingConsentManager->IsTrackingEnabled());
  // The switch has no text to press, so it is found by its path in the scene.
  tap(*Ref(Scenes::find<MapSettingsView>()->object().childAt("Safe/Content/Pages/Privacy/Tracking/Switch")));
  EXPECT_FALSE(services().trackingConsentManager->IsTrackingEnabled());
  ASSERT_TRUE(press("btn_Eula"));
  wait(0.5);
  // The agreement is recognised by its close button, which must be gone again after the back key
  // while the settings stay.
  EXPECT_TRUE(Screen::findButton(Screen::wording("btn_Close")));
  goBack();
  EXPECT_FALSE(Screen::findButton(Screen::wording("btn_Close")));
  EXPECT_TRUE(isIn<MapSettingsState>());

  ASSERT_TRUE(press("settings_Notifications_title"));
  const auto isOn = [] {
    // The default of 1 means that a player who has not touched the switch counts as having it on.
    return Device::preferences().getInt("Notification_StaminaRefillTemplate_Is_On", 1);
  };
  ASSERT_EQ(isOn(), 1);
  const SceneObject& rows =
      *Scenes::find<MapSettingsView>()->object().findChild("Notifications")->findChild("Items");
  // Children count from 0, so this is the second row.
  tap(*Ref(rows.child(1).findChild("Switch")));
  EXPECT_EQ(isOn(), 0);
  EXPECT_EQ(timesReported("StaminaRefillTemplate Notifications Enabled"), 0) << "not sent yet";

  // The share sheet needs its dialog before the invitation is pressed, because the test looks for
  // that dialog's texts.
  phone<ShareSheet>().dialog = "ui/phone/ShareDialog.json";
  ASSERT_TRUE(press("btn_InviteFriend"));
  ASSERT_TRUE(waitUntil([] { return shows("phone_share_title"); }, 5));
  savePictureIfAsked("played/ShareSheet");
  ASSERT_TRUE(press("btn_Send"));
  EXPECT_FALSE(shows("phone_share_title"));
}

}  // namespace
}  // namespace Tessarin
