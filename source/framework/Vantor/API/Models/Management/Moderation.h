#pragma once
#include "framework/Vantor/API/Models/Moderation.h"

namespace Aldoran::Vantor::API::Models {

// Reports found by a search.
struct FeedbackList {
  List<Feedback> feedback;
};

// An entity and its number of reports.
struct CountResult {
  Text key;
  std::int64_t doc_count = 0;
};

// The most reported entities.
struct FeedbackMostReported {
  List<CountResult> countResult;
};

// Sets the state of reports.
struct FeedbackStatePayload {
  Text id;
  Text state;
};

// Changes one report's comment and state.
struct FeedbackUpdatePayload {
  Text id;
  Text comment;
  Text state;
};

// Changes several reports.
struct FeedbackUpdateList {
  List<FeedbackUpdatePayload> feedback;
};

// One profanity list: its language, allowed and forbidden words.
struct ProfanityData {
  float version = 0;
  Text language;
  List<Text> whitelist;
  List<Text> blacklist;
};

struct ProfanityListsResponse {
  List<ProfanityData> lists;
};

// Profanity lists to store.
struct ProfanityListsBody {
  List<ProfanityData> lists;
};

// A component and language of profanity lists.
struct ProfanityComponent {
  Text componentName;
  Text language;
};

}  // namespace Aldoran::Vantor::API::Models
