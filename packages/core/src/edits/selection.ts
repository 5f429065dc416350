/** What is selected in a window: slides, one of them active, and objects on that one. */
import { isRecord } from '../base/data/plain-data.ts';
import type { ObjectEntries } from '../presentation/file/records.ts';
import { assertExactKeys } from '../values/record-keys.ts';

export interface CompositeSelection {
  readonly activeSlideId: string | null;
  readonly selectedSlideIds: readonly string[];
  /** Objects of the active slide, in the order in which they were selected. */
  readonly objectIds: readonly string[];
  /** The one that others are aligned to. */
  readonly primaryObjectId: string | null;
}

export const EMPTY_SELECTION: CompositeSelection = {
  activeSlideId: null,
  selectedSlideIds: [],
  objectIds: [],
  primaryObjectId: null,
};

/** The slides of a presentation as far as a selection needs them. */
export interface SelectableSlides {
  readonly slides: readonly {
    readonly id: string;
    readonly objects: ObjectEntries;
    /** The ids of all that the slide shows; without them its own entries count. */
    readonly objectIds?: ReadonlySet<string>;
  }[];
}

const KEYS = ['activeSlideId', 'selectedSlideIds', 'objectIds', 'primaryObjectId'] as const;

export function readSelection(value: unknown): CompositeSelection {
  if (!isRecord(value)) throw new TypeError('Composite presentation selection must be an object');
  assertExactKeys(value, KEYS, ['selection']);
  for (const key of ['activeSlideId', 'primaryObjectId']) {
    if (value[key] !== null && typeof value[key] !== 'string') {
      throw new TypeError(`selection.${key} must be a string or null`);
    }
  }
  for (const key of ['selectedSlideIds', 'objectIds']) {
    const ids = value[key];
    if (!Array.isArray(ids) || !ids.every((id) => typeof id === 'string')) {
      throw new TypeError(`selection.${key} must be an array of strings`);
    }
  }
  return value as unknown as CompositeSelection;
}

/**
 * The selection as far as its slides and objects are still there. When the active slide is gone and `previous` tells
 * where it stood, the slide that has taken its place is selected.
 */
export function normalizeCompositeSelection(
  { slides }: SelectableSlides,
  selection: unknown,
  previous?: SelectableSlides,
): CompositeSelection {
  const { activeSlideId, selectedSlideIds, objectIds, primaryObjectId } = readSelection(selection);
  const selected = new Set(selectedSlideIds);
  const chosen = slides.filter(({ id }) => id === activeSlideId || selected.has(id));
  const slide = chosen.find(({ id }) => id === activeSlideId) ?? chosen[0];
  if (!slide) {
    const place = previous?.slides.findIndex(({ id }) => id === activeSlideId) ?? -1;
    return place < 0 ? EMPTY_SELECTION : onlySlide(slideInPlace(previous!, place, new Set(slides.map(({ id }) => id))));
  }
  const shown = (id: string): boolean => slide.objectIds?.has(id) ?? Object.hasOwn(slide.objects, id);
  const objects = slide.id === activeSlideId ? [...new Set(objectIds)].filter(shown) : [];
  return {
    activeSlideId: slide.id,
    selectedSlideIds: chosen.map(({ id }) => id),
    objectIds: objects,
    primaryObjectId: objects.find((id) => id === primaryObjectId) ?? objects.at(-1) ?? null,
  };
}

export function onlySlide(id: string | null): CompositeSelection {
  return id === null ? EMPTY_SELECTION : { ...EMPTY_SELECTION, activeSlideId: id, selectedSlideIds: [id] };
}

/** The nearest slide behind the place that is still there, else the nearest before it. */
function slideInPlace(previous: SelectableSlides, place: number, present: ReadonlySet<string>): string | null {
  const behind = previous.slides.slice(place).find(({ id }) => present.has(id));
  const before = previous.slides.slice(0, place).findLast(({ id }) => present.has(id));
  return (behind ?? before)?.id ?? [...present][0] ?? null;
}

// After an operation

/** What was made is selected. */
export function selectionOfSlides(ids: readonly string[]): CompositeSelection {
  const active = ids[0];
  return active === undefined ? EMPTY_SELECTION : { ...EMPTY_SELECTION, activeSlideId: active, selectedSlideIds: ids };
}

export function selectionOfObjects(slideId: string, objectIds: readonly string[]): CompositeSelection {
  return { ...onlySlide(slideId), objectIds, primaryObjectId: objectIds.at(-1) ?? null };
}

/**
 * After slides were deleted: the slide that now stands where the first of them stood, else the last one. A selection
 * whose active slide is still there keeps it.
 */
export function selectionAfterDeletion(
  selection: CompositeSelection,
  deleted: ReadonlySet<string>,
  remaining: readonly string[],
  firstPlace: number,
): CompositeSelection {
  if (selection.activeSlideId === null || deleted.has(selection.activeSlideId)) {
    return onlySlide(remaining[firstPlace] ?? remaining.at(-1) ?? null);
  }
  const kept = selection.selectedSlideIds.filter((id) => !deleted.has(id));
  return kept.length === selection.selectedSlideIds.length ? selection : { ...selection, selectedSlideIds: kept };
}
