#pragma once
#include <map>

namespace backend {

// Files that are published together.
class Edition {
 public:
  std::string name;

  // The files of a folder that have this ending, by their names without it. The name is a number, and another
  // one when any of them has changed.
  static Edition of(const std::string& folder, std::string_view ending);

  // The same for content documents, each of which may also be a folder of pieces. These are joined in the order
  // of their paths: objects by their keys, lists end to end. The outcome is the document's "result".
  static Edition ofDocuments(const std::string& folder);

  // Null when there is no such file. Throws FormatError for a piece that is no JSON or repeats a value.
  const std::string* find(std::string_view file) const;
  void replace(const std::string& file, std::string text) { texts_[file] = std::move(text); }

 private:
  using Texts = std::map<std::string, std::string, std::less<>>;

  void readFiles(const std::string& folder, std::string_view ending);
  void nameAfterContents();

  mutable Texts texts_;  // Pieces are joined when their document is first asked for.
  std::map<std::string, Texts, std::less<>> pieces_;  // By document, then by path.
};

}  // namespace backend
