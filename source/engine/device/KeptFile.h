#pragma once

namespace engine {

// A file with a JSON object that must not get lost, such as the only login to an account. It carries a checksum, and
// a second copy lies beside it ("preferences.json.copy"). A file without the member "checksum" is taken as it is, so
// remove that member when you edit the file by hand.
class KeptFile {
 public:
  // Throws FormatError for content that its owner can't use.
  using Check = std::function<void(std::string_view content)>;

  explicit KeptFile(std::string path) : path_(std::move(path)) {}

  // The content, or none when nothing has been stored. A damaged file is set aside as "….broken-<time>" and restored
  // from the other one. When neither is good, that is logged as an error.
  //
  // A file that can't be read right now is not damaged and stays as it is. Unless the other one is good, that throws
  // IoError: to begin anew would overwrite it.
  std::optional<std::string> read(const Check& check) const;

  // Throws IoError; read() then finds the old or the new content.
  void write(std::string_view content) const;

 private:
  std::string copyPath() const { return path_ + ".copy"; }

  std::string path_;
};

}  // namespace engine
