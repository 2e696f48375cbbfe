/*
 * Reads JSON into the authored fields of an object, all or nothing: the fields are copied first,
 * and if reading throws, the copies are put back and the error goes on to the caller.
 */
#include <list>

#include "engine/reflection/Registry.h"

namespace reflect {
namespace {

// The earlier fields of an object, which are restored when reading new ones fails half-way.
class SavedFields {
 public:
  SavedFields(const ClassInfo& type, void* object) : object_(object) {
    for (auto& fields : type.fieldStructs) {
      auto& saved = saved_.emplace_back(fields);
      copy(*fields.type, saved.memory, in(object, fields));
    }
  }
  void restore() {
    for (auto& saved : saved_) copy(*saved.fields.type, in(object_, saved.fields), saved.memory);
  }

 private:
  struct Saved {
    const FieldStruct& fields;
    void* memory;

    // Raw memory holds the copy because the type is known only by its descriptor; ops constructs
    // the value before copy() assigns to it.
    explicit Saved(const FieldStruct& from) : fields(from), memory(::operator new(from.type->size)) {
      fields.ops->construct(memory);
    }
    Saved(const Saved&) = delete;
    ~Saved() {
      if (fields.ops->destroy) fields.ops->destroy(memory);
      ::operator delete(memory);
    }
  };
  static void* in(void* object, const FieldStruct& fields) {
    return static_cast<char*>(object) + fields.offset;
  }

  void* object_;
  // A list, because Saved can be neither copied nor moved and a vector would have to move it when
  // growing.
  std::list<Saved> saved_;
};

}  // namespace

void fillFields(const ClassInfo& type, void* object, const engine::Json& fields, const Reading& options) {
  SavedFields saved(type, object);
  try {
    read(fields, type.fields, object, options);
  } catch (...) {
    saved.restore();
    throw;
  }
}

}  // namespace reflect
