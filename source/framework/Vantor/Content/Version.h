#pragma once

namespace Aldoran::Vantor::Content {

// Of the content documents: "1.4.2.7-1700000000".
struct Version {
  std::string id;              // "1.4.2.7"
  std::int64_t timestamp = 0;  // The time of its publication.
  std::string fullId;

  // None for a text that isn't a version, or one that can't be part of a file's name.
  static std::optional<Version> TryParse(std::string_view fullId);

  friend bool operator==(const Version& a, const Version& b) { return a.fullId == b.fullId; }
};

}  // namespace Aldoran::Vantor::Content
