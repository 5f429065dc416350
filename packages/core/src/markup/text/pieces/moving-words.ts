/**
 * A text in the middle of its motions: which stretches of its words, and which paragraphs, don't stand in place at this
 * moment, and how they look. A text that stands still has none, and is written like any other.
 */
import type { LetterCases } from '../../../animation/text-motion/letter-case.ts';
import {
  combineEffectLooks,
  hidesPiece,
  type Look,
  paragraphTravelLook,
  type PieceMotion,
  type TextMotionSettings,
  textPieceMotionLook,
} from '../../../animation/text-motion/piece-looks.ts';
import {
  headingScale,
  motionPiecesPlan,
  paragraphLettersEm,
  pieceMotions,
  plannedPieceEm,
  textPieceUnit,
  type MotionPiecesPlan,
  type PieceCutting,
  type PlannedMotion,
} from '../../../animation/text-motion/text-pieces.ts';
import { Memo } from '../../../base/caches/carried.ts';
import { thousandths } from '../../../base/numbers/rounding.ts';
import type { ParagraphTravel } from '../../../scene/node-types.ts';
import { motionParagraphsForTree } from '../../../words/rich-text/numbered-paragraphs.ts';
import type { RichTextNode } from '../../../words/rich-text/record.ts';
import type { FieldTexts } from '../../../words/rich-text/text-blocks.ts';
import { svgNumber, type Declarations } from '../../write.ts';
import { isUnseen, textPieceMotionStyle, type PieceWipe } from './looks.ts';

export interface TextMoment extends TextMotionSettings {
  readonly paragraphEnters?: readonly ParagraphTravel[] | undefined;
  /** Paragraphs that wait for their step. */
  readonly paragraphsAhead?: readonly number[] | undefined;
  readonly pieceWipe?: PieceWipe | undefined;
  readonly fontSize: number;
  readonly cases: LetterCases;
  readonly locale: string;
}

/** A stretch of a block's words that looks alike. It holds the blanks that follow its piece. */
export interface MovingStretch {
  readonly start: number;
  readonly end: number;
  /** Where the piece itself ends. */
  readonly wordsEnd: number;
  /** Absent where the words stand in place. */
  readonly look: Look | undefined;
  readonly em: number;
}

export interface MovingWords {
  readonly moment: TextMoment;
  /** Nothing where all of the words stand in place. */
  readonly stretchesOf: (content: readonly RichTextNode[]) => readonly MovingStretch[] | undefined;
  /** Of a paragraph, a heading or a list's item. */
  readonly paragraphStyle: (node: RichTextNode) => Declarations | undefined;
  /** Of what no piece takes along: code, rules, and the line beside a quote. */
  readonly stillStyle: (node: RichTextNode) => Declarations | undefined;
}

export function movingWords(tree: RichTextNode, moment: TextMoment, fields?: FieldTexts): MovingWords | undefined {
  const { paragraphEnters = [], paragraphsAhead = [], pieceWipe: wipe, fontSize } = moment;
  const motions = pieceMotions(moment)
    .filter(({ kind, setting }) => (kind === 'enter' ? setting.progress < 1 : setting.progress > 0))
    .map((motion): PlannedMotion => ({ motion, pieces: piecesOf(tree, motion, fields) }));
  if (motions.length + paragraphEnters.length + paragraphsAhead.length === 0) return undefined;

  const steps = steppedParagraphs(tree, paragraphEnters, paragraphsAhead);
  const cut = motions.filter(({ pieces }) => pieces.runs);
  const share = cut.reduce((shown, { motion }) => shown * stillShare(motion), 1);

  return {
    moment,
    stretchesOf: (content) => stretchesOf(content, cut),
    paragraphStyle(node) {
      const step = steps.get(node);
      if (step === 'ahead') return { visibility: 'hidden' };
      const look = combineEffectLooks([
        ...motions.map(({ motion, pieces }) => {
          const piece = pieces.paragraphs?.get(node);
          return piece === undefined ? undefined : textPieceMotionLook(motion, piece, pieces.total, pieces.turns);
        }),
        step && paragraphTravelLook(step),
      ]);
      const marker = node.type === 'listItem' && cut.length > 0 && { '--vq-marker-opacity': firstOpacity(node, cut) };
      if (!look) return marker || undefined;
      if (isUnseen(look)) return { visibility: 'hidden' };
      const setting = { fontSize: fontSize * headingScale(node), em: paragraphLettersEm(node, fields), wipe };
      return { ...textPieceMotionStyle(look, setting), ...marker };
    },
    stillStyle(node) {
      if (cut.length === 0) return undefined;
      if (node.type !== 'blockquote') return share < 1 ? { opacity: share } : undefined;
      const opacity = firstOpacity(node, cut);
      const line = `color-mix(in srgb,currentColor ${svgNumber(opacity * 50)}%,transparent)`;
      return opacity < 1 ? { 'border-color': line } : undefined;
    },
  };
}

/** Whether letters move one by one. Then none may flow into another, also while they stand still. */
export function movesCharacters(text: TextMotionSettings & { readonly lettersApart?: true }): boolean {
  return text.lettersApart === true || pieceMotions(text).some(({ setting }) => textPieceUnit(setting) === 'character');
}

// Pieces are cut once for a text, not for each frame of its motion.
const plans = {
  enter: new Memo<RichTextNode, MotionPiecesPlan>(),
  exit: new Memo<RichTextNode, MotionPiecesPlan>(),
} as const;

function piecesOf(tree: RichTextNode, { kind, setting }: PieceMotion, fields?: FieldTexts): MotionPiecesPlan {
  const { basedOn, order, seed, locale }: PieceCutting = setting;
  return plans[kind].get(tree, plannedAgain, basedOn, order, seed, locale, fields);
}

function plannedAgain(
  tree: RichTextNode,
  basedOn: PieceCutting['basedOn'],
  order: PieceCutting['order'],
  seed: PieceCutting['seed'],
  locale: PieceCutting['locale'],
  fields: FieldTexts | undefined,
): MotionPiecesPlan {
  return motionPiecesPlan(tree, { basedOn, order, seed, locale }, fields);
}

// Words

function stretchesOf(
  content: readonly RichTextNode[],
  motions: readonly PlannedMotion[],
): readonly MovingStretch[] | undefined {
  const runs = motions.flatMap(({ motion, pieces }) => {
    const own = pieces.runs?.get(content)?.pieces ?? [];
    return own.length > 0 ? [{ motion, pieces, own, reached: -1 }] : [];
  });
  const starts = [...new Set([0, ...runs.flatMap(({ own }) => own.map(({ start }) => start))])].sort((a, b) => a - b);
  const stretches: MovingStretch[] = [];
  for (const [index, start] of starts.entries()) {
    const end = starts[index + 1] ?? Infinity;
    let [wordsEnd, em] = [end, 1];
    const looks = runs.map((run) => {
      while ((run.own[run.reached + 1]?.start ?? Infinity) <= start) run.reached += 1;
      const piece = run.own[run.reached];
      if (!piece) return undefined;
      if (piece.end > start) wordsEnd = Math.min(wordsEnd, piece.end);
      em = plannedPieceEm(run.pieces, piece.index);
      return textPieceMotionLook(run.motion, piece.index, run.pieces.total, run.pieces.turns);
    });
    const look = combineEffectLooks(looks);
    const last = stretches.at(-1);
    // Most pieces have arrived or wait: those that lie together are one stretch.
    const isSame = last && (look ? last.look && isUnseen(look) && isUnseen(last.look) : !last.look);
    if (isSame) stretches[stretches.length - 1] = { ...last, end, wordsEnd };
    else stretches.push({ start, end, wordsEnd, look, em });
  }
  return stretches.some(({ look }) => look) ? stretches : undefined;
}

/** How much shows of what no piece takes along. */
function stillShare({ kind, setting }: PieceMotion): number {
  if (!hidesPiece(kind === 'enter' ? setting.from : setting.to)) return 1;
  return thousandths(kind === 'enter' ? setting.progress : 1 - setting.progress);
}

/** A bullet, a number or the line beside a quote comes and goes with the first words behind it. */
function firstOpacity(node: RichTextNode, motions: readonly PlannedMotion[]): number {
  const content = node.content ?? [];
  const isRun = motions.some(({ pieces }) => pieces.runs?.has(content));
  if (!isRun) return content[0] ? firstOpacity(content[0], motions) : 1;
  const look = stretchesOf(content, motions)?.[0]?.look;
  if (!look) return 1;
  return isUnseen(look) ? 0 : thousandths(look.opacity);
}

// Paragraphs that come in one by one

function steppedParagraphs(
  tree: RichTextNode,
  enters: readonly ParagraphTravel[],
  ahead: readonly number[],
): ReadonlyMap<RichTextNode, ParagraphTravel | 'ahead'> {
  if (enters.length + ahead.length === 0) return new Map();
  const steps = new Map<number, ParagraphTravel | 'ahead'>(enters.map((travel) => [travel.paragraph, travel]));
  for (const paragraph of ahead) steps.set(paragraph, 'ahead');
  return new Map(
    motionParagraphsForTree(tree).flatMap(({ index, node }) => {
      const step = steps.get(index);
      return step ? [[node, step] as const] : [];
    }),
  );
}
