#pragma once

#include "core/resources/EngineResourceLoader.h"

namespace qvt::core::resources {

struct CacheResult {
    bool Success = false;
};

// Waits for a value of a cache.
template <class TValue>
class ISpriteListener {
public:
    virtual ~ISpriteListener() = default;
    virtual void OnRetrieved(const TValue& value, CacheResult result) = 0;
};

// Loads the value of each key once, keeps it, and tells those who wait for it. A loading that failed isn't
// repeated.
template <class TValue, class TKey>
class ResourceCacheBase : public Linkable, public IAsyncResourceListener {
public:
    using Listener = Ref<ISpriteListener<TValue>>;

    bool IsBeingLoaded(const TKey& key) const {
        auto entry = Listeners.FindByKey(key);
        return entry && !entry->Response.Done;
    }
    bool IsLoadedAndSuccess(const TKey& key, TValue& value) const {
        auto entry = Listeners.FindByKey(key);
        bool isLoaded = entry && entry->Response.Done && entry->Response.Success;
        value = isLoaded ? entry->Response.Value : TValue{};
        return isLoaded;
    }

    // Starts the loading. False if that has happened before; then the listener isn't told.
    bool Request(const TKey& key, Listener listener = {}) {
        if (Listeners.Exists(key)) return false;
        if (!RequestLoadAsync(key)) return true;
        auto entry = FindOrAdd(key);
        if (listener) entry->Listeners.push_back(listener);
        return true;
    }

    // True with the value if it is there; otherwise the listener is told once it is, or has failed.
    bool GetOrRequestAsync(const TKey& key, Listener listener, TValue& value) {
        if (IsLoadedAndSuccess(key, value)) return true;
        if (!Request(key, listener) && IsBeingLoaded(key)) {
            auto& listeners = Listeners.FindByKey(key)->Listeners;
            if (std::ranges::find(listeners, listener) == listeners.end()) listeners.push_back(listener);
        }
        return false;
    }

    // Doesn't wait for a loading over frames that has begun.
    bool GetOrLoadSync(const TKey& key, TValue& value) {
        return Listeners.Exists(key) ? IsLoadedAndSuccess(key, value) : RequestLoadSync(key, value);
    }

    void OnProcessed(const IAsyncResourceResponse& response) override {
        auto* keyed = dynamic_cast<const IBundleResponse<TKey>*>(&response);
        if (!keyed) return;
        auto entry = FindOrAdd(keyed->Key);
        bool success = response.Success && FillFromResponse(response, entry->Response);
        auto listeners = entry->Listeners;
        for (const Listener& listener : listeners)
            if (listener) listener->OnRetrieved(entry->Response.Value, {success});
    }

protected:
    struct ResourceLoadingEntry {
        bool Done = false;
        bool Success = false;
        TValue Value{};
    };
    struct ListenerEntry {
        TKey Key{};
        std::vector<Listener> Listeners;
        ResourceLoadingEntry Response;
    };

    // Starts a loading with this cache as its listener; false if there is nothing to load.
    virtual bool RequestLoadAsync(const TKey& key) = 0;
    virtual bool RequestLoadSync(const TKey& key, TValue& value) = 0;
    // Sets `Done`, and `Success` and `Value` if the response is of use.
    virtual bool FillFromResponse(const IAsyncResourceResponse& response, ResourceLoadingEntry& entry) = 0;

    repositories::UnindexedComponentRepository<ListenerEntry, TKey> Listeners{&ListenerEntry::Key};

private:
    std::shared_ptr<ListenerEntry> FindOrAdd(const TKey& key) {
        if (auto entry = Listeners.FindByKey(key)) return entry;
        auto entry = std::make_shared<ListenerEntry>();
        entry->Key = key;
        Listeners.Add(entry);
        return entry;
    }
};

}  // namespace qvt::core::resources
