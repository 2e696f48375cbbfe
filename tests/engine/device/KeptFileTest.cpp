/*
 * Tests KeptFile, which stores a text twice, under its path and beside it with the ending ".copy",
 * and FolderLock, which admits one holder to a folder. Reading chooses the newest whole file of
 * the two and repairs the other. The tests damage either file, age one or make it unreadable, and
 * then compare both the text returned and what lies on the disk.
 */
#include "engine/device/KeptFile.h"

#include "engine/device/Files.h"
#include "engine/device/FolderLock.h"
#include "engine/reflection/Json.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

class KeptFileTest : public LoopTest {
 protected:
  static constexpr const char* kContent = R"({"token": "secret"})";

  std::optional<std::string> read() const {
    // The callback judges the content: Json::parse throws on a text that is no JSON.
    return file.read([](std::string_view text) { Json::parse(text); });
  }
  // A link to itself fails to open, as a file on a failing disk does, and that also for root.
  static void makeUnreadable(const std::string& path) {
    Files::remove(path);
    std::filesystem::create_symlink(path, path);
  }

  // The order of these members matters: path needs folder, and file needs path.
  TemporaryFolder folder;
  const std::string path = folder / "kept.json", copy = path + ".copy";
  const KeptFile file{path};
};

TEST_F(KeptFileTest, EitherFileIsRestoredFromTheOther) {
  file.write(kContent);
  const std::string stored = Files::read(path);
  std::string flipped = stored;
  // The changed letter leaves valid JSON, so only the checksum can reveal this damage.
  flipped[flipped.find("secret")] = 'z';  // It is still JSON.
  const std::function<void(const std::string&)> damages[] = {
      [&](const std::string& place) { Files::write(place, stored.substr(0, stored.size() - 1)); },
      [&](const std::string& place) { Files::write(place, flipped); },
      [](const std::string& place) { Files::write(place, ""); },
      [](const std::string& place) { Files::remove(place); },
      [](const std::string& place) {
        Files::remove(place);
        Files::createFolder(place);
      }};
  // Each read must leave both files whole, or the next damage would meet a pair that is already
  // broken.
  for (const auto& damage : damages) {
    for (const std::string& place : {path, copy}) {
      damage(place);
      EXPECT_EQ(read(), kContent);
      EXPECT_EQ(Files::read(place), stored);
    }
  }
  EXPECT_TRUE(log.contains("is restored from its other copy"));
}

TEST_F(KeptFileTest, TheNewerOfTwoWholeFilesCounts) {
  file.write(kContent);
  const std::string old = Files::read(path);
  file.write("{}");
  // The old file is now the one written last, so the time of writing would point to the wrong one.
  Files::write(path, old);  // as a full disk or a power cut leaves it
  EXPECT_EQ(read(), "{}");
  EXPECT_EQ(Files::read(path), Files::read(copy));
}

TEST_F(KeptFileTest, AReadErrorIsNoDamage) {
  file.write(kContent);
  makeUnreadable(path);
  EXPECT_EQ(read(), kContent);
  Files::remove(copy);
  // With no copy to turn to, the error must come through. Returning nullopt would look like a file
  // that was never written, and its content might then be overwritten.
  EXPECT_THROW(read(), IoError);
  EXPECT_EQ(Files::filesIn(folder.path), std::vector<std::string>{"kept.json"});
  // The unreadable file is left in place, neither replaced nor renamed.
  EXPECT_TRUE(std::filesystem::is_symlink(path));
}

TEST_F(KeptFileTest, AFileWithoutAChecksumCountsAndAnEmptyObjectStaysJson) {
  EXPECT_EQ(read(), std::nullopt);
  file.write("{}");
  // The stored form with its checksum must itself be JSON, even when the object has no members.
  EXPECT_NO_THROW(Json::parse(Files::read(path)));
  EXPECT_EQ(read(), "{}");
  // The copy still holds "{}" with a checksum, yet the text put here without one wins.
  Files::write(path, kContent);
  EXPECT_EQ(read(), kContent);
}

TEST(FolderLockTest, OnlyOneAtATime) {
  const TemporaryFolder folder;
  // The optional lets the first lock be released in the middle of the test. The second attempt is
  // refused even within the same process.
  std::optional<FolderLock> first(std::in_place, folder / "data");
  EXPECT_THROW(FolderLock(folder / "data"), IoError);
  first.reset();
  EXPECT_NO_THROW(FolderLock(folder / "data"));
}

}  // namespace
}  // namespace engine
