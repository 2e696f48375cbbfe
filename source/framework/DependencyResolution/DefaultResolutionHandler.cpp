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
  std::multimap<std::pair<int, bool>, const reflect::ClassInfo*> ranked;  // equal ones stay in their order
  for (const auto* type : candidates)
    if (!says(TypeAttributes::ExcludeIfInherited, type) || !isInherited(type))
      ranked.emplace(
          std::pair(-says(TypeAttributes::PriorityWeight, type), type->name.starts_with("Aldoran::")), type);
  ReflectionCache::Types types;
  for (const auto& [rank, type] : ranked) types.push_back(type);
  return types;
}

bool TypeResolutionHandler::IsTypeValid(const reflect::ClassInfo& type) const {
  return !type.isA<Component>();
}

}  // namespace Aldoran::DependencyResolution
