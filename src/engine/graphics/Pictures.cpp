#include <SDL_image.h>
#include <csetjmp>
#include <cstdlib>
#include <cstring>
#include <jpeglib.h>
#include <new>
#include <png.h>
#include <sys/mman.h>
#include "engine/graphics/Graphics.h"

void* TakePixelMemory(size_t size) {
    constexpr size_t page = 2 << 20;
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
    if (!width || !height || width > largest / height) return false;
    if (picture->place)
        return width == static_cast<size_t>(picture->width) && height == static_cast<size_t>(picture->height);
    picture->width = static_cast<int>(width);
    picture->height = static_cast<int>(height);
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
    png_image_free(&image);
    return good;
}

namespace {
struct JpegFault : jpeg_error_mgr {
    std::jmp_buf back;
};
}  // namespace

static bool DecodeJpeg(std::string_view bytes, DecodedPicture* picture) {
    jpeg_decompress_struct reader;
    JpegFault fault;
    reader.err = jpeg_std_error(&fault);
    fault.error_exit = [](j_common_ptr all) { std::longjmp(static_cast<JpegFault*>(all->err)->back, 1); };
    fault.output_message = [](j_common_ptr) {};
    jpeg_create_decompress(&reader);
    bool good = false;
    if (setjmp(fault.back) == 0) {
        jpeg_mem_src(&reader, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
        jpeg_read_header(&reader, TRUE);
        reader.out_color_space = JCS_EXT_RGBA;
        if (Resize(picture, reader.image_width, reader.image_height)) {
            jpeg_start_decompress(&reader);
            while (reader.output_scanline < reader.output_height) {
                JSAMPROW row = PlaceOf(picture) + size_t{reader.output_scanline} * reader.output_width * 4;
                jpeg_read_scanlines(&reader, &row, 1);
            }
            jpeg_finish_decompress(&reader);
            good = true;
        }
    }
    jpeg_destroy_decompress(&reader);
    return good;
}

static bool DecodeOther(std::string_view bytes, DecodedPicture* picture) {
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1), SDL_FreeSurface);
    if (!loaded) return false;
    Surface plain(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!plain || plain->w <= 0 || plain->h <= 0 ||
        !Resize(picture, static_cast<size_t>(plain->w), static_cast<size_t>(plain->h)))
        return false;
    const size_t row = static_cast<size_t>(plain->w) * 4;
    for (int y = 0; y < plain->h; ++y)
        std::memcpy(PlaceOf(picture) + static_cast<size_t>(y) * row,
                    static_cast<uint8_t*>(plain->pixels) + y * plain->pitch, row);
    return true;
}

bool DecodePicture(std::string_view bytes, DecodedPicture* picture) {
    if (bytes.size() > INT32_MAX) return false;
    if (bytes.starts_with("\x89PNG")) return DecodePng(bytes, picture);
    if (bytes.starts_with("\xff\xd8")) return DecodeJpeg(bytes, picture);
    return DecodeOther(bytes, picture);
}
