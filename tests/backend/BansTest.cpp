/*
 * Bans a guest for an hour and follows what the API answers before, during and after that time.
 * The steps depend on each other: the guest's token is kept so that the test can leave the account
 * and return to it, and the simulated clock lets the hour pass at once.
 */
#include "backend/Bans.h"

#include "engine/device/Clock.h"
#include "framework/HSM/State.h"  // or the linter takes the name in Names.h for a slip of Models::State
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"
#include "support/BackendTest.h"

namespace backend {
namespace {

using API::Players::ConfirmBanMessage;
using API::Players::GetBan;

class BansTest : public BackendTest {};

TEST_F(BansTest, ABanLocksOnePlayerOutUntilItsEnd) {
  Clock::simulate();
  const Models::AuthToken player = *ask<API::Auth::GuestLogin>()->GetSuccess();
  EXPECT_FALSE(ask<GetBan>()->GetSuccess()->isBanned);
  EXPECT_EQ(ask<ConfirmBanMessage>()->GetOperation()->GetResponseCode(), 404);
  backend.ban(player.userId, "cheating", Duration::fromHours(1));

  // A second guest takes over the session, so the next answer shows that the ban holds for one
  // user id.
  ask<API::Auth::GuestLogin>();
  EXPECT_TRUE(ask<API::Me::Me>()->GetSuccess()) << "somebody else";

  EXPECT_TRUE(ask<API::Auth::LoginWithVantor>([&](auto& asked) {
                asked.query.token = player.guestToken;
              })->GetSuccess());
  EXPECT_EQ(ask<API::Me::Me>()->GetOperation()->GetResponseCode(), 403);
  EXPECT_FALSE(ask<GetBan>()->GetSuccess()->banInfo->confirmed);
  ask<ConfirmBanMessage>();
  EXPECT_TRUE(ask<GetBan>()->GetSuccess()->banInfo->confirmed);

  // Exactly the length of the ban is enough, as its end no longer counts as banned.
  Clock::advance(Duration::fromHours(1));
  EXPECT_TRUE(ask<API::Me::Me>()->GetSuccess());
}

}  // namespace
}  // namespace backend
