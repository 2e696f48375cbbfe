/*
 * Describes the running client from the engine's device facts, in the fields that
 * VantorCore::Initialize() writes into its request headers.
 */
#include "framework/Vantor/Core/VantorMetadata.h"

#include "engine/device/Device.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::Core {

VantorMetadata VantorMetadata::OfThisDevice() {
  const DeviceFacts& facts = Device::facts();
  // The iPhone needs a case of its own, because its lower-cased enumerator would give "iphone" and
  // not "ios".
  return {
      .projectName = facts.product,
      .platform =
          facts.platform == RuntimePlatform::IPhone ? "ios" : lowerCase(reflect::nameOf(facts.platform)),
      .operatingSystem = facts.operatingSystem,
      .deviceModel = facts.model,
      .clientVersion = facts.version,
  };
}

}  // namespace Aldoran::Vantor::Core
