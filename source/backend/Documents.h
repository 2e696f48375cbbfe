#pragma once
#include <list>
#include <mutex>
#include <typeindex>

#include "backend/Edition.h"
#include "backend/Refusal.h"
#include "engine/http/ServerAnswer.h"

namespace backend {

// The content documents, the localisation files and the pictures, and the server that the game downloads them from. That
// one gives the bare files and knows no players. The first version is a folder as it is when this is created; the pictures
// stand in its folder "pictures", and have no versions.
class Documents {
 public:
  Documents(const std::string& folder, const std::string& gameVersion, const std::string& textsFolder);

  // Another version, in which some documents are new. The versions before it can still be had.
  void publish(const std::string& version, const Map<Text>& newDocuments);

  // Such as "1.0.0.1-1700000000", the latest one at the end. The number at the end of the first one is
  // another one when a document has changed.
  std::vector<std::string> versions() const;

  // The text of a document such as "catalog" in the latest version; empty when there is none.
  const std::string* find(std::string_view type) const;
  const std::string* find(std::string_view type, std::string_view version) const;

  // The version that a client goes by: the latest one with the number that its requests name, "1.0.0.1". When there is
  // none, the latest of all.
  std::string versionOf(const Headers& request) const;

  // What a document says: read<List<Models::ConsentDefinition>>("consent"). Without the document nothing.
  // Each version is parsed once, and what it says lasts as long as this object.
  template <class T>
  const T& read(std::string_view type) const {
    const std::string* text = find(type);
    const std::lock_guard lock(mutex_);
    std::shared_ptr<void>& parsed = parsed_[{text, typeid(T)}];
    if (!parsed)
      parsed = std::make_shared<T>(text ? reflect::fromJson<T>(Json::parse(*text)["result"]) : T());
    return *static_cast<const T*>(parsed.get());
  }

  // Of the complete texts of all cultures: another one when a text has changed.
  const std::string& localizationVersion() const { return localization_.name; }

  // GET /{version}/{type}
  // GET /{backend}/Localization/{build}/{localisation version}/{culture}(Complete).txt
  // GET /{backend}/{picture}.png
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
