#pragma once
#include "engine/reflection/Records.h"

namespace backend {

using namespace engine;

// Stores the backend's data from run to run: records that belong to its areas, in one JSON file. Without a
// file they last as long as the program. The file is the player's saved game, so it is a KeptFile. A record
// that no longer fits its type is reset, and a copy of the old file is kept.
class Storage {
 public:
  explicit Storage(std::string file);  // Throws IoError when the file exists but can't be read now.

  // Reads the record with this name from the file, and includes it whenever the file is written.
  template <class T>
  void keep(std::string name, T& record) {
    load(name, [&](const Json& content) { reflect::fill(record, content); });
    kept_.push_back({std::move(name), &reflect::typeOf<T>(), &record, reflect::toJson(record)});
  }

  // Writes the file if a record has changed. After an IoError the file still has the old records, and the
  // caller must undo his changes.
  void save();

 private:
  struct Kept {
    std::string name;
    const reflect::Type* type;
    const void* record;
    std::string text;  // The record as it was last loaded or stored.
  };
  void load(const std::string& name, const std::function<void(const Json&)>& fill);

  std::string path_;
  Json loaded_;
  std::vector<Kept> kept_;
};

}  // namespace backend
