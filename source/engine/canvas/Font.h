#pragma once
#include <set>

#include "engine/assets/Asset.h"

namespace engine {

class Font;

struct FontFields {
  Text characters_;  // All characters that the font can draw, in any order.
  List<Ref<Font>> fallbacks_;
};

// The letters of labels. It only knows which characters it has; their forms come from Typeface.
class Font : public Asset, FontFields {
 public:
  // Asks this font alone, without its fallbacks. A half of a pair, as emoji have it in UTF-16, is none.
  bool hasCharacter(char16_t unit) const { return own_.contains(unit); }
  const List<Ref<Font>>& fallbacks() const { return fallbacks_; }
  void addFallback(Ref<Font> fallback) { fallbacks_.push_back(std::move(fallback)); }  // As the last one.
  void removeFallback(const Ref<Font>& fallback);

 protected:
  void onEnabled() override;

 private:
  std::set<char16_t> own_;
};

}  // namespace engine
