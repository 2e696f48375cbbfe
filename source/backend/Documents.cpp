#include "backend/Documents.h"

#include <fmt/format.h>

#include "engine/crypto/Hash.h"
#include "engine/device/Files.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/Url.h"

namespace backend {

Documents::Documents(const std::string& folder, const std::string& gameVersion) {
  constexpr std::string_view ending = ".json";
  std::string all;
  for (const std::string& file : Files::filesIn(folder)) {
    if (!file.ends_with(ending)) continue;
    std::string& text = texts_[file.substr(0, file.size() - ending.size())];
    text = Files::read(folder + '/' + file);
    all += file + '\n' + text;
  }
  std::uint32_t number = 0;
  for (const char byte : sha256(all).substr(0, 4)) number = number << 8 | static_cast<std::uint8_t>(byte);
  version_ = fmt::format("{}.1-{}", gameVersion, number);
}

const std::string* Documents::find(std::string_view type) const {
  const auto text = texts_.find(type);
  return text == texts_.end() ? nullptr : &text->second;
}

ServerAnswer Documents::answer(const ServerRequest& request) const {
  const std::string path = unescapeUrl(request.path), folder = '/' + version_ + '/';
  const std::string* text =
      path.starts_with(folder) ? find(std::string_view(path).substr(folder.size())) : nullptr;
  if (!text || request.method != "GET") return {.status = 404, .body = "there is no such document"};
  return {.headers = {{"Content-Type", "application/json"}}, .body = *text};
}

}  // namespace backend
