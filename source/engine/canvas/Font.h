#pragma once
#include <set>

#include "engine/assets/Asset.h"

namespace engine {

class Font;

struct FontFields {
  Text characters_;  // All characters that the font can draw, in any order.
  List<Ref<Font>> fallbacks_;
};

// Knows which characters the labels can show. Their shapes come from Typeface.
class Font : public Asset, FontFields {
 public:
  // Asks this font alone, without its fallbacks. Returns false for one half of a character that needs two
  // UTF-16 units, such as an emoji.
  bool hasCharacter(char16_t unit) const { return own_.contains(unit); }
  const List<Ref<Font>>& fallbacks() const { return fallbacks_; }
  // The new fallback is asked last.
  void addFallback(Ref<Font> fallback) { fallbacks_.push_back(std::move(fallback)); }
  void removeFallback(const Ref<Font>& fallback);

 protected:
  void onEnabled() override;

 private:
  std::set<char16_t> own_;
};

}  // namespace engine
