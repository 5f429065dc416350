/** What a step does, in one line: “Title fades in; Logo moves and spins”. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type {
  AnimationCurve,
  AnimationValue,
  Cue,
  EffectKind,
  PresentationStep,
} from '@velmora/core/animation/records';
import { textCueParagraphNumber } from '@velmora/core/animation/sampling/paragraph-cues';
import { presentationStepByComponents } from '@velmora/core/animation/steps/point-curves';
import { animationValueKind } from '@velmora/core/animation/target-values';
import { effectivePresentationAnimationKeyframes } from '@velmora/core/animation/values/curve-keyframes';
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { nameKeptApart } from '@velmora/core/base/text/writing-direction';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { ELLIPSIS } from '../../../../kit/controls/middle-cuts.ts';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import type { ValueBefore } from '../keyframes/remove-keyframes.ts';
import { curveChangeStart, valuesBefore } from './spans.ts';

/**
 * Taken from the interface text, so a verb that has no words there doesn't compile.
 */
type Verb = keyof typeof text.steps.summary.verbs;

/** One object or cue of a step. */
export interface SummaryPart {
  readonly part: { readonly name: string; readonly action: string };
  readonly objectId: string;
  /** Seconds within the step. */
  readonly start: number;
}

const summaries = new Memo<PresentationStep, string>();

/** Empty for a step that neither does anything nor takes time. */
export function stepSummary(slide: ResolvedSlide, stepId: string, scene: DrawnScene): string {
  const found = slide.steps.find(({ id }) => id === stepId);
  // The line also depends on what stands around the step, such as the names of objects and what
  // earlier steps left behind. Hence the objects, steps and initial state go to the memo as well;
  // the function itself takes them only as _made.
  const summarized = ({ minDuration }: PresentationStep, ..._made: readonly unknown[]): string => {
    const parts = stepSummaryParts(slide, stepId, valuesBefore(slide, stepId, scene));
    const { parts: joined, pause } = text.steps.summary;
    // A step that does nothing is a pause only if it takes time.
    return parts.length === 0 && minDuration > 0 ? pause : joined(parts.map(({ part }) => part));
  };
  return found ? summaries.get(found, summarized, slide.objects, slide.steps, slide.initial) : '';
}

/** In the order in which they play; what starts together is told as it is painted. */
function stepSummaryParts(slide: ResolvedSlide, stepId: string, valueBefore: ValueBefore): readonly SummaryPart[] {
  const authored = stepEditForm(slide, stepId);
  if (!authored) return [];
  // The verbs are picked by names such as position.y or scale.x, so the curves are taken by
  // components first.
  const { curves, cues = [], effects = [] } = presentationStepByComponents(authored);
  // The map keeps the order of slide.objects, and the loop over it below follows that order. A
  // cue, curve or effect whose object isn't on the slide is left out of the line.
  const places = new Map(slide.objects.map((object, place) => [object.id, { object, place }]));
  // Each cue gets a part of its own, so one object may be told several times, while its effect or
  // curves together make a single part.
  const parts = cues.flatMap(({ time, cue }): SummaryPart[] => {
    const object = places.get(cue.object)?.object;
    if (!object) return [];
    // The number of a paragraph comes last, and only that tells its step from the others of a list.
    const name = nameKeptApart(shortName(object, cue.type === 'paragraph' ? LONGEST_NAME / 3 : LONGEST_NAME));
    return [{ part: { name, action: cueAction(cue, object) }, objectId: object.id, start: time }];
  });
  const { actions, verbs } = text.steps.summary;
  for (const [objectId, { object }] of places) {
    const effect = effects.find((each) => each.objectId === objectId);
    // An effect holds back the keyframes of its object.
    const own = effect ? [] : curves.filter(({ target }) => target.objectId === objectId);
    const done = effect ? [effectVerb(effect)] : curveVerbs(object, own, valueBefore);
    // Goes on before the start is worked out: without curves or an effect, Math.min would get no
    // numbers and give Infinity.
    if (done.length === 0) continue;
    const starts = effect ? [effect.delay ?? 0] : own.map((curve) => curveChangeStart(curve, valueBefore));
    // The set tells a verb once where several curves lead to it, such as rotation on two axes.
    const action = actions([...new Set(done)].map((verb) => verbs[verb]));
    parts.push({ part: { name: nameKeptApart(shortName(object)), action }, objectId, start: Math.min(...starts) });
  }
  const placeOf = ({ objectId }: SummaryPart): number => places.get(objectId)!.place;
  // The sort is stable, so at the same time a cue of an object stays ahead of its effect or
  // curves, which were added later.
  return parts.sort((a, b) => a.start - b.start || placeOf(a) - placeOf(b));
}

/** Texts are called by their first words: a few of them leave room for what the step does. */
function shortName(object: SlideObject, longest = LONGEST_NAME): string {
  const name = objectDisplayName(object);
  // A name that was given is kept whole, however long it is. The length counts UTF-16 units, never
  // fewer than the signs a reader sees, so a text that passes here is short enough without being
  // segmented.
  if (object.name || name.length <= longest) return name;
  // Only the beginning is segmented, 240 units for a limit of 24, so a very long text costs no
  // more than a short one. Cutting by graphemes keeps an emoji or an accented letter in one piece.
  const signs = Array.from(segmenter(undefined, 'grapheme').segment(name.slice(0, 10 * longest)));
  if (signs.length <= longest) return name;
  const start = (count: number) =>
    signs
      .slice(0, count)
      .map(({ segment }) => segment)
      .join('');
  // One sign more than the limit is taken and the last piece dropped, so a word that ends right at
  // the limit survives. With a limit of 8, “Bound every queue” gives “Bound eve” and then “Bound”.
  const words = start(longest + 1)
    .split(' ')
    .slice(0, -1)
    .join(' ');
  // Whole words are used only if they fill more than half of the limit: “Bound” has 5 of 8 and
  // stays. A long first word would leave nothing, so it is cut inside the word.
  return `${words.length > longest / 2 ? words : start(longest)}${ELLIPSIS}`;
}

/**
 * In signs, without the ellipsis. Paragraph cues get a third of it, 8.
 */
const LONGEST_NAME = 24;

function cueAction(cue: Cue, object: SlideObject): string {
  const { verbs, paragraph, playsAction } = text.steps.summary;
  if (cue.type === 'play') return verbs.plays;
  if (cue.type === 'clip') return playsAction(cue.action);
  // A cue that is neither play nor clip is read as one for a paragraph. Where no number can be
  // found for it, the line says only that the text is revealed.
  const number = textCueParagraphNumber(cue, object as Parameters<typeof textCueParagraphNumber>[1]);
  return number === undefined ? verbs.reveals : `${verbs.reveals} ${paragraph(number)}`;
}

// Effects

const EFFECT_VERBS: Readonly<Record<EffectKind, Readonly<Record<string, Verb>>>> = {
  enter: {
    appear: 'appears',
    fade: 'fadesIn',
    rise: 'rises',
    scale: 'scalesIn',
    blur: 'comesIntoFocus',
    draw: 'draws',
    wipe: 'wipesIn',
    grow: 'grows',
    pieces: 'arrives',
  },
  exit: {
    disappear: 'disappears',
    fade: 'fadesOut',
    sink: 'sinks',
    scale: 'scalesOut',
    blur: 'blurs',
    pieces: 'leaves',
  },
  emphasis: { pulse: 'pulses', bounce: 'bounces', blink: 'blinks', spin: 'spins' },
};

/**
 * An effect that the table doesn't list for its kind is still told, as a plain change.
 */
const effectVerb = ({ kind, effect }: { readonly kind: EffectKind; readonly effect: string }): Verb =>
  ownEntry(EFFECT_VERBS[kind], effect) ?? 'changes';

// Keyframes

interface Change {
  readonly parameter: string;
  readonly from: AnimationValue | undefined;
  readonly to: AnimationValue;
  /** It ends as it began, after another value. */
  readonly returns: boolean;
}

/**
 * The dot at the end matters: frame.x is a place, a parameter called just start is not. The sizes
 * of a frame match as well and are told apart by SIZES.
 */
const PLACES = /^(frame|translation|position|start|end)\./;
const SIZES: ReadonlySet<string> = new Set(['frame.width', 'frame.height']);

/**
 * Turns the curves of one object into verbs: those that place it share a single verb, which comes
 * first, and each other curve gives its own. Each curve needs at least one keyframe.
 */
function curveVerbs(
  { type }: SlideObject,
  curves: readonly AnimationCurve[],
  valueBefore: ValueBefore,
): readonly Verb[] {
  const changes = curves.map((curve): Change & { readonly changes: boolean } => {
    const keyframes = effectivePresentationAnimationKeyframes(curve);
    // An object that comes back takes another place or look at once, unseen, and moves from there.
    const [first, next] = keyframes;
    // An opacity held at 0 from time 0 and then moved to 1 is compared with that 0, not with what
    // the object held before, and so fades in. If the next keyframe holds too, nothing moves from
    // there and the value before the step counts.
    const jumps = first!.time === 0 && first!.interpolation === 'hold' && next && next.interpolation !== 'hold';
    const from = jumps ? first!.value : valueBefore(curve.target);
    const to = keyframes.at(-1)!.value;
    // A path counts as a change even if all values are equal, as the object travels although it
    // ends where it began.
    const changing = keyframes.some(({ value, path }) => path || !sameData(value, from));
    return { parameter: curve.target.parameter, from, to, changes: changing, returns: changing && sameData(from, to) };
  });
  // Of a move that is keyed on both axes often only one goes anywhere.
  const told = changes.some((change) => change.changes) ? changes.filter((change) => change.changes) : changes;
  // What is left in told are the curves that change something, or all of them if none does, so
  // that such a step still gets a verb.
  const placed = told.filter(({ parameter }) => PLACES.test(parameter));
  const others = told.filter((change) => !placed.includes(change));
  const scales = others.some(({ parameter }) => parameter.startsWith('scale'));
  // A model that grows on the floor is lifted by as much as it grows downwards.
  const standsOn = type === 'model' && scales && placed.every(({ parameter }) => parameter === 'position.y');
  return [
    ...(placed.length === 0 || standsOn ? [] : [placeVerb(placed)]),
    ...others.map((change) => emphasisVerb(change) ?? changeVerb(change, type)),
  ];
}

/**
 * The order of the tests decides. Dragging a left edge changes frame.x and frame.width together
 * and is told as resizing, not moving. A bounce needs every placing curve to come back; if one
 * doesn't, the object moves.
 */
function placeVerb(placed: readonly Change[]): Verb {
  if (placed.some(({ parameter }) => SIZES.has(parameter))) return 'resizes';
  if (placed.every(({ returns }) => returns)) return 'bounces';
  return placed.every(({ parameter }) => parameter === 'position.z') ? 'movesInDepth' : 'moves';
}

/**
 * Undefined leaves the curve to changeVerb. Rotation is settled first and by its turns alone, so
 * one that goes to 90 degrees and back isn't an emphasis.
 */
function emphasisVerb({ parameter, from, to, returns }: Change): Verb | undefined {
  if (parameter.startsWith('rotation') && typeof from === 'number' && typeof to === 'number') {
    const turns = Math.abs(to - from) / 360;
    // From 0 to 720 makes 2 turns and spins; 540 makes 1.5 and doesn't. The lower bound keeps out
    // 0 turns, which would pass as a whole number, and the small tolerance allows for rounding in
    // the division.
    return turns > 0.5 && Math.abs(turns - Math.round(turns)) < 1e-6 ? 'spins' : undefined;
  }
  if (!returns) return undefined;
  return parameter === 'opacity' ? 'blinks' : parameter.startsWith('scale') ? 'pulses' : undefined;
}

/**
 * Whole parameter names are tried first, then the part before the first dot, so that scale.x and
 * scale.y meet in one test.
 */
function changeVerb({ parameter, from, to }: Change, type: SlideObject['type']): Verb {
  const [head] = parameter.split('.', 1);
  switch (parameter) {
    case 'visible':
      return to === false ? 'disappears' : 'appears';
    case 'blur':
      // A blur that was not set before counts as 0: from 8 to 0 comes into focus, from nothing to
      // 8 blurs.
      return Number(to) < Number(from ?? 0) ? 'comesIntoFocus' : 'blurs';
    case 'opacity':
      // The end is looked at before the beginning: anything that ends at 0 fades out, from 0 to 1
      // fades in, and from 0.5 to 0.8 merely fades.
      return to === 0 ? 'fadesOut' : from === 0 ? 'fadesIn' : 'fades';
    case 'enter.progress':
      return to === 0 ? 'leaves' : 'arrives';
    case 'exit.progress':
      return to === 0 ? 'arrives' : 'leaves';
    case 'wipe.progress':
      return to === 0 ? 'wipesOut' : 'wipesIn';
  }
  if (head === 'rotation') return 'rotates';
  if (head === 'scale') return 'scales';
  if (head === 'trim') return 'draws';
  if (head === 'geometry' || head === 'textPath') return 'morphs';
  if (parameter === 'pathOffset') return 'moves'; // along its path
  // Without a known value before, Number gives NaN and the comparison fails, so the curve is told
  // by the kind of its value instead.
  if (head === 'progress' && Number(from) < Number(to)) return 'grows';
  return COLORS.has(animationValueKind({ parameter }, type)) ? 'changesColor' : 'changes';
}

/**
 * These are kinds of value, not parameter names: animationValueKind finds the kind from the
 * parameter and the type of the object.
 */
const COLORS: ReadonlySet<string> = new Set(['color', 'paint', 'fill']);
