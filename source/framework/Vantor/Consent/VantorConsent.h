#pragma once
#include "framework/Vantor/Consent/Consent.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Consent {

// All consents that the game's content defines, with the player's answers. The answers that the backend knows
// have to be fetched. They are forgotten when the player logs out.
//
//   co_await consents->FetchAll();
//   for (const auto& consent : consents->GetConsents(true)) …           ask the player
//   co_await consents->SetMultiple({{"terms", true}, {"ads", false}});  or consent->Set(true) for one
//
// Containers provide one that is ready to use. Before Initialize() and after Dispose(), every call throws
// StateError.
class VantorConsent final : public Service, public IDisposable {
 public:
  using ConsentPointer = std::shared_ptr<Consent>;

  void Initialize(std::shared_ptr<Core::VantorCore> core, std::shared_ptr<Content::VantorContent> content,
                  std::shared_ptr<Login::VantorLogin> login, std::shared_ptr<Time::VantorTime> time);
  void Dispose() override;
  bool IsValid() const { return _state == State::Initialized; }

  ConsentPointer GetConsent(const Text& id);  // Returns null when there is none.
  std::vector<ConsentPointer> GetConsents(bool onlyAttentionNeeded = false);
  Event<> OnConsentDefinitionsChanged;  // Raised when the game has new content.

  Task<FetchResult> FetchAll(bool onlyAttentionNeeded = false);

  // Sends nothing when one of the answers is not possible. When the backend accepts only some answers, these
  // count, but the result is a failure.
  Task<SetResult> SetMultiple(Map<bool> answers);

  // Returns them by id, including those that only the backend knows.
  const Map<ConsentPointer>& GetCachedConsents();
  // Takes over answers that the backend has sent: records with a consentId, isGiven and an updatedDate.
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

  // The consents are built when they are first needed.
  bool _isBuilt = false;
  Map<ConsentPointer> _consents;  // Includes those that only the backend knows.
  std::vector<ConsentPointer> _definedConsents;
};

}  // namespace Aldoran::Vantor::Consent
