#pragma once
#include "Data/Models/SplinteredStates.h"

namespace Tessarin {

// Who is busy with what: characters (the assignees) with squad missions and their actions.
class AssignmentsDataController final : public Tracked {
 public:
  using ById = Map<AssignmentSplinteredState>;

  const ById& GetAssignments() const { return _assignments; }  // By the state part's objectId.
  // By type, then by id. Of several assignments with the same id these hold the last one: a squad mission has only one
  // of its characters here.
  const Map<ById>& GetAssignmentsPerAssignmentType() const { return _perAssignmentType; }
  const Map<ById>& GetAssignmentsPerAssigneeType() const { return _perAssigneeType; }

  void UpdateData(AssignmentSplinteredState assignment);
  void DeleteData(AssignmentSplinteredState assignment);  // Removes whatever stands under its three keys now.

  // Makes the assignee busy before the backend has answered. None when a type or an id is absent.
  std::optional<AssignmentSplinteredState> PredictAssignment(const AssignmentParty& assignee,
                                                             const AssignmentParty& assignment);
  // A prediction that has failed is taken back. One that has succeeded stays: the backend's own assignment has taken
  // its place in the indexes by then.
  void ResolvePrediction(std::string_view stateId, bool predictionSucceeded);
  void ResolvePrediction(const AssignmentParty& assignee, const AssignmentParty& assignment,
                         bool predictionSucceeded);

  Event<> OnAssignmentsDataUpdated;

 private:
  ById _assignments;
  Map<ById> _perAssignmentType, _perAssigneeType;
};

}  // namespace Tessarin
