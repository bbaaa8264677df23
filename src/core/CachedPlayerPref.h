/*
 * Reads a preference when its value is first asked for and answers from memory afterwards. Each
 * assignment goes through SetValue, which changes the copy in memory, lets the derived class write
 * it, and saves. Derived classes only translate between their type and what the preferences can
 * hold.
 */
#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "engine/storage/Preferences.h"

// A small value that is kept in the preferences. Every assignment is on the disk at once.
template <class T>
class CachedPlayerPref {
public:
    CachedPlayerPref(std::string key, T fallback) : Key(std::move(key)), Fallback(fallback) {}
    virtual ~CachedPlayerPref() = default;

    const T& Value() {
        if (!_initialised) {
            _value = Read();
            _initialised = true;
        }
        return _value;
    }
    // An assignment also counts as the first read, so a later Value() doesn't fetch the stored
    // one.
    void SetValue(const T& value) {
        _initialised = true;
        _value = value;
        Write(value);
        Preferences::Save();
    }
    // Stores the fallback like any other value; the key isn't removed.
    void Reset() { SetValue(Fallback); }
    CachedPlayerPref& operator=(const T& value) {
        SetValue(value);
        return *this;
    }
    operator T() { return Value(); }

    const std::string Key;
    const T Fallback;

protected:
    virtual void Write(const T& value) = 0;
    // Called from Value() and not from the constructor, where the derived override couldn't be
    // reached yet.
    virtual T Read() = 0;

private:
    T _value{};
    bool _initialised = false;
};

class CachedIntPref : public CachedPlayerPref<int> {
public:
    using CachedPlayerPref::CachedPlayerPref;
    using CachedPlayerPref::operator=;

protected:
    void Write(const int& value) override { Preferences::SetInt(Key, value); }
    int Read() override { return Preferences::GetInt(Key, Fallback); }
};

class CachedBoolPref : public CachedPlayerPref<bool> {
public:
    using CachedPlayerPref::CachedPlayerPref;
    using CachedPlayerPref::operator=;

protected:
    void Write(const bool& value) override { Preferences::SetInt(Key, value); }
    // Write stores true as 1 and false as 0. Any number other than 1 reads as false.
    bool Read() override { return Preferences::GetInt(Key, Fallback) == 1; }
};

class CachedDateTimePref : public CachedPlayerPref<DateTime> {
public:
    using CachedPlayerPref::CachedPlayerPref;
    using CachedPlayerPref::operator=;

protected:
    void Write(const DateTime& value) override { Preferences::SetText(Key, value.Format()); }
    // A stored text that isn't a date gives the fallback.
    DateTime Read() override { return DateTime::Parse(Preferences::GetText(Key)).value_or(Fallback); }
};
