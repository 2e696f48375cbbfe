#pragma once
#include "engine/reflection/Records.h"

namespace backend {

using namespace engine;

// What the backend remembers from one run to the next: records that belong to its areas, in one JSON file.
// Without a file they last as long as the program. What can't be read begins anew, and a copy of the file stays.
class Storage {
 public:
  explicit Storage(std::string file) : file_(std::move(file)) { load(); }

  // Fills the record with what the file has under the name, and writes it there from then on.
  template <class T>
  void keep(std::string name, T& record) {
    load(name, [&](const Json& content) { reflect::fill(record, content); });
    kept_.push_back({std::move(name), &reflect::typeOf<T>(), &record});
  }
  void save();  // when anything has changed

 private:
  struct Kept {
    std::string name;
    const reflect::Type* type;
    const void* record;
  };
  void load();
  void load(const std::string& name, const std::function<void(const Json&)>& fill);
  void setAside(const FormatError& error);

  std::string file_;
  Json loaded_;
  std::string saved_;
  std::vector<Kept> kept_;
};

}  // namespace backend
