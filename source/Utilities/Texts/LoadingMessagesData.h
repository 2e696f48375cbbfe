#pragma once
#include "Utilities/Collections/Weighted.h"
#include "engine/assets/Sprite.h"

namespace Tessarin {

struct MessageData {
  Text Key;  // of its localised text
  Ref<Sprite> Icon;
};

struct LoadingMessagesDataFields {
  List<Weighted<MessageData>> _messageKeys;
};

// The tips that loading screens show.
class LoadingMessagesData : public Asset, LoadingMessagesDataFields {
 public:
  using WeightedMessageKey = Weighted<MessageData>;

  // Not the last one again, unless there is no other. Throws when there are none at all.
  const MessageData& GetRandomMessage();
  // The same with its weight; null when there are none.
  WeightedMessageKey* GetRandomWeightedKey();
  static void UpdateWeight(WeightedMessageKey& key, std::int32_t newWeight) { key.Weight = newWeight; }

 private:
  WeightedMessageKey* _currentKey = nullptr;  // in the list, which doesn't change during the game
};

}  // namespace Tessarin
