/*
 * Checks conversion, trimming, case and splitting of UTF-8 text. Broken input is mended rather
 * than refused: what can't be decoded becomes U+FFFD, while an encoding that isn't known by name
 * yields nothing at all. The tests share no state.
 */
#include "engine/text/Unicode.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(UnicodeTest, ConvertsToUtf16AndBack) {
  const struct {
    std::string_view text;
    std::u16string_view units;
  } cases[] = {{"", u""}, {"añ日", u"añ日"}, {"😀!", u"😀!"}, {{"a\0b", 3}, {u"a\0b", 3}}};
  for (const auto& c : cases) {
    EXPECT_EQ(toUtf16(c.text), c.units);
    EXPECT_EQ(toUtf8(c.units), c.text);
    // The length counts UTF-16 units, not characters: the emoji needs two, so "😀!" has 3.
    EXPECT_EQ(utf16Length(c.text), c.units.size());
  }
  // A byte that begins nothing, a character cut short, and half of a pair.
  EXPECT_EQ(toUtf16("a\xFFz\xE6\x97"), u"a\uFFFDz\uFFFD");
  EXPECT_EQ(toUtf8(std::u16string{u'a', 0xD83D}), "a\uFFFD");
}

TEST(UnicodeTest, ReadsOtherEncodingsByName) {
  EXPECT_EQ(toUtf8("\xE9t\xE9", "ISO-8859-1"), "été");
  EXPECT_EQ(toUtf8("\x93\xFA", "shift_jis"), "日");
  EXPECT_EQ(toUtf8("\xC3\xA9\xFF", "utf-8"), "é\uFFFD");
  for (const char* unknown : {"", "klingon", "../../etc/passwd"})
    EXPECT_EQ(toUtf8("a", unknown), std::nullopt);
}

TEST(UnicodeTest, TrimsAllWhiteSpace) {
  const struct {
    std::string_view text, trimmed;
  } cases[] = {{"", ""},
               {"  a b\t\r\n", "a b"},
               {"\u3000\u00A0\u2028日 本\u2003\u0085", "日 本"},
               {"\u200B", "\u200B"},  // a zero-width space is no white space
               {" \xA0", "\xA0"},     // nor is a byte that isn't UTF-8
               {"\u00A0 \u3000", ""}};
  for (const auto& c : cases) {
    EXPECT_EQ(trim(c.text), c.trimmed);
    EXPECT_EQ(isBlank(c.text), c.trimmed.empty());
  }
}

TEST(UnicodeTest, ChangesCase) {
  EXPECT_EQ(upperCase("straße, ÿ, žirafa 1"), "STRAßE, Ÿ, ŽIRAFA 1");
  // Case changes one character at a time: the last sigma becomes σ, not the ς that Greek writes at
  // the end of a word, just as ß stays as it is above.
  EXPECT_EQ(lowerCase("ÀÉÎ, ΣΑΣ"), "àéî, σασ");
  EXPECT_EQ(capitalized("élan vital"), "Élan vital");
  EXPECT_EQ(capitalized(""), "");

  const Culture& turkish = *findCulture("tr-TR");
  // Turkish pairs i with İ and ı with I, so the culture must be passed for such text; without one
  // the plain pairing holds.
  EXPECT_EQ(upperCase("ilkbahar", turkish), "İLKBAHAR");
  EXPECT_EQ(lowerCase("ILIK", turkish), "ılık");
  EXPECT_EQ(upperCase("ilkbahar"), "ILKBAHAR");
}

TEST(UnicodeTest, ComparesIgnoringCase) {
  EXPECT_TRUE(equalsIgnoringCase("GooglePlayÉ", "googleplayé"));
  EXPECT_FALSE(equalsIgnoringCase("abc", "ab"));
  EXPECT_FALSE(equalsIgnoringCase("ab", "abc"));
  EXPECT_FALSE(equalsIgnoringCase("straße", "strasse"));
}

TEST(UnicodeTest, SplitsAndJoins) {
  using Parts = std::vector<std::string_view>;
  // The separator is matched as a whole from the left: in "b,, c" the first comma isn't followed
  // by a space and stays with b.
  EXPECT_EQ(split("a, b,, c", ", "), (Parts{"a", "b,", "c"}));
  EXPECT_EQ(split(",a,", ","), (Parts{"", "a", ""}));
  EXPECT_EQ(split("", ","), Parts{""});
  EXPECT_THROW(split("a", ""), ArgumentError);
  EXPECT_EQ(join(std::vector<std::string>{"a", "", "b"}, "|"), "a||b");
  EXPECT_EQ(join(Parts{}, "|"), "");
  // What was put in isn't searched again, or the GMT inside GMTGMT would be replaced for ever.
  EXPECT_EQ(replaceAll("GMT is GMT", "GMT", "GMTGMT"), "GMTGMT is GMTGMT");
}

}  // namespace

}  // namespace engine
