#include "backend/Storage.h"

#include "engine/device/Files.h"

namespace backend {

void Storage::load() {
  if (file_.empty() || !Files::exists(file_)) return;
  try {
    loaded_ = Json::parse(Files::read(file_));
  } catch (const FormatError& error) { setAside(error); }
}

void Storage::setAside(const FormatError& error) {
  const std::string copy = file_ + ".unreadable";
  Files::write(copy, Files::read(file_));
  logWarning("The local backend can't read all that it remembered, see " + copy + ": " + error.what());
}

void Storage::load(const std::string& name, const std::function<void(const Json&)>& fill) {
  try {
    if (const Json& content = loaded_[name]; !content.isNull()) fill(content);
  } catch (const FormatError& error) { setAside(error); }
}

void Storage::save() {
  if (file_.empty()) return;
  std::string content = "{";
  for (const auto& [name, type, record] : kept_) {
    if (content.size() > 1) content += ",\n";
    content += Json(name).toText() + ":" + reflect::write(*type, record, {});
  }
  content += "}\n";
  if (content == saved_) return;
  Files::write(file_, content);
  saved_ = std::move(content);
}

}  // namespace backend
