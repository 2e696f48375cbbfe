#pragma once

namespace Aldoran::Vantor::Content {

// The version of the content documents, such as "1.4.2.7-1700000000".
struct Version {
  std::string id;              // "1.4.2.7"
  std::int64_t timestamp = 0;  // When it was published.
  std::string fullId;

  // Returns nullopt for a text that isn't a version or can't be a part of a file name.
  static std::optional<Version> TryParse(std::string_view fullId);

  friend bool operator==(const Version& a, const Version& b) { return a.fullId == b.fullId; }
};

}  // namespace Aldoran::Vantor::Content
