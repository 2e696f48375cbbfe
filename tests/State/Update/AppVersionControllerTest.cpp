/*
 * Plants made-up backend configurations and checks which kind of update the controller then
 * reports. A check goes through UpdateBy, which sets the answer, lets the controller ask, and
 * folds its two flags into one word. The controller lives as long as the test, so a declined
 * version is remembered from one call to the next.
 */
#include "State/Update/AppVersionController.h"

#include "Data/Backend/BackendCore.h"
#include "support/BackendTest.h"

namespace Tessarin {
namespace {

class AppVersionControllerTest : public BackendTest {
 protected:
  AppVersionControllerTest() {
    Device::facts().version = "1.2.0";
    const auto backendCore = std::make_shared<BackendCore>();
    backendCore->Initialize(core, nullptr);
    controller = std::make_shared<AppVersionController>(backendCore);
  }

  std::string UpdateBy(const std::string& configuration, int status = 200) {
    answerInstead({{"", responseOf(configuration, status)}});
    resultOf(controller->CheckForAppUpdate());
    if (!controller->IsANewUpdateAvailable()) return "none";
    return controller->IsANewMandatoryUpdateAvailable() ? "mandatory" : "optional";
  }

  std::shared_ptr<AppVersionController> controller;
};

TEST_F(AppVersionControllerTest, ComparesTheInstalledVersionWithTheBackends) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"M": "1.3", "C": "1.4"})", "mandatory"},
      {R"({"M": "1.1", "C": "1.4"})", "optional"},
      {R"({"M": "1.2.0", "C": "1.2.0"})", "none"},
      {R"({"M": "1.10"})", "mandatory"},
      {R"({"M": "1.2"})", "none"},
      {R"({"M": "1.2.0.0"})", "mandatory"},
      {"{}", "none"},
      {R"("2.0")", "none"},
      {R"({"M": 2.5, "C": ""})", "none"},
      {R"({"M": "2", "C": "2.0.0.0.0"})", "none"},
      {R"({"M": "2.-1", "C": "2..1"})", "none"},
      {R"({"M": "2.0b", "C": "2.0"})", "optional"},
      {R"({"M": "2.0", "C": "soon"})", "mandatory"},
  };
  for (const auto& [configuration, update] : cases) {
    // The failed request must wipe the previous result, or a case expecting "none" would inherit
    // it.
    EXPECT_EQ(UpdateBy(R"({"M": "9.0"})", 500), "none");
    EXPECT_EQ(UpdateBy(configuration), update) << configuration;
  }

  // An installed version that can't be read is never compared, so even "2.0" offers nothing.
  Device::facts().version = "1.2-beta";
  EXPECT_EQ(UpdateBy(R"({"M": "2.0"})"), "none");
}

TEST_F(AppVersionControllerTest, OnlyALaterVersionIsOfferedAfterOneWasDeclined) {
  EXPECT_EQ(UpdateBy(R"({"C": "1.4"})"), "optional");
  controller->DeclineOptionalUpdate();
  EXPECT_EQ(UpdateBy(R"({"C": "1.4"})"), "none");
  EXPECT_EQ(UpdateBy(R"({"C": "1.3"})"), "none");
  EXPECT_EQ(UpdateBy(R"({"C": "1.5"})"), "optional");
  controller->DeclineOptionalUpdate();
  // Declining 1.5 silences only the optional offer.
  EXPECT_EQ(UpdateBy(R"({"M": "1.5", "C": "1.5"})"), "mandatory");
}

}  // namespace
}  // namespace Tessarin
