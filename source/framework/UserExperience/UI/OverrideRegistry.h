#pragma once
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"
#include "engine/text/Unicode.h"

namespace Aldoran::UserExperience {

// Records which sources override a property of elements, such as their visibility, and with which value. A
// key is an element's id or a tag; a source is the id of a run. The first source for a key decides its value.
// Others may join with the same value; another value is refused and not remembered. A source that is alone
// may change the value.
template <class T>
class OverrideRegistry {
 public:
  // These return whether the key's value has begun, changed or ended, so that elements have to be updated.
  bool RegisterOverrideById(const std::string& source, const std::string& id, T value) {
    return _idOverrideContainer.RegisterOverride(source, id, value);
  }
  bool RegisterOverrideByTag(const std::string& source, const std::string& tag, T value) {
    return _tagOverrideContainer.RegisterOverride(source, tag, value);
  }
  bool UnregisterOverrideById(const std::string& source, const std::string& id) {
    return _idOverrideContainer.UnregisterOverride(source, id);
  }
  bool UnregisterOverrideByTag(const std::string& source, const std::string& tag) {
    return _tagOverrideContainer.UnregisterOverride(source, tag);
  }
  bool UnregisterSourceOverrides(const std::string& source) {
    const bool hasIds = _idOverrideContainer.UnregisterOverrides(source);
    return _tagOverrideContainer.UnregisterOverrides(source) || hasIds;
  }
  void UnregisterAllOverrides() { *this = {}; }

  // Returns the value for an element with this id, or else for the first of its tags that has one.
  std::optional<T> TryGetOverride(std::string_view id, const List<Text>& tags) const {
    if (const T* value = isBlank(id) ? nullptr : _idOverrideContainer.FindOverride(id)) return *value;
    for (const Text& tag : tags)
      if (const T* value = _tagOverrideContainer.FindOverride(tag)) return *value;
    return std::nullopt;
  }

  // Moves all overrides of the source to the destination.
  void Transfer(const std::string& source, const std::string& destination) {
    _idOverrideContainer.Transfer(source, destination);
    _tagOverrideContainer.Transfer(source, destination);
  }

 private:
  struct OverrideData {
    T Value;
    int Count;  // The number of sources that hold the key.
  };

  class OverrideContainer {
   public:
    bool RegisterOverride(const std::string& source, const std::string& key, T value) {
      const bool isHolder = _overrideKeysBySource[source].contains(key);
      const auto [present, isNew] = _overridesByKey.try_emplace(key, OverrideData{value, 0});
      auto& [presentValue, count] = present->second;
      const bool changes = isHolder && count == 1 && presentValue != value;
      if (changes) presentValue = value;
      if (isHolder || presentValue != value) return changes;
      _overrideKeysBySource[source].insert(key);
      ++count;
      return isNew;
    }

    bool UnregisterOverride(const std::string& source, const std::string& key) {
      if (_overrideKeysBySource[source].erase(key) == 0) return false;
      const auto present = _overridesByKey.find(key);
      if (--present->second.Count > 0) return false;
      _overridesByKey.erase(present);
      return true;
    }

    bool UnregisterOverrides(const std::string& source) {
      bool hasEnded = false;
      const auto keys = _overrideKeysBySource[source];
      for (const std::string& key : keys) hasEnded |= UnregisterOverride(source, key);
      _overrideKeysBySource.erase(source);
      return hasEnded;
    }

    const T* FindOverride(std::string_view key) const {
      const auto present = _overridesByKey.find(key);
      return present == _overridesByKey.end() ? nullptr : &present->second.Value;
    }

    void Transfer(const std::string& source, const std::string& destination) {
      const auto keys = _overrideKeysBySource[source];
      for (const std::string& key : keys) RegisterOverride(destination, key, _overridesByKey.at(key).Value);
      UnregisterOverrides(source);
    }

   private:
    std::map<std::string, std::set<std::string>> _overrideKeysBySource;
    std::map<std::string, OverrideData, std::less<>> _overridesByKey;
  };

  OverrideContainer _idOverrideContainer;
  OverrideContainer _tagOverrideContainer;
};

}  // namespace Aldoran::UserExperience
