/*
 * Builds analytics events and compares their data as JSON text, including fields that the caller
 * doesn't pass.
 */
#include "Core/Analytics/GameEvents.h"

namespace Tessarin {
namespace {

TEST(GameEvents, FillInWhatTheyKnowThemselves) {
  const auto text = [](const auto& event) { return event.GetData().toText(); };
  EXPECT_EQ(text(AgeGateResponseEvent(12)), R"({"age":"kid"})");
  // The border lies here: 12 is reported as "kid", while 13 is given as a number in text form.
  EXPECT_EQ(text(AgeGateResponseEvent(13)), R"({"age":"13"})");
  EXPECT_EQ(text(FTUEStepEvent({"GDPR", "Intro Meta"})),
            R"({"step_name":"GDPR","ftue_sequence":"Intro Meta","ftue_version":3})");
  EXPECT_EQ(text(PlayerChangeNameEvent(true, RejectReason::None)),
            R"({"name_accepted":true,"reject_reason":"None"})");
  EXPECT_EQ(text(DebugMenuInstantiatedEvent()), "{}");
}

}  // namespace
}  // namespace Tessarin
