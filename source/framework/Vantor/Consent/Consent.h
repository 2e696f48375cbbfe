#pragma once
#include "framework/Vantor/API/Models/Definitions.h"
#include "framework/Vantor/Consent/Results.h"
#include "framework/Vantor/Core/ClientRequests.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Aldoran::Vantor::Consent {

using API::Models::ConsentDefinition;
using API::Models::ConsentVersion;

// Something that the player has to agree to, such as the terms of service, with his last answer that the
// backend knows. The text has versions; each is valid from its date until that of the next one.
//
// VantorConsent has all consents. A consent that the game's content no longer defines is not valid: asking
// for its id throws StateError.
class Consent final : public Service {
 public:
  enum class Status { Unknown, NeverSet, Accepted, Refused };

  Consent(std::shared_ptr<Core::VantorCore> core, std::shared_ptr<Time::VantorTime> time)
      : _time(std::move(time)), _requests(std::move(core)) {}

  bool IsValid() const { return _definition.has_value(); }
  const Text& GetId() const { return GetDefinition().id; }
  bool IsRevocable() const { return GetDefinition().isRevocable; }
  const List<ConsentVersion>& GetVersions() const { return _versions; }  // The newest one first.
  const ConsentVersion* GetLatestAvailableVersion() const;  // The version that is valid now, or null.

  Status GetLastStatus() const { return _lastStatus; }
  // The version that the player has answered, or null.
  const ConsentVersion* GetLastStatusChangeVersion() const;

  // Unix seconds of the backend's clock.
  const std::optional<std::int64_t>& GetLastStatusChangeTimestamp() const {
    return _lastStatusChangeTimestamp;
  }
  const std::optional<std::int64_t>& GetLastFetchTimestamp() const { return _lastFetchTimestamp; }

  // Whether the player has to be asked, perhaps again. Nullopt while that isn't known.
  std::optional<bool> IsAttentionNeeded() const;

  Task<FetchResult> Fetch();
  Task<SetResult> Set(bool accept);

 private:
  friend class VantorConsent;

  void SetDefinition(std::optional<ConsentDefinition> definition);
  // A negative timestamp means that the player has never answered.
  void SetState(bool isGiven, std::int64_t timestamp);
  void Dispose();

  const ConsentDefinition& GetDefinition() const;
  const ConsentVersion* GetVersionBefore(double timestamp) const;
  // Returns nullopt when the backend has to be asked.
  std::optional<SetResult> GetResultWithoutRequest(bool accept) const;

  std::shared_ptr<Time::VantorTime> _time;
  Core::ClientRequests _requests;
  std::optional<ConsentDefinition> _definition;
  List<ConsentVersion> _versions;
  Status _lastStatus = Status::Unknown;
  std::optional<std::int64_t> _lastStatusChangeTimestamp;
  std::optional<std::int64_t> _lastFetchTimestamp;
};

}  // namespace Aldoran::Vantor::Consent
