/*
 * Declares the way to the download library. Listeners are ordinary functions, while the library
 * sees just handles and the addresses of two static callbacks. Install before starting a download,
 * for that is when the library learns those addresses.
 */
#pragma once

#include <functional>
#include <string>

#include "native/CallbackBlock.h"

namespace W7 {

// Downloads into files. Word of them comes on the main thread, in a tick of the core.
class DlNative {
public:
    using DlCallbackDelegate =
        std::function<void(const std::string& szUrl, const std::string& szFile, int nResultCode)>;
    using ProgressCallbackDelegate =
        std::function<void(const std::string& szUrl, unsigned downloaded, unsigned total)>;

    static int w7dl_install();
    static int w7dl_uninstalls();
    static int w7dl_start();
    static int w7dl_stop();

    // `callback` hears the end, `progress` the steps before it, each through the queue named after
    // it. Without `progress`, only the end is told.
    static void w7dl_httpDownload(const std::string& url, const std::string& target, bool supportResume,
                                  DlCallbackDelegate callback, const std::string& replyLoop,
                                  ProgressCallbackDelegate progress = {},
                                  const std::string& progressLoop = "");
    static int w7dl_deleteDownload(const std::string& url);

private:
    static void OnDlCallback(int handle, const char* url, const char* file, int code);
    static void OnProgressCallback(int handle, const char* url, unsigned downloaded, unsigned total);
    // Static, because the library is given its address and not a copy made by this class.
    static inline CallbackBlock memory;
};

}  // namespace W7
