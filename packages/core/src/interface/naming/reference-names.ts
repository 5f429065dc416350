/**
 * Puts names in place of the ids in sentences about a presentation: a slide's number, an object's name, a step's place.
 * Ids are unique on their slide only. Where they could mean different things, they stay as they are.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import type { PresentationStep } from '../../animation/records.ts';
import type { AnyMessage } from '../../messages/any-message.ts';
import { type NameReference, quotedReference } from '../../messages/format-message.ts';
import { objectScaledNumbers } from '../../objects/catalogue/property-formats.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { animationParameterFromSource } from '../../presentation/file/slide-animation.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import type { FieldTexts } from '../../words/rich-text/text-blocks.ts';
import { text } from '../text/current-text.ts';
import { objectDisplayName } from './object-names.ts';
import { parameterLabel } from './parameter-labels.ts';

export interface NamedSlide {
  readonly id: string;
  readonly objects: readonly SlideObject[];
  readonly steps?: readonly PresentationStep[];
}

export interface MessageContext {
  readonly slides: readonly NamedSlide[];
  /** The shown numbers, by slide id. */
  readonly numbers: ReadonlyMap<string, number>;
  readonly fields?: (slide: NamedSlide) => FieldTexts;
}

/** Without a presentation only properties have names. */
export function referenceRenamer(context?: MessageContext): NameReference {
  return (kind, id, message) => {
    const name = kind === 'property' ? propertyReferenceName(context, message, id) : undefined;
    if (kind === 'property' || !context) return name ?? quotedReference(kind, id);
    if (kind === 'slide') return context.numbers.get(id)?.toString() ?? quotedReference(kind, id);
    const slides = slidesConcerned(context, message);
    const known = kind === 'step' ? stepReferenceName(slides, id) : objectReferenceName(slides, id, context);
    return known ?? quotedReference(kind, id);
  };
}

function objectReferenceName(
  slides: readonly NamedSlide[],
  id: string,
  { fields }: MessageContext,
): string | undefined {
  const names = slides.flatMap((slide) => {
    const object = slide.objects.find((each) => each.id === id);
    return object ? [objectDisplayName(object, fields?.(slide))] : [];
  });
  const name = onlyOne(names);
  return name === undefined ? undefined : text.messageName(name);
}

/** @param slides those that the message concerns */
function stepReferenceName(slides: readonly NamedSlide[], stepId: string): string | undefined {
  const names = slides.flatMap(({ steps = [], objects }) => {
    const step = steps.find(({ id }) => id === stepId);
    if (!step) return [];
    const place = playedSteps(steps, objects).indexOf(step);
    if (place >= 0) return [String(place + 1)];
    return [step.name === undefined ? undefined : text.messageName(step.name)];
  });
  return onlyOne(names);
}

/** The steps that an author can count: one that only moves hidden objects shows nothing. */
function playedSteps(steps: readonly PresentationStep[], objects: readonly SlideObject[]): PresentationStep[] {
  const hierarchy = new ObjectHierarchy(objects);
  return steps.filter(({ curves, cues = [] }) => {
    const moved = [...curves.map(({ target }) => target.objectId), ...cues.map(({ cue }) => cue.object)];
    return moved.length === 0 || moved.some((id) => hierarchy.isVisible(id));
  });
}

/** @param sourceKey as files spell the property */
function propertyReferenceName(
  context: MessageContext | undefined,
  message: AnyMessage,
  sourceKey: string,
): string | undefined {
  if (objectScaledNumbers().some((number) => number.items && number.sourceKey === sourceKey)) return undefined;
  const id = message.values?.id;
  const objects =
    context && typeof id === 'string'
      ? slidesConcerned(context, message).flatMap((slide) => slide.objects.filter((object) => object.id === id))
      : [];
  const type = onlyOne(objects.map((object) => object.type));
  try {
    return parameterLabel(animationParameterFromSource(sourceKey, []), type, type && objects[0]);
  } catch {
    return undefined; // the key is misspelt: the sentence shows how it stands in the file
  }
}

/** The slides that the message names, or else all of them. */
function slidesConcerned({ slides }: MessageContext, { values = {} }: AnyMessage): readonly NamedSlide[] {
  const named = new Set(slideIdsIn(values));
  const concerned = slides.filter(({ id }) => named.has(id));
  return concerned.length > 0 ? concerned : slides;
}

function slideIdsIn(values: PlainRecord): unknown[] {
  const inside = Object.values(values)
    .filter(isRecord)
    .flatMap(({ values: more }) => (isRecord(more) ? slideIdsIn(more) : []));
  return [values.slide, values.slideId, ...(Array.isArray(values.slides) ? values.slides : []), ...inside];
}

function onlyOne<Item>(items: readonly Item[]): Item | undefined {
  return new Set(items).size === 1 ? items[0] : undefined;
}
