/**
 * Paragraphs that come in one by one, each at its cue. An item of a list also waits for the items around it, since it
 * shows inside of them.
 */
import { Carried } from '../../base/caches/carried.ts';
import { sameData } from '../../base/data/plain-data.ts';
import type { WordedRecord } from '../checks/fit-to-objects.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { EnterMotion } from '../../objects/records/property-values.ts';
import { TEXT_MOTION_DEFAULTS } from '../../objects/motion-defaults.ts';
import type { ParagraphTravel } from '../../scene/node-types.ts';
import { motionTextParagraphs } from '../../words/rich-text/numbered-paragraphs.ts';
import type { InitialValue, ParagraphCue, PlayedStep, StepCue } from '../records.ts';
import { presentationStepLatestCueCrossings } from '../steps/cue-crossings.ts';
import { deliveryOnPath } from '../steps/step-reach.ts';
import type { PlayedMoment } from './played-slide.ts';

/** By paragraph, in the order of the text: the cued paragraphs that must have come before it shows. */
export type CuedWaits = ReadonlyMap<number, readonly number[]>;
/** By the id of the object. */
export type ParagraphWaits = ReadonlyMap<string, CuedWaits>;

/** The paragraph that a cue brings in, by its number. */
export function textCueParagraphNumber(cue: ParagraphCue, object: WordedRecord | undefined): number | undefined {
  return object?.text === undefined
    ? undefined
    : motionTextParagraphs(object.text).find(({ id }) => id === cue.paragraph)?.index;
}

export function cuedParagraphWaits({ text = '' }: Pick<WordedRecord, 'text'>, cued: ReadonlySet<number>): CuedWaits {
  const waits = new Map<number, readonly number[]>();
  for (const { index, parent } of motionTextParagraphs(text)) {
    const around = parent === undefined ? [] : (waits.get(parent) ?? []);
    const own = cued.has(index) ? [...around, index] : around;
    if (own.length > 0) waits.set(index, own);
  }
  return waits;
}

const NO_WAITS: ParagraphWaits = new Map();

/** Texts that run on a path are one line, and have no paragraphs to wait for. */
export function paragraphWaits(
  steps: readonly { readonly cues?: readonly StepCue[] }[],
  objects: readonly WordedRecord[],
  initial: readonly InitialValue[] = [],
): ParagraphWaits {
  const cues = steps.flatMap(({ cues: all = [] }) => all.flatMap(({ cue }) => (cue.type === 'paragraph' ? [cue] : [])));
  if (cues.length === 0) return NO_WAITS;
  const byId = new Map(objects.map((object) => [object.id, object]));
  const cued = new Map<string, Set<number>>();
  for (const cue of cues) {
    const object = byId.get(cue.object);
    const paragraph = textCueParagraphNumber(cue, object);
    if (!object || paragraph === undefined || deliveryOnPath(object as ObjectRecord, initial)) continue;
    cued.set(object.id, (cued.get(object.id) ?? new Set()).add(paragraph));
  }
  return new Map(Array.from(cued, ([id, paragraphs]) => [id, cuedParagraphWaits(byId.get(id)!, paragraphs)]));
}

// At a moment

/** The paragraphs of one text that are still on their way, and those that have been called. */
export interface CuedText {
  readonly reached: ReadonlySet<number>;
  readonly travels: readonly ParagraphTravel[];
}

/**
 * The texts with cued paragraphs at a time of a click. A paragraph that is called again, by a step that repeats, comes
 * in again.
 */
export function cuedTexts(
  steps: readonly PlayedStep[],
  waits: ParagraphWaits,
  objects: ReadonlyMap<string, WordedRecord>,
  { click, time, ahead }: Pick<PlayedMoment, 'click' | 'time' | 'ahead'>,
): ReadonlyMap<string, CuedText> {
  const texts = new Map<string, { reached: Set<number>; travels: ParagraphTravel[] }>();
  for (const id of waits.keys()) texts.set(id, { reached: new Set(), travels: [] });
  const reach = (cue: StepCue['cue']) => {
    const text = cue.type === 'paragraph' ? texts.get(cue.object) : undefined;
    const paragraph = text && textCueParagraphNumber(cue as ParagraphCue, objects.get(cue.object));
    if (paragraph !== undefined) text!.reached.add(paragraph);
    return paragraph;
  };
  for (const { cues = [] } of steps.slice(0, Math.max(0, click))) for (const { cue } of cues) reach(cue);

  const step = steps[click];
  for (const { cue, ids, time: at, pass } of step ? presentationStepLatestCueCrossings(step, -1, time) : []) {
    if (ids && ahead?.has(ids.stepId)) continue;
    const paragraph = reach(cue);
    const text = texts.get(cue.object);
    const enter = (objects.get(cue.object) as { readonly enter?: EnterMotion } | undefined)?.enter;
    if (paragraph === undefined || !text) continue;
    const others = text.travels.filter((travel) => travel.paragraph !== paragraph);
    const travel = enter?.delivery && paragraphTravel(paragraph, enter, time - (pass * step!.pass + at));
    text.travels = travel ? [...others, travel] : others;
  }
  return texts;
}

function paragraphTravel(paragraph: number, enter: EnterMotion, elapsed: number): ParagraphTravel | undefined {
  const { duration = TEXT_MOTION_DEFAULTS.duration, from, interpolation, fade } = enter;
  if (interpolation === 'hold' || elapsed >= duration - 1e-7) return undefined;
  return {
    paragraph,
    from,
    ...(interpolation !== undefined && { interpolation }),
    ...(fade !== undefined && { fade }),
    progress: elapsed / duration,
  };
}

/** What the scene reads of a text whose paragraphs are cued. */
interface CuedLook {
  readonly paragraphEnters?: readonly ParagraphTravel[];
  readonly paragraphsAhead?: readonly number[];
}

/** The text with the paragraphs that come in, and those that are still to come. */
export function withParagraphEntrances(
  object: ObjectRecord,
  waits: CuedWaits,
  { reached, travels }: CuedText,
): ObjectRecord {
  const shows = (paragraph: number) => waits.get(paragraph)!.every((cued) => reached.has(cued));
  const paragraphsAhead = [...waits.keys()].filter((paragraph) => !shows(paragraph));
  const entering = new Map<number, { travel: ParagraphTravel; nested: number[] }>();
  for (const [paragraph, cued] of travels.length > 0 ? waits : []) {
    if (!shows(paragraph)) continue;
    const latest = travels
      .filter((travel) => cued.includes(travel.paragraph))
      .reduce<ParagraphTravel | undefined>((a, b) => (a && a.progress < b.progress ? a : b), undefined);
    if (latest?.paragraph === paragraph) entering.set(paragraph, { travel: latest, nested: [] });
    else if (latest) entering.get(latest.paragraph)?.nested.push(paragraph);
  }
  const paragraphEnters = Array.from(entering.values(), ({ travel, nested }) =>
    nested.length > 0 ? { ...travel, nested } : travel,
  );
  const look: CuedLook = {
    ...(paragraphEnters.length > 0 && { paragraphEnters }),
    ...(paragraphsAhead.length > 0 && { paragraphsAhead }),
  };
  return paragraphEnters.length + paragraphsAhead.length === 0 ? object : withLook(object, look);
}

const looks = new Carried<ObjectRecord, { readonly look: CuedLook; readonly record: ObjectRecord }>();

function withLook(object: ObjectRecord, look: CuedLook): ObjectRecord {
  const last = looks.get(object);
  if (last && sameData(last.look, look)) return last.record;
  const record = { ...object, ...look };
  looks.set(object, { look, record });
  return record;
}
