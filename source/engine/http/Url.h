#pragma once

namespace engine {

// Everything but ASCII letters, digits and "-._~" as "%2F", so that the text can stand in a path or a query.
std::string escapeUrl(std::string_view text);
// "a%20b" becomes "a b". A "%" without two hexadecimal digits behind it stays.
std::string unescapeUrl(std::string_view text);

// The pairs of a query such as "keys=a%2Cb&page=2", unescaped and in order. A name without "=" has an empty
// value.
std::vector<std::pair<std::string, std::string>> queryValues(std::string_view query);

// The URL as it can be sent: spaces and letters beyond ASCII are escaped, what is escaped already stays.
// Empty when it is no full URL.
std::string sendableUrl(const std::string& url);

// The host that the URL names, or an empty text.
std::string urlHost(const std::string& url);
// The same for its path, without the query.
std::string urlPath(const std::string& url);

}  // namespace engine
