#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "native/library/AdLibrary.h"

// A moment in the life of an advertisement.
enum class AdStep {
    Request,
    NoAdUnitId,
    HasLoaded,
    IsOccupied,
    IsLoading,
    LoadBegins,
    Loaded,
    FailedToLoad,
    Show,
    ShowSuccess,
    ShowFail,
    FailedToShow,
    Opened,
    Started,
    LeftApplication,
    Rewarded,
    Closed,
};

// Writes down each step of the advertisements, and tells it to a test server if it is switched on: so a trial
// on a device can be followed from afar.
class AdAutoTestHelper : public Component {
public:
    // What came of a request. A code of 0 is success, -1 none at all.
    struct HttpResponseMessage {
        std::string result;
        int code = 0;
        std::string data;
        std::string message;
    };
    using Headers = std::vector<std::pair<std::string, std::string>>;
    using ResponseCallback = std::function<void(const HttpResponseMessage&)>;

    static void Initialize(bool adAutoTestHelperOpen);
    static void Post(const std::string& msg);
    static void Post(AdKind kind, AdStep step, const std::string& text = "");

    void PosLogInfo(const std::string& msg);
    void CreateRequest(const std::string& url, const std::string& data, ResponseCallback responseCallback,
                       const std::string& method);

    void OnCreate() override;

private:
    static constexpr const char* Protocol_Version = "1.0.0";
    static constexpr int timeOut = 180;  // seconds

    Routine CreateBaseRequest(std::string url, std::string data, Headers headKeyValues,
                              ResponseCallback responseCallback, std::string method);

    static inline bool AD_AUTO_TEST_HELPER_OPEN = false;
    static inline Ref<AdAutoTestHelper> instance;
    std::string version;
};
