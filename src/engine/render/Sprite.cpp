/*
 * Builds textures and sprites from the bytes of a sheet file and registers how sheets are loaded.
 * Pages are made first, as each sprite refers to the texture of its page. Pixels become shares of
 * the page for drawing and units for size, origin and border.
 */
#include "engine/render/Sprite.h"

#include "engine/render/SheetFile.h"
#include "engine/resources/Resources.h"

std::unique_ptr<SpriteSheet> SpriteSheet::Read(const std::string& path, const std::string& bytes) {
    SheetFile file = SheetFile::Read(bytes);
    auto sheet = std::make_unique<SpriteSheet>();
    for (SheetFile::Page& page : file.pages)
        sheet->Pages.push_back(
            Texture::FromPacked(page.width, page.height, 4, std::move(page.packed), page.repeats));
    for (const SheetFile::Picture& picture : file.pictures) {
        auto sprite = std::make_unique<Sprite>();
        Texture& page = *sheet->Pages[static_cast<std::size_t>(picture.page)];
        float unit = picture.pixelsPerUnit;
        sprite->Texture = page;
        // In shares of the page: 32 pixels from 64 on, on a page 256 wide, become 0.125 from 0.25
        // on.
        sprite->Area = {vec2(picture.x, picture.y) / page.Size(),
                        vec2(picture.width, picture.height) / page.Size()};
        sprite->Size = vec2(picture.width, picture.height) / unit;
        // Turned to count from the lower edge: a height of 100 with the origin 30 from the top, at
        // 50 pixels a unit, gives 1.4.
        sprite->Origin = vec2(picture.originX, picture.height - picture.originY) / unit;
        sprite->Border = vec4(picture.left, picture.top, picture.right, picture.bottom) / unit;
        sprite->Strips = picture.strips;
        // The name under which the sprite is added: the sheet's path, a slash and the picture's
        // name.
        sheet->Add(path + "/" + picture.name, std::move(sprite));
    }
    return sheet;
}

static const ResourceKind<SpriteSheet> sheetKind("sheets",
                                                 [](const std::string& path,
                                                    std::string bytes) -> std::unique_ptr<Asset> {
                                                     return SpriteSheet::Read(path, bytes);
                                                 });
static const ResourceGroup<Sprite, SpriteSheet> group;

template <>
Ref<Sprite> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<Sprite>(path);
}
