#pragma once
#include <list>
#include <mutex>
#include <typeindex>

#include "backend/Edition.h"
#include "backend/Refusal.h"
#include "engine/http/ServerAnswer.h"

namespace backend {

// The content documents, the localisation files and the pictures, and the server from which the game
// downloads them. That server sends plain files and knows no players. The first version of the documents is
// the content of a folder at the time when this object is created. The pictures are in its folder "pictures",
// and have no versions.
class Documents {
 public:
  Documents(const std::string& folder, const std::string& gameVersion, const std::string& textsFolder);

  // Publishes another version, in which some documents are new. The earlier versions stay available.
  void publish(const std::string& version, const Map<Text>& newDocuments);

  // Returns names such as "1.0.0.1-1700000000", the latest one last. The number at the end of the first one
  // differs when a document has changed.
  std::vector<std::string> versions() const;

  // Returns the text of a document, such as "catalog", in the latest version, or null.
  const std::string* find(std::string_view type) const;
  const std::string* find(std::string_view type, std::string_view version) const;

  // Returns the version that a client uses: the latest one with the number in the request's headers,
  // "1.0.0.1", or else the latest of all.
  std::string versionOf(const Headers& request) const;

  // Returns the content of a document: read<List<Models::ConsentDefinition>>("consent"). Null when there is
  // no such document. Each version is parsed once, and the result is valid as long as this object.
  template <class T>
  const T& read(std::string_view type) const {
    const std::string* text = find(type);
    const std::lock_guard lock(mutex_);
    std::shared_ptr<void>& parsed = parsed_[{text, typeid(T)}];
    if (!parsed)
      parsed = std::make_shared<T>(text ? reflect::fromJson<T>(Json::parse(*text)["result"]) : T());
    return *static_cast<const T*>(parsed.get());
  }

  // The version of all complete texts. It differs when a text has changed.
  const std::string& localizationVersion() const { return localization_.name; }

  // Answers these requests:
  //   GET /{version}/{type}
  //   GET /{backend}/Localization/{build}/{localisation version}/{culture}(Complete).txt
  //   GET /{backend}/{picture}.png
  ServerAnswer answer(const ServerRequest& request) const;

 private:
  const std::string* findIn(std::string_view version, std::string_view type) const;
  const std::string* findDocument(std::span<const std::string_view> path) const;
  const std::string* findTexts(std::span<const std::string_view> path) const;
  std::optional<std::string> findPicture(std::span<const std::string_view> path) const;

  const std::string picturesFolder_;
  mutable std::mutex mutex_;
  std::list<Edition> versions_;
  Edition localization_;  // By culture.
  mutable std::map<std::pair<const std::string*, std::type_index>, std::shared_ptr<void>> parsed_;
};

}  // namespace backend
