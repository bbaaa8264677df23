#pragma once

// The core of the publisher's services, as plain functions: where he ships a library of his own, that one
// takes its place. `callbacks` is a block of addresses: at 0 `void (int handle, const char* table, const
// char* data)` for reports. Results are 0 for success.
extern "C" {

int w7core_init(const char* gameName, int handle, void* callbacks, int size);
int w7core_destroy();
int w7core_pause();
int w7core_resume();
int w7core_tick(unsigned long long milliseconds);  // replies to the main queue come in here

int w7core_getMainRecvQueue(char* name, int capacity);
int w7core_createRecvQueue(const char* name);
int w7core_tickRecvQueue(const char* name);
int w7core_destroyRecvQueue(const char* name);

// What is stored is fetched once, by the number above 0 that storing it has returned.
int w7core_store(const char* text);
int w7core_store2(const unsigned char* bytes, int length);
// Answers its length; -1 if it doesn't fit or isn't there.
int w7core_fetch(int number, unsigned char* out, int size);
}
