/*
 * Tests the file functions on real temporary folders: whole files are written and read, names are
 * confined to a folder, errors name their file, and folders are listed and cleared. The larger
 * part concerns interrupted writes. A size limit in a child process or DiskFailures breaks a write
 * at some point, and afterwards the file must hold the old content or the new one, never a part.
 */
#include "engine/device/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <set>

#include "support/DiskFailures.h"
#include "support/TemporaryFolder.h"

namespace engine {

namespace {

using Names = std::vector<std::string>;

// From now on this process can't write more than so much into a file.
void limitFileSize(rlim_t bytes) {
  rlimit limit{};
  getrlimit(RLIMIT_FSIZE, &limit);
  // Only the soft limit changes. A write beyond it raises SIGXFSZ, or fails with an error if that
  // signal is ignored.
  limit.rlim_cur = bytes;
  setrlimit(RLIMIT_FSIZE, &limit);
}

TEST(FilesTest, WritesAndReadsWholeFiles) {
  const TemporaryFolder folder;
  // The length is given because the text contains a zero byte, at which a plain literal would end.
  const std::string bytes("a\0b\r\n\xff", 6), large(300'000, 'x');
  Files::write(folder / "new/deep/file", bytes);
  EXPECT_EQ(Files::read(folder / "new/deep/file"), bytes);
  Files::write(folder / "new/deep/file", large);
  EXPECT_EQ(Files::read(folder / "new/deep/file"), large);
  // Writing less than before must leave nothing of the longer content behind.
  Files::write(folder / "new/deep/file", "");
  EXPECT_EQ(Files::read(folder / "new/deep/file"), "");
  EXPECT_EQ(std::filesystem::status(folder / "new/deep/file").permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST(FilesTest, NamesFromOutsideStayInTheirFolder) {
  // Two dots that merely begin a name are allowed; as a whole part of the path they aren't.
  // "../cache2/a" shows that comparing the beginning of the texts isn't enough, since "/cache2"
  // also starts with "/cache".
  EXPECT_EQ(Files::inside("/cache", "news/..today.png"), "/cache/news/..today.png");
  for (const std::string_view name : {"", ".", "/etc/passwd", "..", "../cache2/a", "a/../../b"})
    EXPECT_THROW((void)Files::inside("/cache", name), ArgumentError) << name;
}

TEST(FilesTest, NamesTheFileThatFails) {
  const TemporaryFolder folder;
  Files::write(folder / "file", "old");
  for (const auto& failing : std::initializer_list<std::function<void()>>{
           [&] { Files::read(folder / "missing"); },
           [&] { Files::read(folder.path); },
           [&] { Files::write(folder / "file/below", ""); },
           [&] { Files::write(folder.path, ""); },
           [&] { Files::createFolder(folder / "file"); },
           [&] { Files::filesIn(folder / "file"); },
       }) {
    try {
      failing();
      ADD_FAILURE() << "nothing was thrown";
    } catch (const IoError& error) {
      EXPECT_NE(std::string(error.what()).find(folder.path), std::string::npos) << error.what();
    }
  }
  // The failed attempts left no files of their own behind.
  EXPECT_EQ(Files::filesIn(folder.path), Names{"file"});
}

TEST(FilesTest, KeepsTheOldContentWhenTheDiskIsFull) {
  const TemporaryFolder folder;
  Files::write(folder / "file", "old");
  // The block runs in a child process, so the limit doesn't touch the other tests. With the signal
  // ignored, write must throw: code 0 means it did and left only the old file, 1 that other files
  // remained, 2 that nothing was thrown.
  EXPECT_EXIT(
      {
        std::signal(SIGXFSZ, SIG_IGN);
        limitFileSize(1'000);
        try {
          Files::write(folder / "file", std::string(5'000, 'x'));
        } catch (const IoError&) { std::_Exit(Files::filesIn(folder.path) == Names{"file"} ? 0 : 1); }
        std::_Exit(2);
      },
      testing::ExitedWithCode(0), "");
  EXPECT_EQ(Files::read(folder / "file"), "old");
}

TEST(FilesTest, KeepsTheOldContentWhenKilledInTheMiddle) {
  const TemporaryFolder folder;
  Files::write(folder / "file", "old");
  // Here the signal keeps its default effect and ends the child in the middle of the write, so no
  // cleaning up can happen.
  EXPECT_EXIT(
      {
        limitFileSize(1'000);
        Files::write(folder / "file", std::string(5'000, 'x'));
      },
      testing::KilledBySignal(SIGXFSZ), "");
  EXPECT_EQ(Files::read(folder / "file"), "old");
}

TEST(FilesTest, AFailureAtAnyStepLeavesTheOldContentOrTheNewOne) {
  int failures = 0;
  // Each round starts with a new folder and lets the steps below fail at another point, until next
  // has no more points to offer.
  for (DiskFailures disk; disk.next();) {
    const TemporaryFolder folder;
    Files::write(folder / "file", "old");
    disk.during([&] {
      Files::write(folder / "file", "new content");
      Files::rename(folder / "file", folder / "moved");
      Files::createFolder(folder / "other");
      Files::write(folder / "other/file", "more");
      Files::remove(folder / "moved");
    });
    failures += disk.failed();
    // The steps went through exactly if the last file was written and the moved one is gone, so a
    // failure can neither pass silently nor be reported without effect.
    EXPECT_EQ(disk.failed(), !Files::exists(folder / "other/file") || Files::exists(folder / "moved"));
    for (const char* name : {"file", "moved"})
      if (Files::exists(folder / name))
        EXPECT_TRUE(std::set<std::string>({"old", "new content"}).contains(Files::read(folder / name)));
    if (Files::exists(folder / "other/file")) EXPECT_EQ(Files::read(folder / "other/file"), "more");
  }
  // The number is exact: it changes when one of these functions needs more or fewer steps on the
  // disk.
  EXPECT_EQ(failures, 9 + 7);  // the last two steps take no space
}

TEST(FilesTest, ListsAndClearsFolders) {
  const TemporaryFolder folder;
  for (const std::string name : {"b", "a", "c/d/e"}) Files::write(folder / name, "");
  // The list is sorted, though b was written first, and goes only one level deep: neither d nor e
  // appears.
  EXPECT_EQ(Files::filesIn(folder.path), (Names{"a", "b"}));
  EXPECT_EQ(Files::foldersIn(folder.path), Names{"c"});

  Files::remove(folder / "a");
  // Removing what is already gone is no error, and neither is clearing or listing a missing folder
  // below.
  Files::remove(folder / "a");
  EXPECT_FALSE(Files::exists(folder / "a"));
  Files::clearFolder(folder.path);
  EXPECT_TRUE(Files::exists(folder.path));
  EXPECT_TRUE(std::filesystem::is_empty(folder.path));
  Files::clearFolder(folder / "missing");
  EXPECT_EQ(Files::filesIn(folder / "missing"), Names{});
}

}  // namespace

}  // namespace engine
