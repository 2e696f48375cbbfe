#pragma once
#include "framework/Vantor/Consent/Consent.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Consent {

// All consents that the game's content defines, with the player's answers. What the backend knows has to be
// fetched; it is forgotten when the player logs out.
//
//   co_await consents->FetchAll();
//   for (const auto& consent : consents->GetConsents(true)) …           ask the player
//   co_await consents->SetMultiple({{"terms", true}, {"ads", false}});  or consent->Set(true) for one
//
// Containers give a complete one. Before that, and after its end, everything throws StateError.
class VantorConsent final : public Service, public IDisposable {
 public:
  using ConsentPointer = std::shared_ptr<Consent>;

  void Initialize(std::shared_ptr<Core::VantorCore> core, std::shared_ptr<Content::VantorContent> content,
                  std::shared_ptr<Login::VantorLogin> login, std::shared_ptr<Time::VantorTime> time);
  void Dispose() override;
  bool IsValid() const { return _state == State::Initialized; }

  ConsentPointer GetConsent(const Text& id);  // Null when there is none.
  std::vector<ConsentPointer> GetConsents(bool onlyAttentionNeeded = false);
  Event<> OnConsentDefinitionsChanged;  // The game has other content.

  Task<FetchResult> FetchAll(bool onlyAttentionNeeded = false);

  // Sends nothing when one of the answers can't be given. When the backend leaves some out, the others count
  // all the same, and the result is a failure.
  Task<SetResult> SetMultiple(Map<bool> answers);

  // By id, including the consents that only the backend knows.
  const Map<ConsentPointer>& GetCachedConsents();
  // Takes over answers that the backend has told: records with a consentId, isGiven and an updatedDate.
  template <class TAnswers>
  void ApplyStates(const TAnswers& answers) {
    if (!_isBuilt) BuildConsents();
    for (const auto& answer : answers)
      GetOrAddConsent(answer.consentId)->SetState(answer.isGiven, answer.updatedDate);
  }
  void Reset();  // Aborts the requests and forgets all answers, as a logout does.

 private:
  enum class State { Uninitialized, Initialized, Disposed };

  void CheckValidity() const;
  void BuildConsents();
  ConsentPointer& GetOrAddConsent(const Text& id);
  void HandleContentUpdated(Content::UpdateType type,
                            const Content::VantorContent::OptionalVersion& oldVersion,
                            const Content::VantorContent::OptionalVersion& newVersion);
  void HandleLoggedOut(const Text& userId);

  State _state = State::Uninitialized;
  std::shared_ptr<Core::VantorCore> _core;
  std::shared_ptr<Content::VantorContent> _content;
  std::shared_ptr<Login::VantorLogin> _login;
  std::shared_ptr<Time::VantorTime> _time;
  std::optional<Core::ClientRequests> _requests;

  // Built when somebody first asks.
  bool _isBuilt = false;
  Map<ConsentPointer> _consents;  // Also those that only the backend knows.
  std::vector<ConsentPointer> _definedConsents;
};

}  // namespace Aldoran::Vantor::Consent
