#include "player/PhoneDialogs.h"

#include "backend/SocialToken.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/frame/LoopStep.h"
#include "engine/frame/Static.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/AppleAccounts.h"
#include "engine/services/FacebookAccounts.h"
#include "engine/services/GoogleAccounts.h"
#include "engine/services/PhoneDialog.h"
#include "engine/services/PurchaseStore.h"
#include "engine/services/ShareSheet.h"
#include "engine/services/SignInPrompt.h"

namespace player {

using namespace engine;

static void choose(const std::string& company, bool agrees) {
  constexpr const char* person = "person";
  const auto makeToken = [](const char* provider) -> Text {
    return backend::SocialToken{provider, person, Clock::utcNow().addDays(1)}.toText();
  };
  if (company == "Facebook") {
    phone<FacebookAccounts>().choice = {.cancelled = !agrees};
    if (agrees) phone<FacebookAccounts>().choice.accessToken = makeToken("facebook");
  } else if (company == "Google") {
    phone<GoogleAccounts>().choice.reset();
    if (const Text token = makeToken("google"); agrees)
      phone<GoogleAccounts>().choice = {.Id = person, .IdToken = token, .ServerAuthCode = token};
  } else {
    phone<AppleAccounts>().choice.reset();
    if (const Text token = makeToken("apple"); agrees)
      phone<AppleAccounts>().choice = {.IdToken = token, .ServerAuthCode = token};
  }
}

static std::string permissionOf(const std::string& company) { return "phone_signedIn_" + company; }

// Asks only once, because a phone remembers the permission until he signs out there.
static Task<> askPerson(std::string company) {
  const std::string permission = permissionOf(company);
  const bool agrees = Device::preferences().getInt(permission) == 1 ||
                      co_await PhoneDialog::ask("ui/phone/SignInDialog.json", company);
  if (agrees) Device::preferences().setInt(permission, 1);
  choose(company, agrees);
}

// How many of the addresses that the game has opened were shown; none when nobody sees the screen.
static Static<std::optional<std::size_t>> shownAddresses;

static void showOpenedAddresses() {
  std::optional<std::size_t>& shown = *shownAddresses;
  while (shown && *shown < Device::openedAddresses.size())
    forget(PhoneDialog::ask("ui/phone/BrowserDialog.json", Device::openedAddresses[(*shown)++]));
}
static const LoopHook watchAddresses(LoopPlace::ServiceAnswers, &showOpenedAddresses);

void showPhoneDialogs() {
  *shownAddresses = Device::openedAddresses.size();
  phone<PurchaseStore>().dialog = "ui/phone/PurchaseDialog.json";
  phone<ShareSheet>().dialog = "ui/phone/ShareDialog.json";
  phone<AdvertNetwork>().videoDialog = "ui/phone/AdvertDialog.json";
  phone<AdvertNetwork>().offerWallDialog = "ui/phone/OfferWallDialog.json";
  letPersonSignIn();
}

void letPersonSignIn() {
  phone<SignInPrompt>().ask = [](std::string company) { return askPerson(std::move(company)); };
  phone<SignInPrompt>().forget = [](const std::string& company) {
    Device::preferences().remove(permissionOf(company));
  };
}

}  // namespace player
