#pragma once

namespace engine {

// Reads and writes whole files, for what the game keeps on the device. Texts and bytes are both std::string.
// A failure throws IoError, which names the file.
class Files {
 public:
  static std::string read(const std::string& path);
  // Returns nullopt only when there certainly is no such file. A disk that fails throws, whereas exists()
  // returns false.
  static std::optional<std::string> readIfThere(const std::string& path);

  // Replaces the file in one step, so nobody ever reads half of it, even after a crash in the middle. Missing
  // folders are created. Only the file's owner can read it.
  static void write(const std::string& path, std::string_view content);

  // Returns the path of something in a folder when its name comes from outside: a key, a label, a server's
  // answer. A name that would lead out of the folder throws ArgumentError.
  static std::string inside(const std::string& folder, std::string_view name);
  // Whether the text names a direct entry of a folder, without any path.
  static bool isBareName(std::string_view name);

  static bool exists(const std::string& path);  // For files and folders.
  static bool isFolder(const std::string& path);
  // Replaces a file that is there already.
  static void rename(const std::string& from, const std::string& to);
  static void createFolder(const std::string& path);

  // Returns the sorted names of everything directly in a folder; an empty list when there is no such folder.
  static std::vector<std::string> filesIn(const std::string& folder);
  static std::vector<std::string> foldersIn(const std::string& folder);

  // Removes a folder with everything in it. Does nothing when there is no such file or folder.
  static void remove(const std::string& path);
  static void clearFolder(const std::string& folder);  // The folder itself stays.

  // Lets the disk fail in the middle of the game's work, so that tests see what the game finds there
  // afterwards. After a Crash nothing on disk changes any more; a FullDisk takes nothing new. Each new folder
  // or file, write, rename and removal is one step. A write that fails is half done.
  enum class Failure : std::uint8_t { None, Crash, FullDisk };
  static void failAfter(int steps, Failure how);
  static bool hasFailed();  // Whether the failure that failAfter() arranged has happened.
};

}  // namespace engine
