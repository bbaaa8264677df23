/*
 * Keeps texts in gzip files. Saving writes a temporary file, reads it back and only then renames
 * it over the main one; loading with two paths tries the temporary file first and so completes a
 * save that was cut short. The functions with number results report failures below 0, while those
 * that return a text, or write one uncompressed, throw.
 */
#include "core/SaveFileOperations.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

namespace qvt::core::saveio {

static int Code(FileLoadError error) { return static_cast<int>(error); }
static int Code(FileSaveError error) { return static_cast<int>(error); }

bool SaveFileOperations::GetCompressedBytes(const std::string& contents, std::string& bytes) {
    bytes = Gzip(contents, 9);
    return true;
}

// Leaves the contents alone on failure; the callers have cleared them before.
static int Unpack(std::string_view packed, std::string& contents) {
    auto text = Gunzip(packed);
    if (!text) return Code(FileLoadError::FailedToDecompress);
    contents = std::move(*text);
    return Code(FileLoadError::None);
}

int SaveFileOperations::ReadTextFile(const std::string& pathMain, int /*offset*/, std::string& contents) {
    contents.clear();
    auto bytes = Files::Read(pathMain);
    if (!bytes) return Code(FileLoadError::FileNotFound);
    // An empty file has no leading byte to skip, and substr(1) would throw on it. A file of one
    // byte passes an empty text on to be unpacked.
    int result = bytes->empty() ? Code(FileLoadError::FailedToDecompress)
                                : Unpack(std::string_view(*bytes).substr(1), contents);
    if (result < 0) Log::Error("the file " + pathMain + " is damaged");
    return result;
}

int SaveFileOperations::ReadTextFile(const std::string& pathMain, std::string& contents) {
    contents.clear();
    auto bytes = Files::Read(pathMain);
    return bytes ? Unpack(*bytes, contents) : Code(FileLoadError::FileNotFound);
}

int SaveFileOperations::ReadTextFile(const std::string& pathMain, const std::string& pathTemp,
                                     std::string& contents) {
    // After a finished save the temporary file is gone, since the rename took it away, so reading
    // the main one is the usual case.
    if (ReadTextFile(pathTemp, contents) != 0) return ReadTextFile(pathMain, contents);
    extensions::FileExtensions::TryReplace(pathTemp, pathMain);
    // Above 0, so a caller that tests for failures with "< 0" takes it as a success.
    return Code(FileLoadError::ReadFromTmp);
}

static bool WriteBytes(const std::string& path, const std::string& bytes) {
    // Binary, or some platforms would change packed bytes that look like line ends.
    std::ofstream stream(path, std::ios::binary);
    stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Flushed before the state is tested: a full disk may show only when the buffer is written
    // out. A file that couldn't be opened also ends up as false here.
    return static_cast<bool>(stream.flush());
}

int SaveFileOperations::SaveTextFile(const std::string& pathMain, const std::string& pathTemp,
                                     const std::string& contents, const std::string& memoryReserve) {
    std::string packed = Gzip(contents, 8);
    bool isWritten = WriteBytes(pathTemp, packed);
    // Deleting the reserve file can make room on a full disk for one more try. It isn't created
    // again here.
    if (!isWritten && !memoryReserve.empty() && Files::Delete(memoryReserve))
        isWritten = WriteBytes(pathTemp, packed);
    if (!isWritten) return Code(FileSaveError::FailedToWriteToTemp);
    std::string readBack;
    // Checks that what was written can be unpacked while the main file is still the old one. The
    // text itself isn't compared.
    if (ReadTextFile(pathTemp, readBack) < 0) return Code(FileSaveError::FailedToReadTemp);
    try {
        extensions::FileExtensions::TryReplace(pathTemp, pathMain);
    } catch (const std::exception&) {
        // The temporary file stays where it is, and the next load with both paths reads it first.
        return Code(FileSaveError::FailedToRename);
    }
    return Code(FileSaveError::None);
}

std::string SaveFileOperations::GetSaveStringFromBytes(const std::string& bytes) {
    auto text = Gunzip(bytes);
    if (!text) throw std::runtime_error("the saved text is damaged");
    return *text;
}

std::string SaveFileOperations::GetFromSaveFile(const std::string& path) {
    return GetSaveStringFromBytes(GetFromSaveFileNoCompression(path));
}

std::string SaveFileOperations::GetFromSaveFileNoCompression(const std::string& path) {
    auto bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error("the file " + path + " can't be read");
    return *bytes;
}

void SaveFileOperations::WriteToFileNoCompression(const std::string& path, const std::string& value) {
    if (!WriteBytes(path, value)) throw std::runtime_error("the file " + path + " can't be written");
}

}  // namespace qvt::core::saveio

// Takes the place of an existing destination file. Renaming can't be relied on across file
// systems, so both paths should lie on the same one.
void qvt::core::extensions::FileExtensions::TryReplace(const std::string& source,
                                                       const std::string& destination) {
    // In one step, so that one of the two is always there.
    std::filesystem::rename(source, destination);
}
