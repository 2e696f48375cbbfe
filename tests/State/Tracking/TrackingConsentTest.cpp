/*
 * Checks the player's own consent to tracking and the permission given by the phone. The consent
 * is on by default, is stored in the preferences when it is set, and is read from there by a new
 * manager. The phone's permission is announced once in each run of the loop, however it is asked
 * for.
 */
#include "State/Tracking/AdTrackingConsent.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

// Being Tracked lets the fixture itself own the listeners that the tests add.
class TrackingConsentTest : public LoopTest, public Tracked {};

TEST_F(TrackingConsentTest, TrackingIsOnUntilThePlayerForbidsIt) {
  TrackingConsentManager consent;
  std::vector<bool> changes;
  consent.OnTrackingEnabledChanged.add(this, [&](bool isEnabled) { changes.push_back(isEnabled); });
  EXPECT_TRUE(consent.IsTrackingEnabled() && consent.IsAllowed());
  // Asking for the consent stores nothing, so the default can still be told from a choice of the
  // player.
  EXPECT_FALSE(Device::preferences().has("tracking_consent"));

  consent.SetTrackingEnabled(false);
  // The same value again raises no event, so only one change is recorded.
  consent.SetTrackingEnabled(false);
  EXPECT_EQ(changes, std::vector{false});
  // The fallback of -1 differs from the stored 0, so a preference that was never written would
  // fail here.
  EXPECT_EQ(Device::preferences().getInt("tracking_consent", -1), 0);
  EXPECT_FALSE(consent.IsAllowed());

  // A new manager reads the stored value, and a 2 counts as not enabled.
  Device::preferences().setInt("tracking_consent", 2);
  EXPECT_FALSE(TrackingConsentManager().IsTrackingEnabled());
}

TEST_F(TrackingConsentTest, ThePhonesPermissionIsToldOnceInEachRun) {
  for (int run = 0; run < 2; ++run) {
    int changes = 0;
    // The listener refers to the count of this pass, so it must not be called in a later one.
    AdTrackingConsent::OnAuthorizationStatusChanged->add(this, [&](TrackingConsentStatus) { ++changes; });
    EXPECT_EQ(AdTrackingConsent::GetAuthorizationStatus(), TrackingConsentStatus::Authorized);
    EXPECT_EQ(AdTrackingConsent::RequestAuthorizationAsync().result(), TrackingConsentStatus::Authorized);
    EXPECT_EQ(changes, 1);
    // Ends the run. The second pass again counts exactly one change, so what was already told
    // isn't remembered over the reset.
    Loop::reset();
  }
}

}  // namespace
}  // namespace Tessarin
