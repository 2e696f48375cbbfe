/*
 * Holds one Consent object for each id and feeds it from two sources: the content documents give
 * the definitions, and the backend gives the answers. BuildConsents() reads the definitions at the
 * first access and again after a content update, while FetchAll() and SetMultiple() pass the
 * backend's answers on through ApplyStates(). Reset() drops everything, so the next access builds
 * anew from the content.
 */
#include "framework/Vantor/Consent/VantorConsent.h"

#include "framework/Vantor/API/Consent.h"
#include "framework/Vantor/Consent/ConsentLocks.h"

namespace Aldoran::Vantor::Consent {

void VantorConsent::Initialize(std::shared_ptr<Core::VantorCore> core,
                               std::shared_ptr<Content::VantorContent> content,
                               std::shared_ptr<Login::VantorLogin> login,
                               std::shared_ptr<Time::VantorTime> time) {
  if (_state == State::Disposed) CheckValidity();
  if (_state == State::Initialized) throw StateError("VantorConsent already initialized");
  _core = std::move(core);
  _content = std::move(content);
  _login = std::move(login);
  _time = std::move(time);
  _requests.emplace(_core);
  _content->OnUpdated.add(this, &VantorConsent::HandleContentUpdated);
  if (_login) _login->OnLoggedOut.add(this, &VantorConsent::HandleLoggedOut);
  _state = State::Initialized;
}

void VantorConsent::Dispose() {
  // Marks the object as disposed even when it was never initialized. Then, and at a second call,
  // there are no subscriptions to remove.
  if (std::exchange(_state, State::Disposed) != State::Initialized) return;
  _content->OnUpdated.remove(this);
  if (_login) _login->OnLoggedOut.remove(this);
  Reset();
}

void VantorConsent::CheckValidity() const {
  if (_state == State::Uninitialized) throw StateError("VantorConsent is uninitialized");
  if (_state == State::Disposed) throw StateError("VantorConsent is disposed");
}

void VantorConsent::Reset() {
  if (_requests) _requests->AbortAll();
  // The map is emptied before the first Dispose(), so code that runs during the loop finds no
  // disposed entries in it.
  for (const auto& [id, consent] : std::exchange(_consents, {})) consent->Dispose();
  _definedConsents.clear();
  _isBuilt = false;
}

void VantorConsent::HandleLoggedOut(const Text&) { Reset(); }

void VantorConsent::HandleContentUpdated(Content::UpdateType, const Content::VantorContent::OptionalVersion&,
                                         const Content::VantorContent::OptionalVersion&) {
  // Without an earlier build there is nothing to refresh, as the first access reads the new
  // content. The rebuild comes before the event so that listeners get the new definitions.
  if (_isBuilt) BuildConsents();
  OnConsentDefinitionsChanged.callAll();
}

void VantorConsent::BuildConsents() {
  // Set before the reading, so a missing document isn't looked for again at each access. The next
  // content update or Reset() leads to another try.
  _isBuilt = true;
  const auto* definitions = _content->TryGetConsents<ConsentDefinition>();
  if (!definitions) return;
  // Consents that the new content no longer has stay cached but lose their definition. With
  // "terms" and "ads" cached and just "terms" defined now, both remain in _consents, and
  // _definedConsents holds "terms" alone.
  for (const auto& [id, consent] : _consents) consent->SetDefinition(std::nullopt);
  _definedConsents.clear();
  for (const ConsentDefinition& definition : *definitions) {
    const ConsentPointer& consent = GetOrAddConsent(definition.id);
    consent->SetDefinition(definition);
    _definedConsents.push_back(consent);
  }
}

VantorConsent::ConsentPointer& VantorConsent::GetOrAddConsent(const Text& id) {
  ConsentPointer& consent = _consents[id];
  if (!consent) consent = std::make_shared<Consent>(_core, _time);
  return consent;
}

const Map<VantorConsent::ConsentPointer>& VantorConsent::GetCachedConsents() {
  if (!_isBuilt) BuildConsents();
  return _consents;
}

std::vector<VantorConsent::ConsentPointer> VantorConsent::GetConsents(bool onlyAttentionNeeded) {
  CheckValidity();
  if (!_isBuilt) BuildConsents();
  std::vector<ConsentPointer> consents = _definedConsents;
  if (onlyAttentionNeeded)
    std::erase_if(consents, [](const auto& consent) { return consent->IsAttentionNeeded() != true; });
  return consents;
}

VantorConsent::ConsentPointer VantorConsent::GetConsent(const Text& id) {
  CheckValidity();
  if (!_isBuilt) BuildConsents();
  const ConsentPointer* consent = _consents.find(id);
  return consent && (*consent)->IsValid() ? *consent : nullptr;
}

Task<FetchResult> VantorConsent::FetchAll(bool onlyAttentionNeeded) {
  CheckValidity();
  const auto request = _requests->Create<API::Consent::FindAllConsent>(ConsentLocks::ForAll());
  request->data.query.onlyAttentionNeeded = onlyAttentionNeeded;
  const FetchResult result = co_await Core::SendFor<FetchResult>(request, FetchError::InvalidResponse);
  if (!result.success) co_return result;
  const auto& consents = request->GetSuccess()->consentList;
  // An absent list is a failure, whereas an empty one is a success that changes no answer.
  if (!consents.present()) co_return FetchResult::CreateFailure(FetchError::InvalidResponse);
  ApplyStates(consents);
  co_return result;
}

Task<SetResult> VantorConsent::SetMultiple(Map<bool> answers) {
  CheckValidity();
  API::Models::ConsentUpdateMultiplePayload payload;
  for (const auto& [id, accept] : answers) {
    const ConsentPointer consent = GetConsent(id);
    if (!consent) co_return SetResult::CreateFailure(SetError::ConsentDisabled);
    // No value means that the backend has to be asked. If "terms" gives no value and "ads" gives a
    // success, the payload holds just "terms". A failure ends the call before anything is sent.
    const auto result = consent->GetResultWithoutRequest(accept);
    if (result && !result->success) co_return *result;
    if (!result) payload.list.push_back({id, accept});
  }
  if (payload.list.empty()) co_return SetResult::CreateSuccess();

  const auto request = _requests->Create<API::Consent::UpdateMultipleConsent>(ConsentLocks::ForAll());
  request->data.body = std::move(payload);
  const SetResult result = co_await Core::SendFor<SetResult>(request, SetError::InvalidResponse);
  if (!result.success) co_return result;
  const auto& [updatedIds, failures, updatedConsents] = *request->GetSuccess();
  if (!updatedConsents.present()) co_return SetResult::CreateFailure(SetError::InvalidResponse);
  // Must come before the look at the failures, because the accepted answers count even when the
  // result is a failure.
  ApplyStates(updatedConsents);
  if (!failures.empty())
    co_return SetResult::CreateFailure(Core::VantorResult::FailureReasonType::VantorError);
  co_return result;
}

}  // namespace Aldoran::Vantor::Consent
