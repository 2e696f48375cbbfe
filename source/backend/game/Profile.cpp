/*
 * Gives the player a name with a suffix, and redeems promo codes. A wanted name is trimmed,
 * checked and completed before it replaces the one in the record. A code is looked up in the
 * settings, noted in the record and then paid out through give, which draws and grants in one
 * step. Input that breaks a rule is refused before the record changes.
 */
#include "backend/game/Profile.h"

#include "backend/game/Game.h"
#include "backend/game/Rewards.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/API/Playername.h"
#include "framework/Vantor/API/RedeemableCodes.h"

namespace backend::game {
namespace {

void checkName(const Player& player, std::string_view name) {
  // The length is counted in UTF-16 units, so a character outside the basic plane, such as many
  // emoji, counts as two.
  const std::u16string letters = toUtf16(name);
  if (letters.size() < 4 || letters.size() > 12) throw Refusal::ofInput("a name has 4 to 12 characters");
  // The separator is forbidden as well, because a name that contained it could no longer be split
  // from its suffix.
  const std::u16string forbidden =
      toUtf16("#" + player.content.GetGameConstants().forbiddenRequestCharacters);
  if (std::ranges::any_of(
          letters, [&](char16_t each) { return each < u' ' || forbidden.find(each) != forbidden.npos; }))
    throw Refusal::ofInput("the name has a forbidden character");
}

// Returns a name such as "Plim#1a2b". Players may choose the same name, and the suffix distinguishes them. A
// name without a suffix gets digits. Spaces around the name are no part of it.
Text completeName(Player& player, std::string_view wanted) {
  const auto pieces = split(wanted, "#");
  const std::string name(trim(pieces[0]));
  checkName(player, name);
  if (pieces.size() == 1) {
    const Text& present = player.record.name;
    // Asking for "Plim" again as "Plim#1234" returns the present name, so the suffix stays and
    // registerName reports it as unchanged.
    if (split(present, "#")[0] == name) return present;
    // The upper bound is excluded, so the number has four digits, the length that a typed suffix
    // must have too.
    return name + '#' + std::to_string(player.newRandom().intIn(1'000, 10'000));
  }
  // The parameter is unsigned because std::isalnum is undefined for negative values other than
  // EOF.
  const auto isLetterOrDigit = [](unsigned char each) { return std::isalnum(each) != 0; };
  if (pieces.size() > 2 || pieces[1].size() != 4 || !std::ranges::all_of(pieces[1], isLetterOrDigit))
    throw Refusal::ofInput("four letters or digits stand behind the name");
  return name + '#' + std::string(pieces[1]);
}

Models::PlayerNameResponse registerName(const API::Playername::RegisterPlayerName& asked, Player& player) {
  Text name = completeName(player, asked.path.playerName);
  // This has to be compared before the record is overwritten in the next statement.
  const bool isUnchanged = name == player.record.name;
  player.record.name = name;
  return {.userId = player.userId(), .playerName = std::move(name), .unchanged = isUnchanged};
}

// The client builds the text keys of its toasts from the codes of these refusals.
Models::RedeemedCodeResponse redeemCode(const API::RedeemableCodes::RedeemRedeemableCode& asked,
                                        Player& player) {
  const Text& typed = asked.path.codeId;
  // Lookup and history both use the upper-case form, so "abc" and "ABC" are one code. The keys in
  // the settings must be upper-case to be found.
  const Text code = upperCase(typed);
  const PromoCode* promo = player.settings().promoCodes.find(code);
  if (!promo) throw Refusal(404, {"NotFoundException", "NotFound", "there is no such code"});
  // A code without an end doesn't expire, and one with an end still works during that very second.
  if (promo->end && player.now() > *promo->end)
    throw Refusal::ofRule("redeemableCodeExpired", "the code has expired");
  if (contains(player.record.redeemedCodes, code))
    throw Refusal::ofRule("redeemableCodeAlreadyRedeemed", "the code was redeemed before");
  player.record.redeemedCodes.push_back(code);
  return {.receivedRewardList = asReceivedRewards(give(player, asContentRewards(promo->rewards)))};
}

}  // namespace

void answerProfile(Game& game) {
  game.answer(registerName);
  game.answer(redeemCode);
}

}  // namespace backend::game
