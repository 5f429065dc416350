/**
 * The looks of the letters of a 3D text. A letter moves with its character, its word and the paragraphs around it, each
 * about its own middle.
 *
 * Models of texts count in font sizes, with the y axis up. Boxes are left, bottom, right and top.
 */
import { partitionPoint } from '../../base/data/lists.ts';
import { finiteNumber } from '../../base/numbers/rounding.ts';
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { composedPose, IDENTITY_POSE, type Pose } from '../../objects/geometry/poses.ts';
import type { EnterMotion, ExitMotion, Point } from '../../objects/records/property-values.ts';
import type { ParagraphTravel } from '../../scene/node-types.ts';
import { combineEffectLooks, paragraphTravelLook, textPieceMotionLook, type Look } from './piece-looks.ts';
import type { TextModelMotion, TextModelPlan } from './text-model-plan.ts';

export type LetterBox = readonly [left: number, bottom: number, right: number, top: number];

export interface TextModelLetter {
  /** The index of its node. */
  readonly node: number;
  /**
   * In model units, and the basis for the middles about which words and characters turn.
   */
  readonly box: LetterBox;
  /** What of the text it shows: a block, and a stretch of its words. */
  readonly characters?: readonly (readonly [block: number, start: number, end: number])[];
}

export interface TextModelLetters {
  readonly letters: readonly TextModelLetter[];
  /** By paragraph number. */
  readonly paragraphs: ReadonlyMap<number, LetterBox>;
}

// Reading

/** The letters of a model that was made for a text; nothing for any other model. The file may come from anywhere. */
export function textModelLetters(gltf: unknown): TextModelLetters | undefined {
  if (!isRecord(gltf)) return undefined;
  const nodes = listOf(gltf.nodes);
  // Without such a node the index is -1, so the parent is undefined and the model is refused
  // below.
  const root = nodes.findIndex((node) => Array.isArray(extrasOf(node).paragraphs));
  const parent = nodes[root];
  // A glTF file may leave out its default scene; the first one is taken then.
  const scene = listOf(gltf.scenes)[finiteNumber(gltf.scene) ? gltf.scene : 0];
  const roots = isRecord(scene) ? listOf(scene.nodes) : [];
  // The text must be the scene's single root and have no mesh of its own, so that the letters are
  // all there is to move.
  if (!isRecord(parent) || parent.mesh !== undefined || roots.length !== 1 || roots[0] !== root) return undefined;

  const paragraphs = listOf(extrasOf(parent).paragraphs);
  const letters = listOf(parent.children).map((node) => letterOf(node, nodes));
  // One unfit child or paragraph box refuses the whole model, so a text never moves with some of
  // its letters missing. A list of no paragraphs is accepted.
  if (letters.length === 0 || letters.includes(undefined) || !paragraphs.every(isNumberedBox)) return undefined;
  // The file counts paragraphs from 0, the plan from 1: [0, 0, 0, 3, 1] becomes paragraph 1 with
  // the box [0, 0, 3, 1].
  return {
    letters: letters as TextModelLetter[],
    paragraphs: new Map(paragraphs.map(([index, ...box]) => [index! + 1, box as unknown as LetterBox])),
  };
}

/**
 * A letter may lack characters and then stands still, but characters that are present and
 * malformed make it unfit.
 */
function letterOf(node: unknown, nodes: readonly unknown[]): TextModelLetter | undefined {
  if (!isCount(node) || node >= nodes.length) return undefined;
  const { box, characters } = extrasOf(nodes[node]);
  if (!Array.isArray(box) || box.length !== 4 || !box.every(finiteNumber)) return undefined;
  const isPlaced = Array.isArray(characters) && characters.every(isTriple);
  if (characters !== undefined && !isPlaced) return undefined;
  return { node, box: box as unknown as LetterBox, ...(isPlaced && { characters }) };
}

/**
 * Anything of the wrong shape reads as an empty record, so callers can take fields from it without
 * further checks.
 */
function extrasOf(node: unknown): PlainRecord {
  const extras = isRecord(node) && isRecord(node.extras) ? node.extras.velmora : undefined;
  return isRecord(extras) ? extras : {};
}

function listOf(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [];
}

function isCount(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0;
}

function isTriple(value: unknown): value is [number, number, number] {
  return Array.isArray(value) && value.length === 3 && value.every(isCount);
}

function isNumberedBox(value: unknown): value is number[] {
  return Array.isArray(value) && value.length === 5 && value.every(finiteNumber) && isCount(value[0]);
}

// Levels

/** Something that a letter moves with. All letters of a word share one record. */
export interface LetterLevel {
  readonly center: Point;
  /** How large its letters are. */
  readonly em: number;
  /**
   * Set for paragraph levels alone. Its absence tells textModelLetterLooks that a level is a word
   * or a character.
   */
  readonly paragraph?: number;
  /** Its piece in each motion. */
  readonly enter?: number | undefined;
  readonly exit?: number | undefined;
}

export interface LetterLevels {
  /** From the outermost. */
  readonly levels: readonly LetterLevel[];
  /** The innermost paragraph. */
  readonly paragraph?: number;
  /** What stands beside the words, as numbers and lines do, fades with a word but stays where it is. */
  readonly isBeside?: true;
}

/**
 * The order puts a word outside of its characters when one motion goes by words and the other by
 * characters.
 */
const UNITS = ['word', 'character'] as const;
const NO_LEVELS: LetterLevels = { levels: [] };

/**
 * Works in three passes: find what each letter belongs to, unite the boxes of all letters with the
 * same key, then make one level for each key. The boxes must be complete before the first level is
 * made, because its middle is fixed at that moment.
 */
export function textModelLetterLevels(plan: TextModelPlan, { letters, paragraphs }: TextModelLetters): LetterLevels[] {
  const pieces = letters.map(({ characters: [first] = [] }) => {
    if (!first) return undefined;
    // The first stretch decides for a letter that shows several. A stretch that starts where it
    // ends holds no words and marks the letter as standing beside them.
    const [block, offset] = first;
    const units = UNITS.flatMap((unit) => pieceOf(plan, unit, block, offset) ?? []);
    return { chain: plan.blocks[block] ?? [], units, isBeside: first[1] === first[2] };
  });
  const boxes = new Map<string, LetterBox>();
  for (const [index, piece] of pieces.entries()) {
    const keys = piece ? [...piece.chain.map(paragraphKey), ...piece.units.map(({ key }) => key)] : [];
    for (const key of keys) {
      // What stands beside words lends its box when the key has none yet, so that a key used in
      // the last pass is sure to have one.
      if (!piece!.isBeside || !boxes.has(key)) boxes.set(key, united(boxes.get(key), letters[index]!.box));
    }
  }

  // Letters with the same key get the same record, and the looks are later kept by that record.
  const made = new Map<string, LetterLevel>();
  const levelOf = (key: string, make: (box: LetterBox) => LetterLevel) => {
    let level = made.get(key);
    if (!level) made.set(key, (level = make(boxes.get(key)!)));
    return level;
  };
  return pieces.map((piece) => {
    if (!piece) return NO_LEVELS;
    const { chain, units, isBeside } = piece;
    // The paragraph box from the model is preferred; the united letters stand in for a paragraph
    // that the model doesn't list.
    const around = chain.map((paragraph) =>
      levelOf(paragraphKey(paragraph), (box) => ({
        center: middle(paragraphs.get(paragraph) ?? box),
        em: plan.paragraphEms[paragraph] ?? 1,
        paragraph,
        enter: paragraphPiece(plan.enter, paragraph),
        exit: paragraphPiece(plan.exit, paragraph),
      })),
    );
    const own = units.map(({ key, em, enter, exit }) =>
      levelOf(key, (box) => ({ center: middle(box), em, enter, exit })),
    );
    const innermost = chain.at(-1);
    // Outermost first, which holds as long as the plan lists a block's paragraphs from the outside
    // in.
    const levels = [...around, ...own];
    return { levels, ...(innermost !== undefined && { paragraph: innermost }), ...(isBeside && { isBeside }) };
  });
}

function paragraphKey(paragraph: number): string {
  return `paragraph:${paragraph}`;
}

function paragraphPiece(motion: TextModelMotion | undefined, paragraph: number): number | undefined {
  if (motion?.by !== 'paragraph') return undefined;
  const { paragraphs } = motion;
  // A binary search, so the paragraphs must be in ascending order. In [1, 4, 6], paragraph 4 has
  // piece 1, while 5 lands on the place of 6 and has none.
  const place = partitionPoint(0, paragraphs.length, (index) => paragraphs[index]! < paragraph);
  return paragraphs[place] === paragraph ? place : undefined;
}

/** The word or the character at a place of the text, as the motions count it. */
function pieceOf({ enter, exit }: TextModelPlan, unit: (typeof UNITS)[number], block: number, offset: number) {
  const find = (motion: TextModelMotion | undefined) => {
    if (motion?.by !== unit) return undefined;
    const { pieces } = motion;
    // Passes over pieces of earlier blocks and those that end at or before the offset. The search
    // relies on pieces being ordered by block, then by place.
    const isBefore = ([at, , end]: (typeof pieces)[number]) => at < block || (at === block && end <= offset);
    const index = partitionPoint(0, pieces.length, (place) => isBefore(pieces[place]!));
    const [at, start, , em] = pieces[index] ?? [];
    // The piece found may start after the offset: with pieces 0–2 and 3–4, offset 2 lands on the
    // second, whose start of 3 rules it out.
    return at === block && start! <= offset ? { index, em: em! } : undefined;
  };
  // When both motions go by the same unit, they share one level, and the size is that of the
  // entering piece. The key names both pieces, so letters share a level just when they agree in
  // both.
  const [entering, leaving] = [find(enter), find(exit)];
  if (!entering && !leaving) return undefined;
  return {
    enter: entering?.index,
    exit: leaving?.index,
    em: (entering ?? leaving)!.em,
    key: [unit, entering?.index ?? '', leaving?.index ?? ''].join(':'),
  };
}

function united(a: LetterBox | undefined, b: LetterBox): LetterBox {
  if (!a) return b;
  return [Math.min(a[0], b[0]), Math.min(a[1], b[1]), Math.max(a[2], b[2]), Math.max(a[3], b[3])];
}

function middle([left, bottom, right, top]: LetterBox): Point {
  return { x: (left + right) / 2, y: (bottom + top) / 2 };
}

// Looks

/** A look in the space of the model. */
export interface PlacedLook {
  readonly opacity: number;
  /**
   * In model units, already multiplied by the size of the letters.
   */
  readonly blur: number;
  readonly wipe: number;
  readonly pose: Pose;
}

export interface TextModelMoment {
  readonly plan: TextModelPlan;
  readonly enter?: EnterMotion | undefined;
  readonly exit?: ExitMotion | undefined;
  readonly paragraphEnters?: readonly ParagraphTravel[] | undefined;
  readonly paragraphsAhead?: readonly number[] | undefined;
}

/**
 * Has a neutral pose because nothing of it shows.
 */
const HIDDEN_LETTER: PlacedLook = { opacity: 0, blur: 0, wipe: 1, pose: IDENTITY_POSE };

/** One for each letter; nothing for those that stand in place. */
export function textModelLetterLooks(
  letters: readonly LetterLevels[],
  moment: TextModelMoment,
): (PlacedLook | undefined)[] {
  const { plan, enter, exit, paragraphEnters = [], paragraphsAhead = [] } = moment;
  const ahead = new Set(paragraphsAhead);
  // Holds undefined for levels in place, which is why the lookup asks whether a level is known and
  // not what its value is.
  const looks = new Map<LetterLevel, PlacedLook | undefined>();
  const lookOf = (level: LetterLevel) => {
    if (!looks.has(level)) {
      // A travel is matched with its own paragraph's level. Paragraphs nested in it move too,
      // since that level is in their chain.
      const travel = paragraphEnters.find(({ paragraph }) => paragraph === level.paragraph);
      const look = combineEffectLooks([
        enter && plan.enter && pieceLook('enter', enter, plan.enter, level.enter),
        exit && plan.exit && pieceLook('exit', exit, plan.exit, level.exit),
        travel && paragraphTravelLook(travel),
      ]);
      looks.set(level, look && placed(look, level));
    }
    return looks.get(level);
  };
  return letters.map(({ levels, paragraph, isBeside }) => {
    // The innermost paragraph alone is checked, so a nested paragraph must be listed itself to be
    // hidden this way.
    if (paragraph !== undefined && ahead.has(paragraph)) return HIDDEN_LETTER;
    // Goes from the innermost level outwards, so a word's pose is applied before that of the
    // paragraph around it. A letter whose levels are all in place ends up with no look.
    return levels.reduceRight<PlacedLook | undefined>((inner, level) => {
      const look = lookOf(level);
      // Of a word's or character's look just the opacity is kept, while paragraph levels move what
      // stands beside the words in full.
      const staysPut = look && isBeside && level.paragraph === undefined;
      return composed(inner, staysPut ? { opacity: look.opacity, blur: 0, wipe: 1, pose: IDENTITY_POSE } : look);
    }, undefined);
  });
}

function pieceLook(
  kind: 'enter' | 'exit',
  setting: EnterMotion | ExitMotion,
  { total, turns }: TextModelMotion,
  piece: number | undefined,
): Look | undefined {
  // A motion may have no piece here, as when it goes by another unit.
  if (piece === undefined) return undefined;
  return textPieceMotionLook({ kind, setting } as Parameters<typeof textPieceMotionLook>[0], piece, total, turns);
}

/** A model without nodes for its letters moves as one. */
export function textModelWholeLook(moment: TextModelMoment, center: Point): PlacedLook | undefined {
  const { plan, enter, exit, paragraphEnters = [], paragraphsAhead = [] } = moment;
  const paragraphs = new Set(plan.blocks.flat());
  const ahead = new Set(paragraphsAhead);
  // The size check is needed because a test of every member passes for an empty set, which would
  // hide a text without paragraphs.
  if (paragraphs.size > 0 && [...paragraphs].every((each) => ahead.has(each))) return HIDDEN_LETTER;

  // Nested paragraphs arrive with the one around them, so they count as coming too.
  const coming = new Set([
    ...ahead,
    ...paragraphEnters.flatMap(({ paragraph, nested = [] }) => [paragraph, ...nested]),
  ]);
  // The travel that is furthest along speaks for the whole, and just while no paragraph stands in
  // place yet. With paragraph 1 at 0.4 and 2 still ahead, the model follows paragraph 1; if 2
  // already stood, it wouldn't travel.
  const latest = paragraphEnters.toSorted((a, b) => b.progress - a.progress)[0];
  const travel = [...paragraphs].every((each) => coming.has(each)) ? latest : undefined;
  // One piece out of one, so a motion by any unit plays over the entire model. The empty paragraph
  // list isn't read by pieceLook.
  const alone = { total: 1, turns: { ranks: [0], before: [0], count: 0 }, by: 'paragraph', paragraphs: [] } as const;
  const look = combineEffectLooks([
    enter && pieceLook('enter', enter, alone, 0),
    exit && pieceLook('exit', exit, alone, 0),
    travel && paragraphTravelLook(travel),
  ]);
  // There is no single letter size to go by here, so offsets and blur count as model units.
  return look && placed(look, { center, em: 1 });
}

function placed(look: Look, { center, em }: Pick<LetterLevel, 'center' | 'em'>): PlacedLook {
  // Offsets and blur are told in font sizes and grow with the letters; scale and rotation don't.
  // With a size of 2, an offset y of 1 and a rotation of 90 become y = -2 and angle = -90.
  const { opacity, blur, wipe, x, y, rotation, scale } = look;
  // Looks are told for pages, whose y axis points down.
  return { opacity, wipe, blur: blur * em, pose: { center, x: x * em, y: -y * em, angle: -rotation, k: scale } };
}

function composed(inner: PlacedLook | undefined, outer: PlacedLook | undefined): PlacedLook | undefined {
  // A missing look means in place, so the other one passes through unchanged.
  if (!inner || !outer) return inner ?? outer;
  // The outer scale also acts on the inner blur: 0.2 inside a scale of 0.5 with a blur of 0.1
  // gives 0.2 × 0.5 + 0.1 = 0.2. Inner and outer can't be swapped.
  return {
    opacity: inner.opacity * outer.opacity,
    blur: inner.blur * outer.pose.k + outer.blur,
    wipe: Math.min(inner.wipe, outer.wipe),
    pose: composedPose(inner.pose, outer.pose),
  };
}
