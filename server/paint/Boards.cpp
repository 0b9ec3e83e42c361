/*
 * Paints a notice board and its notes. Board and Note share BoardFace and PinNote, so a single
 * Note falls exactly on its place on a Board painted with the same origin. Later strokes cover
 * earlier ones, which fixes the order: shadow, posts, face, notes, roof.
 */
#include "server/paint/Part.h"
#include "server/paint/Wall.h"

// The notice boards and the notes on them.

namespace {
Wall BoardFace() { return {At(.5, 2), At(3.5, 2), 40}; }

void PinNote(Drawing& c, int i, bool ticked) {
    const Wall face = BoardFace();
    const char* papers[] = {"#FFFCF4", "#FFE9A0", "#CFEDE6", "#FBD3C4", "#FFFCF4", "#E4D3F3"};
    const char* pins[] = {"#E1603F", "#24686C", "#F6B22E", "#64AE38", "#8A57C4", "#E1603F"};
    // Three notes to a row, places given as shares of the face. Note 4 is in column 1 of the lower
    // row: at = .1 + .29 + .02 = .41, up = .36, tilt = (20 % 3 - 1) * .02 = .02. The index must
    // not be negative, as it also picks the colours.
    const double at = .1 + (i % 3) * .29 + (i / 3) * .02, up = i / 3 ? .36 : .72, tilt = (i * 5 % 3 - 1) * .02;
    c.Draw({face(at, up + .28 + tilt), face(at + .22, up + .28 - tilt), face(at + .22, up - tilt), face(at, up + tilt)},
           papers[i % 6], Fill(Hex("#6B5140", .4)), .6);
    for (int k = 0; k < 3; ++k) {
        const double line = up + .19 - k * .06;
        c.Line({face(at + .04, line), face(at + (k == 2 ? .12 : .18), line)}, Hex("#8A6F5A", .6), .9);
    }
    c.Oval(face(at + .11, up + .27), 1.8, 1.8, pins[i % 6]);
    if (!ticked) return;
    const Shape tick{face(at + .03, up + .12), face(at + .1, up + .03), face(at + .22, up + .24)};
    // The wider white stroke goes first and leaves a rim of .8 on both sides of the green.
    c.Line(tick, "#FFFFFF", 4.2);
    c.Line(tick, "#3F9B22", 2.6);
}

// One order on the board; its second frame has the tick.
void Note(Drawing& c, const Part& part) { PinNote(c, static_cast<int>(part.number("index")), part.time > 0); }

void Board(Drawing& c, const Part& part) {
    const Wall face = BoardFace();
    c.Draw({At(.3, 2.1), At(3.7, 2.1), At(4.2, 1.3), At(.9, 1.3)}, Hex("#263C14", .25));
    for (double at : {0.0, 1.0})
        c.Draw({{face(at, 0).x - 3, face(at, 0).y},
                {face(at, 0).x + 3, face(at, 0).y + 2},
                {face(at, 0).x + 3, face(at, 1.15).y},
                {face(at, 0).x - 3, face(at, 1.15).y}},
               {"#B07B4C", "#8A5A34"}, "#6B4127", .8);
    c.Draw(face.Piece(.02, .3, .98, 1.08), {"#DDAE78", "#C08A55"}, "#7D4F2C", 1.6);
    for (double up : {.5, .7, .9}) c.Line({face(.03, up), face(.97, up)}, Hex("#7D4F2C", .35), .8);
    // With "notes" at 0 the board stays empty, ready for separate Note parts.
    for (int i = 0; i < static_cast<int>(part.number("notes", 6)); ++i) PinNote(c, i, false);
    const Place a = face(-.1, 1.12), b = face(1.1, 1.12);
    c.Draw({{a.x - 4, a.y + 4}, {b.x - 4, b.y + 4}, {b.x + 4, b.y - 12}, {a.x + 4, a.y - 12}}, {"#F08A66", "#D9583B"},
           "#B8432A", 1);
    for (int i = 1; i < 8; ++i) {
        const Place low = Between({a.x - 4, a.y + 4}, {b.x - 4, b.y + 4}, i / 8.0),
                    high = Between({a.x + 4, a.y - 12}, {b.x + 4, b.y - 12}, i / 8.0);
        c.Line({low, high}, Dark(.2), .9);
    }
    c.Draw({{a.x - 4, a.y + 4}, {b.x - 4, b.y + 4}, {b.x - 4, b.y + 7}, {a.x - 4, a.y + 7}}, "#FFF9EA");
}
}  // namespace

// __TIMESTAMP__ is the time this source file was last modified, so an edit here changes the value
// handed over with the kinds.
const PartKinds boardParts{__TIMESTAMP__, {{"board", Board}, {"note", Note}}};
