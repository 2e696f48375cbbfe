#include "backend/Documents.h"

#include <fmt/format.h>

#include "engine/crypto/Hash.h"
#include "engine/device/Files.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/Url.h"

namespace backend {

Documents::Documents(const std::string& folder, const std::string& gameVersion) {
  constexpr std::string_view ending = ".json";
  Version& version = versions_.emplace_back();
  std::string all;
  for (const std::string& file : Files::filesIn(folder)) {
    if (!file.ends_with(ending)) continue;
    std::string& text = version.texts[file.substr(0, file.size() - ending.size())];
    text = Files::read(Files::inside(folder, file));
    all.append(file).append(text);
  }
  std::uint32_t number = 0;
  for (const char byte : sha256(all).substr(0, 4)) number = number << 8 | static_cast<std::uint8_t>(byte);
  version.name = fmt::format("{}.1-{}", gameVersion, number);
}

void Documents::publish(const std::string& version, const Map<Text>& newDocuments) {
  const std::lock_guard lock(mutex_);
  Version& added = versions_.emplace_back(versions_.back());
  added.name = version;
  for (const auto& [type, text] : newDocuments) added.texts[type] = text;
}

std::vector<std::string> Documents::versions() const {
  const std::lock_guard lock(mutex_);
  std::vector<std::string> names;
  for (const Version& version : versions_) names.push_back(version.name);
  return names;
}

const std::string* Documents::find(std::string_view type) const {
  const std::lock_guard lock(mutex_);
  return versions_.back().find(type);
}

const std::string* Documents::Version::find(std::string_view type) const {
  const auto text = texts.find(type);
  return text == texts.end() ? nullptr : &text->second;
}

ServerAnswer Documents::answer(const ServerRequest& request) const {
  const std::lock_guard lock(mutex_);
  const std::string path = unescapeUrl(request.path);
  for (const Version& version : versions_) {
    const std::string folder = '/' + version.name + '/';
    if (request.method != "GET" || !path.starts_with(folder)) continue;
    if (const std::string* text = version.find(std::string_view(path).substr(folder.size())))
      return {.headers = {{"Content-Type", "application/json"}}, .body = *text};
  }
  return {.status = 404, .body = "there is no such document"};
}

}  // namespace backend
