/*
 * Keeps an answer that arrives late from undoing newer data. Add numbers the answers as they come
 * and notes, for records of the ordered kinds, that number and a hash of the content. HasNewer and
 * DropOvertaken compare an answer with these notes, where sentAt is a number on the same scale;
 * they must run before Add receives that answer, which would otherwise be compared with itself.
 * AddDeletions infers deletions from what a complete list lacks, and Renew replaces an answer's
 * records with fetched ones.
 */
#include "Data/Backend/AnswerOrder.h"

#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

Text IdOf(const Models::WalletAccount& account) { return account.currency; }
Text IdOf(const ActionQueueInstance& queue) { return queue.instanceId; }
Text IdOf(const InboxMessageData& message) { return std::to_string(message.received) + message.recipientId; }
Text IdOf(const AchievementProgressData& progress) { return progress.achievementId; }
Text IdOf(const StoreOfferData& offer) { return offer.id; }
// All daily objectives share one id, so a new set counts as a later state of the same record.
Text IdOf(const DailyObjectivesData&) { return ""; }
template <class T>
  requires requires(const T& record) { record.objectId; }
Text IdOf(const T& record) {
  return record.objectId;
}

using Data = TessarinRequestResponse::DataStructures;

enum class Upkeep {
  Latest,           // A record replaces the present one whatever its version, so the last answer counts.
  LatestOrDeleted,  // The same, and the backend deletes some.
  ByVersion,        // Whoever keeps the records recognises an old one by itself.
  ByRequest         // Only the request that asks for it is answered with it, so it is never fetched again.
};
template <Upkeep upkeep, class TRecords>
struct Kind {
  std::string_view Name;
  TRecords Data::* Records;
  // For LatestOrDeleted all three flags are true, for Latest the last two, for ByVersion only
  // kIsFetched and for ByRequest none.
  static constexpr bool kIsDeletable = upkeep == Upkeep::LatestOrDeleted;
  static constexpr bool kIsOrdered = kIsDeletable || upkeep == Upkeep::Latest;
  static constexpr bool kIsFetched = upkeep != Upkeep::ByRequest;
};
template <Upkeep upkeep, class TRecords>
constexpr Kind<upkeep, TRecords> KindOf(std::string_view name, TRecords Data::* records) {
  return {name, records};
}

// The names are keys in the notes about the last answers, so each must be unique and differ from
// "wallet" and "inventory", which are used below.
constexpr std::tuple kKinds{
    KindOf<Upkeep::Latest>("queue", &Data::actionQueues),
    KindOf<Upkeep::Latest>("player", &Data::player),
    KindOf<Upkeep::ByVersion>("character", &Data::characters),
    KindOf<Upkeep::ByRequest>("mission", &Data::missionInfo),
    KindOf<Upkeep::Latest>("history", &Data::missionHistories),
    KindOf<Upkeep::LatestOrDeleted>("message", &Data::messages),
    KindOf<Upkeep::Latest>("achievement", &Data::achievementProgress),
    KindOf<Upkeep::Latest>("daily", &Data::dailyObjectives),
    KindOf<Upkeep::LatestOrDeleted>("generated", &Data::generatedMissions),
    KindOf<Upkeep::ByVersion>("advert", &Data::ad),
    KindOf<Upkeep::Latest>("offer", &Data::storeOffers),
    KindOf<Upkeep::Latest>("subscription", &Data::subscriptions),
    KindOf<Upkeep::LatestOrDeleted>("welcomeBack", &Data::welcomeBacks),
    KindOf<Upkeep::Latest>("squads", &Data::squadMissions),
    KindOf<Upkeep::LatestOrDeleted>("assignment", &Data::assignments),
    KindOf<Upkeep::ByRequest>("scores", &Data::leaderboardScores),
};
static_assert(std::tuple_size_v<decltype(kKinds)> == reflect::memberCount<Data>, "a kind is missing here");

template <class TFunction>
void ForEachKind(const TFunction& function) {
  std::apply([&](auto... kind) { (function(kind), ...); }, kKinds);
}
// Passes the pointer to the member instead of the records, because callers apply it to several
// sets of data: the updated, the deleted and the held ones.
template <class TFunction>
void ForEachDeletableKind(const TFunction& function) {
  ForEachKind([&](auto kind) {
    if constexpr (kind.kIsDeletable) function(kind.Name, kind.Records);
  });
}
template <class TData, class TFunction>
void ForEachOrderedKind(TData& data, const TFunction& function) {
  ForEachKind([&](auto kind) {
    if constexpr (kind.kIsOrdered) function(kind.Name, data.*kind.Records);
  });
}
// Updated and deleted records of a kind are passed under the same name, so both find the same note
// about a record.
template <class TAnswer, class TFunction>
void ForEachOrderedKindOf(TAnswer& answer, const TFunction& function) {
  function("wallet", answer.walletAccounts);
  function("inventory", answer.inventoryAccounts);
  ForEachOrderedKind(answer.updatedData, function);
  ForEachOrderedKind(answer.deletedData, function);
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

// A list can be present but empty, which says that there are no records; an absent one says
// nothing.
template <class T>
bool IsTold(const List<T>& records) {
  return records.present();
}
template <class T>
bool IsTold(const std::optional<T>& record) {
  return record.has_value();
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

template <class TRecords>
void RenewRecords(TRecords& records, const TRecords& newer, bool everything) {
  // What the newer data doesn't tell is kept. Unless everything is wanted, kinds that were absent
  // before stay absent.
  if ((everything || IsTold(records)) && IsTold(newer)) records = newer;
}
// An offer that the answer names has the rewards of its purchase beside its state.
void RenewRecords(List<StoreOfferData>& offers, const List<StoreOfferData>& newer, bool everything) {
  // Offers are merged by id and the list is not replaced: those that weren't fetched stay, and
  // unknown ones are added only if everything is wanted.
  for (const StoreOfferData& offer : newer) {
    const auto own = std::ranges::find(offers, offer.id, &StoreOfferData::id);
    if (own != offers.end())
      own->offer = offer.offer;
    else if (everything)
      offers.push_back(offer);
  }
}

}  // namespace

void AnswerOrder::Add(const TessarinRequestResponse& answer) {
  ++_count;
  ForEachOrderedKindOf(answer, [&](std::string_view kind, const auto& records) {
    ForEachRecord(records,
                  [&](const auto& record) { _lastTold[kind][IdOf(record)] = {_count, ContentOf(record)}; });
  });
  // A deletion carries the record's last content, with which a late list would bring it back.
  constexpr std::size_t nothing = 0;
  // The pass above has entered deleted records with the hash of their content. This one must
  // follow it, to overwrite the hash.
  ForEachOrderedKind(answer.deletedData, [&](std::string_view kind, const auto& records) {
    ForEachRecord(records, [&](const auto& record) { _lastTold[kind][IdOf(record)] = {_count, nothing}; });
  });
  UpdateHeld(answer);
}

void AnswerOrder::UpdateHeld(const TessarinRequestResponse& answer) {
  ForEachDeletableKind([&](std::string_view, auto kind) {
    const auto& updated = answer.updatedData.*kind;
    const auto& deleted = answer.deletedData.*kind;
    auto& held = _held.*kind;
    // With A and B held, an answer that updates B and C and deletes A first removes A and B here;
    // then the new B and C are added.
    DropIf(held, [&](const auto& record) { return Contains(updated, record) || Contains(deleted, record); });
    for (const auto& record : updated) held.push_back(record);
  });
}

void AnswerOrder::AddDeletions(TessarinRequestResponse& allData, std::int64_t sentAt) const {
  ForEachDeletableKind([&](std::string_view name, auto kind) {
    const auto& present = allData.updatedData.*kind;
    auto& deleted = allData.deletedData.*kind;
    // Without a list, nothing can be concluded about this kind; the others are still examined.
    if (!present.present()) return;
    // A held record that the list lacks was deleted, unless a later answer told of it. With sentAt
    // 4, a message last told by answer 3 is added as deleted, but one told by answer 5 is not,
    // since the list may be older.
    for (const auto& record : _held.*kind)
      if (!Contains(present, record) && !Contains(deleted, record) && !FindNewer(name, IdOf(record), sentAt))
        deleted.push_back(record);
  });
}

const AnswerOrder::Told* AnswerOrder::FindNewer(std::string_view kind, const Text& id,
                                                std::int64_t sentAt) const {
  const auto* ofKind = _lastTold.find(kind);
  const Told* told = ofKind ? ofKind->find(id) : nullptr;
  // An answer whose number equals sentAt doesn't count as newer.
  return told && told->At > sentAt ? told : nullptr;
}

// Simultaneous requests often return the same data. In that case nothing has to be fetched again.
template <class T>
bool AnswerOrder::IsOvertaken(std::string_view kind, const T& record, std::int64_t sentAt) const {
  const Told* newer = FindNewer(kind, IdOf(record), sentAt);
  // A deletion was noted with 0 instead of a hash, so a late copy of the deleted record differs
  // from the note and counts as overtaken.
  return newer && newer->Content != ContentOf(record);
}

bool AnswerOrder::HasNewer(const TessarinRequestResponse& answer, std::int64_t sentAt) const {
  bool hasNewer = false;
  ForEachOrderedKindOf(answer, [&](std::string_view kind, const auto& records) {
    ForEachRecord(records,
                  [&](const auto& record) { hasNewer = hasNewer || IsOvertaken(kind, record, sentAt); });
  });
  return hasNewer;
}

void AnswerOrder::DropOvertaken(TessarinRequestResponse& answer, std::int64_t sentAt) const {
  ForEachOrderedKindOf(answer, [&](std::string_view kind, auto& records) {
    DropIf(records, [&](const auto& record) { return IsOvertaken(kind, record, sentAt); });
  });
}

void AnswerOrder::Renew(TessarinRequestResponse& answer, const TessarinRequestResponse& fetched,
                        bool everything) {
  // A second order that knows only the fetched answer serves as an index of its records.
  AnswerOrder present;
  present.Add(fetched);
  ForEachOrderedKind(answer.deletedData, [&](std::string_view kind, auto& records) {
    // With 0 for sentAt, whatever the fetched answer says about a record outweighs the older
    // deletion.
    DropIf(records, [&](const auto& record) { return present.FindNewer(kind, IdOf(record), 0) != nullptr; });
  });
  // These are added after the step above, which would otherwise remove them again.
  ForEachDeletableKind([&](std::string_view, auto kind) {
    for (const auto& record : fetched.deletedData.*kind) (answer.deletedData.*kind).push_back(record);
  });

  RenewRecords(answer.walletAccounts, fetched.walletAccounts, everything);
  RenewRecords(answer.inventoryAccounts, fetched.inventoryAccounts, everything);
  // Kinds marked ByRequest stay as the answer brought them.
  ForEachKind([&](auto kind) {
    if constexpr (kind.kIsFetched)
      RenewRecords(answer.updatedData.*kind.Records, fetched.updatedData.*kind.Records, everything);
  });
}

}  // namespace Tessarin
