/*
 * Holds the plain data of a login reply and of the choice between two accounts. A LoginData may
 * bring a second account in alternativeWorld; an AccountSwitchData then sets the local and the
 * server account side by side, with the service type and token that the switch request needs.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

struct LinkedService {
    std::string name;
};
struct AccountData {
    std::string id;
    int level = 0, experience = 0, coin = 0, premium = 0, last_visit_time = 0;
};
struct LoginData {
    std::string id, token;
    int developerMode = 0, level = 0, experience = 0, coin = 0, premium = 0, isFirstSession = 0;
    std::optional<int> deletionRequested;
    int termsAndPrivacyConfirmed = 0;
    bool maintenance = false, userMaintenance = false;
    std::string userMaintenanceReason;
    std::optional<int> userMaintenanceTimeLeft;
    std::string language;
    bool banned = false;
    int previousLoginTime = 0;
    std::vector<LinkedService> linkedServices;
    std::optional<AccountData> alternativeWorld;
};

struct AccountSwitchData {
    AccountData localAccount, serverAccount;
    std::string authType, authToken;
};
