/*
 * Keeps numbers and texts in two maps, which the constructor loads and flush() writes back. The
 * setters change only memory and set changed_, without which flush() does nothing. Setting a name
 * in one map erases it from the other.
 */
#include "engine/device/Preferences.h"

#include "engine/reflection/Records.h"

namespace engine {

Preferences::Preferences(std::string path) : file_(std::move(path)) {
  // Serves as KeptFile's check as well, so the content that read() returns has already been parsed
  // once without an error.
  const auto parse = [](std::string_view text) { return reflect::fromJson<Values>(text, {.strict = true}); };
  if (const auto content = file_.read(parse)) values_ = parse(*content);
}

bool Preferences::has(std::string_view key) const {
  return values_.numbers.contains(key) || values_.texts.contains(key);
}

int Preferences::getInt(std::string_view key, int fallback) const {
  const std::int32_t* value = values_.numbers.find(key);
  return value ? *value : fallback;
}

std::string Preferences::getText(std::string_view key, std::string_view fallback) const {
  const Text* value = values_.texts.find(key);
  return std::string(value ? value->view() : fallback);
}

void Preferences::setInt(std::string_view key, int value) {
  // An equal value returns early and causes no write.
  if (const std::int32_t* old = values_.numbers.find(key); old && *old == value) return;
  values_.texts.erase(key);
  values_.numbers[key] = value;
  changed_ = true;
}

void Preferences::setText(std::string_view key, std::string_view value) {
  if (const Text* old = values_.texts.find(key); old && *old == value) return;
  values_.numbers.erase(key);
  values_.texts[key] = value;
  changed_ = true;
}

void Preferences::remove(std::string_view key) {
  if (values_.numbers.erase(key) || values_.texts.erase(key)) changed_ = true;
}

void Preferences::clear() {
  values_ = {};
  changed_ = true;
}

void Preferences::flush() {
  if (!changed_) return;
  file_.write(reflect::toJson(values_, {.indent = 2}));
  // Reached only when write() did not throw, so a failed flush is tried again.
  changed_ = false;
}

}  // namespace engine
