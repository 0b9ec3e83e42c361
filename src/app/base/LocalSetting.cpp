/*
 * Reads one environment's JSON record and answers questions about links, paths and service ids
 * from it. The static state here is shared by the whole program: params holds the values, and
 * activeEnv points to the entry of environments they came from. Until ApplyEnvironment has
 * succeeded once, the links read as empty and isReleaseBuild as false, so Init has to run before
 * the getters are of use. ChangeEnvironment takes the same path as Init, then drops cached
 * textures and starts the application again.
 */
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/Engine.h"
#include "engine/platform/Files.h"
#include "engine/records/Record.h"

// FromJson fills the fields through the RECORD list below, so a new field has to be added in both
// places.
struct RawEnv {
    bool release = false;
    std::string link_api, link_application_android, link_application_ios, link_application_web, application_apple_id,
        link_static, link_websocket;
    std::string path_translation, path_library_asset, community_url, support_url, policy_url, terms_url;
    std::string support_sdk_domain_name, support_sdk_app_id_android, support_sdk_app_id_ios;
    std::string game_analytics_ios_app_id, game_analytics_android_app_id, game_analytics_webgl_app_id,
        attribution_dev_key;
};
RECORD(RawEnv, release, link_api, link_application_android, link_application_ios, link_application_web,
       application_apple_id, link_static, link_websocket, path_translation, path_library_asset, community_url,
       support_url, policy_url, terms_url, support_sdk_domain_name, support_sdk_app_id_android, support_sdk_app_id_ios,
       game_analytics_ios_app_id, game_analytics_android_app_id, game_analytics_webgl_app_id, attribution_dev_key)

static std::string DefaultServer() {
    const char* given = std::getenv("LARKFIELD_SERVER");
    // getenv gives null for an unset variable, so that is tested before the first character is
    // read. A variable set to an empty text counts as unset too.
    return given && *given ? given : "127.0.0.1:8080";
}

// The order matters at the end: GetDefaultEnvironment takes the last entry, so an entry added
// after Live would become the default.
const std::vector<EnvironmentData> LocalSetting::environments = {{EnvironmentData::Dev, "LocalSetting/dev"},
                                                                 {EnvironmentData::DevA, "LocalSetting/dev_a"},
                                                                 {EnvironmentData::DevC, "LocalSetting/dev_c"},
                                                                 {EnvironmentData::Stage, "LocalSetting/stage"},
                                                                 {EnvironmentData::Live, "LocalSetting/live"}};
// The variable is read once, when the program's statics are set up. A later change of this string
// only shows after the next ApplyEnvironment, which puts it into the links.
std::string LocalSetting::server = DefaultServer();
// ChangeEnvironment calls this without a test, so a replacement must not be empty: calling an
// empty std::function throws.
std::function<void()> LocalSetting::reload = &Engine::Reload;

// Null until an environment was applied; Init and GetActiveEnvironmentName rely on that.
static const EnvironmentData* activeEnv = nullptr;
// The getters hand out references into this object. Applying another environment assigns over it,
// so a kept reference then reads the new value; copy the string to keep the old one.
static RawEnv params;
// The support and analytics ids returned below are Android's as well, so another platform needs
// them changed together with this.
static const std::string platformPostfix = "_android";

void LocalSetting::Init() {
    if (!activeEnv) ApplyEnvironment(GetDefaultEnvironment());
}

void LocalSetting::ApplyEnvironment(const EnvironmentData& env) {
    const std::string text = Files::Content(env.path + ".json");
    if (text.empty()) throw DataError("no environment at " + env.path);
    RawEnv read = FromJson<RawEnv>(Translator::ReplaceAll(text, Translator::Options{{"[server]", server}}));
    params = std::move(read);
    // The pointer goes to the entry in the constant list, not to env, which may be gone after the
    // call.
    for (auto& known : environments)
        if (known.name == env.name) activeEnv = &known;
    // The colon is part of the test: a local link counts only with http and a written port.
    Device::serverIsHere =
        params.link_api.starts_with("http://127.0.0.1:") || params.link_api.starts_with("http://localhost:");
}

bool LocalSetting::ChangeEnvironment(const std::string& name) {
    if (name == GetActiveEnvironmentName()) return false;
    for (auto& env : environments)
        if (env.name == name) {
            // This comes first because it can throw; then the textures stay, nothing restarts and
            // the old environment remains active.
            ApplyEnvironment(env);
            AssetsBase::ClearCachedTextures();
            reload();
            return true;
        }
    return false;
}

std::string LocalSetting::GetActiveEnvironmentName() { return activeEnv ? activeEnv->name : ""; }
const EnvironmentData& LocalSetting::GetDefaultEnvironment() { return environments.back(); }

std::string LocalSetting::GetLibraryAssetUrl() {
    return params.link_static + params.path_library_asset + platformPostfix;
}
std::string LocalSetting::GetTranslationAssetUrl(const std::string& locale) {
    // With "base/", "lang/" and "en" this gives "base/lang/en_android".
    return params.link_static + params.path_translation + locale + platformPostfix;
}
const std::string& LocalSetting::GetAssetBundlePlatformPostfix() { return platformPostfix; }
const std::string& LocalSetting::GetSupportSdkDomainName() { return params.support_sdk_domain_name; }
const std::string& LocalSetting::GetSupportSdkApplicationId() { return params.support_sdk_app_id_android; }
const std::string& LocalSetting::GetAttributionDevKey() { return params.attribution_dev_key; }
const std::string& LocalSetting::GetGameAnalyticsAppId() { return params.game_analytics_android_app_id; }
const std::string& LocalSetting::GetCmpNoticeAppKey() {
    static const std::string key = "00000000-0000-0000-0000-000000000000";  // a release has one of its own
    return key;
}

bool LocalSetting::isReleaseBuild() { return params.release; }
const std::string& LocalSetting::link_api() { return params.link_api; }
const std::string& LocalSetting::link_static() { return params.link_static; }
const std::string& LocalSetting::link_websocket() { return params.link_websocket; }
const std::string& LocalSetting::link_application_android() { return params.link_application_android; }
const std::string& LocalSetting::link_application_ios() { return params.link_application_ios; }
const std::string& LocalSetting::LinkApplicationWeb() { return params.link_application_web; }
const std::string& LocalSetting::applicationAppleId() { return params.application_apple_id; }
const std::string& LocalSetting::path_translation() { return params.path_translation; }
const std::string& LocalSetting::path_library_asset() { return params.path_library_asset; }
const std::string& LocalSetting::community_url() { return params.community_url; }
const std::string& LocalSetting::support_url() { return params.support_url; }
const std::string& LocalSetting::policy_url() { return params.policy_url; }
const std::string& LocalSetting::terms_url() { return params.terms_url; }
