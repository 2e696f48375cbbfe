/*
 * Reports a missing required link with the owner's whole path, which tells objects of the same
 * name under different parents apart.
 */
#include "Utilities/Scene/ComponentLinks.h"

#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/text/Format.h"

namespace Tessarin {

void ThrowMissingPart(const Component& owner, std::string_view field) {
  throw NotFoundError(format("\"{0}\" has nothing for its field \"{1}\"",
                             GameObjectExtensions::GetPath(owner.object()), field));
}

}  // namespace Tessarin
