#pragma once
#include "engine/device/KeptFile.h"
#include "engine/reflection/Map.h"

namespace engine {

// Numbers and texts by name that outlive a run: Device::preferences(). A value has the type that it was last
// set with; asked for as the other one it counts as missing.
//
// What has changed is written at the end of the frame, and of every later one until that succeeds. The file
// holds login tokens, so it is its owner's alone.
class Preferences {
 public:
  // Throws IoError when the file is there but can't be read now. KeptFile says what becomes of a damaged one.
  explicit Preferences(std::string path);

  bool has(std::string_view key) const;
  int getInt(std::string_view key, int fallback = 0) const;
  std::string getText(std::string_view key, std::string_view fallback = {}) const;

  void setInt(std::string_view key, int value);
  void setText(std::string_view key, std::string_view value);
  void remove(std::string_view key);  // A missing one is no error.
  void clear();

  // Writes now what has changed. After an IoError the next call tries again.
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
