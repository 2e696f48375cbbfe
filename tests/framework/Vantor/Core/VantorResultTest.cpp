/*
 * Checks the results that operations hand back: how the reason for a failure is chosen and written
 * out, and at which level it is logged. A result is made by CreateSuccess or CreateFailure, from
 * an error of its own, a network failure, an Error of the backend or a mixture of these. The last
 * test covers the conversion of large numbers to the 32 bits that results and amounts work with.
 */
#include "framework/Vantor/Core/VantorResult.h"

#include "framework/Vantor/Core/Utils.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Vantor::Core {

enum class FetchError { CurrencyDisabled, InvalidResponse };
// The type passes itself to its base, so that CreateSuccess and CreateFailure return a
// FetchResult.
struct FetchResult : SimpleVantorResult<FetchResult, FetchError> {};

namespace {

using enum VantorResult::FailureReasonType;
using Network::FailureReason;

const API::Models::Error refusal{.type = "Conflict", .localizationCode = "tooPoor", .message = "Not enough"};

// An error of its own gives System, unless an Error of the backend comes with it. Such an Error
// also outranks TimedOut. HttpError counts as VantorError even with no Error at hand, which leaves
// its three lines empty. An empty optional leaves the reason empty, even with an Error.
TEST(VantorResult, SaysWhyItFailed) {
  const struct {
    FetchResult result;
    const char* text;
  } cases[] = {
      {FetchResult::CreateSuccess(), "Success = True"},
      {FetchResult::CreateFailure(FetchError::InvalidResponse),
       "Success = False\nError = InvalidResponse\nFailureReason = System"},
      {FetchResult::CreateFailure(FetchError::CurrencyDisabled, &refusal),
       "Success = False\nError = CurrencyDisabled\nFailureReason = VantorError\nVantorError.Type = Conflict\n"
       "VantorError.Code = tooPoor\nVantorError.Message = Not enough"},
      {FetchResult::CreateFailure(FailureReason::TimedOut),
       "Success = False\nError = \nFailureReason = TimedOut"},
      {FetchResult::CreateFailure(FailureReason::TimedOut, &refusal),
       "Success = False\nError = \nFailureReason = VantorError\nVantorError.Type = Conflict\n"
       "VantorError.Code = tooPoor\nVantorError.Message = Not enough"},
      {FetchResult::CreateFailure(FailureReason::HttpError),
       "Success = False\nError = \nFailureReason = VantorError\nVantorError.Type = \nVantorError.Code = \n"
       "VantorError.Message = "},
      {FetchResult::CreateFailure(std::optional<FailureReason>(), &refusal),
       "Success = False\nError = \nFailureReason = "},
  };
  for (const auto& each : cases) EXPECT_EQ(each.result.ToString(), each.text);
}

class VantorLogTest : public FrameworkTest {
 protected:
  // Successes are logged at the lowest level used here, so the logger has to be on and let
  // LogType::Log through, or there would be no line to look at.
  VantorLogTest() {
    logger->SetLogEnabled(true);
    logger->SetFilterLogType(LogType::Log);
  }
  std::shared_ptr<IAldoranLogger> logger = GetVantorLoggerInstance("Vantor");
};

TEST_F(VantorLogTest, OnlyAnAbortIsNoError) {
  const auto written = [&](const FetchResult& result) {
    // {0} stands for the text of ToString(). The first template serves successes, the second
    // failures.
    result.Log(logger.get(), "well: {0}", "badly: {0}");
    return log.lines.back();
  };
  // The timeout is logged as an error, which has to be announced beforehand; the abort is a mere
  // warning.
  log.expect("FailureReason = TimedOut");
  EXPECT_EQ(written(FetchResult::CreateFailure(FailureReason::TimedOut)).type, LogType::Error);
  EXPECT_EQ(written(FetchResult::CreateFailure(FailureReason::Aborted)).type, LogType::Warning);
  EXPECT_EQ(written(FetchResult::CreateSuccess()).type, LogType::Log);
  EXPECT_TRUE(log.contains("badly: Success = False"));
  EXPECT_TRUE(log.contains("well: Success = True"));
}

TEST_F(VantorLogTest, LargeNumbersAreCappedWithAWarning) {
  // The smallest 32-bit number still fits and passes without a line. One more than the largest,
  // 2147483648, becomes 2147483647 and leaves a warning.
  EXPECT_EQ(ConvertUnsupportedLong(-2147483648, logger.get()), -2147483648);
  EXPECT_TRUE(log.lines.empty());
  EXPECT_EQ(ConvertUnsupportedLong(2147483648, logger.get()), 2147483647);
  EXPECT_TRUE(
      log.contains("Long value '2147483648' capped to Int.MaxValue : this long value is only supported as an "
                   "int by Vantor modules."));
  EXPECT_EQ(ConvertUnsupportedLong(std::optional<std::int64_t>()), std::nullopt);
}

}  // namespace
}  // namespace Aldoran::Vantor::Core
