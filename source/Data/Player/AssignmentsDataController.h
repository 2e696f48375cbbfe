#pragma once
#include "Data/Models/SplinteredStates.h"

namespace Tessarin {

// The tasks of busy characters: each assignment links a character (the assignee) to a squad mission or its
// action.
class AssignmentsDataController final : public Tracked {
 public:
  using ById = Map<AssignmentSplinteredState>;

  const ById& GetAssignments() const { return _assignments; }  // By the part's objectId.
  // By type, then by id. When several assignments have the same id, only the last one is in this table, so a
  // squad mission has only one of its characters here.
  const Map<ById>& GetAssignmentsPerAssignmentType() const { return _perAssignmentType; }
  const Map<ById>& GetAssignmentsPerAssigneeType() const { return _perAssigneeType; }

  void UpdateData(AssignmentSplinteredState assignment);
  void DeleteData(AssignmentSplinteredState assignment);  // Removes whatever has these three keys now.

  // Makes the assignee busy before the backend has answered. Returns nullopt when a type or an id is absent.
  std::optional<AssignmentSplinteredState> PredictAssignment(const AssignmentParty& assignee,
                                                             const AssignmentParty& assignment);
  // A prediction that has failed is removed. One that has succeeded stays, because the backend's own
  // assignment has already replaced it in the tables by key.
  void ResolvePrediction(std::string_view stateId, bool predictionSucceeded);
  void ResolvePrediction(const AssignmentParty& assignee, const AssignmentParty& assignment,
                         bool predictionSucceeded);

  Event<> OnAssignmentsDataUpdated;

 private:
  ById _assignments;
  Map<ById> _perAssignmentType, _perAssigneeType;
};

}  // namespace Tessarin
