/*
 * Loads the remembered records when the areas register them, and writes them all together when one
 * has changed. The constructor reads the file first, since load() takes each record from that
 * content.
 */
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
    // A record that the file doesn't have yet keeps the values it was created with.
    if (const Json& content = loaded_[name]; !content.isNull()) fill(content);
  } catch (const FormatError& error) {
    const std::string copy = path_ + ".unreadable";
    Files::write(copy, loaded_.toText());
    logWarning("The local backend can't read all that it remembered, see " + copy + ": " + error.what());
  }
}

void Storage::save() {
  if (path_.empty()) return;
  std::vector<std::string> texts;
  std::string content;
  for (const Kept& kept : kept_) {
    texts.push_back(reflect::write(*kept.type, kept.record, {}));
    content += (content.empty() ? "{" : ",\n") + Json(kept.name).toText() + ":" + texts.back();
  }
  // Nothing has changed since the last load or save, so the file needn't be written.
  if (std::ranges::equal(texts, kept_, {}, {}, &Kept::text)) return;
  KeptFile(path_).write(content + "}\n");
  // Updated only after a successful write. If write() throws, the old texts stay, and the next
  // save() compares with what was really stored.
  for (std::size_t i = 0; i < texts.size(); ++i) kept_[i].text = std::move(texts[i]);
}

}  // namespace backend
