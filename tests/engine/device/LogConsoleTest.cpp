/*
 * Tests how consoleLine lays out a log line: the time, the kind of message and the text, with rich
 * text tags turned into terminal colours or dropped. Control characters in the text are taken out.
 */
#include "engine/device/LogConsole.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(LogConsoleTest, WritesReadableLines) {
  EXPECT_EQ(consoleLine(LogType::Log, "hello", 1.5, false), "    1.500  hello\n");
  // The time takes nine columns and two spaces follow, so further lines are indented by eleven.
  EXPECT_EQ(consoleLine(LogType::Warning, "two\nlines", 1000, false),
            " 1000.000  Warning: two\n           lines\n");
  EXPECT_EQ(consoleLine(LogType::Exception, "x", 0, true), "    0.000  \x1b[31mError: \x1b[39mx\x1b[0m\n");
}

TEST(LogConsoleTest, TranslatesRichText) {
  // Tags that are unknown or hold no full colour stay visible as text.
  const std::string_view text =
      "<color=#FF8000>●</color> <b>[Net]</b> a <i>b</i> <color=#12> <color=#GG0000>";
  EXPECT_EQ(consoleLine(LogType::Log, text, 0, false),
            "    0.000  ● [Net] a <i>b</i> <color=#12> <color=#GG0000>\n");
  // The first 39 bytes end after "</b>"; the dot alone takes three of them.
  EXPECT_EQ(consoleLine(LogType::Log, text.substr(0, 39), 0, true),
            "    0.000  \x1b[38;2;255;128;0m●\x1b[39m \x1b[1m[Net]\x1b[22m\x1b[0m\n");
}

TEST(LogConsoleTest, LetsNoTextSteerTheTerminal) {
  EXPECT_EQ(consoleLine(LogType::Log, "\x1b[2Jgone\r\b", 0, false), "    0.000  [2Jgone\n");
}

}  // namespace

}  // namespace engine
