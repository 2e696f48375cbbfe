#pragma once

namespace Aldoran::Network {
class Request;
}

namespace Tessarin {

// A server that fails may have carried out the request, and knows the next try by its id. So the request is sent once more
// before anybody hears of the failure. A success that isn't JSON counts as a broken connection. Call it just before sending:
// the request's values can't change after it.
void AllowSecondTry(Aldoran::Network::Request& request);

}  // namespace Tessarin
