#pragma once
#include "server/paint/Drawing.h"

// A wall stands between two points on the ground; its own measures run along it and up, both from 0 to 1.
struct Wall {
    Place from, to;
    double height;
    Place operator()(double along, double up) const {
        const Place foot = Between(from, to, along);
        return {foot.x, foot.y - height * up};
    }
    Shape Piece(double left, double low, double right, double high) const {
        return {(*this)(left, high), (*this)(right, high), (*this)(right, low), (*this)(left, low)};
    }
};
