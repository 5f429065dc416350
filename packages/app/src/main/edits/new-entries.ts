/** Whatever an operation makes on a slide: objects with their words, and steps. New ones come last. */
import type { PresentationStep } from '@velmora/core/animation/records';
import { compareText } from '@velmora/core/base/data/lists';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { ObjectFile, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { WebVideo } from '@velmora/core/objects/records/property-values';
import { resolveStepDuration } from '@velmora/core/objects/motion-defaults';
import { renameStepReferences } from '@velmora/core/scene/references';
import type { ThemeMaster } from '@velmora/core/themes/records';
import { prepareWords } from '../../shared/document/block-words.ts';
import { TEXT_ORDER } from '../../shared/document/element-registry.ts';
import { ORDER, stepsOf } from '../../shared/document/layout.ts';
import { orderKeysBetween } from '../../shared/document/order-keys.ts';
import { SPELLING } from '../../shared/document/read-slide.ts';
import { objectSourceValues, stepValues } from '../../shared/document/stored-values.ts';
import { frontOrderKeys } from './object-order.ts';
import type { SlideEditContext } from './slide-edit-context.ts';

export interface NewObject {
  readonly object: ObjectRecord;
  readonly file?: ObjectFile | undefined;
  readonly webVideo?: WebVideo | undefined;
  /** Its words as Markdown. A shape can get some later, so it always has a text. */
  readonly text?: string | undefined;
  /** The Markdown as its author typed it. */
  readonly spelling?: unknown;
  readonly retained?: Readonly<Record<string, unknown>> | undefined;
}

/** Stages new objects in front of all others, in their order. */
export function addObjects(view: SlideEditContext, objects: readonly NewObject[]): void {
  const { staged, slideId } = view;
  const { keys, writes } = frontOrderKeys(view, objects.length);
  staged.stage(writes);
  let order = view.nextTextOrder();
  objects.forEach(({ object, file, webVideo, text, spelling, retained }, index) => {
    const entity = staged.createObject(slideId, object.id, {
      ...objectSourceValues(object, { file, webVideo }, retained),
      [ORDER]: keys[index]!,
    });
    const words = text ?? (object.type === 'shape' ? '' : undefined);
    if (words === undefined) return;
    staged.stage([
      [entity, TEXT_ORDER, order],
      [entity, SPELLING, spelling],
    ]);
    const schema = presentationTextSchema(object.type) === 'table' ? 'table' : 'rich-text';
    staged.stageWords(entity, prepareWords(words, schema));
    order = orderKeysBetween(1, order)[0]!;
  });
}

/** Stages new steps behind another one; null puts them first, and without a place they come last. */
export function addSteps(
  view: SlideEditContext,
  steps: readonly PresentationStep[],
  afterStepId?: string | null,
): readonly string[] {
  const { staged, slide } = view;
  const held = staged.steps(slide);
  const place = afterStepId === undefined ? held.length : held.findIndex(([id]) => id === afterStepId) + 1;
  const [before, after] = [held[place - 1]?.[2], held[place]?.[2]];
  const isSound = held.every(
    ([, , order], index) => order !== '' && (index === 0 || compareText(held[index - 1]![2], order) < 0),
  );
  let keys = isSound ? orderKeysBetween(steps.length, before, after) : [];
  if (!isSound) {
    const fresh = orderKeysBetween(held.length + steps.length);
    keys = fresh.splice(place, steps.length);
    staged.stage(held.map(([, step], index) => [step, ORDER, fresh[index]]));
  }
  const stored = new Map([...view.kept].filter(([id, name]) => id !== name));
  steps.forEach((step, index) => {
    const values = stepValues(stored.size > 0 ? renameStepReferences(step, stored) : step);
    staged.createEntity(stepsOf(slide)!, step.id, { ...values, [ORDER]: keys[index]! });
  });
  return steps.map(({ id }) => id);
}

/** The ids that a new step can't have. */
export function usedStepIds(view: SlideEditContext): ReadonlySet<string> {
  return new Set(view.staged.entries(stepsOf(view.slide)!).map(([id]) => id));
}

/** Sounds and videos that don't begin with their slide need a click that starts them. */
export function addPlaySteps(view: SlideEditContext, objects: readonly ObjectRecord[]): readonly string[] {
  if (view.context.theme.themeDocument) return [];
  return addSteps(view, playSteps(objects, view.context.theme.master, new Set(usedStepIds(view))));
}

/** @param used gets the ids of the steps */
export function playSteps(
  objects: readonly ObjectRecord[],
  { defaultAnimationDuration }: ThemeMaster,
  used: Set<string>,
): readonly PresentationStep[] {
  const minDuration = resolveStepDuration(defaultAnimationDuration);
  return objects.flatMap((object): PresentationStep[] => {
    const isPlayed = object.type === 'video' || object.type === 'audio' || object.type === 'web-video';
    if (!isPlayed || object.startOn === 'slide') return [];
    const id = mintId('step', used);
    used.add(id);
    const cue = { id: 'cue', time: 0, cue: { type: 'play', object: object.id } } as const;
    return [{ id, minDuration, curves: [], cues: [cue] }];
  });
}
