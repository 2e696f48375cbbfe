/*
 * Reads and replaces whole files through POSIX calls and handles folders through std::filesystem;
 * fail() turns a system error into an exception with the path and the reason. write() fills a
 * temporary file beside the target, flushes it to the disk, renames it over the target and then
 * flushes the folder, so the old content stays until the new one is complete. Operations that
 * change the disk ask failsAt() first, which shares its state with failAfter() and hasFailed().
 */
#include "engine/device/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/device/StorageAlarm.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

template <class Error = StorageError>
[[noreturn]] void fail(std::string_view what, const std::string& path, const std::error_code& reason) {
  throw Error(fmt::format("cannot {} {}: {}", what, path, reason.message()));
}

std::error_code lastError() { return {errno, std::generic_category()}; }

std::atomic<Files::Failure> failure = Files::Failure::None;
std::atomic<int> stepsBeforeFailure = 0;
std::atomic<bool> failed = false;

enum class Step { TakesSpace, TakesNone };

// Counts a step and tells whether it must fail. After failAfter(2, Failure::Crash) two steps pass,
// and the third and later ones fail, since the counter is no longer above zero. A full disk lets
// steps through that take no space, though they count too.
bool failsAt(Step step) {
  if (failure == Files::Failure::None || stepsBeforeFailure-- > 0) return false;
  if (failure == Files::Failure::FullDisk && step == Step::TakesNone) return false;
  // Callers report the failure through lastError(), as if the system had set it.
  errno = ENOSPC;
  return failed = true;
}

// An open file; closes itself.
class OpenFile {
 public:
  explicit OpenFile(int descriptor) : descriptor_(descriptor) {}
  OpenFile(const OpenFile&) = delete;
  OpenFile& operator=(const OpenFile&) = delete;
  ~OpenFile() {
    if (descriptor_ >= 0) ::close(descriptor_);
  }

  bool isOpen() const { return descriptor_ >= 0; }
  int descriptor() const { return descriptor_; }

  // Reads until read() returns 0 without asking for the size, which also works for files under
  // /proc that report a size of 0.
  bool readAll(std::string& content) {
    std::array<char, 65'536> block;
    ssize_t size = 0;
    while ((size = ::read(descriptor_, block.data(), block.size())) > 0)
      content.append(block.data(), static_cast<std::size_t>(size));
    return size == 0;
  }

  // True once the content lies on the disk, not only in the system's memory.
  bool writeAll(std::string_view content) {
    if (failsAt(Step::TakesSpace)) {
      std::ignore = ::write(descriptor_, content.data(), content.size() / 2);
      return false;
    }
    while (!content.empty()) {
      const ssize_t size = ::write(descriptor_, content.data(), content.size());
      if (size < 0) return false;
      content.remove_prefix(static_cast<std::size_t>(size));
    }
    return ::fsync(descriptor_) == 0;
  }

 private:
  int descriptor_;
};

// Without this, a power cut can undo a rename, or remove a new folder with everything in it. An error is
// ignored, because the content itself is already safe, and not every file system can do it.
void syncFolderOf(const fs::path& path) {
  const fs::path folder = path.has_parent_path() ? path.parent_path() : fs::path(".");
  if (const OpenFile opened(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)); opened.isOpen())
    std::ignore = ::fsync(opened.descriptor());
}

std::vector<std::string> namesIn(const std::string& folder, bool folders) {
  std::vector<std::string> names;
  std::error_code error, gone;  // an entry may vanish meanwhile
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    if (entry->is_directory(gone) == folders) names.push_back(entry->path().filename());
  if (error && error != std::errc::no_such_file_or_directory) fail<IoError>("list", folder, error);
  std::ranges::sort(names);
  return names;
}

}  // namespace

std::string Files::read(const std::string& path) {
  OpenFile file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
  std::string content;
  if (!file.isOpen() || !file.readAll(content)) fail<IoError>("read", path, lastError());
  return content;
}

std::optional<std::string> Files::readIfThere(const std::string& path) {
  struct stat facts{};
  // ENOTDIR means that a part of the path is a file, so nothing can lie below it. Other errors go
  // on to read(), which tries to open the file and throws if it can't.
  if (::stat(path.c_str(), &facts) != 0 && (errno == ENOENT || errno == ENOTDIR)) return std::nullopt;
  return read(path);
}

void Files::write(const std::string& path, std::string_view content) {
  if (const std::string folder = fs::path(path).parent_path(); !folder.empty()) createFolder(folder);
  const std::string temporary = path + ".new";  // what a crash left of it goes with the next write
  // O_NOFOLLOW refuses a symbolic link under the temporary name, which would divert the content
  // elsewhere. A new file is open to its owner alone, and the rename keeps that mode.
  OpenFile file(failsAt(Step::TakesSpace)
                    ? -1
                    : ::open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW | O_CLOEXEC,
                             S_IRUSR | S_IWUSR));
  if (!file.isOpen()) fail("write", path, lastError());
  // In an existing folder a write has three steps: opening, content and rename. So failAfter(2,
  // Failure::Crash) leaves the new content in the temporary file and the old file as it was.
  if (!file.writeAll(content) || failsAt(Step::TakesNone) ||
      std::rename(temporary.c_str(), path.c_str()) != 0) {
    // Taken before unlink(), which may overwrite errno.
    const std::error_code reason = lastError();
    // After an arranged crash the temporary file stays, as it would after a real one.
    if (!failsAt(Step::TakesNone)) ::unlink(temporary.c_str());
    fail("write", path, reason);
  }
  syncFolderOf(path);
}

std::string Files::inside(const std::string& folder, std::string_view name) {
  const fs::path path(name);
  // Compares whole parts of the path, so "a/../b" is refused, but "a..b" and "a/b" are not.
  const bool leaves = path.is_absolute() || std::ranges::any_of(path, [](const fs::path& part) {
                        return part == ".." || part == ".";
                      });
  if (name.empty() || leaves || name.find('\0') != name.npos)
    throw ArgumentError(fmt::format("\"{}\" is no name for something in {}", name, folder));
  return folder + '/' + std::string(name);
}

bool Files::isBareName(std::string_view name) {
  // Without the length 3, the set would end before its null character.
  return !isBlank(name) && name != "." && name != ".." &&
         name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

bool Files::exists(const std::string& path) {
  std::error_code error;
  return fs::exists(path, error);
}

bool Files::isFolder(const std::string& path) {
  std::error_code error;
  return fs::is_directory(path, error);
}

void Files::rename(const std::string& from, const std::string& to) {
  if (failsAt(Step::TakesNone) || std::rename(from.c_str(), to.c_str()) != 0)
    fail("rename", from, lastError());
}

void Files::createFolder(const std::string& path) {
  if (isFolder(path)) return;
  std::error_code error;
  if (!exists(path) && failsAt(Step::TakesSpace)) fail("create the folder", path, lastError());
  std::vector<fs::path> added;
  // Notes the missing levels before they are created: for "a/b/c" with only "a" present, these are
  // "a/b/c" and "a/b". The folder around each one is synced afterwards, so that its new entry is
  // on the disk, too.
  for (fs::path each = path; !each.empty() && !exists(each); each = each.parent_path()) added.push_back(each);
  fs::create_directories(path, error);
  if (error) fail("create the folder", path, error);
  for (const fs::path& each : added) syncFolderOf(each);
}

std::vector<std::string> Files::filesIn(const std::string& folder) { return namesIn(folder, false); }
std::vector<std::string> Files::foldersIn(const std::string& folder) { return namesIn(folder, true); }

void Files::remove(const std::string& path) {
  std::error_code error;
  if (failsAt(Step::TakesNone)) fail("delete", path, lastError());
  fs::remove_all(path, error);
  if (error) fail("delete", path, error);
}

void Files::clearFolder(const std::string& folder) {
  // A link to a folder is listed among the folders, but remove_all() deletes only the link, not
  // what it leads to.
  for (const bool folders : {false, true})
    for (const std::string& name : namesIn(folder, folders)) remove(fs::path(folder) / name);
}

void Files::failAfter(int steps, Failure how) {
  failure = how;
  stepsBeforeFailure = steps;
  failed = false;
}
bool Files::hasFailed() { return failed; }

}  // namespace engine
