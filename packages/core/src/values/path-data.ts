/**
 * SVG path data: reads the text of a path into contours, and says at which character it goes wrong.
 *
 * Three primitives draw everything: moves, lines and cubic curves; other commands are turned into these. A stored
 * geometry is kept in one spelling, so that equal paths are equal texts.
 */
import { BoundedCache } from '../base/caches/bounded-cache.ts';
import { arcCubics } from '../base/paths/arcs.ts';
import type { PathContour, Point } from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded, inField, placedRefusal } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { noteRounding, type FormatReading } from './format-reading.ts';

const MAX_PATH_CHARACTERS = 1_000_000;
const MAX_PATH_POINTS = 20_000;

interface PathGeometry {
  /** The text as files keep it. */
  readonly geometry: string;
  readonly contours: readonly PathContour[];
  /** A number was finer than files keep them. */
  readonly rounded: boolean;
}

const geometries = new BoundedCache<string, PathGeometry>(4 * MAX_PATH_CHARACTERS, ({ geometry }) => geometry.length);

/** The geometry of a path as it is kept: path data whose coordinates from 0 to 1 span the object's frame. */
export function readPathGeometry(text: unknown, at: KeyPath = ['geometry'], reading?: FormatReading): string {
  if (typeof text !== 'string' || text.trim() === '') {
    throw placedRefusal(new TypeError(), { code: 'path.geometry', values: { at } }, at);
  }
  try {
    const { geometry, rounded } = geometries.get(text, geometryOf);
    if (rounded) noteRounding(reading);
    return geometry;
  } catch (error) {
    throw placedRefusal(new TypeError(), inField(at, error), at);
  }
}

/** The contours of a geometry that has been read before. */
export function pathGeometryContours(geometry: string): readonly PathContour[] {
  return geometries.get(geometry, geometryOf).contours;
}

function geometryOf(text: string): PathGeometry {
  if (text.length > MAX_PATH_CHARACTERS) {
    throw refused({ code: 'path.too-long', values: { limit: MAX_PATH_CHARACTERS } });
  }
  const { contours, rounded } = parsePathData(text, true);
  if (contours.reduce((count, { points }) => count + points.length, 0) > MAX_PATH_POINTS) {
    throw refused({ code: 'path.points', values: { limit: MAX_PATH_POINTS } });
  }
  const written = writePathData(contours);
  if (written === text) return { geometry: text, contours, rounded };
  // Rounded points and handles may have come to lie on each other, which another reading sees.
  const kept = parsePathData(written).contours;
  return { geometry: writePathData(kept), contours: kept, rounded };
}

/** Reads path data of any size. `noticing` watches for numbers that files would round. */
export function parsePathData(text: unknown, noticing = false): { contours: PathContour[]; rounded: boolean } {
  if (typeof text !== 'string') throw new TypeError('Path data must be a string');
  const scanner = new PathDataScanner(text, noticing);
  const builder = new PathContourBuilder(scanner);
  while (!scanner.done()) {
    const command = scanner.command() ?? repeatedCommand(builder.previousCommand);
    runPathCommand(builder, command);
    builder.previousCommand = command;
  }
  if (builder.contours.length > 1) builder.dropLoneMove();
  if (builder.contours.length === 0) throw refused({ code: 'path.empty' });
  return { contours: builder.contours, rounded: scanner.rounded };
}

/** Numbers without a command go on with the last one; after a move they draw lines. */
function repeatedCommand(previous: string): string {
  if (previous === '') throw refused({ code: 'path.no-move' });
  if (previous === 'Z' || previous === 'z') throw refused({ code: 'path.no-command' });
  return { M: 'L', m: 'l' }[previous] ?? previous;
}

function refused(message: AuthorMessage): TypeError {
  return coded(new TypeError(), message);
}

const SEPARATORS = /[\s,]*/y;
const NUMBER = /[+-]?(?:[0-9]+\.?[0-9]*|\.[0-9]+)(?:[eE][+-]?[0-9]+)?/y;

/** Takes one operand after another from a text. Characters are counted from 1 in what it tells. */
class PathDataScanner {
  readonly text: string;
  readonly noticing: boolean;
  index = 0;
  rounded = false;

  constructor(text: string, noticing = false) {
    this.text = text;
    this.noticing = noticing;
  }

  skip(): void {
    this.match(SEPARATORS);
  }

  command(): string | undefined {
    this.skip();
    return this.match(/[A-Za-z]/y);
  }

  operand(): number {
    this.skip();
    return this.index + 1;
  }

  number(): number {
    const offset = this.operand();
    const written = this.match(NUMBER);
    if (written === undefined) throw refused({ code: 'path.number', values: { offset } });
    const number = Number(written);
    if (!Number.isFinite(number)) throw refused({ code: 'path.non-finite', values: { offset } });
    if (this.noticing && number !== millionths(number)) this.rounded = true;
    return number;
  }

  /** One character, so that nothing has to separate it from what follows. */
  flag(): boolean {
    const offset = this.operand();
    const written = this.match(/[01]/y);
    if (written === undefined) throw refused({ code: 'path.arc-flag', values: { offset } });
    return written === '1';
  }

  done(): boolean {
    this.skip();
    return this.index === this.text.length;
  }

  private match(pattern: RegExp): string | undefined {
    pattern.lastIndex = this.index;
    const match = pattern.exec(this.text)?.[0];
    this.index += match?.length ?? 0;
    return match;
  }
}

interface OpenPoint extends Point {
  in?: Point;
  out?: Point;
}
interface OpenContour extends PathContour {
  closed: boolean;
  readonly points: OpenPoint[];
}

/** Puts the contours together while the commands are read. */
class PathContourBuilder {
  readonly scanner: PathDataScanner;
  readonly contours: OpenContour[] = [];
  contour: OpenContour | undefined;
  current: Point = { x: 0, y: 0 };
  start: Point = { x: 0, y: 0 };
  previousCommand = '';
  /** The last handle of a curve, which a smooth curve mirrors. */
  previousControl: Point | undefined;
  /** Where the operands of the command begin. */
  operand = 0;

  constructor(scanner: PathDataScanner) {
    this.scanner = scanner;
  }

  finite(...points: readonly Point[]): void {
    if (points.every(({ x, y }) => Number.isFinite(x) && Number.isFinite(y))) return;
    throw refused({ code: 'path.non-finite', values: { offset: this.operand } });
  }

  begin({ x, y }: Point): void {
    this.finite({ x, y });
    this.contour = { closed: false, points: [{ x, y }] };
    this.contours.push(this.contour);
    this.current = { x, y };
    this.start = this.current;
  }

  /** The contour being drawn. After a close, drawing goes on in a new one that starts at the same place. */
  resume(): OpenContour {
    if (!this.contour && this.contours.length === 0) throw refused({ code: 'path.no-move' });
    if (!this.contour) this.begin(this.start);
    return this.contour!;
  }

  line({ x, y }: Point): void {
    this.finite({ x, y });
    this.resume().points.push({ x, y });
    this.current = { x, y };
  }

  cubic(control1: Point, control2: Point, end: Point): void {
    this.finite(control1, control2, end);
    const { points } = this.resume();
    const from = points.at(-1)!;
    if (!isSame(control1, from)) from.out = { x: control1.x, y: control1.y };
    const to: OpenPoint = { x: end.x, y: end.y };
    if (!isSame(control2, end)) to.in = { x: control2.x, y: control2.y };
    points.push(to);
    this.current = end;
  }

  close(): void {
    if (!this.contour) {
      if (this.contours.length === 0) throw refused({ code: 'path.no-move' });
      return;
    }
    joinEnds(this.contour.points);
    this.contour.closed = true;
    this.contour = undefined;
    this.current = this.start;
  }

  /** Takes back a move that nothing was drawn after. */
  dropLoneMove(): void {
    if (this.contour?.points.length !== 1) return;
    this.contours.pop();
    this.contour = undefined;
  }

  point(command: string): Point {
    return { x: this.along('x', command), y: this.along('y', command) };
  }

  /** One coordinate; a small letter counts it from the current point. */
  along(axis: 'x' | 'y', command: string): number {
    const number = this.scanner.number();
    return isRelative(command) ? this.current[axis] + number : number;
  }

  reflected(pattern: RegExp): Point {
    if (!this.previousControl || !pattern.test(this.previousCommand)) return this.current;
    return {
      x: 2 * this.current.x - this.previousControl.x,
      y: 2 * this.current.y - this.previousControl.y,
    };
  }
}

function isRelative(command: string): boolean {
  return command === command.toLowerCase();
}

function isSame(a: Point, b: Point): boolean {
  return a.x === b.x && a.y === b.y;
}

/**
 * A contour that was drawn back to its first point and then closed has that point twice: the last one goes, and its
 * handle steers into the first. Sums of relative steps miss the place by a hair, so it is compared as files keep it.
 */
function joinEnds(points: OpenPoint[]): void {
  for (;;) {
    const [first] = points;
    const last = points.at(-1);
    if (!first || !last || first === last || first.in || last.out) return;
    if (millionths(first.x) !== millionths(last.x) || millionths(first.y) !== millionths(last.y)) return;
    points.pop();
    if (last.in) first.in = last.in;
  }
}

/** Each command reads its operands and draws; one that ends in a curve gives the handle for the next to mirror. */
const COMMANDS: Readonly<Record<string, (path: PathContourBuilder, command: string) => Point | void>> = {
  M(path, command) {
    const point = path.point(command);
    path.dropLoneMove();
    path.begin(point);
  },
  L: (path, command) => path.line(path.point(command)),
  H: (path, command) => path.line({ x: path.along('x', command), y: path.current.y }),
  V: (path, command) => path.line({ x: path.current.x, y: path.along('y', command) }),
  C(path, command) {
    const [control1, control2, end] = [path.point(command), path.point(command), path.point(command)];
    path.cubic(control1, control2, end);
    return control2;
  },
  S(path, command) {
    const control1 = path.reflected(/[CS]/i);
    const [control2, end] = [path.point(command), path.point(command)];
    path.cubic(control1, control2, end);
    return control2;
  },
  Q(path, command) {
    const [control, end] = [path.point(command), path.point(command)];
    quadratic(path, control, end);
    return control;
  },
  T(path, command) {
    const control = path.reflected(/[QT]/i);
    quadratic(path, control, path.point(command));
    return control;
  },
  A(path, command) {
    const { scanner, current } = path;
    const [radiusX, radiusY, rotation] = [scanner.number(), scanner.number(), scanner.number()];
    const [largeArc, sweep] = [scanner.flag(), scanner.flag()];
    const arc = { radiusX, radiusY, rotation, largeArc, sweep };
    for (const { c1, c2, to } of arcCubics(current, path.point(command), arc)) path.cubic(c1, c2, to);
  },
  Z: (path) => path.close(),
};

function runPathCommand(builder: PathContourBuilder, command: string): void {
  const run = COMMANDS[command.toUpperCase()];
  if (!run) throw refused({ code: 'path.command', values: { command } });
  builder.operand = builder.scanner.operand();
  builder.previousControl = run(builder, command) ?? undefined;
}

/** A quadratic curve as the cubic one that runs the same way. */
function quadratic(path: PathContourBuilder, control: Point, end: Point): void {
  const toward = (from: Point): Point => ({
    x: from.x + (2 / 3) * (control.x - from.x),
    y: from.y + (2 / 3) * (control.y - from.y),
  });
  path.cubic(toward(path.current), toward(end), end);
}
