#pragma once
#include "Data/Models/TessarinRequestResponse.h"

namespace Tessarin {

// Answers can overtake each other on their way. Most of what they tell carries no version, so an answer that comes late
// would bring old balances back. This remembers when each of these records was last told:
//
//   const auto sentAt = order.GetCount();
//   ...                                     the request is sent and answered
//   if (order.HasNewer(answer, sentAt))     another answer has told something else of the same record meanwhile: nobody
//                                           knows which is right, and the player's data has to be fetched anew
class AnswerOrder {
 public:
  std::int64_t GetCount() const { return _count; }  // How many answers have come so far.
  void Add(const TessarinRequestResponse& answer);

  bool HasNewer(const TessarinRequestResponse& answer, std::int64_t sentAt) const;
  void DropOvertaken(TessarinRequestResponse& answer, std::int64_t sentAt) const;
  // Puts what was fetched later in the place of the answer's records, or of everything. What else the answer tells
  // stays, as the rewards.
  static void Renew(TessarinRequestResponse& answer, const TessarinRequestResponse& fetched, bool everything);

 private:
  struct Told {
    std::int64_t At = 0;      // The number of the answer.
    std::size_t Content = 0;  // A hash of what it told.
  };
  const Told* FindNewer(std::string_view kind, const Text& id, std::int64_t sentAt) const;
  template <class T>
  bool IsOvertaken(std::string_view kind, const T& record, std::int64_t sentAt) const;

  std::int64_t _count = 0;
  Map<Map<Told>> _lastTold;  // By kind and id.
};

}  // namespace Tessarin
