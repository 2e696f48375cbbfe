#include "backend/Storage.h"

#include "engine/device/Files.h"
#include "engine/device/KeptFile.h"

namespace backend {

Storage::Storage(std::string file) : path_(std::move(file)) {
  if (path_.empty()) return;
  const auto parse = [](std::string_view text) { return Json(std::move(Json::parse(text).object())); };
  if (const auto content = KeptFile(path_).read(parse)) loaded_ = parse(*content);
}

void Storage::load(const std::string& name, const std::function<void(const Json&)>& fill) {
  try {
    if (const Json& content = loaded_[name]; !content.isNull()) fill(content);
  } catch (const FormatError& error) {
    const std::string copy = path_ + ".unreadable";
    Files::write(copy, loaded_.toText());
    logWarning("The local backend can't read all that it remembered, see " + copy + ": " + error.what());
  }
}

void Storage::save() {
  if (path_.empty()) return;
  bool hasChanged = false;
  for (Kept& kept : kept_) {
    std::string text = reflect::write(*kept.type, kept.record, {});
    hasChanged |= text != kept.text;
    kept.text = std::move(text);
  }
  if (hasChanged || isUnsaved_) write();
}

void Storage::retrySaving() {
  if (isUnsaved_) write();
}

void Storage::write() {
  std::string content = "{";
  for (const Kept& kept : kept_)
    content += (content.size() > 1 ? ",\n" : "") + Json(kept.name).toText() + ":" + kept.text;
  try {
    KeptFile(path_).write(content + "}\n");
    isUnsaved_ = false;
  } catch (const IoError&) {
    if (!std::exchange(isUnsaved_, true))
      logError(std::current_exception(),
               "the device can't store the saved game; the local backend keeps trying");
  }
}

}  // namespace backend
