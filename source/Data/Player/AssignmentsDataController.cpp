/*
 * Keeps three tables of the same assignments in step: one by objectId, and two by party, first by
 * type and then by id. UpdateData writes to all three and DeleteData erases from all three, and
 * each then raises the update event once. A prediction enters through UpdateData like any other
 * assignment, and both forms of ResolvePrediction take a failed one out through DeleteData.
 */
#include "Data/Player/AssignmentsDataController.h"

#include "engine/core/Guid.h"

namespace Tessarin {
namespace {

using AssignmentIndex = Map<AssignmentsDataController::ById>;

const AssignmentSplinteredState* FindInIndex(const AssignmentIndex& index, const AssignmentParty& party) {
  const auto* ofType = index.find(party.type);
  return ofType ? ofType->find(party.id) : nullptr;
}

void RemoveFromIndex(AssignmentIndex& index, const AssignmentParty& party) {
  // Uses find instead of operator[], so that an unknown type doesn't leave an empty inner table
  // behind.
  if (auto* ofType = index.find(party.type)) ofType->erase(party.id);
}

}  // namespace

void AssignmentsDataController::UpdateData(AssignmentSplinteredState assignment) {
  const auto& [assignee, task] = assignment.data;
  _assignments[assignment.objectId] = assignment;
  _perAssignmentType[task.type][task.id] = assignment;
  _perAssigneeType[assignee.type][assignee.id] = assignment;
  OnAssignmentsDataUpdated();
}

// The parameter must stay a copy. ResolvePrediction passes an element of these tables, and the
// erases below would destroy it while its keys are still being read.
void AssignmentsDataController::DeleteData(AssignmentSplinteredState assignment) {
  _assignments.erase(assignment.objectId);
  RemoveFromIndex(_perAssignmentType, assignment.data.assignment);
  RemoveFromIndex(_perAssigneeType, assignment.data.assignee);
  OnAssignmentsDataUpdated();
}

std::optional<AssignmentSplinteredState> AssignmentsDataController::PredictAssignment(
    const AssignmentParty& assignee, const AssignmentParty& assignment) {
  if (!assignee.type || !assignee.id || !assignment.type || !assignment.id) return std::nullopt;
  AssignmentSplinteredState predicted;
  predicted.objectId = newGuid();
  predicted.data = {assignee, assignment};
  predicted.isPredicted = true;
  UpdateData(predicted);
  return predicted;
}

void AssignmentsDataController::ResolvePrediction(std::string_view stateId, bool predictionSucceeded) {
  const AssignmentSplinteredState* held = _assignments.find(stateId);
  if (!predictionSucceeded && held && held->isPredicted) DeleteData(*held);
}

void AssignmentsDataController::ResolvePrediction(const AssignmentParty& assignee,
                                                  const AssignmentParty& assignment,
                                                  bool predictionSucceeded) {
  if (predictionSucceeded) return;
  // Either table may hold a later assignment under the same key, so both are searched and both
  // parties are compared. The return matters too: after DeleteData the other pointer may dangle.
  for (const auto* held :
       {FindInIndex(_perAssigneeType, assignee), FindInIndex(_perAssignmentType, assignment)})
    if (held && held->isPredicted && held->data.assignee == assignee && held->data.assignment == assignment)
      return DeleteData(*held);
}

}  // namespace Tessarin
