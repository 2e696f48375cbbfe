#pragma once
#include <string>
#include <vector>

#include "engine/core/Log.h"

namespace engine {

// Collects what is logged while it lives, in place of the console. An error that the test has not expected
// fails it, and so does an expected line that never came.
class LogRecorder : public Tracked {
 public:
  struct Line {
    LogType type;
    std::string text;
  };
  LogRecorder();
  ~LogRecorder() override;

  void expect(std::string part);  // before or after the line comes; one call for each line
  void allow(std::string part);   // any number of such errors, also none; "" for all
  bool contains(std::string_view part) const;

  std::vector<Line> lines;

 private:
  void record(LogType type, const std::string& text);
  std::vector<std::string> expected_, allowed_;
};

}  // namespace engine
