/** The line of a gradient on the canvas, and what dragging its ends does to the fill. */
import { clamp, millionths, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame, LinearGradient, Point, RadialGradient } from '@velmora/core/objects/records/property-values';

/** The frame that a gradient belongs to, before its scale, and how it stands on the slide. */
export interface GradientFrame {
  /** As it is drawn, turned about its middle. */
  readonly frame: Frame;
  readonly rotation: number;
  /** By which the frame is stretched, and the gradient with it. */
  readonly scale?: Point;
  /** The part of the frame that a gradient without a line of its own is fitted to, from the corner of the frame. */
  readonly region?: Frame;
}

export type GradientHandle = 'start' | 'end' | 'line';

const WHOLE: Point = { x: 1, y: 1 };

/** Both ends as they are seen on the slide. */
export function gradientLineEnds(
  fill: LinearGradient,
  box: GradientFrame,
): { readonly start: Point; readonly end: Point } {
  const { start, end } = ownEnds(fill, box);
  return { start: onSlide(box, start), end: onSlide(box, end) };
}

export function dragGradientLine(
  fill: LinearGradient,
  box: GradientFrame,
  handle: GradientHandle,
  { from, to }: { readonly from: Point; readonly to: Point },
  snap = false,
): LinearGradient {
  const { width, height } = ownSize(box);
  const diagonal = Math.hypot(width, height);
  const [pressed, pointer] = [inFrame(box, from), inFrame(box, to)];
  let { start, end } = ownEnds(fill, box);
  if (handle === 'line') {
    const by = { x: pointer.x - pressed.x, y: pointer.y - pressed.y };
    [start, end] = [plus(start, by), plus(end, by)];
  } else if (handle === 'start') start = snap ? snapped(end, pointer, box) : pointer;
  else end = snap ? snapped(start, pointer, box) : pointer;

  const way = { x: end.x - start.x, y: end.y - start.y };
  const isLine = Math.hypot(way.x, way.y) > 1e-6;
  const angle = isLine ? turnOf(way) : fill.angle;
  const { line: _line, ...unplaced } = fill;
  const length = isLine ? Math.hypot(way.x, way.y) : lineOf(unplaced, box).length;
  const half = { x: (directionOf(angle).x * length) / 2, y: (directionOf(angle).y * length) / 2 };
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 };
  const dragged = handle === 'start' ? { x: end.x - half.x, y: end.y - half.y } : plus(start, half);
  const center = handle === 'line' ? middle : dragged;
  return {
    ...fill,
    angle,
    line: {
      x: millionths(center.x / width),
      y: millionths(center.y / height),
      length: millionths(length / diagonal),
    },
  };
}

/** The middle of a radial gradient follows the pointer, as far as the frame goes. */
export function dragGradientCenter(fill: RadialGradient, box: GradientFrame, to: Point): RadialGradient {
  const { width, height } = ownSize(box);
  const { x, y } = inFrame(box, to);
  return { ...fill, center: { x: millionths(clamp(x / width, 0, 1)), y: millionths(clamp(y / height, 0, 1)) } };
}

export function gradientCenterPlace({ center }: RadialGradient, box: GradientFrame): Point {
  const { width, height } = ownSize(box);
  return onSlide(box, { x: center.x * width, y: center.y * height });
}

// In the frame

function ownSize({ frame, scale = WHOLE }: GradientFrame): Pick<Frame, 'width' | 'height'> {
  return { width: frame.width / (scale.x || 1) || 1, height: frame.height / (scale.y || 1) || 1 };
}

/** From the corner of the frame, before its scale. */
function inFrame({ frame, rotation, scale = WHOLE }: GradientFrame, point: Point): Point {
  const { x, y } = turnedPoint(point, -rotation, frameCenter(frame));
  return { x: (x - frame.x) / (scale.x || 1), y: (y - frame.y) / (scale.y || 1) };
}

function onSlide({ frame, rotation, scale = WHOLE }: GradientFrame, { x, y }: Point): Point {
  return turnedPoint({ x: frame.x + x * scale.x, y: frame.y + y * scale.y }, rotation, frameCenter(frame));
}

function ownEnds(fill: LinearGradient, box: GradientFrame): { readonly start: Point; readonly end: Point } {
  const { center, length } = lineOf(fill, box);
  const { x, y } = directionOf(fill.angle);
  const half = { x: (x * length) / 2, y: (y * length) / 2 };
  return { start: { x: center.x - half.x, y: center.y - half.y }, end: plus(center, half) };
}

/** Without a line of its own a gradient reaches just across, as in CSS. */
function lineOf(
  { angle, line }: LinearGradient,
  box: GradientFrame,
): { readonly center: Point; readonly length: number } {
  const { width, height } = ownSize(box);
  if (line) {
    return { center: { x: line.x * width, y: line.y * height }, length: line.length * Math.hypot(width, height) };
  }
  const region = box.region ?? { x: 0, y: 0, width, height };
  const { x, y } = directionOf(angle);
  return { center: frameCenter(region), length: Math.abs(region.width * x) + Math.abs(region.height * y) };
}

/** 0 points up, and angles grow clockwise. */
function directionOf(angle: number): Point {
  return { x: Math.sin(angle * RADIANS_PER_DEGREE), y: -Math.cos(angle * RADIANS_PER_DEGREE) };
}

function turnOf({ x, y }: Point): number {
  const degrees = millionths(Math.atan2(x, -y) / RADIANS_PER_DEGREE);
  return (degrees + 360) % 360;
}

/** On one of eight directions as they are seen, however the frame is stretched. */
function snapped(fixed: Point, pointer: Point, { scale = WHOLE }: GradientFrame): Point {
  const seen = { x: (pointer.x - fixed.x) * scale.x, y: (pointer.y - fixed.y) * scale.y };
  const length = Math.hypot(seen.x, seen.y);
  const angle = Math.round(Math.atan2(seen.y, seen.x) / (Math.PI / 4)) * (Math.PI / 4);
  return plus(fixed, {
    x: (Math.cos(angle) * length) / (scale.x || 1),
    y: (Math.sin(angle) * length) / (scale.y || 1),
  });
}

function plus(a: Point, b: Point): Point {
  return { x: a.x + b.x, y: a.y + b.y };
}
