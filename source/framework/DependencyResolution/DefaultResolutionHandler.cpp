#include "framework/DependencyResolution/DefaultResolutionHandler.h"

#include "engine/scene/Component.h"
#include "framework/DependencyResolution/TypeAttributes.h"

namespace Aldoran::DependencyResolution {

const reflect::ClassInfo* TypeResolutionHandler::ResolveType() {
  const auto types = ResolveTypes();
  return types.empty() ? nullptr : types.front();
}

std::span<const reflect::ClassInfo* const> TypeResolutionHandler::ResolveTypes() {
  if (!_types) _types = FindTypes();
  return *_types;
}

ReflectionCache::Types TypeResolutionHandler::FindTypes() const {
  const auto says = [this](const auto& attribute, const reflect::ClassInfo* type) {
    return attribute.GetOrDefault(_handledType, type->type);
  };
  ReflectionCache::Types candidates = ReflectionCache::GetTypes(_handledType);
  std::erase_if(candidates,
                [&](const auto* type) { return says(TypeAttributes::Exclude, type) || !IsTypeValid(*type); });
  const auto isInherited = [&](const auto* type) {
    return std::ranges::any_of(candidates,
                               [&](const auto* other) { return other != type && other->isA(type->type); });
  };
  ReflectionCache::Types types;
  for (const auto* type : candidates)
    if (!says(TypeAttributes::ExcludeIfInherited, type) || !isInherited(type)) types.push_back(type);
  std::ranges::sort(types, [this](const auto* a, const auto* b) { return CompareTypes(*a, *b) < 0; });
  return types;
}

int TypeResolutionHandler::CompareTypes(const reflect::ClassInfo& type1,
                                        const reflect::ClassInfo& type2) const {
  const auto rank = [this](const reflect::ClassInfo& type) {
    const std::int64_t weight = TypeAttributes::PriorityWeight.GetOrDefault(_handledType, type.type);
    return std::tuple(-weight, type.name.starts_with("Aldoran::"), ReflectionCache::SortKey(type.name));
  };
  const auto order = rank(type1) <=> rank(type2);
  return order < 0 ? -1 : order > 0 ? 1 : 0;
}

bool TypeResolutionHandler::IsTypeValid(const reflect::ClassInfo& type) const {
  return !type.isA<Component>();
}

}  // namespace Aldoran::DependencyResolution
