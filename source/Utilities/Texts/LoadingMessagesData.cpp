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
  List<WeightedMessageKey*> fresh = FindFresh();
  if (fresh.empty()) {
    _shown = {_currentKey};
    fresh = FindFresh();
    _shown.clear();
  }
  _currentKey = fresh.empty() ? RandomUtils::Pick(_messageKeys) : RandomUtils::Pick(fresh);
  _shown.push_back(_currentKey);
  return _currentKey;
}

List<LoadingMessagesData::WeightedMessageKey*> LoadingMessagesData::FindFresh() {
  List<WeightedMessageKey*> fresh;
  for (WeightedMessageKey& key : _messageKeys)
    if (key.Weight > 0 && std::ranges::find(_shown, &key) == _shown.end()) fresh.push_back(&key);
  return fresh;
}

}  // namespace Tessarin
