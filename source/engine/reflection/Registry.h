#pragma once
#include <typeinfo>

#include "engine/reflection/Records.h"
#include "engine/reflection/Values.h"

// Finds the classes and functions that Class.h registers. Don't use it while static objects are being
// created, because the registration may be incomplete.
namespace reflect {

struct Marker {
  const std::type_info* type;
  const void* value;
};

// A struct of authored fields inside an object.
struct FieldStruct {
  const Type* type = nullptr;
  const engine::Ops* ops = nullptr;
  std::ptrdiff_t offset = 0;
};

struct ClassInfo {
  std::string name;            // "Tessarin::Door"
  std::string_view shortName;  // "Door"
  const std::type_info& type;
  const ClassInfo* base = nullptr;  // Null when the base class is not registered.
  void* (*create)() = nullptr;      // Null for an abstract class and for one without a default constructor.
  std::span<const Marker> markers;
  // The structs of authored fields, those of the base classes first, and all of them as one record at the
  // object's address.
  std::vector<FieldStruct> fieldStructs;
  Type fields{.kind = Kind::Record, .align = 1, .size = 0};

  bool isA(const std::type_info&) const;  // True for the class itself, its bases and its interfaces.
  template <class T>
  bool isA() const {
    return isA(typeid(T));
  }
  template <class M>
  const M* marker() const {
    for (auto& each : markers)
      if (*each.type == typeid(M)) return static_cast<const M*>(each.value);
    return nullptr;
  }
};
struct FunctionInfo {
  std::string name;  // "Tessarin::Door::OnBoot"
  void (*call)();
};

// Returns the class with this full name, or else the only one with this short name, or null. Throws
// StateError when a class is registered twice, or several classes share the short name.
const ClassInfo* findClass(std::string_view name);
const ClassInfo& classNamed(std::string_view name);  // Throws NotFoundError when there is none.
// Returns the real class of an object that is known only as one of its bases. Throws NotFoundError when that
// class isn't registered.
template <class T>
const ClassInfo& classOf(const T& object);

// Returns the classes that are a T and can be created, sorted by full name.
template <class T>
std::span<const ClassInfo* const> classesOf();

// Returns the functions that have a marker of this type, sorted by full name.
template <class M>
struct MarkedFunction {
  const M& marker;
  const FunctionInfo& function;
};
template <class M>
std::vector<MarkedFunction<M>> functionsWith();

template <class T>
std::unique_ptr<T> create(const ClassInfo&);

// Reads the authored fields of an object, those of its base classes first. After an error the object is
// unchanged, as with fill() of a record.
template <class T>
void fillFields(T& object, const engine::Json& fields, const Reading& = {.strict = true});
// Both objects must be of the same class.
template <class T>
void copyFields(T& to, const T& from, Context* = nullptr);
template <class T>
void visitFields(T& object, const Visitor& each);

// ---- The functions that do the work.

const ClassInfo& classOf(const std::type_info&);
std::span<const ClassInfo* const> classesOf(const std::type_info&);
std::vector<std::pair<const void*, const FunctionInfo*>> functionsWith(const std::type_info& marker);
void* create(const ClassInfo&, const std::type_info& as);
void fillFields(const ClassInfo&, void* object, const engine::Json& fields, const Reading&);

template <class T>
const ClassInfo& classOf(const T& object) {
  return classOf(typeid(object));
}
template <class T>
std::span<const ClassInfo* const> classesOf() {
  return classesOf(typeid(T));
}
template <class M>
std::vector<MarkedFunction<M>> functionsWith() {
  std::vector<MarkedFunction<M>> found;
  for (auto [marker, function] : functionsWith(typeid(M)))
    found.push_back({*static_cast<const M*>(marker), *function});
  return found;
}
template <class T>
std::unique_ptr<T> create(const ClassInfo& type) {
  return std::unique_ptr<T>(static_cast<T*>(create(type, typeid(T))));
}
template <class T>
void fillFields(T& object, const engine::Json& fields, const Reading& options) {
  fillFields(classOf(object), dynamic_cast<void*>(&object), fields, options);
}
template <class T>
void copyFields(T& to, const T& from, Context* context) {
  auto& type = classOf(from);
  if (&classOf(to) != &type) throw engine::ArgumentError("fields are copied between objects of one class");
  copy(type.fields, dynamic_cast<void*>(&to), dynamic_cast<const void*>(&from), context);
}
template <class T>
void visitFields(T& object, const Visitor& each) {
  visit(classOf(object).fields, dynamic_cast<void*>(&object), each);
}

// Collects the registration lines in lists, which grow while the program's static objects are being created.
template <class Entry>
struct Listed {
  Entry entry;
  const Listed* next;
  static inline constinit const Listed* first = nullptr;

  explicit Listed(const Entry& given) : entry(given), next(first) { first = this; }
};
struct ClassEntry {
  const std::type_info& type;
  const std::type_info& baseType;
  std::ptrdiff_t baseOffset = 0;  // Where the base class lies inside the object.
  FieldStruct fields;
  void* (*create)() = nullptr;
  std::span<const Marker> markers{};
};
struct FunctionEntry {
  const char* name;  // The name as the compiler writes it.
  Marker marker;
  void (*call)();
};

}  // namespace reflect
