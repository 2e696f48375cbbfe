/*
 * Tests the preferences: values kept in memory by name, written as JSON when a frame or the
 * shutdown finds them changed, and read again by a new Preferences object on the same path, which
 * stands for the next run. The later tests disturb the disk. A failed write must be repeated, a
 * crash may not mix old and new values, and a file that can't be understood is set aside rather
 * than lost.
 */
#include "engine/device/Preferences.h"

#include <set>

#include "engine/device/Files.h"
#include "support/DiskFailures.h"
#include "support/LoopTest.h"

namespace engine {

namespace {

class PreferencesTest : public LoopTest {
 protected:
  const std::string path = Device::facts().persistentFolder + "/preferences.json";
};

TEST_F(PreferencesTest, OutliveARun) {
  Preferences& preferences = Device::preferences();
  // A quote, a backslash, a line end, a zero and a byte that is no UTF-8, used as name and as
  // value: JSON can't hold them all unescaped.
  const std::string odd("\"\\\n\0\xff", 5);
  preferences.setInt("Quality", -3);
  preferences.setText("token", "secret");
  preferences.setText(odd, odd);
  // Setting a value touches no file; the writing waits for the frame.
  EXPECT_FALSE(Files::exists(path));
  frames();

  const Preferences later(path);
  EXPECT_EQ(later.getInt("Quality"), -3);
  EXPECT_EQ(later.getText("token"), "secret");
  EXPECT_EQ(later.getText(odd), odd);
  EXPECT_EQ(std::filesystem::status(path).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST_F(PreferencesTest, TellTypesApartAndForget) {
  Preferences preferences(path);
  preferences.setInt("a", 1);
  // A name has one value of one type. The text replaces the number, so getInt falls back to its
  // default 7.
  preferences.setText("a", "one");
  EXPECT_EQ(preferences.getInt("a", 7), 7);
  EXPECT_EQ(preferences.getText("a", "none"), "one");
  preferences.setInt("a", 0);
  // A stored 0 is a value and mustn't be taken for a missing one.
  EXPECT_EQ(preferences.getInt("a", 7), 0);
  EXPECT_EQ(preferences.getText("a", "none"), "none");

  preferences.setText("b", "");
  preferences.remove("a");
  preferences.remove("a");
  EXPECT_FALSE(preferences.has("a"));
  EXPECT_TRUE(preferences.has("b"));
  preferences.clear();
  preferences.flush();
  EXPECT_FALSE(Preferences(path).has("b"));
}

TEST_F(PreferencesTest, AreWrittenOnlyWhenTheyChange) {
  Device::preferences().setInt("a", 1);
  frames();
  // The file is removed behind the object's back, so that any needless write would show by
  // bringing it back.
  Files::remove(path);
  Device::preferences().setInt("a", 1);
  Device::preferences().remove("b");
  frames();
  EXPECT_FALSE(Files::exists(path));
  Device::preferences().setInt("a", 2);
  // The change to 2 is written without another frame.
  Loop::shutDown();
  EXPECT_EQ(Preferences(path).getInt("a"), 2);
}

TEST_F(PreferencesTest, MakeUpForAFailedWrite) {
  const std::string folder = Device::facts().persistentFolder;
  Device::preferences().setInt("a", 1);
  Files::remove(folder);
  // A file now stands where the folder should be, so the folder can't be made and the writes fail.
  Files::write(folder, "no folder");
  log.expect("cannot");
  frames(3);

  Files::remove(folder);
  // Nothing was set since the failure, so the change must still be waiting to be written.
  frames();
  EXPECT_EQ(Preferences(path).getInt("a"), 1);

  Files::failAfter(0, Files::Failure::FullDisk);
  Device::preferences().setInt("a", 2);
  log.expect("can't store the preferences");
  frames(3);
  // The disk works again, but no frame follows: the shutdown has to make the last attempt.
  Files::failAfter(0, Files::Failure::None);
  Loop::shutDown();
  EXPECT_EQ(Preferences(path).getInt("a"), 2);
}

// After a crash with two copies written or one, the new ones count as soon as a whole copy has them.
TEST_F(PreferencesTest, ACrashLeavesTheOldOnesOrTheNewOnes) {
  int newAfterFailure = 0;
  for (DiskFailures disk; disk.next();) {
    Preferences preferences(path);
    preferences.setText("before", "x");
    preferences.setText("after", "x");
    preferences.flush();
    preferences.remove("before");
    preferences.setText("after", "y");
    disk.during([&] { preferences.flush(); });

    const Preferences found(path);
    // Both changes belong to one flush. Either "before" is there and "after" is still x, or
    // neither is so; any other pair would be a mixture.
    EXPECT_EQ(found.has("before"), found.getText("after") == "x");
    if (found.has("before"))
      EXPECT_TRUE(disk.failed());
    else if (disk.failed())
      ++newAfterFailure;
  }
  // At least one failure must come after the new values were stored whole, or the loop never
  // tested that half.
  EXPECT_GT(newAfterFailure, 0);
}

TEST_F(PreferencesTest, WithoutACopyABrokenFileIsSetAside) {
  // Besides an empty and a cut text there are JSON of the wrong kind, a number too large for a
  // 32-bit int, and bytes that are no text.
  const std::string texts[] = {"", "{\"numbers\": {\"a\": 1}, \"te", "[]",
                               R"({"numbers": {"a": 99999999999}})", "\xff\xfe{"};
  for (const std::string& text : texts) {
    Files::write(path, text);
    // The copy left by the previous round would otherwise be used instead.
    Files::remove(path + ".copy");
    log.expect("preferences.json.broken-");
    Preferences preferences(path);
    EXPECT_FALSE(preferences.has("a"));
    preferences.setInt("a", 2);
    preferences.flush();
    EXPECT_EQ(Preferences(path).getInt("a"), 2);
  }
  // Sorting by content spares the test the exact names. Five entries also prove that no broken
  // file has replaced an earlier one.
  std::multiset<std::string> kept;
  for (const std::string& name : Files::filesIn(Device::facts().persistentFolder))
    if (name.starts_with("preferences.json.broken"))
      kept.insert(Files::read(Device::facts().persistentFolder + '/' + name));
  EXPECT_EQ(kept, std::multiset<std::string>(std::begin(texts), std::end(texts)));
}

}  // namespace

}  // namespace engine
