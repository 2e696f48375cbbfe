#pragma once
#include "Utilities/Collections/Weighted.h"
#include "engine/assets/Sprite.h"

namespace Tessarin {

struct MessageData {
  Text Key;  // The key of the localised text.
  Ref<Sprite> Icon;
};

struct LoadingMessagesDataFields {
  List<Weighted<MessageData>> _messageKeys;
};

// The tips for loading screens.
class LoadingMessagesData : public Asset, LoadingMessagesDataFields {
 public:
  using WeightedMessageKey = Weighted<MessageData>;

  // Never returns a message twice in a row unless it is the only one. Throws when there are none.
  const MessageData& GetRandomMessage();
  // Returns the same with its weight, or null when there are none.
  WeightedMessageKey* GetRandomWeightedKey();
  static void UpdateWeight(WeightedMessageKey& key, std::int32_t newWeight) { key.Weight = newWeight; }

 private:
  WeightedMessageKey* _currentKey = nullptr;  // Points into the list, which doesn't change during the game.
};

}  // namespace Tessarin
