/*
 * Loads a group of files into memory, names the group after a hash of its contents and hands out
 * the texts by name. Loading comes first and naming last, because the name covers all that was
 * read; a later replace leaves the name as it is. A document that consists of pieces stays in
 * pieces until find first asks for it, and the joined text is then stored among the whole ones.
 */
#include "backend/Edition.h"

#include "engine/crypto/Hash.h"
#include "engine/device/Files.h"
#include "engine/reflection/Json.h"

namespace backend {

using namespace engine;

// Collects the .json files of a folder and of the folders in it, at any depth. The map sorts them
// by path, and that order decides how lists are joined later.
static void readPieces(const std::string& folder, std::map<std::string, std::string, std::less<>>& pieces) {
  for (const std::string& file : Files::filesIn(folder))
    if (const std::string path = Files::inside(folder, file); file.ends_with(".json"))
      pieces[path] = Files::read(path);
  for (const std::string& inner : Files::foldersIn(folder)) readPieces(Files::inside(folder, inner), pieces);
}

// Merges a piece into what has been joined so far: {"a":{"x":[1]}} and {"a":{"x":[2],"y":3}} give
// {"a":{"x":[1,2],"y":3}}. The place, such as "/a/y", grows with the depth and serves the error
// message.
static void joinPiece(Json& whole, Json piece, const std::string& place) {
  if (whole.isNull()) {
    whole = std::move(piece);
  } else if (whole.isObject() && piece.isObject()) {
    // A key that is new to the whole starts as null there, so the call below simply moves the
    // value in.
    for (auto& [key, value] : piece.object())
      joinPiece(whole.object()[key], std::move(value), place + "/" + key);
  } else if (whole.isList() && piece.isList()) {
    for (Json& element : piece.list()) whole.list().push_back(std::move(element));
  } else {
    throw FormatError(place + " stands in an earlier piece, too");
  }
}

Edition Edition::of(const std::string& folder, std::string_view ending) {
  Edition edition;
  edition.readFiles(folder, ending);
  edition.nameAfterContents();
  return edition;
}

Edition Edition::ofDocuments(const std::string& folder) {
  Edition edition;
  edition.readFiles(folder, ".json");
  for (const std::string& document : Files::foldersIn(folder)) {
    Texts pieces;
    readPieces(Files::inside(folder, document), pieces);
    // A folder without .json files, such as one that holds just pictures, doesn't become a
    // document.
    if (!pieces.empty()) edition.pieces_[document] = std::move(pieces);
  }
  edition.nameAfterContents();
  return edition;
}

void Edition::readFiles(const std::string& folder, std::string_view ending) {
  for (const std::string& file : Files::filesIn(folder))
    if (file.ends_with(ending))
      texts_[file.substr(0, file.size() - ending.size())] = Files::read(Files::inside(folder, file));
}

void Edition::nameAfterContents() {
  std::string all;
  for (const auto& [file, text] : texts_) all.append(file).append(text);
  // The path of a piece is left out of the hash, so moving the whole content folder elsewhere
  // doesn't change the number.
  for (const auto& [document, pieces] : pieces_)
    for (const auto& [path, text] : pieces) all.append(document).append(text);
  std::uint32_t number = 0;
  // Puts the first four bytes of the hash together, the highest first: 1, 2, 3, 4 give 16909060.
  // The cast keeps bytes above 127 from turning negative and setting the higher bits.
  for (const char byte : sha256(all).substr(0, 4)) number = number << 8 | static_cast<std::uint8_t>(byte);
  name = std::to_string(number);
}

const std::string* Edition::find(std::string_view file) const {
  if (const auto text = texts_.find(file); text != texts_.end()) return &text->second;
  const auto pieces = pieces_.find(file);
  if (pieces == pieces_.end()) return nullptr;
  Json whole;
  for (const auto& [path, text] : pieces->second) {
    try {
      // When a piece fails, nothing has been stored yet, so the next lookup tries again and throws
      // again.
      joinPiece(whole, Json::parse(text), "");
    } catch (const FormatError& error) { throw FormatError(path + ": " + error.what()); }
  }
  // Storing the text gives the caller a lasting address, as a std::map doesn't move its entries
  // when others are added. The list [1,2] becomes {"result":[1,2]}, the form from which
  // Documents::read takes the "result".
  return &(texts_[pieces->first] = R"({"result":)" + whole.toText() + "}");
}

}  // namespace backend
