/*
 * Keeps the published editions of the content in a list with the latest at its end, and answers
 * the requests for documents, texts and pictures. The public lookups lock the mutex, and the
 * private finders rely on that lock, since a std::mutex must not be locked twice by one thread.
 * versionOf therefore takes no lock itself and works on the copy of the names that versions()
 * returns. A published edition stays at its address in the list, which keeps the pointers that
 * find returns usable after later calls to publish.
 */
#include "backend/Documents.h"

#include "engine/device/Files.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/Url.h"
#include "engine/text/Unicode.h"

namespace backend {

constexpr std::string_view textsEnding = "(Complete).txt";

Documents::Documents(const std::string& folder, const std::string& gameVersion,
                     const std::string& textsFolder)
    : picturesFolder_(folder + "/pictures"),
      versions_{Edition::ofDocuments(folder)},
      localization_(Edition::of(textsFolder, textsEnding)) {
  versions_.front().name.insert(0, gameVersion + ".1-");
}

void Documents::publish(const std::string& version, const Map<Text>& newDocuments) {
  const std::lock_guard lock(mutex_);
  // The new edition starts as a copy of the latest one, so documents that aren't replaced carry
  // over. A replacement also wins over a document made of pieces, because Edition::find looks
  // among the whole texts first.
  Edition& added = versions_.emplace_back(versions_.back());
  added.name = version;
  for (const auto& [type, text] : newDocuments) added.replace(type, text);
}

std::vector<std::string> Documents::versions() const {
  const std::lock_guard lock(mutex_);
  std::vector<std::string> names;
  for (const Edition& version : versions_) names.push_back(version.name);
  return names;
}

const std::string* Documents::find(std::string_view type) const {
  // The lock is needed even for this lookup, because Edition::find may join pieces and store the
  // result.
  const std::lock_guard lock(mutex_);
  return versions_.back().find(type);
}

const std::string* Documents::find(std::string_view type, std::string_view version) const {
  const std::lock_guard lock(mutex_);
  return findIn(version, type);
}

std::string Documents::versionOf(const Headers& request) const {
  const std::string* number = request.find("X-VANTOR-CONTENT-VERSION");
  const std::vector<std::string> all = versions();
  if (number)
    for (const std::string& version : std::views::reverse(all))
      if (version.starts_with(*number + "-")) return version;
  return all.back();
}

ServerAnswer Documents::answer(const ServerRequest& request) const {
  const std::lock_guard lock(mutex_);
  const std::string path = unescapeUrl(request.path);
  if (request.method == "GET" && path.starts_with('/')) {
    const auto parts = split(std::string_view(path).substr(1), "/");
    if (const std::string* document = findDocument(parts))
      return {.headers = {{"Content-Type", "application/json"}}, .body = *document};
    if (const std::string* texts = findTexts(parts))
      return {.headers = {{"Content-Type", "text/plain; charset=utf-8"}}, .body = *texts};
    if (const auto picture = findPicture(parts))
      return {.headers = {{"Content-Type", "image/png"}}, .body = *picture};
  }
  return {.status = 404, .body = "there is no such document"};
}

const std::string* Documents::findIn(std::string_view version, std::string_view type) const {
  const auto edition = std::ranges::find(versions_, version, &Edition::name);
  return edition == versions_.end() ? nullptr : edition->find(type);
}

const std::string* Documents::findDocument(std::span<const std::string_view> path) const {
  return path.size() == 2 ? findIn(path[0], path[1]) : nullptr;
}

// The texts are the same for all backends and builds.
const std::string* Documents::findTexts(std::span<const std::string_view> path) const {
  // The parts at 0 and 2, the backend and the build, are not compared. The localisation version
  // must be the present one, so a request with an outdated one ends in a 404.
  if (path.size() != 5 || path[1] != "Localization" || path[3] != localization_.name) return nullptr;
  const std::string_view file = path[4];
  if (!file.ends_with(textsEnding)) return nullptr;
  // "en(Complete).txt" is looked up as "en", since the edition stores its files without the
  // ending.
  return localization_.find(file.substr(0, file.size() - textsEnding.size()));
}

// Accepts only names of files, because a path could lead out of their folder.
std::optional<std::string> Documents::findPicture(std::span<const std::string_view> path) const {
  if (path.size() != 2 || !path[1].ends_with(".png")) return std::nullopt;
  const std::vector<std::string> pictures = Files::filesIn(picturesFolder_);
  if (std::ranges::count(pictures, path[1]) == 0) return std::nullopt;
  return Files::read(Files::inside(picturesFolder_, path[1]));
}

}  // namespace backend
