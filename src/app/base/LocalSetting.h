#pragma once
#include <functional>
#include <string>
#include <vector>
#include "foundation/DeviceUtils.h"

// A game server and what belongs to it; its record lies in content/ under this path.
struct EnvironmentData {
    static inline const std::string Live = "live", Stage = "stage", Dev = "dev", DevA = "dev_a", DevC = "dev_c";
    std::string name, path;
};

// The environment that the game talks to. Links are joined as they stand: bases end with a slash.
class LocalSetting {
public:
    static void Init();                                        // at each start; an environment chosen before stays
    static void ApplyEnvironment(const EnvironmentData& env);  // throws when its record can't be read
    // and starts again; false for the active one and unknown names
    static bool ChangeEnvironment(const std::string& name);
    static std::string GetActiveEnvironmentName();
    static const EnvironmentData& GetDefaultEnvironment();

    static std::string GetLibraryAssetUrl();
    static std::string GetTranslationAssetUrl(const std::string& locale);
    static const std::string& GetAssetBundlePlatformPostfix();  // at the end of every bundle's address
    static const std::string& GetApplicationDownloadUlr() { return link_application_android(); }
    static const VersionInfo& GetVersionInfo() { return VersionInfo::Load(); }
    static const std::string& GetSupportSdkDomainName();
    static const std::string& GetSupportSdkApplicationId();
    static const std::string& GetGameAnalyticsAppId();
    static const std::string& GetAttributionDevKey();
    static const std::string& GetCmpNoticeAppKey();

    static bool isReleaseBuild();
    static const std::string& link_api();
    static const std::string& link_static();
    static const std::string& fileBaseUrl() { return link_static(); }
    static const std::string& link_websocket();
    static const std::string& link_application_android();
    static const std::string& link_application_ios();
    static const std::string& LinkApplicationWeb();
    static const std::string& applicationAppleId();
    static const std::string& path_translation();
    static const std::string& path_library_asset();
    static const std::string& community_url();
    static const std::string& support_url();
    static const std::string& policy_url();
    static const std::string& terms_url();

    static const std::vector<EnvironmentData> environments;
    static std::string server;            // takes the place of [server] in links; LARKFIELD_SERVER, or the local one
    static std::function<void()> reload;  // starts the application again
};
