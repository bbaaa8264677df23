#pragma once

// Requests and downloads, as plain functions: where the publisher ships a library of his own, that one takes
// its place. Every request gets one reply, through the address at 0 of the installed block, when the queue
// that it names is ticked; after an uninstall there are none. Results are 0 for success.
extern "C" {

// Reply: void (int handle, bool success, const char* url, int status, const char* body, int other).
int w7http_install(void* callbacks, int size);
int w7http_uninstall();
int w7http_httpGet(const char* url, const char* queue, int other, int handle);
int w7http_httpPost(const char* url, const char* body, const char* queue, int other, int handle);
int w7http_addHeader(int method, const char* name, const char* value);  // for all later requests of that kind
int w7http_clearHeader(int method);
int w7http_setTimeout(int connectSeconds, int readSeconds);
int w7http_createRecvQueue(const char* name);
int w7http_tickRecvQueue(const char* name);
int w7http_destroyRecvQueue(const char* name);

// Reply: void (int handle, const char* url, const char* file, int status), the status 0 without an answer.
// At 1, as often as there is news: void (int handle, const char* url, unsigned downloaded, unsigned total).
int w7dl_install(void* callbacks, int size);
int w7dl_uninstall();
int w7dl_start();
int w7dl_stop();  // ends what is on its way
int w7dl_httpDownload(const char* url, const char* file, bool supportResume, const char* queue, int handle,
                      const char* progressQueue, int progressHandle);
int w7dl_deleteDownload(const char* url);
}
