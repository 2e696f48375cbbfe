/*
 * Holds the request and reply data of the tournament service as plain structs without methods or
 * checks, so whoever fills or reads them must validate the values. The structs refer to each other
 * by text ids: a tournamentId from a listing recurs in the match and entry replies, and the
 * matchId of an entry reply recurs in the match lists and match details. Plain numbers and flags
 * start at 0 or false, so one that was never filled in looks like a real zero; the optional ones
 * keep that difference.
 */
#pragma once

namespace Aldoran::Vantor::API::Models {

// Registers the player with the tournament service.
struct GameOnSecurityLevel {
  Text securityLevel;
};

// Whether an operation of the tournament service succeeded.
struct GameOnValidResponse {
  bool valid = false;
};

// Authenticates the player with the tournament service.
struct GameOnAuthPlayerBody {
  Text deviceOSType;
  std::optional<std::int32_t> appType;
  Text playerName;
};

// Links a streaming platform with its access code.
struct GameOnValidateAccessCode {
  Text code;
  Text deviceOSType;
};

// A prize bundle of a tournament, for a range of ranks.
struct GameOnTournamentPrizeBundleResponse {
  Text description;
  Text imageUrl;
  List<Text> prizeIds;
  // Both ends start at 0, so a bundle whose ranks were not filled in reads as 0 to 0, not as
  // absent.
  std::int32_t rankFrom = 0;
  std::int32_t rankTo = 0;
  Text title;
};

// Unlike GameOnPlayerTournamentResponse it has no access key or creator, but it carries canEnter,
// prize bundles and team limits.
struct GameOnTournamentResponse {
  Text participantType;
  bool canEnter = false;
  List<Text> countryCodes;
  std::int64_t dateEnd = 0;
  std::int64_t dateStart = 0;
  Text description;
  Text imageUrl;
  std::int32_t matchesPerPlayer = 0;
  std::int32_t playerAttemptsPerMatch = 0;
  std::int32_t playersPerMatch = 0;
  List<GameOnTournamentPrizeBundleResponse> prizeBundles;
  Text title;
  Text subtitle;
  Text tournamentId;
  // Check both sizes before use: an empty one means that no value was given, which differs from 0.
  std::optional<std::int32_t> teamSizeMin;
  std::optional<std::int32_t> teamSizeMax;
  Text tournamentState;
  List<Text> eligibleTeamIds;
};

struct GameOnTournamentListResponse {
  List<GameOnTournamentResponse> tournaments;
};

// A player-created tournament.
struct GameOnPlayerTournamentResponse {
  Text accessKey;
  Text creatorPlayerName;
  Text creatorExternalPlayerId;
  Text creatorPlayerIconUrl;
  std::int64_t dateEnd = 0;
  std::int64_t dateStart = 0;
  Text description;
  // Stored apart from accessKey; nothing here keeps the two in step.
  bool hasAccessKey = false;
  Text matchId;
  std::int32_t playerAttemptsPerMatch = 0;
  std::optional<std::int32_t> playersEntered;
  std::int32_t playersPerMatch = 0;
  Text scoreType;
  Text subtitle;
  Text streamingPlatform;
  Text title;
  Text tournamentId;
  Text tournamentState;
  Text winType;
};

// The player-created tournaments.
struct GameOnPlayerTournamentListResponse {
  List<GameOnPlayerTournamentResponse> tournaments;
};

// A tournament match.
struct GameOnMatchListResponse_Match {
  // Empty means unknown, while 0 means that no attempts are left.
  std::optional<std::int32_t> attemptsRemaining;
  bool canEnter = false;
  std::int64_t dateEnd = 0;
  std::int64_t dateStart = 0;
  Text imageUrl;
  Text matchId;
  // Text here but a number in GameOnTournamentResponse, so convert it before comparing the two.
  Text matchesPerPlayer;
  std::int32_t playerAttemptsPerMatch = 0;
  std::int32_t playersPerMatch = 0;
  Text prizeBundleClaimStatus;
  Text scoreType;
  // Plain texts, not the bundle structs that a tournament holds.
  List<Text> prizeBundles;
  Text subtitle;
  Text teamId;
  Text title;
  Text tournamentId;
  Text winType;
};

// A match of a player-created tournament.
struct GameOnMatchListResponse_PlayerGenerated {
  std::optional<std::int32_t> attemptsRemaining;
  Text creatorPlayerName;
  std::int64_t dateEnd = 0;
  std::int64_t dateStart = 0;
  Text imageUrl;
  Text matchId;
  std::int32_t playerAttemptsPerMatch = 0;
  std::int32_t playersPerMatch = 0;
  Text scoreType;
  Text subtitle;
  Text title;
  Text tournamentId;
  Text winType;
};

// The tournament matches of the player.
struct GameOnGetMatchListResponse {
  List<GameOnMatchListResponse_Match> matches;
  // A separate list because these entries lack canEnter, teamId and the prize members, so code for
  // one list can't simply take the other.
  List<GameOnMatchListResponse_PlayerGenerated> playerMatches;
};

struct GameOnEnterMatchRequest {
  Json playerAttributes;
};

struct GameOnEnterMatchResponse {
  std::int32_t attemptsRemaining = 0;
  Text matchId;
  Text metadata;
  Text teamId;
  Text tournamentId;
};

// Enters a player-created tournament.
struct GameOnEnterPlayerTournamentBody {
  Text accessKey;
};

// Like GameOnEnterMatchResponse, but without a teamId.
struct GameOnEnterPlayerTournamentResponse {
  std::int32_t attemptsRemaining = 0;
  Text matchId;
  Text metadata;
  Text tournamentId;
};

struct GameOnGetMatchDetailsResponse_AwardedPrize {
  Text awardedPrizeId;
  std::optional<std::int64_t> dataOfExpiration;
  Text description;
  Text imageUrl;
  Text prizeInfoType;
  Text status;
  Text prizeTitle;
};

// A prize bundle of a tournament.
struct GameOnGetMatchDetailsResponse_PrizeBundle {
  Text description;
  Text imageUrl;
  List<Text> prizeIds;
  std::int32_t rankFrom = 0;
  std::int32_t rankTo = 0;
  Text title;
};

// Joins members of both tournament kinds: the access key and creator of a player-created one, and
// the country codes and prize bundles of the other.
struct GameOnGetMatchDetailsResponse_TournamentDetails {
  Text accessKey;
  List<Text> countryCodes;
  Text creatorPlayerName;
  Text creatorExternalPlayerId;
  std::int64_t dateEnd = 0;
  std::int64_t dateStart = 0;
  Text description;
  Text imageUrl;
  std::int32_t playersAttemptsPerMatch = 0;
  std::int32_t playersPerMatch = 0;
  List<GameOnGetMatchDetailsResponse_PrizeBundle> prizeBundles;
  Text title;
  Text subtitle;
  Text tournamentId;
  Text tournamentState;
};

struct GameOnGetMatchDetailsResponse {
  std::optional<std::int32_t> attemptsRemaining;
  List<GameOnGetMatchDetailsResponse_AwardedPrize> awardedPrizes;
  bool canEnter = false;
  std::optional<std::int64_t> lastScore;
  std::optional<std::int64_t> lastScoreDate;
  Text matchId;
  // Empty until a value is filled in, so a real score of 0 stays distinct from no score.
  std::optional<std::int64_t> score;
  std::optional<std::int64_t> scoreDate;
  Text teamId;
  // A list even though the reply has a single matchId; check that it isn't empty before reading
  // the first element.
  List<GameOnGetMatchDetailsResponse_TournamentDetails> tournamentDetails;
};

// Adds attempts to a match.
struct GameOnAddAttemptsRequest {
  std::int32_t addAttempts = 0;
};

// The attempts left.
struct GameOnAddAttemptsResponse {
  std::int32_t attemptsRemaining = 0;
};

}  // namespace Aldoran::Vantor::API::Models
