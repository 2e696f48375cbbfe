/*
 * Shows players the consents defined in the content documents and stores their answers with the
 * time of each. Which text an answer was given to isn't stored but worked out from its date, and a
 * newer text makes the consent need attention again. Both ways of updating go through set, which
 * checks an answer before it changes the record.
 */
#include "backend/Consents.h"

#include <fmt/format.h>

namespace backend {
namespace {

// Returns the text that was valid at a date, or null.
const Models::ConsentVersion* versionAt(const Models::ConsentDefinition& consent, std::int64_t date) {
  const Models::ConsentVersion* latest = nullptr;
  // The comparison is strict. With entry dates 100 and 200, the dates 150 and 200 both give the
  // first text, 201 gives the second, and 100 none.
  for (const auto& version : consent.versions)
    if (version.entryDate < date && (!latest || version.entryDate > latest->entryDate)) latest = &version;
  return latest;
}

List<Models::ConsentDefinition> definitionsIn(const Documents& documents) {
  return documents.read<List<Models::ConsentDefinition>>("consent");
}

}  // namespace

Consents::Consents(Backend& backend) : documents_(backend.documents()) {
  backend.keep("consents", answers_);
  backend.answer(this, &Consents::findAll);
  backend.answer(this, &Consents::findOne);
  backend.answer(this, &Consents::update);
  backend.answer(this, &Consents::updateSeveral);
}

Models::PlayerConsentList Consents::findAll(const API::Consent::FindAllConsent& asked, Call& call) {
  Models::PlayerConsentList all{call.userId(), noItems};
  for (const auto& consent : definitionsIn(documents_)) {
    const Models::PlayerConsent answer = describe(consent, call);
    const auto* latest = versionAt(consent, call.seconds());
    // Both pointers lead into the same list of versions, so equal addresses mean the same text. An
    // answer given at 150 needs attention again once a text with the entry date 200 is valid.
    const bool needsAttention = !answer.isGiven || versionAt(consent, answer.updatedDate) != latest;
    if (asked.query.onlyAttentionNeeded.value_or(false) && !needsAttention) continue;
    Models::PlayerConsentWithoutUser listed{.consentId = consent.id,
                                            .isGiven = answer.isGiven,
                                            .updatedDate = answer.updatedDate,
                                            .attentionNeeded = needsAttention};
    if (latest) listed.latestVersion = *latest;
    all.consentList.push_back(std::move(listed));
  }
  return all;
}

Models::PlayerConsent Consents::findOne(const API::Consent::FindOneConsent& asked, Call& call) {
  return describe(definitionOf(asked.path.consentId), call);
}

Models::PlayerConsent Consents::update(const API::Consent::UpdateConsent& asked, Call& call) {
  if (!asked.body) throw Refusal::ofInput("the answer is missing");
  return set(asked.path.consentId, asked.body->isGiven, call);
}

Models::ConsentUpdateMultiplePayloadResponse Consents::updateSeveral(
    const API::Consent::UpdateMultipleConsent& asked, Call& call) {
  std::ignore = call.session();  // or it would count as a failure of each answer
  if (!asked.body) throw Refusal::ofInput("the answers are missing");
  Models::ConsentUpdateMultiplePayloadResponse result{noItems, noItems, noItems};
  for (const auto& [id, isGiven] : asked.body->list) {
    // One refused answer doesn't stop the others. As the refusal is caught here, it doesn't undo
    // the request's changes, so set must throw before it changes an answer.
    try {
      result.updatedConsents.push_back(set(id, isGiven, call));
      result.success.push_back(id);
    } catch (const Refusal& refusal) { result.failure.push_back({id, refusal.status}); }
  }
  return result;
}

// Returns a copy, because the list that is read here exists only during the loop.
Models::ConsentDefinition Consents::definitionOf(const Text& id) const {
  for (const auto& consent : definitionsIn(documents_))
    if (consent.id == id) return consent;
  throw Refusal::ofUnknown("there is no such consent");
}

Models::PlayerConsent Consents::describe(const Models::ConsentDefinition& consent, Call& call) {
  const Answer* answer = call.recordIn(answers_).find(consent.id);
  // A player who hasn't answered yet is described with a default answer.
  const auto [isGiven, date] = answer ? *answer : Answer();
  const auto* version = versionAt(consent, date);
  return {.consentId = consent.id,
          .isGiven = isGiven,
          .updatedDate = date,
          .timestampConsentId = fmt::format("{}_{}", date, consent.id.view()),
          .version = version ? version->label : nullptr,
          .userId = call.userId()};
}

Models::PlayerConsent Consents::set(const Text& id, bool isGiven, Call& call) {
  const Models::ConsentDefinition consent = definitionOf(id);
  Answer& answer = call.recordIn(answers_)[id];
  // Only withdrawing a given consent is refused here. Giving it again is allowed and renews the
  // date, which ties the answer to the current text.
  if (answer.isGiven && !isGiven && !consent.isRevocable)
    throw Refusal(409, {"ConflictException", "irrevocableConsent", "this consent can't be withdrawn"});
  answer = {isGiven, call.seconds()};
  return describe(consent, call);
}

}  // namespace backend
