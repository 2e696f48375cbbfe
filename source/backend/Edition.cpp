#include "backend/Edition.h"

#include "engine/crypto/Hash.h"
#include "engine/device/Files.h"

namespace backend {

using namespace engine;

Edition Edition::of(const std::string& folder, std::string_view ending) {
  Edition edition;
  std::string all;
  for (const std::string& file : Files::filesIn(folder)) {
    if (!file.ends_with(ending)) continue;
    std::string& text = edition.texts[file.substr(0, file.size() - ending.size())];
    text = Files::read(Files::inside(folder, file));
    all.append(file).append(text);
  }
  std::uint32_t number = 0;
  for (const char byte : sha256(all).substr(0, 4)) number = number << 8 | static_cast<std::uint8_t>(byte);
  edition.name = std::to_string(number);
  return edition;
}

const std::string* Edition::find(std::string_view file) const {
  const auto text = texts.find(file);
  return text == texts.end() ? nullptr : &text->second;
}

}  // namespace backend
