#pragma once

namespace Aldoran::Vantor::API::Models {

// A version of a consent text.
struct ConsentVersion {
  Text label;
  std::int64_t entryDate = 0;
};

// The player's answer to one consent, with its latest version.
struct PlayerConsentWithoutUser {
  Text consentId;
  bool isGiven = false;
  std::int64_t updatedDate = 0;
  std::optional<bool> attentionNeeded;
  Shared<ConsentVersion> latestVersion;
};

// All consents of the player.
struct PlayerConsentList {
  Text userId;
  List<PlayerConsentWithoutUser> consentList;
};

// The player's answer to one consent.
struct PlayerConsent {
  Text consentId;
  bool isGiven = false;
  std::int64_t updatedDate = 0;
  Text timestampConsentId;
  Text version;
  Text userId;
};

// Gives or withdraws one consent.
struct ConsentUpdatePayload {
  bool isGiven = false;
};

// One consent to give or withdraw.
struct ConsentUpdateMultiplePayloadItem {
  Text consentId;
  bool isGiven = false;
};

// Gives or withdraws several consents at once.
struct ConsentUpdateMultiplePayload {
  List<ConsentUpdateMultiplePayloadItem> list;
};

// A consent that was not updated.
struct ConsentUpdateMultiplePayloadFailureResponse {
  Text id;
  std::int64_t code = 0;
};

struct ConsentUpdateMultiplePayloadResponse {
  List<Text> success;  // Ids of the consents updated.
  List<ConsentUpdateMultiplePayloadFailureResponse> failure;
  List<PlayerConsent> updatedConsents;
};

// The player's answer to one consent, second form.
struct PlayerConsentV2 {
  Text consentId;
  bool isGiven = false;
  std::int64_t updatedDate = 0;
  std::optional<bool> attentionNeeded;
  Shared<ConsentVersion> latestVersion;
  Text userId;
};

}  // namespace Aldoran::Vantor::API::Models
