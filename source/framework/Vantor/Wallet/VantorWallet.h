#pragma once
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/Wallet/Currency.h"
#include "framework/Vantor/Wallet/Settings.h"

namespace Aldoran::Vantor::Wallet {

// The player's currencies. The content document "currency" defines them.
//
//   const auto gold = wallet->GetCurrency("gold");
//   gold->GetBalance().OnForeseenValueUpdated.add(this, &Counter::Show);
//   const ConversionResult result = co_await wallet->Convert("gems", "gold", 5);
//
// The answers to the game's own requests update the balances; FetchAllCurrencies() requests all of them.
// After a logout there are new currencies, which know nothing of the player yet.
//
// Containers provide one that is ready to use. Before Initialize() and after Dispose(), its calls throw
// StateError.
class VantorWallet final : public Service, public IUpdateListener, public IDisposable {
 public:
  using CurrencyPointer = std::shared_ptr<Currency>;

  void Initialize(std::shared_ptr<Core::VantorCore> core, std::shared_ptr<Content::VantorContent> content,
                  std::shared_ptr<Login::VantorLogin> login, std::shared_ptr<Time::VantorTime> time,
                  std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher, const Settings& settings);
  void Dispose() override;
  bool IsValid() const { return _state == State::Initialized; }
  const std::shared_ptr<Content::VantorContent>& GetVantorContent() const { return _content; }

  // Creates the currencies. Otherwise that happens when they are first needed. Returns false when their
  // document can't be read.
  bool Load();

  // In the order of the content. Currencies that it no longer defines are disabled.
  std::vector<CurrencyPointer> GetAllCurrencies(std::optional<bool> enabled = {});
  CurrencyPointer GetCurrency(std::string_view id);  // Returns null when there is none.
  Event<> OnAvailableCurrenciesChanged;              // Raised with each new version of the content.

  Task<FetchResult> FetchAllCurrencies();
  Task<ConversionResult> Convert(Text originCurrencyId, Text targetCurrencyId, std::int32_t originAmount);

  // Takes a list of WalletAccount or WalletEntry. When the list is complete, the balance of every other
  // currency becomes 0.
  template <class TPayload>
  void ApplyFetchedCurrencyStates(const List<TPayload>& payloads, bool isListComplete) {
    std::vector<RawCurrencyState> states;
    for (const TPayload& payload : payloads) states.emplace_back(payload);
    ApplyFetchedCurrencyStates(states, isListComplete);
  }
  void ApplyFetchedCurrencyStates(const std::vector<RawCurrencyState>& states, bool isListComplete);

 private:
  enum class State { Uninitialized, Initialized, Disposed };

  void OnUpdate(float deltaTime) override;
  void HandleLoggedOut(const Text& userId);
  void HandleContentUpdated(Content::UpdateType type, const Content::VantorContent::OptionalVersion& from,
                            const Content::VantorContent::OptionalVersion& to);
  void EnsureValidity() const;
  bool LoadCurrencies();
  void Reset();

  State _state = State::Uninitialized;
  std::shared_ptr<Core::VantorCore> _core;
  std::shared_ptr<Content::VantorContent> _content;
  std::shared_ptr<Login::VantorLogin> _login;
  std::shared_ptr<Time::VantorTime> _time;
  std::shared_ptr<ILifecycleDispatcher> _lifecycleDispatcher;
  std::optional<Core::ClientRequests> _requests;
  bool _autoPredictRefills = true;

  bool _isLoaded = false;
  Map<CurrencyPointer> _currencies;
};

}  // namespace Aldoran::Vantor::Wallet
