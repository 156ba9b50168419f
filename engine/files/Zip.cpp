/*
 * Opens a zip archive held in memory, checks its entries before their list can be used, and reads
 * or writes out their contents; makeZip does the reverse. The constructor settles the outcome:
 * either the archive stays open with its files, but not its folders, listed, or refuse has closed
 * it, emptied the list and kept the reason. Reading by name relies on that empty list to stay away
 * from a closed archive.
 */
#include "engine/files/Zip.h"
#include "engine/files/Files.h"
#include <algorithm>
#include <set>
#include <stdexcept>
#include <sys/stat.h>
#include <zip.h>

struct Zip::Archive {
    zip_t *handle = nullptr;

    ~Archive() { zip_discard(handle); }
};

namespace
{
constexpr std::uint64_t mostFiles = 100000;

// On Unix the upper 16 bits of the attributes hold the file mode: 0xA1FF0000 gives octal 120777, a
// link. A link may point anywhere whatever its own name is, so checking names would not catch it.
bool isLink(zip_t *archive, zip_uint64_t index)
{
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    return zip_file_get_external_attributes(archive, index, 0, &system, &attributes) == 0 &&
           system == ZIP_OPSYS_UNIX && S_ISLNK(attributes >> 16);
}
}

Zip::Zip(std::string content, std::uint64_t mostUnpacked) : bytes(std::move(content))
{
    if (bytes.empty()) {
        refuse("nothing in it");
        return;
    }
    zip_error_t error;
    zip_error_init(&error);
    // libzip reads from this buffer without copying it, and the 0 leaves the memory to us. The
    // member is used because it is declared before the archive and so outlives it.
    zip_source_t *source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error);
    zip_t *handle = source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error) : nullptr;
    if (!handle) {
        // The message must be made before zip_error_fini. After a failed opening the source is
        // still ours to free; after a good one the archive owns it.
        refuse(std::string("no readable archive: ") + zip_error_strerror(&error));
        zip_source_free(source);
    }
    zip_error_fini(&error);
    if (!handle)
        return;
    archive = std::make_unique<Archive>(handle);

    const auto count = std::uint64_t(zip_get_num_entries(handle, 0));
    if (count > mostFiles) {
        refuse("too many files");
        return;
    }
    std::uint64_t total = 0;
    std::set<std::string> names;
    for (std::uint64_t i = 0; i < count; ++i) {
        zip_stat_t about;
        if (zip_stat_index(handle, i, 0, &about) != 0 || !(about.valid & ZIP_STAT_NAME) ||
            !(about.valid & ZIP_STAT_SIZE)) {
            refuse("an entry without a name or size");
            return;
        }
        std::string name = about.name;
        const bool folder = name.ends_with('/');
        if (folder)
            name.pop_back();
        if (!isPlainRelativeName(name) || isLink(handle, i)) {
            refuse("a name that leads out of the folder");
            return;
        }
        // The single size is tested first, so only numbers within the limit are added. With a
        // limit of 100, sizes of 60 and 50 are refused at the second.
        if (about.size > mostUnpacked || (total += about.size) > mostUnpacked) {
            refuse("too large when unpacked");
            return;
        }
        if (folder)
            continue;
        if (!names.insert(name).second) {
            refuse("two files of one name");
            return;
        }
        files.push_back({std::move(name), about.size});
    }
}

Zip::~Zip() = default;

bool Zip::refuse(std::string reason)
{
    trouble = std::move(reason);
    files.clear();
    archive.reset();
    return false;
}

std::optional<std::string> Zip::read(std::string_view name)
{
    const auto entry =
        std::find_if(files.begin(), files.end(), [&](const Entry &file) { return file.name == name; });
    return entry == files.end() ? std::nullopt : read(*entry);
}

std::optional<std::string> Zip::read(const Entry &entry)
{
    zip_file_t *file = zip_fopen(archive->handle, entry.name.c_str(), 0);
    if (!file)
        return std::nullopt;
    // One byte more than announced: a file that goes on beyond its size is a lie, and the end is where the
    // check sum is compared.
    std::string content(entry.size + 1, '\0');
    // For 5 announced bytes the buffer holds 6: 5 arrive, the next read gives 0, and got is 5. A
    // sixth byte makes got 6, a short file leaves it below 5, and a wrong check sum makes more
    // negative.
    std::size_t got = 0;
    zip_int64_t more = 0;
    while (got < content.size() && (more = zip_fread(file, content.data() + got, content.size() - got)) > 0)
        got += std::size_t(more);
    zip_fclose(file);
    if (more < 0 || got != entry.size)
        return std::nullopt;
    content.pop_back();
    return content;
}

bool Zip::unpack(const std::string &folder)
{
    if (!archive)
        return false;
    // A copy, since refuse empties the list. Files written before a failure stay in the folder.
    for (const Entry &file : std::vector(files)) {
        const auto content = read(file);
        if (!content)
            return refuse("a damaged file: " + file.name);
        if (!::files().write(folder + "/" + file.name, *content))
            return false;
    }
    return true;
}

std::string makeZip(const std::vector<std::pair<std::string, std::string>> &files)
{
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t *whole = zip_source_buffer_create(nullptr, 0, 0, &error);
    zip_t *archive = whole ? zip_open_from_source(whole, ZIP_TRUNCATE, &error) : nullptr;
    if (!archive)
        throw std::runtime_error(zip_error_strerror(&error));
    // zip_close gives up the archive's hold on the source; this second hold keeps the packed bytes
    // for reading below.
    zip_source_keep(whole);
    for (const auto &[name, content] : files) {
        // The content is not copied but read at zip_close, so the caller's strings must last until
        // then.
        zip_source_t *source = zip_source_buffer(archive, content.data(), content.size(), 0);
        const zip_int64_t index = zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0)
            throw std::runtime_error(zip_strerror(archive));
        zip_file_set_dostime(archive, zip_uint64_t(index), 0, 0x21,
                             0); // the same files make the same archive
    }
    if (zip_close(archive) != 0)
        throw std::runtime_error(zip_strerror(archive));
    zip_source_open(whole);
    zip_source_seek(whole, 0, SEEK_END);
    std::string bytes(std::size_t(zip_source_tell(whole)), '\0');
    zip_source_seek(whole, 0, SEEK_SET);
    zip_source_read(whole, bytes.data(), bytes.size());
    zip_source_close(whole);
    zip_source_free(whole);
    return bytes;
}
