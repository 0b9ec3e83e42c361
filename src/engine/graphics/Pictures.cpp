/*
 * Decodes PNG through libpng, JPEG through libjpeg-turbo and other formats through SDL_image, into
 * RGBA rows from the top, and supplies the memory for pixels. DecodePicture picks the decoder by
 * the first bytes. Each decoder learns the size, passes it to Resize, which decides whether to go
 * on, and only then asks PlaceOf where to write, since Resize may move rgba.
 */
#include <SDL_image.h>
#include <cstdlib>
#include <cstring>
#include <new>
#include <png.h>
#include <sys/mman.h>
#include <turbojpeg.h>
#include "engine/graphics/Graphics.h"

void* TakePixelMemory(size_t size) {
    constexpr size_t page = 2 << 20;
    // aligned_alloc wants a multiple of its alignment, so 3 MiB takes 4 MiB. Memory from either
    // call is released by free.
    void* memory = size < page ? std::malloc(size) : std::aligned_alloc(page, (size + page - 1) / page * page);
    if (!memory) throw std::bad_alloc();
#ifdef MADV_HUGEPAGE
    if (size >= page) madvise(memory, size, MADV_HUGEPAGE);
#endif
    return memory;
}
void FreePixelMemory(void* memory) { std::free(memory); }

static uint8_t* PlaceOf(DecodedPicture* picture) { return picture->place ? picture->place : picture->rgba.data(); }

static bool Resize(DecodedPicture* picture, size_t width, size_t height) {
    constexpr size_t largest = size_t{1} << 28;  // pixels: a small file can claim any size
    // Dividing instead of multiplying keeps huge sizes from overflowing the test.
    if (!width || !height || width > largest / height) return false;
    // Memory given by the caller has a fixed length, so a picture of another size is refused.
    if (picture->place)
        return width == static_cast<size_t>(picture->width) && height == static_cast<size_t>(picture->height);
    picture->width = static_cast<int>(width);
    picture->height = static_cast<int>(height);
    // False stops the decoder, so with sizeOnly even a readable picture returns false; the answer
    // is in width and height.
    if (picture->sizeOnly) return false;
    picture->rgba.resize(width * height * 4);
    return true;
}

static bool DecodePng(std::string_view bytes, DecodedPicture* picture) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    bool good = png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()) &&
                Resize(picture, image.width, image.height);
    image.format = PNG_FORMAT_RGBA;
    good = good && png_image_finish_read(&image, nullptr, PlaceOf(picture), 0, nullptr);
    // Needed when Resize refuses, too, because the opened reader still holds memory.
    png_image_free(&image);
    return good;
}

static bool DecodeJpeg(std::string_view bytes, DecodedPicture* picture) {
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    auto* from = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, subsampling = 0, colours = 0;
    if (tjDecompressHeader3(reader.get(), from, bytes.size(), &width, &height, &subsampling, &colours) != 0 ||
        !Resize(picture, static_cast<size_t>(width), static_cast<size_t>(height)))
        return false;
    return tjDecompress2(reader.get(), from, bytes.size(), PlaceOf(picture), width, 0, height, TJPF_RGBA, 0) == 0 ||
           tjGetErrorCode(reader.get()) == TJERR_WARNING;  // half a picture is better than none
}

static bool DecodeOther(std::string_view bytes, DecodedPicture* picture) {
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    // The 1 makes SDL_image close the stream.
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1), SDL_FreeSurface);
    if (!loaded) return false;
    Surface plain(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!plain || plain->w <= 0 || plain->h <= 0 ||
        !Resize(picture, static_cast<size_t>(plain->w), static_cast<size_t>(plain->h)))
        return false;
    const size_t row = static_cast<size_t>(plain->w) * 4;
    // Rows are copied one by one, since pitch may exceed the bytes of a row.
    for (int y = 0; y < plain->h; ++y)
        std::memcpy(PlaceOf(picture) + static_cast<size_t>(y) * row,
                    static_cast<uint8_t*>(plain->pixels) + y * plain->pitch, row);
    return true;
}

bool DecodePicture(std::string_view bytes, DecodedPicture* picture) {
    // DecodeOther passes the size on as an int.
    if (bytes.size() > INT32_MAX) return false;
    if (bytes.starts_with("\x89PNG")) return DecodePng(bytes, picture);
    if (bytes.starts_with("\xff\xd8")) return DecodeJpeg(bytes, picture);
    return DecodeOther(bytes, picture);
}
