#pragma once
#include <string>
#include <vector>

#include "engine/core/Log.h"

namespace engine {

// Records log messages instead of printing them. A test fails on an error that it has not expected, and on an
// expected message that is missing.
class LogRecorder : public Tracked {
 public:
  struct Line {
    LogType type;
    std::string text;
  };
  LogRecorder();
  ~LogRecorder() override;

  void expect(std::string part);  // Call it before or after the message is logged, once for each message.
  void allow(std::string part);   // Allows any number of such errors, including none. "" allows all errors.
  bool contains(std::string_view part) const;

  std::vector<Line> lines;

 private:
  void record(LogType type, const std::string& text);
  std::vector<std::string> expected_, allowed_;
};

}  // namespace engine
