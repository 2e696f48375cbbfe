/*
 * Gathers the classes and functions that registration lines have put into linked lists, and
 * answers questions about them by type, name, base or marker. The registry is built in one go at
 * the first question: all classes are added, then linked to their bases and given their fields,
 * and only then sorted by name. After that only the cache of classes by base changes, and a lock
 * guards it. A class registered twice causes an error when it is looked up, not while the registry
 * is built.
 */
#include "engine/reflection/Registry.h"

#include <cxxabi.h>

#include <mutex>
#include <set>
#include <typeindex>

#include "engine/core/TypeName.h"
#include "engine/reflection/Class.h"
#include "engine/reflection/OwnShortNames.h"
#include "engine/reflection/RecordPlan.h"

namespace reflect {
namespace {

// Moves a pointer from a `from` object to its part `to`. Returns false when there is no such part. The
// pointer may be null.
bool convert(const std::type_info& from, const std::type_info& to, void*& object) {
  // Relies on the C++ runtime's own type information, which adjusts the pointer by the distance to
  // the base. `to` must be a class type, because the cast doesn't check it.
  return from == to || from.__do_upcast(static_cast<const abi::__class_type_info*>(&to), &object);
}

std::string_view shortName(std::string_view name) {  // behind the last "::" that is not inside <>
  // For "engine::List<game::Item>" the search goes backwards from the "<", finds the "::" behind
  // "engine" and returns "List<game::Item>".
  auto end = std::min(name.find('<'), name.size());
  auto colon = name.rfind("::", end);
  return colon == name.npos ? name : name.substr(colon + 2);
}

bool hasOwnShortNames(const ClassInfo* type) {
  return type && (type->marker<OwnShortNames>() || hasOwnShortNames(type->base));
}

// All classes and functions, sorted when they are first needed.
class Registry {
 public:
  Registry() {
    for (auto* listed = Listed<ClassEntry>::first; listed; listed = listed->next) add(listed->entry);
    // Needs all classes to be added already, since a base may be listed after the class derived
    // from it.
    for (auto& [type, made] : byType_) complete(made);
    for (auto& [type, made] : byType_) {
      // The name maps hold views of strings and pointers into byType_. They stay valid because the
      // nodes of a std::map don't move.
      byName_.emplace(made.info.name, &made.info);
      // Follows the chain of bases, so it gives the right answer only once complete() has run for
      // every class.
      if (!hasOwnShortNames(&made.info)) byShortName_.emplace(made.info.shortName, &made.info);
    }
    for (auto& [name, type] : byName_) classes_.push_back(type);
    for (auto* listed = Listed<FunctionEntry>::first; listed; listed = listed->next) {
      std::string_view name = listed->entry.name;
      // Cuts the name out of a longer text: "X<&game::start>" becomes "game::start". Without an
      // "&" the position wraps round to 0, and the text is kept from its beginning.
      name = name.substr(name.find('&') + 1);
      functions_.push_back(
          {{std::string(name.substr(0, name.rfind('>'))), listed->entry.call}, listed->entry.marker});
    }
    std::ranges::sort(functions_, {}, [](auto& function) -> auto& { return function.info.name; });
  }

  const ClassInfo* find(const std::type_info& type) const {
    auto found = byType_.find(type);
    return found == byType_.end() ? nullptr : checked(&found->second.info);
  }
  const ClassInfo* find(std::string_view name) const {
    // Short names count only when no full name matches, so a full name is never made ambiguous by
    // another class's short one.
    for (auto* names : {&byName_, &byShortName_}) {
      auto [first, last] = names->equal_range(name);
      if (first == last) continue;
      if (std::next(first) != last)
        throw engine::StateError("several classes are called '" + std::string(name) + "'");
      return checked(first->second);
    }
    return nullptr;
  }

  std::span<const ClassInfo* const> classesOf(const std::type_info& type) {
    std::scoped_lock lock(mutex_);
    if (auto known = byBase_.find(type); known != byBase_.end()) return known->second;
    std::vector<const ClassInfo*> found;
    for (auto* each : classes_)
      if (each->create && each->isA(type)) found.push_back(checked(each));
    // The returned span stays valid after the lock is released: an entry is filled once and not
    // changed again, and new entries don't move it.
    return byBase_[type] = std::move(found);
  }

  auto& functions() const { return functions_; }

 private:
  struct Made {
    ClassInfo info;
    const ClassEntry& entry;
  };
  struct MarkedFunction {
    FunctionInfo info;
    Marker marker;
  };

  void add(const ClassEntry& entry) {
    auto name = engine::typeName(entry.type);
    ClassInfo info{.name = name, .type = entry.type, .create = entry.create, .markers = entry.markers};
    auto [made, isNew] = byType_.try_emplace(entry.type, Made{std::move(info), entry});
    // Cut from the name stored in the map, not from the local one, which ends with this function.
    made->second.info.shortName = shortName(made->second.info.name);
    if (!isNew) twice_.insert(&made->second.info);
  }

  // Gives the class its base and the fields of all its bases.
  void complete(Made& made) {
    auto& structs = made.info.fieldStructs;
    std::ptrdiff_t offset = 0;
    for (auto* entry = &made.entry; entry;) {
      if (auto fields = entry->fields; fields.type) {
        fields.offset += offset;
        // Each base goes in front of the classes derived from it. RecordPlan lets later parts hide
        // earlier ones, so a derived class's field wins over a base's with the same key.
        structs.insert(structs.begin(), fields);
      }
      // Sums up the way from the complete object: with B at 16 inside C and A at 8 inside B, the
      // fields of A are shifted by 24.
      offset += entry->baseOffset;
      auto base = byType_.find(entry->baseType);
      // A base without a registration line ends the walk, so classes above it add no fields even
      // if they are registered.
      entry = base == byType_.end() ? nullptr : &base->second.entry;
      if (entry && !made.info.base) made.info.base = &base->second.info;
    }
    std::vector<RecordPlan::Part> parts;
    parts.reserve(structs.size());
    for (auto& [type, ops, inside] : structs) parts.push_back({type, static_cast<std::uint32_t>(inside)});
    made.info.fields.plan = new RecordPlan(parts);
  }

  const ClassInfo* checked(const ClassInfo* type) const {
    if (twice_.contains(type))
      throw engine::StateError("the class " + type->name + " has two registration lines");
    return type;
  }

  std::map<std::type_index, Made> byType_;
  std::multimap<std::string_view, const ClassInfo*> byName_, byShortName_;
  std::vector<const ClassInfo*> classes_;  // by name
  std::set<const ClassInfo*> twice_;
  std::vector<MarkedFunction> functions_;
  std::mutex mutex_;
  std::map<std::type_index, std::vector<const ClassInfo*>> byBase_;
};

Registry& registry() {
  // The lists are read only once, at the first call; whatever is registered after that stays
  // unknown.
  static auto& registry = *new Registry;  // never destroyed: static objects may still ask at the end
  return registry;
}

}  // namespace

bool ClassInfo::isA(const std::type_info& other) const {
  void* none = nullptr;
  return convert(type, other, none);
}

const ClassInfo* findClass(std::string_view name) { return registry().find(name); }

const ClassInfo& classNamed(std::string_view name) {
  if (auto* found = findClass(name)) return *found;
  throw engine::NotFoundError("no class is called '" + std::string(name) +
                              "': is its registration line missing?");
}

const ClassInfo& classOf(const std::type_info& type) {
  if (auto* found = registry().find(type)) return *found;
  throw engine::NotFoundError("the class " + engine::typeName(type) + " has no registration line");
}

std::span<const ClassInfo* const> classesOf(const std::type_info& type) { return registry().classesOf(type); }

// The results come in the order of the functions' names. Their pointers lead into the registry and
// so remain valid.
std::vector<std::pair<const void*, const FunctionInfo*>> functionsWith(const std::type_info& marker) {
  std::vector<std::pair<const void*, const FunctionInfo*>> found;
  for (auto& each : registry().functions())
    if (*each.marker.type == marker) found.emplace_back(each.marker.value, &each.info);
  return found;
}

void* create(const ClassInfo& type, const std::type_info& as) {
  if (!type.create) throw engine::StateError("the class " + type.name + " can't be created");
  // Checked before the object is made, since nothing here would free it after an error.
  if (!type.isA(as)) throw engine::ArgumentError("a " + type.name + " is no " + engine::typeName(as));
  void* object = type.create();
  // The caller gets the address of the `as` part, which can differ from the start of the object
  // when there are several bases. The result needs no check, as isA() has just tried the same
  // conversion.
  convert(type.type, as, object);
  return object;
}

}  // namespace reflect
