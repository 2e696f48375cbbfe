/*
 * Loads a tutorial database from JSON files and checks the map of sequences that it gathers from
 * its templates. The constructor writes the sequences and templates, and Load then writes the
 * database that refers to them, so those files are there before anything is resolved.
 */
#include "Data/Tutorial/FTUEDatabase.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"

namespace Tessarin {
namespace {

class FTUEDatabaseTest : public AssetTest {
 protected:
  FTUEDatabaseTest() {
    for (const std::string id : {"Shoot", "Run"})
      write(id + ".json", R"({"type": "Sequence", "_id": ")" + id + "\"}");
    write("First.json", R"({"type": "FTUETemplate", "Id": "First", "Sequence": "@Shoot",
                            "Trigger": {"EventId": "Entered"}})");
    write("Hint.json",
          R"({"type": "ContextualFTUETemplate", "Id": "Hint", "Sequence": "@Run", "Priority": 5})");
    write("Again.json", R"({"type": "FTUETemplate", "Id": "Again", "Sequence": "@Shoot"})");
  }
  // The argument is pasted into a JSON array, so it has to be a comma-separated list of quoted
  // references.
  Ref<FTUEDatabase> Load(const std::string& templates) const {
    write("resources/Tutorial.json", R"({"type": "FTUEDatabase", "_templates": [)" + templates + "]}");
    return ResourceFolder::load<FTUEDatabase>("Tutorial");
  }
};

TEST_F(FTUEDatabaseTest, KnowsItsSequences) {
  const auto tutorial = Load(R"("@First", "@Hint")");
  EXPECT_EQ(tutorial->GetSequences().size(), 2);
  // The key is the id of the sequence, not that of the template which uses it.
  EXPECT_EQ(tutorial->GetSequences().at("Run"), tutorial->GetTemplateById("Hint")->Sequence);
  EXPECT_EQ(tutorial->GetTemplateById("First")->GetTrigger()->EventId, "Entered");
  EXPECT_FALSE(tutorial->GetTemplateById("Hint")->GetTrigger());
}

TEST_F(FTUEDatabaseTest, ASequenceThatIsThereTwiceIsAnError) {
  log.expect("the sequence id \"Shoot\" of \"Again\" is empty or not its own");
  const auto tutorial = Load(R"("@First", "@Again", "@Hint")");
  EXPECT_TRUE(tutorial->GetTemplateById("Hint"));
  // Gathering stops at the duplicate, so the sequence of the later Hint is missing, although Hint
  // itself can be found.
  EXPECT_FALSE(tutorial->GetSequences().contains("Run"));
}

}  // namespace
}  // namespace Tessarin
