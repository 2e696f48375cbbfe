#pragma once
#include "engine/reflection/Records.h"

namespace backend {

using namespace engine;

// What the backend remembers from one run to the next: records that belong to its areas, in one JSON file.
// Without a file they last as long as the program. The file is the player's saved game, so it is a KeptFile.
// A record that no longer fits its type begins anew, and a copy of the file stays.
class Storage {
 public:
  explicit Storage(std::string file);  // Throws IoError when the file is there but can't be read now.

  // Fills the record with what the file has under the name, and writes it there from then on.
  template <class T>
  void keep(std::string name, T& record) {
    load(name, [&](const Json& content) { reflect::fill(record, content); });
    kept_.push_back({std::move(name), &reflect::typeOf<T>(), &record, reflect::toJson(record)});
  }

  // Writes the file if a record has changed. After an IoError it has the records as they were stored before, and
  // whoever has changed them takes that back.
  void save();

 private:
  struct Kept {
    std::string name;
    const reflect::Type* type;
    const void* record;
    std::string text;  // The record as it was when it was loaded, or last stored.
  };
  void load(const std::string& name, const std::function<void(const Json&)>& fill);

  std::string path_;
  Json loaded_;
  std::vector<Kept> kept_;
};

}  // namespace backend
