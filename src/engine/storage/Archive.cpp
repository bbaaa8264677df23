/*
 * Packs and unpacks bytes in memory: one piece as a gzip stream, or several named pieces as a zip
 * archive. The packing side returns the finished bytes. The unpacking side measures what comes out
 * against `Most` while it works, and gives nothing rather than a part if the limit, a damaged
 * piece or an early end is met.
 */
#include "engine/storage/Archive.h"

#include <zip.h>
#include <zlib.h>

#include <memory>

static constexpr std::size_t Most = 64u << 20;

std::string Gzip(std::string_view bytes, int level) {
    z_stream stream{};
    // 16 added to the window bits makes zlib write a gzip header and trailer instead of its own;
    // `Gunzip` must ask for the same.
    deflateInit2(&stream, level, Z_DEFLATED, MAX_WBITS + 16, 9, Z_DEFAULT_STRATEGY);
    // The single `deflate` call with `Z_FINISH` has to find room for everything, so the upper
    // bound is reserved first and cut to the real length afterwards.
    std::string packed(deflateBound(&stream, bytes.size()) + 32, '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> Gunzip(std::string_view packed) {
    z_stream stream{};
    if (inflateInit2(&stream, MAX_WBITS + 16) != Z_OK) return {};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string bytes;
    char part[1 << 16];
    int result = Z_OK;
    // Each round adds at most 65536 bytes, so a small input that swells without end is dropped
    // soon after 64 MB. Input that is cut off makes `inflate` return something other than `Z_OK`,
    // which ends the loop without `Z_STREAM_END`.
    while (result == Z_OK && bytes.size() <= Most) {
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(part, sizeof part - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END || bytes.size() > Most) return {};
    return bytes;
}

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

std::string Zip(const std::vector<ZipEntry>& entries) {
    zip_error_t error;
    zip_source_t* buffer = zip_source_buffer_create(nullptr, 0, 0, &error);
    // `zip_close` gives up the archive's hold on the buffer; this second hold keeps it alive for
    // reading the result.
    zip_source_keep(buffer);
    zip_t* archive = zip_open_from_source(buffer, ZIP_TRUNCATE, &error);
    for (const ZipEntry& entry : entries) {
        // The 0 leaves the bytes with the caller: libzip reads them only in `zip_close`, so
        // `entries` must stay unchanged until then.
        zip_source_t* source = zip_source_buffer(archive, entry.Bytes.data(), entry.Bytes.size(), 0);
        zip_int64_t index = zip_file_add(archive, entry.Name.c_str(), source, ZIP_FL_ENC_UTF_8);
        zip_set_file_compression(archive, static_cast<zip_uint64_t>(index), ZIP_CM_DEFLATE, 9);
        // A fixed time, so that equal entries don't differ by the moment of packing.
        zip_file_set_mtime(archive, static_cast<zip_uint64_t>(index), 0, 0);
    }
    zip_close(archive);
    zip_source_open(buffer);
    zip_source_seek(buffer, 0, SEEK_END);
    std::string bytes(static_cast<std::size_t>(zip_source_tell(buffer)), '\0');
    zip_source_seek(buffer, 0, SEEK_SET);
    zip_source_read(buffer, bytes.data(), bytes.size());
    zip_source_close(buffer);
    zip_source_free(buffer);
    return bytes;
}

std::optional<std::vector<ZipEntry>> Unzip(const std::string& bytes) {
    zip_error_t error;
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    if (!source) return {};
    // An opened archive owns the source and frees it on every return below; only after a failed
    // opening is it still ours to free.
    Archive archive(zip_open_from_source(source, ZIP_RDONLY, &error), zip_discard);
    if (!archive) {
        zip_source_free(source);
        return {};
    }
    std::vector<ZipEntry> entries;
    std::size_t total = 0;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        zip_stat_t about;
        if (zip_stat_index(archive.get(), static_cast<zip_uint64_t>(i), 0, &about) != 0) return {};
        // Checked before the memory is taken. `total` never exceeds `Most`, so the subtraction
        // can't wrap: with 60 MB read, an entry of 5 MB is refused, as only 4 are left.
        if (about.size > Most - total) return {};
        total += about.size;
        ZipEntry entry{about.name, std::string(about.size, '\0')};
        zip_file_t* file = zip_fopen_index(archive.get(), static_cast<zip_uint64_t>(i), 0);
        if (!file) return {};
        zip_int64_t size = zip_fread(file, entry.Bytes.data(), entry.Bytes.size());
        bool isWhole = zip_fclose(file) == 0 && size == static_cast<zip_int64_t>(about.size);
        if (!isWhole) return {};
        entries.push_back(std::move(entry));
    }
    return entries;
}
