/**
 * Overrides kept true to what their author sees.
 *
 * An override holds only differences. When the theme changes the object underneath, such as the side from which a text
 * grows, the same differences would put the text somewhere else. The functions here rewrite them so that it stays. All
 * places are those that files store.
 */
import { isRecord, sameData, type PlainRecord } from '../../base/data/plain-data.ts';
import { millionths, RADIANS_PER_DEGREE } from '../../base/numbers/rounding.ts';
import { grownSides, grownSidesAsWritten, type GrownSides } from '../../objects/catalogue/grown-sides.ts';
import { PARTIAL_OVERRIDE_KEYS } from '../../objects/catalogue/key-families.ts';
import { objectAnchorPoint } from '../../objects/geometry/anchors.ts';
import { anchorOnSlide, isTilted3DText } from '../../objects/geometry/scaled-records.ts';
import { frameHeldAcrossGrowth, writtenTextFrame } from '../../objects/geometry/text-growth.ts';
import type { Point } from '../../objects/records/property-values.ts';
import type { OverrideProperties, OverrideWarning, SlideObject } from '../resolution-types.ts';
import { fileForm, shownBeside } from './file-form.ts';
import { overrideObject } from './object-overrides.ts';
import { mergedForm } from './override-entries.ts';

type SlideText = Extract<SlideObject, { readonly type: 'text' }>;

/** The size that the words of a text take, as far as it is measured. */
export interface TextMeasure {
  readonly width?: number;
  readonly height?: number;
}
export type MeasureOf = (text: SlideText) => TextMeasure | undefined;

/** How far what is drawn has moved; what hangs on it moves along. */
export interface OverrideMove {
  readonly translate: Point;
  /** Toward the viewer; never 0. */
  readonly depth?: number;
}

const NO_MOVE: OverrideMove = { translate: { x: 0, y: 0 } };

export interface KeptOverridePlace {
  readonly override: OverrideProperties;
  /** A size was missing: call again when it is measured. */
  readonly unmeasured: boolean;
  readonly moved: OverrideMove;
}

export interface KeepingOptions {
  /** Measures texts as the level below draws them, where they are inherited from. */
  readonly below: MeasureOf;
  /** Measures them as the level of the override draws them. */
  readonly level: MeasureOf;
  /** The author is typing into the inherited text, which holds its place meanwhile. */
  readonly held?: boolean;
}

const SIDES = ['width', 'height'] as const;
const AXES = ['x', 'y'] as const;

/** The override with which the text is drawn where it was, after the inherited one has changed. */
export function textOverrideKeepingPlace(
  was: SlideObject,
  is: SlideObject,
  given: OverrideProperties,
  { below, level, held = false }: KeepingOptions,
): KeptOverridePlace {
  const override = textFrameGrowthOverride(was, is, given);
  const [before, after] = [changedBy(was, given), changedBy(is, override)];
  if (was.type !== 'text' || is.type !== 'text' || before.type !== 'text' || after.type !== 'text') {
    return { override, unmeasured: false, moved: NO_MOVE };
  }
  const measure = sizeOf(before, level);
  if (!measure) return { override, unmeasured: true, moved: NO_MOVE };

  const tilts = isTilted3DText(before) && isTilted3DText(after);
  const unmeasured = tilts && pivotMoveReads(before, after).some((side) => measure[side] === undefined);
  const shown = atMeasure(before, measure);
  const pivot = tilts && !unmeasured ? pivotMove(shown, after) : { x: 0, y: 0, z: 0 };
  const point = placeMovedAcrossGrowth(shown, after);
  const translate = { x: millionths(point.x + pivot.x), y: millionths(point.y + pivot.y) };
  const depth = millionths(pivot.z);

  const belowMeasure = sizeOf(held ? is : was, below);
  const own = belowMeasure && placeMovedAcrossGrowth(atMeasure(was, belowMeasure), is);
  const [from, to, old, next] = [before, after, was, is].map(writtenTextFrame) as [Point, Point, Point, Point];
  const frame: Record<string, unknown> = isRecord(override.frame) ? { ...override.frame } : {};
  for (const axis of AXES) {
    const isSet = isRecord(given.frame) && given.frame[axis] !== undefined;
    const followed = isSet || !own ? 0 : next[axis] - old[axis] - own[axis];
    const place = isSet || own ? from[axis] + translate[axis] + followed : to[axis] + pivot[axis];
    if (millionths(place) !== millionths(to[axis])) frame[axis] = millionths(place);
  }
  return {
    override: {
      ...override,
      ...(Object.keys(frame).length > 0 && { frame }),
      ...(depth !== 0 && { z: millionths((after.z ?? 0) + depth) }),
    },
    unmeasured,
    moved: { translate, ...(depth !== 0 && { depth }) },
  };
}

/** The override with sizes for just those sides that don't grow with the words. */
export function textFrameGrowthOverride(
  was: SlideObject,
  is: SlideObject,
  override: OverrideProperties,
): OverrideProperties {
  const shown = changedBy(was, override);
  if (shown.type !== 'text' || is.type !== 'text') return override;
  const [grewHere, growsHere] = [growthUnder(was, override), growthUnder(is, override)];
  const [grew, grows] = [growthUnder(was, {}), growthUnder(is, {})];
  const frame: Record<string, unknown> = isRecord(override.frame) ? { ...override.frame } : {};
  for (const side of SIDES) {
    if (growsHere[side]) {
      if (!grewHere[side]) delete frame[side];
    } else if (grows[side] && !grew[side] && frame[side] === undefined) {
      frame[side] = shown.frame[side]; // as the author saw it
    }
  }
  const { frame: _frame, ...others } = override;
  return Object.keys(frame).length > 0 ? { ...others, frame } : others;
}

function growthUnder(object: SlideObject, override: OverrideProperties): GrownSides {
  const entries = Object.entries(override).map(([key, value]) => ({ key, value }));
  return grownSidesAsWritten(mergedForm(object.type, fileForm(object), entries));
}

// Texts that grow

/** The text with its box as it is drawn around its words. */
function atMeasure(text: SlideText, { width, height }: TextMeasure): SlideText {
  const grows = grownSides(text);
  const size = {
    width: (grows.width ? width : undefined) ?? text.frame.width,
    height: (grows.height ? height : undefined) ?? text.frame.height,
  };
  return { ...text, frame: frameHeldAcrossGrowth(text, text, text.frame, size) };
}

/** Nobody measures a text whose box its author has set. */
function sizeOf(text: SlideText, measureOf: MeasureOf): TextMeasure | undefined {
  const { width, height } = grownSides(text);
  return width || height ? measureOf(text) : {};
}

/**
 * How far the place that files hold has to move so that the drawn words stay. A box that stops growing gets the size that is
 * set for it, around the words: they lie at the side of it to which the text is aligned then.
 */
function placeMovedAcrossGrowth(drawn: SlideText, after: SlideText): Point {
  const [grew, grows] = [grownSides(drawn), grownSides(after)];
  const [width, height] = SIDES.map((side) => (grew[side] && !grows[side] ? after : drawn).frame[side]);
  const { autoSize: _set, ...others } = after;
  const aligned: SlideText = { ...others, ...(drawn.autoSize && { autoSize: drawn.autoSize }) };
  const box = frameHeldAcrossGrowth(drawn, aligned, drawn.frame, { width: width!, height: height! });
  const held = { ...after, frame: frameHeldAcrossGrowth(aligned, after, box) };
  const [from, to] = [drawn, held].map(writtenTextFrame) as [Point, Point];
  return { x: to.x - from.x, y: to.y - from.y };
}

/** The sides whose length decides how far the point moves about which the text tilts. */
function pivotMoveReads(before: SlideText, after: SlideText): (typeof SIDES)[number][] {
  const [from, to] = [objectAnchorPoint(before), objectAnchorPoint(after)];
  const grows = grownSides(before);
  return SIDES.filter((side) => grows[side] && (side === 'width' ? from.x !== to.x : from.y !== to.y));
}

/** What undoes the shift of a tilted text that comes from tilting about another point. */
export function pivotMove(drawn: SlideText, after: SlideText): Point & { readonly z: number } {
  const [from, to] = [drawn, after].map((text) => anchorOnSlide(drawn, objectAnchorPoint(text))) as [Point, Point];
  const [x, y] = [to.x - from.x, to.y - from.y];
  const { x: aboutX = 0, y: aboutY = 0 } = after.tilt ?? {};
  const [sinX, cosX] = [Math.sin(aboutX * RADIANS_PER_DEGREE), Math.cos(aboutX * RADIANS_PER_DEGREE)];
  const [sinY, cosY] = [Math.sin(aboutY * RADIANS_PER_DEGREE), Math.cos(aboutY * RADIANS_PER_DEGREE)];
  return { x: x * cosY - x, y: y * cosX + x * sinY * sinX - y, z: y * sinX - x * sinY * cosX };
}

// The least that says the same

const PARTIAL_KEYS: ReadonlySet<string> = new Set(PARTIAL_OVERRIDE_KEYS);

/** Without what changes nothing; nothing when that is all. What can't be applied stays as its author wrote it. */
export function minimalOverride(base: SlideObject, override: OverrideProperties): OverrideProperties | undefined {
  const warnings: OverrideWarning[] = [];
  const whole = canonicalForm(overrideObject(base, override, warnings).object);
  const refused = new Set(warnings.map(({ property }) => property));
  const mode = override['rotation-mode'] ?? ('rotationMode' in base ? base.rotationMode : undefined);
  let least = override;
  const attempt = (trial: OverrideProperties) => {
    if (sameData(canonicalForm(changedBy(base, trial)), whole)) least = trial;
  };
  for (const [key, value] of Object.entries(override)) {
    if (refused.has(key)) continue;
    const isWhole = !PARTIAL_KEYS.has(key) || !isRecord(value) || (key === 'rotation' && mode === 'quaternion');
    if (!isWhole) for (const part of Object.keys(value)) attempt(withoutPart(least, key, part));
    const left = least[key];
    if (isWhole || (isRecord(left) && Object.keys(left).length === 0)) attempt(without(least, key));
  }
  return Object.keys(least).length > 0 ? least : undefined;
}

/** Equal for objects that are the same, however they say so. */
function canonicalForm(object: SlideObject): unknown {
  return [fileForm(object), shownBeside(object)];
}

function without(properties: OverrideProperties, key: string): OverrideProperties {
  return Object.fromEntries(Object.entries(properties).filter(([each]) => each !== key));
}

function withoutPart(properties: OverrideProperties, key: string, part: string): OverrideProperties {
  const left = without((properties[key] ?? {}) as PlainRecord, part);
  return Object.keys(left).length > 0 ? { ...properties, [key]: left } : without(properties, key);
}

function changedBy(object: SlideObject, properties: OverrideProperties): SlideObject {
  return overrideObject(object, properties, []).object;
}
