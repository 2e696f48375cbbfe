// Texts that are used as formats, for values of every kind, and texts that are read as numbers and dates.
#include <fuzzer/FuzzedDataProvider.h>

#include <bit>

#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace {

using namespace engine;

void check(bool holds) {
  if (!holds) std::abort();
}

template <class Float>
void writeAndRead(Float number, std::optional<Float> (*parse)(std::string_view, const Culture&),
                  const Culture& culture) {
  // "R" must keep every bit that matters, in the culture's own notation. NaN never equals itself,
  // so it needs its own comparison.
  const std::optional<Float> read = parse(formatValue(number, "R", culture), culture);
  check(read && (*read == number || (std::isnan(*read) && std::isnan(number))));
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  FuzzedDataProvider input(data, size);
  const Culture& culture =
      nearestCulture(input.PickValueInArray<const char*>({"", "en", "fr", "de", "ru", "tr", "ko", "hi"}));
  const auto whole = input.ConsumeIntegral<std::int64_t>();
  const auto bits = input.ConsumeIntegral<std::uint64_t>();
  // Taking the bits as they are also yields infinities, NaN and the smallest numbers; the float
  // uses the lower half of the same bits.
  const auto number = std::bit_cast<double>(bits);
  const auto shortNumber = std::bit_cast<float>(static_cast<std::uint32_t>(bits));
  // The mask clears the sign bit, so the date gets a value from 0 up to the mask, even when the
  // whole number is negative.
  const DateTime date(whole & 0x2BC'A287'5F4C'0000, DateKind::Utc);
  // Must come last, as it takes all bytes that remain.
  const std::string text = input.ConsumeRemainingBytesAsString();

  for (const FormatArgument& value :
       {FormatArgument(whole), FormatArgument(number), FormatArgument(shortNumber), FormatArgument(date),
        FormatArgument(Duration(whole)), FormatArgument(text)}) {
    // First the text is the format within a placeholder, then the entire format. It may be
    // refused, so the result is dropped.
    std::ignore = tryFormat(culture, "{0:" + text + "}", {value});
    std::ignore = tryFormat(culture, text, {value, value});
  }

  writeAndRead(number, parseDouble, culture);
  writeAndRead(shortNumber, parseFloat, culture);
  check(parseLong(formatValue(whole, "", culture)) == whole);
  parseInt(text);
  parseDouble(text, culture);
  parseDate(text, culture);

  // The text may be invalid UTF-8, so it is compared only after a first conversion.
  check(toUtf16(toUtf8(toUtf16(text))) == toUtf16(text));
  check(utf16Length(text) == toUtf16(text).size());
  check(equalsIgnoringCase(text, upperCase(text)));
  check(join(split(text, "a"), "a") == text);
  check(trim(trim(text)) == trim(text));
  return 0;
}
