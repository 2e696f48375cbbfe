/*
 * Keeps one consent's definition, its versions and the player's last known answer. Fetch and Set
 * ask the backend and pass a successful reply to SetState; a failure leaves the old answer in
 * place. Whether the player must be asked follows from comparing the version valid at his answer
 * with the one valid now.
 */
#include "framework/Vantor/Consent/Consent.h"

#include "framework/Vantor/API/Consent.h"
#include "framework/Vantor/Consent/ConsentLocks.h"

namespace Aldoran::Vantor::Consent {

const ConsentDefinition& Consent::GetDefinition() const {
  if (!_definition) throw StateError("Trying to access an invalid consent");
  return *_definition;
}

void Consent::SetDefinition(std::optional<ConsentDefinition> definition) {
  _definition = std::move(definition);
  // Pointers to versions that were handed out earlier end here.
  _versions.clear();
  if (!_definition) return;
  const auto placeOf = [this](const ConsentVersion& version) {
    // Finds the place that keeps the newest first: dates 10, 30, 20 end up as 30, 20, 10. Equal
    // dates keep their order.
    return std::ranges::upper_bound(_versions, version.entryDate, std::greater(), &ConsentVersion::entryDate);
  };
  for (const ConsentVersion& version : _definition->versions) _versions.insert(placeOf(version), version);
}

void Consent::SetState(bool isGiven, std::int64_t timestamp) {
  _lastStatus = timestamp < 0 ? Status::NeverSet : isGiven ? Status::Accepted : Status::Refused;
  _lastStatusChangeTimestamp = timestamp;
  _lastFetchTimestamp = static_cast<std::int64_t>(_time->GetEstimatedTimestamp());
}

const ConsentVersion* Consent::GetVersionBefore(double timestamp) const {
  // The first match is the newest, thanks to the order of _versions. With dates 300, 200 and 100,
  // a timestamp of 250 gives 200, and 100 gives null because the comparison is strict.
  const auto version = std::ranges::find_if(
      _versions, [&](const auto& each) { return static_cast<double>(each.entryDate) < timestamp; });
  return version == _versions.end() ? nullptr : version;
}
const ConsentVersion* Consent::GetLatestAvailableVersion() const {
  return GetVersionBefore(_time->GetEstimatedTimestamp());
}
const ConsentVersion* Consent::GetLastStatusChangeVersion() const {
  return _lastStatusChangeTimestamp ? GetVersionBefore(static_cast<double>(*_lastStatusChangeTimestamp))
                                    : nullptr;
}

std::optional<bool> Consent::IsAttentionNeeded() const {
  if (_lastStatus == Status::Unknown) return std::nullopt;
  // Both pointers lead into _versions, so comparing them compares versions. Someone who accepted
  // the first version is asked again once the second is valid.
  return _lastStatus != Status::Accepted || GetLastStatusChangeVersion() != GetLatestAvailableVersion();
}

Task<FetchResult> Consent::Fetch() {
  // Has to come first, since GetId() throws without a definition.
  if (!IsValid()) co_return FetchResult::CreateFailure(FetchError::ConsentDisabled);
  const auto request = _requests.Create<API::Consent::FindOneConsent>(ConsentLocks::For(GetId()));
  request->data.path.consentId = GetId();
  const FetchResult result = co_await Core::SendFor<FetchResult>(request, FetchError::InvalidResponse);
  if (result.success) SetState(request->GetSuccess()->isGiven, request->GetSuccess()->updatedDate);
  co_return result;
}

Task<SetResult> Consent::Set(bool accept) {
  if (const auto result = GetResultWithoutRequest(accept)) co_return *result;
  const auto request = _requests.Create<API::Consent::UpdateConsent>(ConsentLocks::For(GetId()));
  request->data.path.consentId = GetId();
  request->data.body = API::Models::ConsentUpdatePayload{accept};
  const SetResult result = co_await Core::SendFor<SetResult>(request, SetError::InvalidResponse);
  if (result.success) SetState(request->GetSuccess()->isGiven, request->GetSuccess()->updatedDate);
  co_return result;
}

std::optional<SetResult> Consent::GetResultWithoutRequest(bool accept) const {
  if (!IsValid()) return SetResult::CreateFailure(SetError::ConsentDisabled);
  if (_lastStatus != Status::Accepted) return std::nullopt;
  if (!accept && !IsRevocable()) return SetResult::CreateFailure(SetError::IrrevocableConsent);
  // Accepting again needs a request only if a newer version has become valid since.
  if (accept && IsAttentionNeeded() == false) return SetResult::CreateSuccess();
  return std::nullopt;
}

void Consent::Dispose() {
  SetDefinition(std::nullopt);
  _requests.AbortAll();
}

}  // namespace Aldoran::Vantor::Consent
