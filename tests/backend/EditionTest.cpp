/*
 * Joins the JSON files below a folder into one document named after the folder, and refuses to let
 * one piece overwrite another.
 */
#include "backend/Edition.h"

#include <gtest/gtest.h>

#include "engine/device/Files.h"
#include "support/TemporaryFolder.h"

namespace backend {
namespace {

using namespace engine;

TEST(EditionTest, JoinsThePiecesOfADocument) {
  const TemporaryFolder folder;
  Files::createFolder(folder / "game/more");
  Files::write(folder / "game/a.json", R"({"heroes": {"Ann": {"moves": [1]}}})");
  Files::write(folder / "game/more/b.json", R"({"heroes": {"Bo": {"level": 1}, "Ann": {"moves": [2]}}})");
  const Edition first = Edition::ofDocuments(folder.path);
  // Objects are merged by key and lists appended, so Ann's moves are 1 from the first piece, then
  // 2 from the subfolder.
  EXPECT_EQ(*first.find("game"), R"({"result":{"heroes":{"Ann":{"moves":[1,2]},"Bo":{"level":1}}}})");

  Files::write(folder / "game/more/c.json", R"({"heroes": {"Bo": {"level": 2}}})");
  const Edition second = Edition::ofDocuments(folder.path);
  EXPECT_NE(second.name, first.name);
  try {
    // The conflict shows up here, not in ofDocuments, which still gives the edition its name.
    second.find("game");
    ADD_FAILURE() << "a value was replaced silently";
  } catch (const FormatError& error) {
    EXPECT_TRUE(
        std::string_view(error.what()).ends_with("c.json: /heroes/Bo/level stands in an earlier piece, too"))
        << error.what();
  }
}

}  // namespace
}  // namespace backend
