#pragma once
#include "engine/device/KeptFile.h"
#include "engine/reflection/Map.h"

namespace engine {

// Numbers and texts by name that outlive a run; see Device::preferences(). A value has the type with which it
// was last set; reading it as the other type finds nothing.
//
// Changes are written at the end of the frame. If that fails, every later frame tries again. Only the owner
// can read the file, because it holds login tokens.
class Preferences {
 public:
  // Throws IoError when the file exists but can't be read now. KeptFile handles a damaged one.
  explicit Preferences(std::string path);

  bool has(std::string_view key) const;
  int getInt(std::string_view key, int fallback = 0) const;
  std::string getText(std::string_view key, std::string_view fallback = {}) const;

  void setInt(std::string_view key, int value);
  void setText(std::string_view key, std::string_view value);
  void remove(std::string_view key);  // Does nothing when there is no such value.
  void clear();

  // Writes all changes now. After an IoError the next call tries again.
  void flush();

  struct Values {  // The layout of the file.
    Map<std::int32_t> numbers;
    Map<Text> texts;
  };

 private:
  KeptFile file_;
  Values values_;
  bool changed_ = false;
};

}  // namespace engine
