#pragma once

// For validate(): links between the components of one object needn't be authored.
namespace Tessarin {

[[noreturn]] void ThrowMissingPart(const Component& owner, std::string_view field);

// Fills a link that was left out with the component of that class beside the owner, if there is one.
template <class T>
void LinkIfPresent(const Component& owner, Ref<T>& link) {
  if (!link) link = owner.object().find<T>();
}

// The same for a link that the owner can't work without. Throws NotFoundError, which names object and field.
template <class T>
void LinkRequired(const Component& owner, Ref<T>& link, std::string_view field) {
  LinkIfPresent(owner, link);
  if (!link) ThrowMissingPart(owner, field);
}

}  // namespace Tessarin
