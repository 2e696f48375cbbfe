/*
 * Keeps one currency object for each currency of the content and feeds it with what the backend
 * sends. The objects are created on first use, updated in place when the content changes, and
 * dropped at logout or disposal. Fetches and conversions are coroutines that mark the currencies
 * as busy while they wait and then pass the answer on to them. Between answers, the update
 * callback lets the currencies predict their refills. Initialize() must come before everything
 * else, and a disposed wallet can't be initialized again.
 */
#include "framework/Vantor/Wallet/VantorWallet.h"

#include "engine/text/Unicode.h"
#include "framework/Vantor/API/Wallet.h"
#include "framework/Vantor/Economy/EconomyLocks.h"

namespace Aldoran::Vantor::Wallet {

using Economy::WalletLocks;

void VantorWallet::Initialize(std::shared_ptr<Core::VantorCore> core,
                              std::shared_ptr<Content::VantorContent> content,
                              std::shared_ptr<Login::VantorLogin> login,
                              std::shared_ptr<Time::VantorTime> time,
                              std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                              const Settings& settings) {
  // For a disposed wallet this call throws, so the code below only runs for a fresh one.
  if (_state == State::Disposed) EnsureValidity();
  if (_state == State::Initialized) throw StateError("VantorWallet already initialized");
  _core = std::move(core);
  _content = std::move(content);
  _login = std::move(login);
  _time = std::move(time);
  _lifecycleDispatcher = std::move(lifecycleDispatcher);
  _requests.emplace(_core);
  _autoPredictRefills = settings.AutoPredictRefills();

  _core->RegisterLocks<API::Wallet::GetActiveAccounts>(WalletLocks::AnyOverrides());
  _content->OnUpdated.add(this, &VantorWallet::HandleContentUpdated);
  if (_login) _login->OnLoggedOut.add(this, &VantorWallet::HandleLoggedOut);
  if (_lifecycleDispatcher) _lifecycleDispatcher->Register<IUpdateListener>(this);
  _state = State::Initialized;
}

void VantorWallet::Dispose() {
  // Setting the state first makes a second call do nothing. A wallet that was never initialized
  // has no subscriptions to remove, but it too counts as disposed from now on.
  if (std::exchange(_state, State::Disposed) != State::Initialized) return;
  _core->UnregisterLocks<API::Wallet::GetActiveAccounts>(WalletLocks::AnyOverrides());
  _content->OnUpdated.remove(this);
  if (_login) _login->OnLoggedOut.remove(this);
  if (_lifecycleDispatcher) _lifecycleDispatcher->Unregister<IUpdateListener>(this);
  Reset();
}

void VantorWallet::EnsureValidity() const {
  if (_state == State::Uninitialized) throw StateError("VantorWallet is uninitialized");
  if (_state == State::Disposed) throw StateError("VantorWallet is disposed");
}

void VantorWallet::Reset() {
  _requests->AbortAll();
  _isLoaded = false;
  // The map is emptied before the first currency is disposed, so code that runs during the
  // disposal doesn't find the old currencies in it. With _isLoaded false, the next access creates
  // new ones.
  for (const auto& [id, currency] : std::exchange(_currencies, {})) currency->Dispose();
}

void VantorWallet::HandleLoggedOut(const Text&) { Reset(); }

void VantorWallet::HandleContentUpdated(Content::UpdateType, const Content::VantorContent::OptionalVersion&,
                                        const Content::VantorContent::OptionalVersion&) {
  // Before the first load there is nothing to update, as the currencies will be built from the new
  // content when they are needed.
  if (_isLoaded) LoadCurrencies();
  OnAvailableCurrenciesChanged.callAll();
}

bool VantorWallet::Load() {
  EnsureValidity();
  return _isLoaded || LoadCurrencies();
}

bool VantorWallet::LoadCurrencies() {
  _isLoaded = true;
  const auto* definitions = _content->TryGetCurrencies<Currency::Definition>();
  if (!definitions) return false;
  // This starts with all known currencies, and the loop strikes out those that are still defined.
  // With gold and gems known and only gold defined, gems remains.
  Map<CurrencyPointer> withdrawn = _currencies;
  for (const Currency::Definition& definition : *definitions) {
    withdrawn.erase(definition.id);
    // The lookup adds an empty entry for a new id, which the else branch fills. A known currency
    // keeps its object, so pointers and listeners that the game holds stay connected to it.
    if (CurrencyPointer& currency = _currencies[definition.id])
      currency->SetDefinition(&definition);
    else
      currency = std::make_shared<Currency>(*this, _core, _time, definition);
  }
  // Withdrawn currencies stay in _currencies without a definition, and a later version of the
  // content can give them one again.
  for (const auto& [id, currency] : withdrawn) currency->SetDefinition(nullptr);
  return true;
}

VantorWallet::CurrencyPointer VantorWallet::GetCurrency(std::string_view id) {
  if (isBlank(id)) return nullptr;
  // The result isn't checked: when the content can't be read, the lookup just finds no new
  // currencies.
  Load();
  const CurrencyPointer* currency = _currencies.find(id);
  return currency ? *currency : nullptr;
}

std::vector<VantorWallet::CurrencyPointer> VantorWallet::GetAllCurrencies(std::optional<bool> enabled) {
  Load();
  std::vector<CurrencyPointer> currencies;
  for (const auto& [id, currency] : _currencies)
    if (!enabled || currency->IsEnabled() == *enabled) currencies.push_back(currency);
  return currencies;
}

void VantorWallet::ApplyFetchedCurrencyStates(const std::vector<RawCurrencyState>& states,
                                              bool isListComplete) {
  EnsureValidity();
  // Entries for currencies that are unknown or disabled are skipped and don't fail the rest of the
  // list.
  for (const RawCurrencyState& state : states)
    if (const CurrencyPointer currency = GetCurrency(state.id); currency && currency->IsEnabled())
      currency->ApplyFetchedState(state);
  if (!isListComplete) return;
  for (const CurrencyPointer& currency : GetAllCurrencies(true))
    if (!currency->GetBalance().IsFetched()) currency->ApplyFetchedState({});
}

void VantorWallet::OnUpdate(float) {
  if (!_autoPredictRefills) return;
  // A listener to a balance may end the session.
  for (std::size_t i = 0; i < _currencies.size(); ++i) {
    // The copied pointer keeps the currency alive if a listener triggers Reset() during the call.
    // The loop compares its index with the current size each time, so it ends when the map has
    // been emptied.
    const CurrencyPointer currency = _currencies.begin()[i].value;
    currency->UpdateRefillPrediction();
  }
}

Task<FetchResult> VantorWallet::FetchAllCurrencies() {
  const std::vector<CurrencyPointer> currencies = GetAllCurrencies(true);
  // With no enabled currency there is nothing to ask for, so this succeeds without a request.
  if (currencies.empty()) co_return FetchResult::CreateSuccess();

  const auto request = _requests->Create<API::Wallet::GetActiveAccounts>({});  // its locks: see Initialize()
  // The counter goes up before the wait, and the exit handler brings it down again on every way
  // out, including an exception. The local list keeps the currencies alive until then, even after
  // a logout.
  for (const CurrencyPointer& currency : currencies) currency->CountFetches(1);
  const OnExit end{[&] {
    for (const CurrencyPointer& currency : currencies) currency->CountFetches(-1);
  }};
  const FetchResult result = co_await Core::SendFor<FetchResult>(request, FetchError::InvalidResponse);
  if (!result.success) co_return result;
  const auto& accounts = request->GetSuccess()->list;
  if (!accounts.present()) co_return FetchResult::CreateFailure(FetchError::InvalidResponse);
  ApplyFetchedCurrencyStates(accounts, true);
  co_return result;
}

// Translates a refusal of the backend into an error of the wallet. Any other result is returned unchanged.
static ConversionResult Interpret(const ConversionResult& result, const Network::Request& request) {
  using enum ConversionError;
  if (request.GetFailureReason() != Network::FailureReason::HttpError) return result;
  const auto status = request.GetOperation()->GetResponseCode();
  const API::Models::Error* answer = result.vantorError ? &*result.vantorError : nullptr;
  const auto says = [&](std::string_view text) {
    return answer && answer->message.view().find(text) != std::string_view::npos;
  };
  // Status 409 is enough by itself, but 404 can mean a missing currency or a missing rate, so
  // there the message decides. A 404 with any other text falls through to the unchanged result.
  if (status == 409) return ConversionResult::CreateFailure(InsufficientBalance, answer);
  if (status == 404 && says("Currency not found"))
    return ConversionResult::CreateFailure(InvalidCurrency, answer);
  if (status == 404 && says("Conversion data not found"))
    return ConversionResult::CreateFailure(InvalidConversion, answer);
  return result;
}

// The ids are taken by value because the coroutine still needs them after the caller has moved on.
Task<ConversionResult> VantorWallet::Convert(Text originCurrencyId, Text targetCurrencyId,
                                             std::int32_t originAmount) {
  using enum ConversionError;
  const CurrencyPointer origin = GetCurrency(originCurrencyId), target = GetCurrency(targetCurrencyId);
  if (!origin || !target || !origin->IsEnabled() || !target->IsEnabled())
    co_return ConversionResult::CreateFailure(InvalidCurrency);
  if (!origin->TryGetConversionRateTo(targetCurrencyId))
    co_return ConversionResult::CreateFailure(InvalidConversion);
  // Zero is checked after the currencies and the rate, so converting nothing still reports an
  // unknown currency or a missing rate. Otherwise it succeeds without a request.
  if (originAmount == 0) co_return ConversionResult::CreateSuccess();
  if (originAmount < 0) co_return ConversionResult::CreateFailure(InvalidAmount);
  // Only a clear false stops the conversion here. In any other case the backend decides.
  if (origin->GetBalance().IsSufficient(originAmount) == false)
    co_return ConversionResult::CreateFailure(InsufficientBalance);

  const auto request =
      _requests->Create<API::Wallet::ConvertFundsV2>(WalletLocks::SpecificOverride(originCurrencyId));
  // The request takes the lock of the target as well as that of the origin, since its answer
  // replaces both balances.
  request->RegisterLocks(WalletLocks::SpecificOverride(targetCurrencyId));
  request->data.body = API::Models::WalletConvertBody{originCurrencyId, originAmount, targetCurrencyId};
  // This is the part of the foreseen change that must still be taken back. The exit handler reads
  // it by reference when the coroutine ends, not when the handler is created.
  std::int32_t foreseen = originAmount;
  origin->CountConversions(1);
  target->CountConversions(1);
  origin->ApplyDeltas({.foresee = -foreseen});
  const OnExit end{[&] {
    origin->_balance.ApplyDeltas({.foresee = foreseen});
    origin->CountConversions(-1);
    target->CountConversions(-1);
  }};
  const ConversionResult result = co_await Core::SendFor<ConversionResult>(request, InvalidResponse);
  // A logout during the wait disposes the currencies, so this check comes before the answer is
  // applied to them.
  origin->EnsureValidity();
  if (!result.success) co_return Interpret(result, *request);
  const auto& [originWallet, targetWallet] = *request->GetSuccess();
  // Both wallets must be there before either is applied, so an incomplete answer changes neither
  // currency.
  if (!originWallet || !targetWallet) co_return ConversionResult::CreateFailure(InvalidResponse);
  // Converting 5 foresees -5. A failure leaves the variable at 5, and the exit handler gives the 5
  // back. Here the 5 goes along with the new state and the variable becomes 0, so the handler
  // doesn't give it back a second time.
  origin->ApplyFetchedState(RawCurrencyState(*originWallet), std::exchange(foreseen, 0));
  target->ApplyFetchedState(RawCurrencyState(*targetWallet));
  co_return result;
}

}  // namespace Aldoran::Vantor::Wallet
