/*
 * Loads the template databases from small JSON files in which "@Name" points to another file, and
 * joins them with content definitions by Id. The tests follow the controller through shared
 * loading, release, disposal and a retry after failure.
 */
#include "Core/AssetLoader/DatabaseController.h"

#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Templates/Databases.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class DatabaseControllerTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  // Leaves out Tags.json on purpose, although Databases.json refers to it. A test that wants the
  // load to succeed calls WriteTags first; without it the load fails.
  DatabaseControllerTest() {
    write("Databases.json", R"({"type": "Databases", "EffectTagDatabase": "@Tags"})");
    write("Stunned.json", R"({"type": "EffectTagTemplate", "Id": "Stunned"})");
    write("Wet.json", R"({"type": "EffectTagTemplate", "Id": "Wet"})");
    forget(addressables->InitializeAsync(&downloads, &scenes, {}));
    frames(5);
  }
  void WriteTags() {
    write("Tags.json", R"({"type": "EffectTagDatabase", "_templates": ["@Stunned", "@Wet"]})");
  }

  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  const std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  const std::shared_ptr<DatabaseController> controller = std::make_shared<DatabaseController>(
      std::make_shared<AssetLoaderController>(addressables), definitions);
};

TEST_F(DatabaseControllerTest, AllCallersWaitForOneLoadAndTheTagsLearnOfTheContent) {
  WriteTags();
  definitions->DefineContent(R"("Formulas": {"Half": {}}, "EffectTags": {"Stunned":
    {"hasDiminishingReturns": true, "diminishingReturnsFormulaId": "Half", "diminishingReturnsDuration": 6}})");
  // Releasing before anything has been loaded must do no harm.
  controller->Release();
  const Task<> first = controller->LoadAsync(), second = controller->LoadAsync();
  // IsLoaded turns true as soon as a load has begun, so the task, not this flag, tells when the
  // databases can be used.
  EXPECT_TRUE(controller->IsLoaded());
  EXPECT_FALSE(second.done());
  frames(10);
  second.result();
  EXPECT_TRUE(controller->LoadAsync().done());

  const EffectTagDatabase& tags = *controller->GetDatabases()->EffectTagDatabase;
  ASSERT_TRUE(tags.GetTemplateById("Stunned")->GetDiminishingReturns());
  EXPECT_EQ(tags.GetTemplateById("Stunned")->GetDiminishingReturns()->Duration, 6);
  // Wet has no entry under EffectTags, so it stays without diminishing returns, while Stunned gets
  // its duration of 6 from there.
  EXPECT_FALSE(tags.GetTemplateById("Wet")->GetDiminishingReturns());

  controller->Release();
  controller->Dispose();
  controller->Dispose();
  frames(2);
  EXPECT_FALSE(controller->GetDatabases());
}

TEST_F(DatabaseControllerTest, AFailedLoadIsTriedAgain) {
  log.expect("there is no asset \"Tags\"");
  const Task<> failing = controller->LoadAsync();
  frames(10);
  EXPECT_THROW(failing.result(), Error);
  // The failure takes the flag back, which lets the next call start a new load instead of handing
  // out the failed one.
  EXPECT_FALSE(controller->IsLoaded());

  WriteTags();
  const Task<> retry = controller->LoadAsync();
  frames(10);
  retry.result();
  EXPECT_TRUE(controller->GetDatabases());
}

}  // namespace
}  // namespace Tessarin
