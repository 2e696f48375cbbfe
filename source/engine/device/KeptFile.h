#pragma once

namespace engine {

// A file with a JSON object that must not get lost, such as the only login to an account. It carries a checksum, and
// a second copy lies beside it ("preferences.json.copy"). A file without the member "checksum" is taken as it is, so
// remove that member when you edit the file by hand.
class KeptFile {
 public:
  // Throws FormatError when the owner of the file can't use the content.
  using Check = std::function<void(std::string_view content)>;

  explicit KeptFile(std::string path) : path_(std::move(path)) {}

  // Returns the content, or nullopt when nothing has been stored. A damaged file is renamed to
  // "….broken-<time>" and restored from the other copy. When both are damaged, an error is logged.
  //
  // A file that can't be read right now is not damaged and stays as it is. Unless the other copy is good,
  // that throws IoError, because starting anew would overwrite the file.
  std::optional<std::string> read(const Check& check) const;

  // Throws IoError. Then read() returns either the old or the new content.
  void write(std::string_view content) const;

 private:
  std::string copyPath() const { return path_ + ".copy"; }

  std::string path_;
};

}  // namespace engine
