/*
 * Follows the wallet through fetching, converting, refilling, new content, logout and disposal,
 * against a local backend that can be told to refuse the next request of a kind. Calls that reach
 * the backend return tasks; a test looks at the state between the call and resultOf to see what
 * the player sees meanwhile. A balance therefore has several values: the foreseen one moves at
 * once, the synched one with the answer. The expected numbers derive from the currencies that the
 * base class publishes.
 */
#include "framework/Vantor/Wallet/VantorWallet.h"

#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/API/Wallet.h"
#include "framework/Vantor/Economy/EconomyLocks.h"
#include "framework/Vantor/Wallet/WalletTest.h"

namespace Aldoran::Vantor::Wallet {
namespace {

using enum ConversionError;
using VantorWalletTest = WalletTest;

TEST_F(VantorWalletTest, ConvertsWhileThePlayerSeesTheNewBalance) {
  EXPECT_TRUE(resultOf(wallet->FetchAllCurrencies()).success);
  const auto gems = wallet->GetCurrency("gems"), gold = wallet->GetCurrency("gold");

  // Not awaited yet: the 10 gems have left the foreseen balance, while the synched one is still
  // 50. At a rate of 25 the answer brings 250 gold, so 500 becomes 750.
  const Task<ConversionResult> conversion = wallet->Convert("gems", "gold", 10);
  EXPECT_EQ(gems->GetBalance().GetForeseen(), 40);
  EXPECT_EQ(gems->GetBalance().GetSynched(), 50);
  EXPECT_TRUE(gold->GetStatus().isConverting);
  EXPECT_TRUE(resultOf(conversion).success);
  EXPECT_EQ(gems->GetBalance().ToString(), "40 (Foreseen 40, Acknowl. 40, L. Fetc. 40)");
  EXPECT_EQ(gold->GetBalance().GetForeseen(), 750);
  // Compares the whole status, so this also shows that isConverting is off again.
  EXPECT_EQ(gold->GetStatus(), Currency::Status{.isFetched = true});

  const std::size_t requests = server.requests().size();
  // 40 gems are left, so 41 are too many. "shells" has a rate but is disabled, "dust" is in no
  // content, and "gold" has no conversions at all. An amount of 0 succeeds without doing anything.
  const struct {
    const char *origin, *target;
    std::int32_t amount;
    std::optional<ConversionError> error;
  } cases[] = {
      {"gems", "gold", 0, {}},
      {"gems", "gold", -5, InvalidAmount},
      {"gems", "gold", 41, InsufficientBalance},
      {"gems", "shells", 1, InvalidCurrency},
      {"gems", "dust", 1, InvalidCurrency},
      {"gold", "gems", 1, InvalidConversion},
  };
  for (const auto& [origin, target, amount, error] : cases) {
    const ConversionResult result = resultOf(wallet->Convert(origin, target, amount));
    EXPECT_EQ(result.error, error);
    EXPECT_EQ(result.success, !error);
  }
  EXPECT_EQ(server.requests().size(), requests) << "none of these is a matter for the backend";
}

TEST_F(VantorWalletTest, ARefusedConversionGivesTheAmountBack) {
  resultOf(wallet->FetchAllCurrencies());
  // With 404 only the message tells a missing currency from a missing rate. Without a known
  // message, or with status 500 whatever its message, the conversion fails with no particular
  // error.
  const struct {
    int status;
    const char* message;
    std::optional<ConversionError> error;
  } cases[] = {
      {409, "", InsufficientBalance},
      {404, "Currency not found: gold", InvalidCurrency},
      {404, "Conversion data not found", InvalidConversion},
      {404, "", {}},
      {500, "Currency not found", {}},
  };
  for (const auto& [status, message, error] : cases) {
    backend.refuseNext<API::Wallet::ConvertFundsV2>({status, {"", "", message}});
    const ConversionResult result = resultOf(wallet->Convert("gems", "gold", 10));
    EXPECT_FALSE(result.success);
    EXPECT_EQ(result.error, error);
    // The 10 foreseen gems return after every refusal, known or not; otherwise the later cases
    // would start from less than 50.
    EXPECT_EQ(wallet->GetCurrency("gems")->GetBalance().GetForeseen(), 50);
  }
}

TEST_F(VantorWalletTest, AFailedFetchShowsOnlyUntilTheFirstOne) {
  const auto gold = wallet->GetCurrency("gold");
  backend.refuseNext<API::Wallet::GetAccount>({500, {}});
  EXPECT_FALSE(resultOf(gold->Fetch()).success);
  EXPECT_EQ(gold->GetStatus(), Currency::Status{.hasFetchFailed = true});
  EXPECT_TRUE(resultOf(gold->Fetch()).success);
  // Fetching all currencies uses another endpoint than fetching one, so the refusal must name this
  // one. As gold has been fetched by now, the failure leaves its status as it was.
  backend.refuseNext<API::Wallet::GetActiveAccounts>({500, {}});
  EXPECT_FALSE(resultOf(wallet->FetchAllCurrencies()).success);
  EXPECT_EQ(gold->GetStatus(), Currency::Status{.isFetched = true});
  EXPECT_EQ(resultOf(wallet->GetCurrency("shells")->Fetch()).error, FetchError::CurrencyDisabled);
}

TEST_F(VantorWalletTest, ForgetsThePlayerAfterTheLogout) {
  resultOf(wallet->FetchAllCurrencies());
  const auto gold = wallet->GetCurrency("gold");
  // Both tasks are under way at the logout and end differently: the conversion throws, while the
  // fetch returns a result with the reason Aborted.
  const Task<ConversionResult> conversion = wallet->Convert("gems", "gold", 10);
  const Task<FetchResult> fetch = wallet->FetchAllCurrencies();
  login->OnLoggedOut(login->GetUserId());  // before any answer can come
  EXPECT_THROW(resultOf(conversion), StateError);
  EXPECT_EQ(resultOf(fetch).failureReason, Core::VantorResult::FailureReasonType::Aborted);
  // The next player gets new currency objects; a pointer kept from before doesn't show the new
  // player's state.
  EXPECT_NE(wallet->GetCurrency("gold"), gold);
  EXPECT_FALSE(wallet->GetCurrency("gold")->GetBalance().IsFetched());
}

TEST_F(VantorWalletTest, FollowsTheContent) {
  resultOf(wallet->FetchAllCurrencies());
  const auto gold = wallet->GetCurrency("gold"), gems = wallet->GetCurrency("gems");
  int changes = 0;
  wallet->OnAvailableCurrenciesChanged.add(wallet.get(), [&] { ++changes; });
  // Drops "gold", adds "dust" and changes the initial balance of "gems".
  Publish("1.0.0.2-1", {{"currency", R"([{"id": "dust"}, {"id": "gems", "initialBalance": 7}])"}});
  resultOf(content->Update({.useContentPatches = false}));
  EXPECT_EQ(changes, 1);
  // Gems come first although the new content lists "dust" before them.
  EXPECT_EQ(wallet->GetAllCurrencies(true), (std::vector{gems, wallet->GetCurrency("dust")}));
  // A currency that has left the content keeps its object and its last definition, hence still
  // 500, but is disabled.
  EXPECT_EQ(wallet->GetCurrency("gold"), gold);
  EXPECT_FALSE(gold->IsEnabled());
  EXPECT_EQ(gold->GetInitialBalance(), 500);
  EXPECT_EQ(gems->GetInitialBalance(), 7);
  // The new initial balance doesn't touch a balance that was already fetched.
  EXPECT_EQ(gems->GetBalance().GetSynched(), 50);

  // The list holds only the disabled gold, whose 3 is ignored. For currencies it doesn't name,
  // gems keep the fetched 50 rather than fall to the new initial 7, and "dust", not fetched
  // before, starts at 0.
  wallet->ApplyFetchedCurrencyStates(List<API::Models::WalletAccount>{{.balance = 3, .currency = "gold"}},
                                     true);
  EXPECT_EQ(gold->GetBalance().GetSynched(), 500);
  EXPECT_EQ(gems->GetBalance().GetSynched(), 50);
  EXPECT_EQ(wallet->GetCurrency("dust")->GetBalance().GetSynched(), 0) << "the list was complete";
}

TEST_F(VantorWalletTest, RefillsAsTheBackendDoes) {
  resultOf(wallet->FetchAllCurrencies());
  const auto energy = wallet->GetCurrency("energy");
  // At the maximum of 10 no refill is due; spending 4 below starts the period.
  EXPECT_FALSE(energy->GetRefillable()->GetNextRefillTimestamp());
  resultOf(wallet->Convert("energy", "gold", 4));
  EXPECT_EQ(energy->GetBalance().GetSynched(), 6);

  // 250 seconds are two full periods of 100, so 6 becomes 8, and the next refill is 50 seconds
  // away. The tolerance of 10 allows for the time the test itself takes.
  time->SetTimeTravelOffset(250);
  ask<API::Utils::Now>();
  frames();
  EXPECT_EQ(energy->GetBalance().GetSynched(), 8);
  const auto next = energy->GetRefillable()->GetNextRefillTimestamp();
  EXPECT_NEAR(static_cast<double>(*next), time->GetEstimatedTimestamp() + 50, 10);
  // The backend's own reckoning must give the same balance and the same next refill as the
  // wallet's.
  EXPECT_TRUE(resultOf(energy->Fetch()).success);
  EXPECT_EQ(energy->GetBalance().GetSynched(), 8);
  EXPECT_EQ(energy->GetRefillable()->GetNextRefillTimestamp(), next);
}

TEST_F(VantorWalletTest, LeavesNothingBehind) {
  // Builds a new request each time, because its locks show whether the wallet still has its say in
  // requests made by the core, which outlives the session.
  const auto isLocked = [&] {
    const auto request = core->CreateRequest<API::Wallet::GetActiveAccounts>();
    return request->GetLocks().Has(Economy::WalletLocks::AnyOverrides()[0]);
  };
  EXPECT_TRUE(isLocked());
  session->Dispose();
  EXPECT_FALSE(isLocked());
  EXPECT_THROW(wallet->GetCurrency("gold"), StateError);
  // A handler left here would still be called for a wallet that is disposed.
  EXPECT_EQ(login->OnLoggedOut.size(), 0);
}

TEST_F(VantorWalletTest, ACurrencyConvertsInBothDirections) {
  const auto gold = wallet->GetCurrency("gold");
  EXPECT_EQ(gold->TryGetConversionFrom("gems", 2), 50);
  // Rounds up: 1 gem gives only 25 gold, so 26 gold take 2 gems.
  EXPECT_EQ(gold->TryGetAmountForConversionFrom("gems", 26), 2);
  EXPECT_EQ(gold->TryGetConversionTo("gems", 25), std::nullopt);
  EXPECT_EQ(gold->TryGetConversionFrom("dust", 1), std::nullopt);
  // Works without a fetch beforehand: 2 gems add 50 to the initial 500.
  EXPECT_TRUE(resultOf(gold->ConvertFrom("gems", 2)).success);
  EXPECT_EQ(gold->GetBalance().GetSynched(), 550);
}

TEST_F(VantorWalletTest, AFetchedStateTakesInWhatWasForeseen) {
  const auto gold = wallet->GetCurrency("gold");
  RawCurrencyState state;
  state.balance = 10;
  state.tier = 2;
  gold->ApplyFetchedState(state);
  gold->ForeseeRemove(3, true);
  gold->ForeseeTierRemove(1, true);
  state.balance = 7;
  state.tier = 1;
  // The last two arguments say how much of the foreseen removal this state already contains. The
  // fetched 7 is 10 - 3, so the 3 must not be subtracted again, and adding 5 gives 12. The tier
  // stays at 1 for the same reason.
  gold->ApplyFetchedState(state, 3, 1);
  gold->Add(5, true);
  EXPECT_EQ(gold->GetBalance().ToString(), "12 (Foreseen 12, Acknowl. 7, L. Fetc. 7)");
  EXPECT_EQ(gold->GetTierIndex().GetForeseen(), 1);
}

TEST_F(VantorWalletTest, WhoHearsOfANewTierFindsItsMaximum) {
  resultOf(wallet->FetchAllCurrencies());
  const auto energy = wallet->GetCurrency("energy");
  EXPECT_EQ(energy->GetRefillable()->GetMaxAmount(), 10);
  std::optional<std::int32_t> maximum;
  const Tracked listener;
  // The maximum is read inside the handler, since a check after AddTier would miss a refill that
  // changes only after the listeners were told.
  energy->GetTierIndex().OnForeseenValueUpdated.add(
      &listener, [&](auto&&...) { maximum = energy->GetRefillable()->GetMaxAmount(); });
  energy->AddTier(1, false);
  EXPECT_EQ(maximum, 20);
}

}  // namespace
}  // namespace Aldoran::Vantor::Wallet
