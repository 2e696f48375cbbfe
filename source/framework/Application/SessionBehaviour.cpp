/*
 * Hands a newly created component to the session that the application currently holds, so the
 * session has to exist first.
 */
#include "framework/Application/SessionBehaviour.h"

#include "framework/Application/BaseApplication.h"
#include "framework/Application/BaseApplicationSession.h"

namespace Aldoran::Application {

void SessionBehaviour::onCreated() {
  const auto session = BaseApplication::GetSession();
  if (!session) throw StateError("there is no session for this behaviour");
  session->SetPartner(*this);
}

}  // namespace Aldoran::Application
