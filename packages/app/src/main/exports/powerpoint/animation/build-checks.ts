/** What PowerPoint plays for a build: the same, something simpler, or nothing. */
import { hidesPiece } from '@velmora/core/animation/text-motion/piece-looks';
import type { ParagraphWaits } from '@velmora/core/animation/sampling/paragraph-cues';
import { textPieceRanges } from '@velmora/core/animation/text-motion/text-pieces';
import { DEFAULT_WIPE } from '@velmora/core/objects/catalogue/common';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { ExitMotion, EnterMotion } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { motionTextParagraphs } from '@velmora/core/words/rich-text/numbered-paragraphs';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { type FieldTexts, textSourceBlocks } from '@velmora/core/words/rich-text/text-blocks';
import type { text } from '@velmora/core/interface/text/current-text';
import type { BuildRecord } from './build-record.ts';

export interface BuildSurroundings {
  readonly waits: ParagraphWaits;
  /** The ids of the groups whose members lie beside each other in the file. */
  readonly opened: ReadonlySet<string>;
  readonly fields: FieldTexts;
  readonly locale: string;
}

/** They move along the slide, which the ends of a line that holds on to others can't. */
const MOVING: ReadonlySet<string> = new Set(['rise', 'sink', 'bounce', 'scale', 'pulse', 'spin']);
/** PowerPoint turns and scales everything about its middle. */
const ABOUT_A_POINT: ReadonlySet<string> = new Set(['scale', 'pulse', 'spin']);

/** Nothing for what PowerPoint can't play in any way. */
export function playedBuild(
  build: BuildRecord,
  object: SlideObject,
  surroundings: BuildSurroundings,
): BuildRecord | undefined {
  const { effect, kind, brings } = build;
  const isMask = 'useAsMask' in object && object.useAsMask === true;
  if (standsInSpace(object) || isMask) return undefined;
  if (buildFitsPowerPoint(build, object, surroundings)) return build;
  if (kind === 'emphasis') return isAttached(object) ? undefined : { ...build, isSimpler: true };
  if (brings && isStretched(object)) return undefined; // a picture has no paragraphs
  const stays = PLAIN.has(effect) || (effect === 'grow' && object.type === 'chart' && object.progress !== 0);
  const simpler = { ...build, effect: stays ? effect : 'fade', isSimpler: true } as const;
  const waits = kind === 'enter' && !brings ? surroundings.waits.get(object.id) : undefined;
  return waits ? { ...simpler, brings: paragraphsBeside(waits, object) } : simpler;
}

/** What PowerPoint can do with everything. */
const PLAIN: ReadonlySet<string> = new Set(['appear', 'disappear', 'fade', 'wipe', 'blur']);

/** Those that come with their text, and not at a cue. */
function paragraphsBeside(waits: ReadonlyMap<number, unknown>, { text = '' }: SlideObject): readonly number[] {
  return motionTextParagraphs(text).flatMap(({ index }) => (waits.has(index) ? [] : [index]));
}

/** Whether it plays as on the slide. */
function buildFitsPowerPoint(build: BuildRecord, object: SlideObject, surroundings: BuildSurroundings): boolean {
  const { effect, kind, brings } = build;
  const repeater = 'repeater' in object ? object.repeater : undefined;
  const isRepeated = repeater !== undefined && repeater.copies > 1;
  const { enter, exit } = motionsOf(object);
  if (isRepeated && (repeater.stagger > 0 || repeater.staggerRandomness > 0 || object.type === 'group')) return false;
  if ((enter && enter.progress < 1) || (exit && exit.progress > 0)) return false;
  if (kind === 'enter' && !brings && surroundings.waits.has(object.id)) return false;
  if (brings && isStretched(object)) return false; // a picture has no paragraphs
  if (MOVING.has(effect) && isAttached(object)) return false;
  if (ABOUT_A_POINT.has(effect)) {
    const { x, y } = 'frame' in object ? objectAnchorPoint(object) : { x: 0.5, y: 0.5 };
    const isParted = isRepeated || object.type === 'chart' || surroundings.opened.has(object.id);
    if (isParted || x !== 0.5 || y !== 0.5) return false;
  }
  if (effect === 'grow') {
    return object.type !== 'chart' || ((object.progress ?? 1) > 0 && object.delivery !== 'by-element');
  }
  if (effect === 'draw') return !('fill' in object && object.fill);
  return effect !== 'pieces' || piecesFit(build, object, surroundings);
}

/** The 3D layer shows it: for texts, the letters as models. */
export function standsInSpace(object: SlideObject): boolean {
  return isPresentationSpaceObject(object) || (object.type === 'text' && object.model !== undefined);
}

function motionsOf(object: SlideObject) {
  return {
    enter: 'enter' in object ? object.enter : undefined,
    exit: 'exit' in object ? object.exit : undefined,
  };
}

function isAttached(object: SlideObject): boolean {
  return object.type === 'line' && [object.start, object.end].some(isAttachedLineEnd);
}

/** Its words come as a picture. */
function isStretched(object: SlideObject): boolean {
  return 'scale' in object && typeof object.scale === 'object' && object.scale.x !== object.scale.y;
}

// Words piece by piece

/** The motion by which the object's words come or go in the build. */
export function pieceMotion({ kind, effect }: BuildRecord, object: SlideObject): EnterMotion | ExitMotion | undefined {
  if (effect !== 'pieces') return undefined;
  return kind === 'exit' ? motionsOf(object).exit : motionsOf(object).enter;
}

export const motionLook = (motion: EnterMotion | ExitMotion) => ('from' in motion ? motion.from : motion.to);

function piecesFit(build: BuildRecord, object: SlideObject, surroundings: BuildSurroundings): boolean {
  const motion = pieceMotion(build, object);
  if (!motion) return true;
  const { basedOn, order = 'forward', pause = 0, fade = 1 } = motion;
  if (isStretched(object) || !hidesPiece(motionLook(motion)) || fade < 1) return false;
  if (basedOn === 'paragraph') return true;
  const isPlainText = object.type === 'text' && !object.fill && !object.textPath;
  const isEven = (order === 'forward' || order === 'backward') && pause === 0;
  return isPlainText && isEven && basedOn !== 'character-and-space' && splitsAlike(object, basedOn, surroundings);
}

/** Scripts that write words without blanks between them. */
const UNSPACED =
  /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Thai}\p{Script=Lao}\p{Script=Khmer}\p{Script=Myanmar}]/u;

/** PowerPoint cuts words at blanks, and letters wherever another character begins. */
function splitsAlike(
  object: SlideObject,
  basedOn: 'word' | 'character',
  { fields, locale }: BuildSurroundings,
): boolean {
  const tree = drawnSemanticTree(object.text ?? '');
  return textSourceBlocks(tree, fields).every(({ text: words }) => {
    if (basedOn === 'word') return !UNSPACED.test(words);
    return textPieceRanges(words, basedOn, locale).length === Array.from(words.replace(/\s/g, '')).length;
  });
}

// What is only near

export type NearestEffect = keyof typeof text.pptx.nearest;

/** Nothing for a build that PowerPoint plays as the slide does. */
export function nearestEffect(build: BuildRecord, object: SlideObject): NearestEffect | undefined {
  const { effect } = build;
  switch (effect) {
    case 'wipe':
      return hasPlainWipe(object) ? undefined : 'wipe';
    case 'blur':
    case 'draw':
    case 'grow':
    case 'bounce':
    case 'pulse':
      return effect;
    case 'pieces': {
      const motion = pieceMotion(build, object);
      if (!motion || motion.interpolation === 'hold') return undefined;
      const { offset, scale, rotation, blur, wipe, opacity } = motionLook(motion);
      const moves = offset.x !== 0 || offset.y !== 0;
      if (wipe === 0 && opacity === 1 && !moves) return hasPlainWipe(object) ? undefined : 'wipe';
      return rotation !== 0 || blur > 0 || wipe < 1 || (moves && scale !== 1) ? 'look' : undefined;
    }
    default:
      return undefined;
  }
}

/** PowerPoint's wipes run along the sides of the slide and have no soft edge. */
function hasPlainWipe(object: SlideObject): boolean {
  const { angle, feather } = ('wipe' in object ? object.wipe : undefined) ?? DEFAULT_WIPE;
  const turn = 'rotation' in object && typeof object.rotation === 'number' ? object.rotation : 0;
  return feather === 0 && (angle + turn) % 90 === 0;
}
