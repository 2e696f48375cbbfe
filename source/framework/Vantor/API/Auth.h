/*
 * Describes the requests by which a player logs in and by which accounts of other providers are
 * linked and unlinked. The types hold data and no logic: the endpoint, the type of a successful
 * answer, and what is sent in the path, query and body. Logins through a provider answer with a
 * User and links with an AccountLinkResponse, while the unlinks take no input and declare no
 * answer. Which tokens a provider needs, and where they go, differs, so a new provider can't
 * simply be copied from its neighbour.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"

namespace Aldoran::Vantor::API::Auth {

// Answers with an AuthToken, not with the User that the provider logins return. It needs no token,
// just the client data in the body.
struct GuestLogin {
  static constexpr Endpoint endpoint{Post, "/auth/login/guest"};
  using Success = Models::AuthToken;
  Shared<Models::LoginWithClientData> body;
};

// The struct has the same name as its answer, so the Models:: in front of the answer can't be
// dropped: without it, the name would mean this struct.
struct GuestToken {
  static constexpr Endpoint endpoint{Get, "/auth/guestToken"};
  using Success = Models::GuestToken;
};

// The usual form of a provider login: the provider's token goes into the query, and the client
// data into the body.
struct LoginWithFacebook {
  static constexpr Endpoint endpoint{Post, "/auth/provider/facebook/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

// The usual form of a link: the token alone, without the client data that a login sends.
struct LinkFacebook {
  static constexpr Endpoint endpoint{Post, "/auth/provider/facebook/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

// Takes no token, so nothing in the request itself says which Facebook account is meant.
struct UnlinkFacebook {
  static constexpr Endpoint endpoint{Post, "/auth/provider/facebook/unlink"};
};

struct LoginWithGoogle {
  static constexpr Endpoint endpoint{Post, "/auth/provider/google/login"};
  using Success = Models::User;
  // None of the four is marked as required, so the type doesn't tell when a caller has filled in
  // none of them. The caller has to choose.
  struct Query {
    Text token;
    Text access_token;
    Text identity_token;
    Text session_token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkGoogle {
  static constexpr Endpoint endpoint{Post, "/auth/provider/google/link"};
  using Success = Models::AccountLinkResponse;
  // The same as for the login, but without session_token.
  struct Query {
    Text token;
    Text access_token;
    Text identity_token;
  } query;
};

struct UnlinkGoogle {
  static constexpr Endpoint endpoint{Post, "/auth/provider/google/unlink"};
};

// The provider name in the path is vantor, as in LoginWithVantorId, but here a token identifies
// the player and not the body.
struct LoginWithVantor {
  static constexpr Endpoint endpoint{Post, "/auth/provider/vantor/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LoginWithApple {
  static constexpr Endpoint endpoint{Post, "/auth/provider/apple/login"};
  using Success = Models::User;
  // As with Google, none of these is marked as required. The spelling differs, though:
  // identityToken here, identity_token there.
  struct Query {
    Text code;
    Text identityToken;
    Text sessionToken;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkApple {
  static constexpr Endpoint endpoint{Post, "/auth/provider/apple/link"};
  using Success = Models::AccountLinkResponse;
  // Unlike LinkGoogle, this link takes the same three values as its login, including the session
  // token.
  struct Query {
    Text code;
    Text identityToken;
    Text sessionToken;
  } query;
};

struct UnlinkApple {
  static constexpr Endpoint endpoint{Post, "/auth/provider/apple/unlink"};
};

// Has no body with client data, unlike GuestLogin, though both answer with an AuthToken.
struct ServerLogin {
  static constexpr Endpoint endpoint{Post, "/auth/login/server"};
  using Success = Models::AuthToken;
  struct Path {
    Text x_api_key;  // The path has no place for it, so it is not sent.
  } path;
};

// The key arrives as a plain Text, not wrapped in a model.
struct GetPublicKey {
  static constexpr Endpoint endpoint{Get, "/auth/publicKey"};
  using Success = Text;
};

struct LoginWithNintendo {
  static constexpr Endpoint endpoint{Post, "/auth/provider/nintendo/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
    // A second token beside the required one. The login can be described without it.
    Text nintendoAccountToken;
  } query;
  Shared<Models::LoginWithClientData> body;
};

// Concerns the provider nintendo. LinkNintendoAccount has a provider name of its own,
// nintendoAccount, so the two links are separate requests and each has its own unlink.
struct LinkNintendo {
  static constexpr Endpoint endpoint{Post, "/auth/provider/nintendo/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct LinkNintendoAccount {
  static constexpr Endpoint endpoint{Post, "/auth/provider/nintendoAccount/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkNintendo {
  static constexpr Endpoint endpoint{Post, "/auth/provider/nintendo/unlink"};
};

// The counterpart of LinkNintendoAccount. UnlinkNintendo uses the other provider name.
struct UnlinkNintendoAccount {
  static constexpr Endpoint endpoint{Post, "/auth/provider/nintendoAccount/unlink"};
};

// Asks a question but is sent as a Post, with the same query and body as LoginWithNintendo. The
// checks for Stadia and Steam do without the body.
struct IsUnifiedNintendoAccountOnline {
  static constexpr Endpoint endpoint{Post, "/auth/provider/nintendo/isUnifiedAccountOnline"};
  using Success = Models::AccountOnlineResponse;
  struct Query {
    Required<Text> token;
    Text nintendoAccountToken;
  } query;
  Shared<Models::LoginWithClientData> body;
};

// PSN appears under three provider names: psn, psn-code and psnV3. Their logins take the same
// input and differ in the path alone, so the type chosen decides which one is used.
struct LoginWithPsn {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psn/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkPsn {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psn/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkPsn {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psn/unlink"};
};

struct LoginWithPsnCode {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psn-code/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

// Belongs to psn-code. An account linked here has its matching unlink in UnlinkPsnCode, not in
// UnlinkPsn.
struct LinkPsnCode {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psn-code/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkPsnCode {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psn-code/unlink"};
};

// The V3 variant has a login but no link or unlink of its own here.
struct LoginWithPsnV3 {
  static constexpr Endpoint endpoint{Post, "/auth/provider/psnV3/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LoginWithXbox {
  static constexpr Endpoint endpoint{Post, "/auth/provider/xbox/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
    // The login needs this hash in addition to the token, whereas LinkXbox gets by with the token.
    Required<Text> user_hash;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkXbox {
  static constexpr Endpoint endpoint{Post, "/auth/provider/xbox/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkXbox {
  static constexpr Endpoint endpoint{Post, "/auth/provider/xbox/unlink"};
};

// Built like the Xbox login, with the same two required values.
struct LoginWithGrdk {
  static constexpr Endpoint endpoint{Post, "/auth/provider/grdk/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
    Required<Text> user_hash;
  } query;
  Shared<Models::LoginWithClientData> body;
};

// Despite the login in its name, this is the link request of grdk: it sends a token and answers
// with an AccountLinkResponse.
struct LinkGrdkloginWithGrdk {
  static constexpr Endpoint endpoint{Post, "/auth/provider/grdk/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkGrdkloginWithGrdk {
  static constexpr Endpoint endpoint{Post, "/auth/provider/grdk/unlink"};
};

struct LoginWithStadia {
  static constexpr Endpoint endpoint{Post, "/auth/provider/stadia/login"};
  using Success = Models::User;
  struct Query {
    // Not marked as required, in contrast to the token of LinkStadia.
    Text token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkStadia {
  static constexpr Endpoint endpoint{Post, "/auth/provider/stadia/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkStadia {
  static constexpr Endpoint endpoint{Post, "/auth/provider/stadia/unlink"};
};

// Sends the token alone, and the token is optional, too. IsUnifiedSteamAccountOnline requires it.
struct IsUnifiedStadiaAccountOnline {
  static constexpr Endpoint endpoint{Post, "/auth/provider/stadia/isUnifiedAccountOnline"};
  using Success = Models::AccountOnlineResponse;
  struct Query {
    Text token;
  } query;
};

// A login without a matching link or unlink here.
struct LoginWithEGS {
  static constexpr Endpoint endpoint{Post, "/auth/provider/egs/login"};
  using Success = Models::User;
  struct Query {
    Text token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LoginWithSteam {
  static constexpr Endpoint endpoint{Post, "/auth/provider/steam/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkSteam {
  static constexpr Endpoint endpoint{Post, "/auth/provider/steam/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkSteam {
  static constexpr Endpoint endpoint{Post, "/auth/provider/steam/unlink"};
};

// Answers with the same type as the checks for Nintendo and Stadia, so their results can be
// handled alike.
struct IsUnifiedSteamAccountOnline {
  static constexpr Endpoint endpoint{Post, "/auth/provider/steam/isUnifiedAccountOnline"};
  using Success = Models::AccountOnlineResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct LoginWithTwitch {
  static constexpr Endpoint endpoint{Post, "/auth/provider/twitch/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkTwitch {
  static constexpr Endpoint endpoint{Post, "/auth/provider/twitch/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkTwitch {
  static constexpr Endpoint endpoint{Post, "/auth/provider/twitch/unlink"};
};

struct LoginWithDmm {
  static constexpr Endpoint endpoint{Post, "/auth/provider/dmm/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
    // Required along with the token: a token by itself doesn't make a complete login here.
    Required<Text> viewerId;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkDmm {
  static constexpr Endpoint endpoint{Post, "/auth/provider/dmm/link"};
  using Success = Models::AccountLinkResponse;
};

struct UnlinkDmm {
  static constexpr Endpoint endpoint{Post, "/auth/provider/dmm/unlink"};
};

struct LoginWithCognito {
  static constexpr Endpoint endpoint{Post, "/auth/provider/cognito/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkCognito {
  static constexpr Endpoint endpoint{Post, "/auth/provider/cognito/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkCognito {
  static constexpr Endpoint endpoint{Post, "/auth/provider/cognito/unlink"};
};

struct LoginWithGameCenter {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gameCenter/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

// Sends its data as a GameCenter model in the body, whereas the login passes a single token in the
// query.
struct LinkGameCenter {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gameCenter/link"};
  using Success = Models::AccountLinkResponse;
  Shared<Models::GameCenter> body;
};

struct UnlinkGameCenter {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gameCenter/unlink"};
};

// Has no query. What identifies the player must be in the body, which is therefore a
// LoginIdWithClientData and not the usual LoginWithClientData.
struct LoginWithVantorId {
  static constexpr Endpoint endpoint{Post, "/auth/provider/vantor/loginById"};
  using Success = Models::User;
  Shared<Models::LoginIdWithClientData> body;
};

struct LoginWithWeibo {
  static constexpr Endpoint endpoint{Post, "/auth/provider/weibo/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
    // Needed for the login but not for LinkWeibo, which takes the token alone.
    Required<Text> uid;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct LinkWeibo {
  static constexpr Endpoint endpoint{Post, "/auth/provider/weibo/link"};
  using Success = Models::AccountLinkResponse;
  struct Query {
    Required<Text> token;
  } query;
};

struct UnlinkWeibo {
  static constexpr Endpoint endpoint{Post, "/auth/provider/weibo/unlink"};
};

// Neither a query nor the usual client data: the whole login is in a Gas3LoginSauthJson. The link
// and the migration use the same body, so a change to that model affects all three.
struct LoginWithGas3 {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gas3/login"};
  using Success = Models::User;
  Shared<Models::Gas3LoginSauthJson> body;
};

struct LinkGas3 {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gas3/link"};
  using Success = Models::AccountLinkResponse;
  Shared<Models::Gas3LoginSauthJson> body;
};

struct UnlinkGas3 {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gas3/unlink"};
};

// The provider in the path is the one the player comes from; gas3, the target, is fixed. With
// facebook as previousProvider the path ends in migrateFrom/facebook.
struct MigrateToGas3 {
  static constexpr Endpoint endpoint{Post, "/auth/provider/gas3/migrateFrom/{previousProvider}"};
  using Success = Models::AccountLinkResponse;
  struct Path {
    Required<Text> previousProvider;
  } path;
  Shared<Models::Gas3LoginSauthJson> body;
};

struct LoginWithZevezovu {
  static constexpr Endpoint endpoint{Post, "/auth/provider/zevezovu/login"};
  using Success = Models::User;
  struct Query {
    // Not marked as required, as with Stadia and EGS.
    Text token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

}  // namespace Aldoran::Vantor::API::Auth
