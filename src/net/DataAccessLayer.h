#pragma once
#include <string>
#include "net/Forward.h"
#include "net/IDataAccessLayer.h"

class SoundClip;
class Texture;

// The one way to the game server and to downloaded files.
class DataAccessLayer : public Object, public IDataAccessLayer {
public:
    explicit DataAccessLayer(SocketConnectionFacade* socketConnectionFacade);

    bool CheckInternetReachability() const override;
    void InitSocketClient() override;
    Task<> Connect() override;
    void Disconnect() override;
    bool connected() const override;
    void SendCommand(AbstractCommand* command) override;
    Signal<>& disconnectSignal() override;
    void Initialize() override;
    bool initialized() const override;
    size_t unansweredCount() const;  // commands that are on their way
    void InitFileCache();

    // Through the file cache, where there is a hash; a failure is thrown.
    static Task<Ref<Texture>> GetTexture(std::string url, std::string hash);  // none if the file is empty
    static Task<std::string> GetFileJson(std::string url, std::string hash);
    static Task<Ref<SoundClip>> GetAudioClip(std::string filePath);  // below the static link; none for no path

    // Afterwards the file is at `localUrl`, or a line in the log says why not.
    static Task<> DownloadFileCached(std::string fileCachePath, std::string cacheDirectoryPath, std::string localUrl,
                                     std::string url, std::string hash);
    static void ClearOtherCachedVersions(const std::string& path, const std::string& hash);

private:
    void OnSocketSlowResponse(const Dictionary<std::string, std::string>& data);
    Ref<SocketConnectionFacade> _socketConnectionFacade;
};
