#include "Data/Backend/AnswerOrder.h"

#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

Text IdOf(const Models::WalletAccount& account) { return account.currency; }
Text IdOf(const ActionQueueInstance& queue) { return queue.instanceId; }
Text IdOf(const InboxMessageData& message) { return std::to_string(message.received) + message.recipientId; }
Text IdOf(const AchievementProgressData& progress) { return progress.achievementId; }
Text IdOf(const StoreOfferData& offer) { return offer.id; }
Text IdOf(const DailyObjectivesData&) { return ""; }
template <class T>
  requires requires(const T& record) { record.objectId; }
Text IdOf(const T& record) {
  return record.objectId;
}

// Calls the function for the kinds of records that replace the present ones whatever their version.
// Characters and adverts don't.
template <class TData, class TFunction>
void ForEachKind(TData& data, const TFunction& function) {
  function("queue", data.actionQueues);
  function("player", data.player);
  function("history", data.missionHistories);
  function("generated", data.generatedMissions);
  function("subscription", data.subscriptions);
  function("welcomeBack", data.welcomeBacks);
  function("squads", data.squadMissions);
  function("assignment", data.assignments);
  function("message", data.messages);
  function("achievement", data.achievementProgress);
  function("daily", data.dailyObjectives);
  function("offer", data.storeOffers);
}
template <class TAnswer, class TFunction>
void ForEachKindOf(TAnswer& answer, const TFunction& function) {
  function("wallet", answer.walletAccounts);
  function("inventory", answer.inventoryAccounts);
  ForEachKind(answer.updatedData, function);
  ForEachKind(answer.deletedData, function);
}

// The kinds of which the backend deletes some.
template <class TFunction>
void ForEachDeletableKind(const TFunction& function) {
  using Data = TessarinRequestResponse::DataStructures;
  function("generated", &Data::generatedMissions);
  function("welcomeBack", &Data::welcomeBacks);
  function("assignment", &Data::assignments);
  function("message", &Data::messages);
}

template <class T>
bool Contains(const List<T>& records, const T& record) {
  return std::ranges::any_of(records, [id = IdOf(record)](const T& each) { return IdOf(each) == id; });
}

template <class T, class TFunction>
void ForEachRecord(const List<T>& records, const TFunction& function) {
  for (const T& record : records) function(record);
}
template <class T, class TFunction>
void ForEachRecord(const std::optional<T>& record, const TFunction& function) {
  if (record) function(*record);
}

template <class T>
std::size_t ContentOf(const T& record) {
  return std::hash<std::string>()(reflect::toJson(record));
}

template <class T, class TCondition>
void DropIf(List<T>& records, const TCondition& condition) {
  records.erase(std::remove_if(records.begin(), records.end(), condition), records.end());
}
template <class T, class TCondition>
void DropIf(std::optional<T>& record, const TCondition& condition) {
  if (record && condition(*record)) record.reset();
}

}  // namespace

void AnswerOrder::Add(const TessarinRequestResponse& answer) {
  ++_count;
  ForEachKindOf(answer, [&](std::string_view kind, const auto& records) {
    ForEachRecord(records,
                  [&](const auto& record) { _lastTold[kind][IdOf(record)] = {_count, ContentOf(record)}; });
  });
  // A deletion carries the record's last content, with which a late list would bring it back.
  constexpr std::size_t nothing = 0;
  ForEachKind(answer.deletedData, [&](std::string_view kind, const auto& records) {
    ForEachRecord(records, [&](const auto& record) { _lastTold[kind][IdOf(record)] = {_count, nothing}; });
  });
  UpdateHeld(answer);
}

void AnswerOrder::UpdateHeld(const TessarinRequestResponse& answer) {
  ForEachDeletableKind([&](std::string_view, auto kind) {
    const auto& updated = answer.updatedData.*kind;
    const auto& deleted = answer.deletedData.*kind;
    auto& held = _held.*kind;
    DropIf(held, [&](const auto& record) { return Contains(updated, record) || Contains(deleted, record); });
    for (const auto& record : updated) held.push_back(record);
  });
}

void AnswerOrder::AddDeletions(TessarinRequestResponse& allData, std::int64_t sentAt) const {
  ForEachDeletableKind([&](std::string_view name, auto kind) {
    const auto& present = allData.updatedData.*kind;
    auto& deleted = allData.deletedData.*kind;
    if (!present.present()) return;
    for (const auto& record : _held.*kind)
      if (!Contains(present, record) && !Contains(deleted, record) && !FindNewer(name, IdOf(record), sentAt))
        deleted.push_back(record);
  });
}

const AnswerOrder::Told* AnswerOrder::FindNewer(std::string_view kind, const Text& id,
                                                std::int64_t sentAt) const {
  const auto* ofKind = _lastTold.find(kind);
  const Told* told = ofKind ? ofKind->find(id) : nullptr;
  return told && told->At > sentAt ? told : nullptr;
}

// Simultaneous requests often return the same data. In that case nothing has to be fetched again.
template <class T>
bool AnswerOrder::IsOvertaken(std::string_view kind, const T& record, std::int64_t sentAt) const {
  const Told* newer = FindNewer(kind, IdOf(record), sentAt);
  return newer && newer->Content != ContentOf(record);
}

bool AnswerOrder::HasNewer(const TessarinRequestResponse& answer, std::int64_t sentAt) const {
  bool hasNewer = false;
  ForEachKindOf(answer, [&](std::string_view kind, const auto& records) {
    ForEachRecord(records,
                  [&](const auto& record) { hasNewer = hasNewer || IsOvertaken(kind, record, sentAt); });
  });
  return hasNewer;
}

void AnswerOrder::DropOvertaken(TessarinRequestResponse& answer, std::int64_t sentAt) const {
  ForEachKindOf(answer, [&](std::string_view kind, auto& records) {
    DropIf(records, [&](const auto& record) { return IsOvertaken(kind, record, sentAt); });
  });
}

void AnswerOrder::Renew(TessarinRequestResponse& answer, const TessarinRequestResponse& fetched,
                        bool everything) {
  AnswerOrder present;
  present.Add(fetched);
  ForEachKind(answer.deletedData, [&](std::string_view kind, auto& records) {
    DropIf(records, [&](const auto& record) { return present.FindNewer(kind, IdOf(record), 0) != nullptr; });
  });
  ForEachDeletableKind([&](std::string_view, auto kind) {
    for (const auto& record : fetched.deletedData.*kind) (answer.deletedData.*kind).push_back(record);
  });

  const auto isTold = [](const auto& records) {
    if constexpr (requires { records.present(); })
      return records.present();
    else
      return records.has_value();
  };
  const auto renew = [&](auto& records, const auto& newer) {
    if ((everything || isTold(records)) && isTold(newer)) records = newer;
  };
  renew(answer.walletAccounts, fetched.walletAccounts);
  renew(answer.inventoryAccounts, fetched.inventoryAccounts);
  auto& data = answer.updatedData;
  const auto& newer = fetched.updatedData;
  renew(data.characters, newer.characters);
  renew(data.actionQueues, newer.actionQueues);
  renew(data.player, newer.player);
  renew(data.missionHistories, newer.missionHistories);
  renew(data.generatedMissions, newer.generatedMissions);
  renew(data.ad, newer.ad);
  renew(data.subscriptions, newer.subscriptions);
  renew(data.welcomeBacks, newer.welcomeBacks);
  renew(data.squadMissions, newer.squadMissions);
  renew(data.assignments, newer.assignments);
  renew(data.messages, newer.messages);
  renew(data.achievementProgress, newer.achievementProgress);
  renew(data.dailyObjectives, newer.dailyObjectives);

  // An offer that the answer names has the rewards of its purchase beside its state.
  for (const StoreOfferData& offer : newer.storeOffers) {
    const auto own = std::ranges::find(data.storeOffers, offer.id, &StoreOfferData::id);
    if (own != data.storeOffers.end())
      own->offer = offer.offer;
    else if (everything)
      data.storeOffers.push_back(offer);
  }
}

}  // namespace Tessarin
