/*
 * Checks the texts that formatValue makes of numbers, from single letters with a precision up to
 * patterns of digits, commas and sections. expectTexts runs a table in the invariant culture, and
 * FollowsTheCulture covers the separators, grouping and percent signs of others.
 */
#include <gtest/gtest.h>

#include "engine/text/Format.h"

namespace engine {

namespace {

// Its magnitude, 9223372036854775808, doesn't fit into the same type, so the digits can't be had
// by simply negating it.
constexpr auto smallestLong = std::numeric_limits<std::int64_t>::min();

struct Case {
  FormatArgument value;
  std::string_view form, text;
};

void expectTexts(std::initializer_list<Case> cases) {
  for (const Case& c : cases)
    EXPECT_EQ(formatValue(c.value, c.form, invariantCulture), c.text) << "in the form " << c.form;
}

// The precision of D and X is a least number of digits: 5 gives "05", but 123 stays whole.
// Negative numbers in X show the bits of their own type, so -1 as an int has eight digits and -2
// as an int8_t has two.
TEST(NumberFormatTest, WritesWholeNumbers) {
  expectTexts({
      {0, "", "0"},
      {-7, "", "-7"},
      {smallestLong, "", "-9223372036854775808"},
      {std::numeric_limits<std::uint64_t>::max(), "", "18446744073709551615"},
      {5, "D2", "05"},
      {-5, "d3", "-005"},
      {123, "D2", "123"},
      {255, "X", "FF"},
      {255, "x4", "00ff"},
      {-1, "X", "FFFFFFFF"},
      {std::int8_t{-2}, "X", "FE"},
      {smallestLong, "X", "8000000000000000"},
      {0, "n0", "0"},
      {999, "n0", "999"},
      {1234567, "n0", "1,234,567"},
      {-1234, "N", "-1,234.00"},
      {smallestLong, "N0", "-9,223,372,036,854,775,808"},
      {1234, "F1", "1234.0"},
      {12, "P0", "1,200 %"},
      {123456, "G4", "1.235E+05"},
      {123456, "E2", "1.23E+005"},
      {0, "E0", "0E+000"},
  });
}

// Without a form, a float gets up to 7 digits and a double up to 15, which is why 0.1 + 0.2 reads
// "0.3". Large and small values change to an exponent: 0.0001f is still written out, 0.00001f is
// "1E-05".
TEST(NumberFormatTest, WritesFloatsWithTheirMeaningfulDigits) {
  expectTexts({
      {0.5f, "", "0.5"},
      {0.1f, "", "0.1"},
      {1.0f / 3, "", "0.3333333"},
      {16777216.0f, "", "1.677722E+07"},
      {9999999.0f, "", "9999999"},
      {1234566.5f, "", "1234567"},    // a true half
      {1.23456745f, "", "1.234567"},  // no half, though its shortest digits, 1.2345675, look like one
      {0.0001f, "", "0.0001"},
      {0.00001f, "", "1E-05"},
      {std::numeric_limits<float>::max(), "", "3.402823E+38"},
      {std::numeric_limits<float>::denorm_min(), "", "1E-45"},
      {0.1 + 0.2, "", "0.3"},
      {1e15, "", "1E+15"},
      {123456789012345.0, "", "123456789012345"},
      {std::numeric_limits<double>::max(), "", "1.79769313486232E+308"},
      {std::numeric_limits<double>::denorm_min(), "", "5E-324"},
      {-0.0, "", "0"},
      {std::numeric_limits<double>::quiet_NaN(), "N2", "NaN"},
      {std::numeric_limits<float>::infinity(), "0.0", "Infinity"},
      {-std::numeric_limits<double>::infinity(), "", "-Infinity"},
  });
}

// Halves round away from zero, judged by the decimal digits: 1.005 is stored slightly below the
// half and still becomes "1.01". A value that rounds to zero loses its minus, as -0.4 does. R
// writes as many digits as it takes to read the same value back, here 17 for 0.1 + 0.2.
TEST(NumberFormatTest, WritesFloatsInForms) {
  expectTexts({
      {1234.5678, "n", "1,234.57"},
      {0.125f, "N2", "0.13"},
      {-0.125, "F2", "-0.13"},
      {1.005, "F2", "1.01"},  // people see a half, whatever the bits say
      {0.285 * 100, "F0", "29"},
      {0.5, "F0", "1"},
      {0.4999, "F0", "0"},
      {-0.4, "F0", "0"},
      {999.995, "N2", "1,000.00"},
      {16777216.0f, "N0", "16,777,216"},  // a whole number keeps all its digits
      {12345678901234567.0, "F1", "12345678901234568.0"},
      {1e22, "F0", "10000000000000000000000"},
      {0.1234, "P", "12.34 %"},
      {-0.5, "p0", "-50 %"},
      {1234.5, "E", "1.234500E+003"},
      {0.00012, "e1", "1.2e-004"},
      {0.1 + 0.2, "R", "0.30000000000000004"},
      {16777216.0f, "R", "16777216"},
      {0.1f, "G3", "0.1"},
      {1234.5, "G2", "1.2E+03"},
      {1.5, "F20", "1.50000000000000000000"},
  });
}

// Commas right before the decimal point, or at the end of the digits, divide by a thousand each:
// 1234567 in "#,##0,K" becomes 1234.567 and then "1,235K". Sections serve positive, negative and
// zero in this order, and the choice heeds rounding: -0.2 rounds to zero and takes the third. With
// an empty second section, -5 uses the first and keeps its minus.
TEST(NumberFormatTest, WritesPatterns) {
  expectTexts({
      {3.0, "0.0####", "3.0"},
      {0.25f, "0.0####", "0.25"},
      {1.234567, "0.0####", "1.23457"},
      {1700000000.12345, "0.0####", "1700000000.12345"},
      {12.5, "#.0", "12.5"},
      {0.25, "#.0", ".3"},
      {0, "#", ""},
      {0, "#.##", ""},
      {7, "000", "007"},
      {-7, "000", "-007"},
      {1234.5, ".00", "1234.50"},
      {1234567.891, "#,##0.##", "1,234,567.89"},
      {5, "0,000", "0,005"},
      {1234567, "#,##0,K", "1,235K"},
      {1500000, "0.#,,M", "1500000M"},  // commas divide only in front of the decimal point
      {1500000, "0,,.#M", "1.5M"},
      {2500000000.0, "0,,,.0'B'", "2.5B"},
      {0.256, "0.#%", "25.6%"},
      {0.256, "0‰", "256‰"},
      {0.5, "0\\%", "1%"},
      {5, "'#'0\"0\"", "#50"},
      {-42, "no digits", "-no digits"},
      {5, "N1999999999", "N1999999999"},  // too long for a letter with its precision
      {1234.5, "0.00E+00", "1.23E+03"},
      {0.00125, "##0.0e0", "125.0e-5"},
      {1234, "0E", "1234E"},
      {5, "0;(0);none", "5"},
      {-5, "0;(0);none", "(5)"},
      {0, "0;(0);none", "none"},
      {-0.2, "0;(0);none", "none"},
      {-5, "0;;none", "-5"},
      {12, "a0b0c", "a1b2c"},
      {123, "(0) 0-0", "(1) 2-3"},
  });
}

TEST(NumberFormatTest, FollowsTheCulture) {
  // The result of findCulture is dereferenced unchecked, so the names used here have to be known
  // ones.
  const auto write = [](const FormatArgument& value, std::string_view form, std::string_view culture) {
    return formatValue(value, form, *findCulture(culture));
  };
  EXPECT_EQ(write(1234567.5, "n", "de-DE"), "1.234.567,50");
  EXPECT_EQ(write(1234567, "n0", "fr-FR"), "1\u00A0234\u00A0567");
  // Here the last three digits form a group and those in front go in pairs: 12,34,567.
  EXPECT_EQ(write(1234567, "#,##0.0", "hi-IN"), "12,34,567.0");
  EXPECT_EQ(write(0.5, "", "ru-RU"), "0,5");
  EXPECT_EQ(write(-0.5, "p0", "tr-TR"), "-%50");
  EXPECT_EQ(write(0.5, "p0", "de-DE"), "50\u00A0%");
}

TEST(NumberFormatTest, RefusesOtherForms) {
  for (const std::string_view form : {"Q", "z2", "C"})
    EXPECT_THROW(formatValue(1, form), FormatError) << form;
  // D and X are for whole numbers and refuse a double.
  for (const std::string_view form : {"D2", "X"}) EXPECT_THROW(formatValue(1.5, form), FormatError) << form;
}

}  // namespace

}  // namespace engine
