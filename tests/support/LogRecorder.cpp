/*
 * Collects each console line while a test runs, and compares them with the expected and allowed
 * texts only when the recorder is destroyed.
 */
#include "support/LogRecorder.h"

#include <gtest/gtest.h>

namespace engine {

LogRecorder::LogRecorder() {
  setLogHandler(nullptr);
  consoleLog().prints = false;
  consoleLog().onLine.add(this, &LogRecorder::record);
}

LogRecorder::~LogRecorder() {
  consoleLog().prints = true;
  for (const Line& line : lines) {
    const auto isInLine = [&](const auto& text) { return line.text.find(text) != std::string::npos; };
    const auto part = std::ranges::find_if(expected_, isInLine);
    // A line uses up one expectation, the first registered one that it contains, so two equal
    // messages need two calls of expect(). This comes before the check of the type, so plain logs
    // and warnings can be expected too, though they never fail a test by themselves.
    if (part != expected_.end()) {
      expected_.erase(part);
    } else if (line.type != LogType::Log && line.type != LogType::Warning &&
               std::ranges::none_of(allowed_, isInLine)) {
      ADD_FAILURE() << "unexpected error in the log: " << line.text;
    }
  }
  for (const std::string& text : expected_) ADD_FAILURE() << "missing in the log: " << text;
}

void LogRecorder::expect(std::string part) { expected_.push_back(std::move(part)); }

void LogRecorder::allow(std::string part) { allowed_.push_back(std::move(part)); }

bool LogRecorder::contains(std::string_view part) const {
  return std::any_of(lines.begin(), lines.end(),
                     [&](const Line& line) { return line.text.find(part) != std::string::npos; });
}

void LogRecorder::record(LogType type, const std::string& text) { lines.push_back({type, text}); }

}  // namespace engine
