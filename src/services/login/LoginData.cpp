/*
 * Lists the fields of the login records for the record code, so that server replies can be read
 * into them. AccountSwitchData isn't among them.
 */
#include "services/login/LoginData.h"
#include "engine/records/Record.h"

RECORD(LinkedService, name)
RECORD(AccountData, id, level, experience, coin, premium, last_visit_time)
RECORD(LoginData, id, token, developerMode, level, experience, coin, premium, isFirstSession, deletionRequested,
       termsAndPrivacyConfirmed, maintenance, userMaintenance, userMaintenanceReason, userMaintenanceTimeLeft, language,
       banned, previousLoginTime, linkedServices, alternativeWorld)
