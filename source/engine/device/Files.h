#pragma once

namespace engine {

// Whole files and folders, for what the game keeps on the device. Texts and bytes are both std::string. A
// failure throws IoError, which names the file.
class Files {
 public:
  static std::string read(const std::string& path);
  // None only when there certainly is no such file. Unlike with exists(), a disk that fails is an error.
  static std::optional<std::string> readIfThere(const std::string& path);

  // Replaces the file in one step: whoever reads it, even after a crash in the middle, finds the old content
  // or the new one. Missing folders are created. Only the file's owner can read it.
  static void write(const std::string& path, std::string_view content);

  // The path of something in a folder, where its name comes from outside: a key, a label, a server's answer.
  // One that would lead out of the folder throws ArgumentError.
  static std::string inside(const std::string& folder, std::string_view name);
  // Whether this names a direct entry of a folder, without any path.
  static bool isBareName(std::string_view name);

  static bool exists(const std::string& path);  // A file or a folder.
  static bool isFolder(const std::string& path);
  static void rename(const std::string& from, const std::string& to);  // Replaces a file that is there.
  static void createFolder(const std::string& path);

  // The names of what lies directly in a folder, sorted; none when there is no such folder.
  static std::vector<std::string> filesIn(const std::string& folder);
  static std::vector<std::string> foldersIn(const std::string& folder);

  // A folder goes with everything in it. What is already gone is no failure.
  static void remove(const std::string& path);
  static void clearFolder(const std::string& folder);  // The folder itself stays.

  // Tests let the disk fail in the middle of the game's work, to see what it finds there afterwards. After a
  // crash nothing changes any more; a full disk takes nothing new. Steps are a folder or file created, a
  // write, a rename and a removal; the write that fails is half done.
  enum class Failure : std::uint8_t { None, Crash, FullDisk };
  static void failAfter(int steps, Failure how);
  static bool hasFailed();  // Whether the failure that failAfter() arranged has happened.
};

}  // namespace engine
