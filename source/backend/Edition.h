#pragma once
#include <map>

namespace backend {

// Files that are published together.
class Edition {
 public:
  std::string name;

  // Reads the files of a folder that have this ending; their names in the edition are without it. The
  // edition's own name is a number that differs when any of them has changed.
  static Edition of(const std::string& folder, std::string_view ending);

  // The same for content documents. Each may also be a folder of pieces, which are joined in the order of
  // their paths: objects by their keys, lists end to end. The joined value is the document's "result".
  static Edition ofDocuments(const std::string& folder);

  // Returns null when there is no such file. Throws FormatError for a piece that is no JSON or repeats a
  // value.
  const std::string* find(std::string_view file) const;
  void replace(const std::string& file, std::string text) { texts_[file] = std::move(text); }

 private:
  using Texts = std::map<std::string, std::string, std::less<>>;

  void readFiles(const std::string& folder, std::string_view ending);
  void nameAfterContents();

  mutable Texts texts_;  // The pieces of a document are joined when it is first needed.
  std::map<std::string, Texts, std::less<>> pieces_;  // By document, then by path.
};

}  // namespace backend
