#pragma once
#include "Data/Models/TessarinRequestResponse.h"

namespace Tessarin {

// Answers can overtake each other. Most of their data has no version, so a late answer would bring old
// balances back. This class remembers which answer has last changed each of these records:
//
//   const auto sentAt = order.GetCount();
//   ...                                     the request is sent and answered
//   if (order.HasNewer(answer, sentAt))     another answer has changed the same record meanwhile: nobody
//                                           knows which is right, so the player's data has to be fetched
class AnswerOrder {
 public:
  std::int64_t GetCount() const { return _count; }  // The number of answers so far.
  void Add(const TessarinRequestResponse& answer);

  bool HasNewer(const TessarinRequestResponse& answer, std::int64_t sentAt) const;
  void DropOvertaken(TessarinRequestResponse& answer, std::int64_t sentAt) const;
  // A deletion is told only once, and that answer may have been lost. What all of the player's data, as it was asked for
  // then, doesn't name any more is deleted by it.
  void AddDeletions(TessarinRequestResponse& allData, std::int64_t sentAt) const;
  // Puts what was fetched later in the place of the answer's records, or of everything. What else the answer tells
  // stays, as the rewards.
  static void Renew(TessarinRequestResponse& answer, const TessarinRequestResponse& fetched, bool everything);

 private:
  struct Told {
    std::int64_t At = 0;      // The number of the answer.
    std::size_t Content = 0;  // A hash of the record's content.
  };
  const Told* FindNewer(std::string_view kind, const Text& id, std::int64_t sentAt) const;
  void UpdateHeld(const TessarinRequestResponse& answer);
  template <class T>
  bool IsOvertaken(std::string_view kind, const T& record, std::int64_t sentAt) const;

  std::int64_t _count = 0;
  Map<Map<Told>> _lastTold;                       // By kind and id.
  TessarinRequestResponse::DataStructures _held;  // Of the kinds that can be deleted.
};

}  // namespace Tessarin
