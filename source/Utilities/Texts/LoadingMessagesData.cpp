/*
 * Picks a message by weight and remembers it, so that the next pick can leave it out by setting
 * its weight to 0 for that moment.
 */
#include "Utilities/Texts/LoadingMessagesData.h"

#include "Utilities/Collections/RandomUtils.h"

template struct reflect::Class<Tessarin::LoadingMessagesData, engine::Asset,
                               Tessarin::LoadingMessagesDataFields>;

namespace Tessarin {

const MessageData& LoadingMessagesData::GetRandomMessage() {
  const WeightedMessageKey* key = GetRandomWeightedKey();
  if (!key) throw NotFoundError("\"" + name() + "\" has no messages");
  return key->Value;
}

LoadingMessagesData::WeightedMessageKey* LoadingMessagesData::GetRandomWeightedKey() {
  const std::int32_t weight = _currentKey ? std::exchange(_currentKey->Weight, 0) : 0;
  WeightedMessageKey* const picked = RandomUtils::Pick(_messageKeys);
  // Must come before _currentKey moves on, or the previous message would keep the weight 0.
  if (_currentKey) _currentKey->Weight = weight;
  return _currentKey = picked;
}

}  // namespace Tessarin
