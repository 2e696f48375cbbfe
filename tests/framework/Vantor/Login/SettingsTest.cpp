/*
 * Checks that the login settings choose a store type by platform, and that a login follows the
 * chosen configuration when the store is set by hand.
 */
#include "framework/Vantor/Login/Settings.h"

#include "engine/device/Device.h"
#include "framework/Storage/KeyValueStore/PlayerPrefsKeyValueStore.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using LoginSettingsTest = VantorTest;

TEST_F(LoginSettingsTest, EachPlatformHasItsStore) {
  write("resources/Aldoran.Vantor.Login.Settings.json", R"({
    "type": "Aldoran::Vantor::Login::Settings",
    "_platformConfigurations": [
      {"platform": "Android", "storeType": "AndroidBackup"},
      {"platform": "Linux", "storeType": "Manual", "keepHistory": false}
    ]})");
  const Ref<Settings> settings = Resolver::GetInstance<ISettingsProvider<Settings>>()->Get();
  // The platform is read on each call, so the same settings object can be asked for several
  // platforms.
  const auto storeOn = [&](RuntimePlatform platform) {
    Device::facts().platform = platform;
    return settings->GetPlatformConfiguration().storeType;
  };
  EXPECT_EQ(storeOn(RuntimePlatform::Android), KeyValueStoreType::AndroidBackup);
  // Switch isn't in the list and falls back to the platform's preferences.
  EXPECT_EQ(storeOn(RuntimePlatform::Switch), KeyValueStoreType::PlatformPreferences);
  EXPECT_EQ(storeOn(RuntimePlatform::Linux), KeyValueStoreType::Manual);

  // The last call above left the platform at Linux. So this login has the type Manual, needs the
  // store that is set below, and keeps no history.
  const auto login = Resolver::GetInstance<VantorLogin>();
  const auto store = std::make_shared<Storage::KeyValueStore::PlayerPrefsKeyValueStore>("Own", true);
  login->SetKeyValueStore(store);
  Answer("/auth/login/guest", {.body = R"({"userId": "7", "guestToken": "t"})"});
  EXPECT_EQ(resultOf(login->Login("vantor")), LoginResultState::Success);
  EXPECT_TRUE(store->Exists("com.zelt.tessarin-Test-VantorLoginData"));
  EXPECT_TRUE(login->GetLoginData().SortedHistory.empty());
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
