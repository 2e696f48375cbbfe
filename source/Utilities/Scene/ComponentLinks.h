#pragma once

// Fills references between components of the same object in validate(), so that they don't have to be
// authored.
namespace Tessarin {

[[noreturn]] void ThrowMissingPart(const Component& owner, std::string_view field);

// Sets a missing reference to the component of that class on the owner's object, if there is one.
template <class T>
void LinkIfPresent(const Component& owner, Ref<T>& link) {
  if (!link) link = owner.object().find<T>();
}

// The same for a reference without which the owner can't work. Throws NotFoundError with the names of the
// object and the field.
template <class T>
void LinkRequired(const Component& owner, Ref<T>& link, std::string_view field) {
  LinkIfPresent(owner, link);
  if (!link) ThrowMissingPart(owner, field);
}

}  // namespace Tessarin
