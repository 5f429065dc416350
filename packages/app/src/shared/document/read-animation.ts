/** The animation of a slide in the shared document: what it is, and what of it concerns some objects. */
import type { PresentationStep } from '@velmora/core/animation/records';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { Issue } from '@velmora/core/issues/issue';
import { readIssues } from '@velmora/core/issues/issue-list';
import { readInitialValues, readSteps } from '@velmora/core/presentation/file/slide-animation';
import { type EntityMap, stepsOf } from './layout.ts';
import { orderedEntities } from './navigation.ts';
import { readProperties } from './properties.ts';
import { parseSlideKey } from './slide-keys.ts';
import { orderReading, type StoredReader } from './stored-reader.ts';
import {
  readStoredInitialValues,
  readStoredStep,
  type StoredInitialValue,
  newerInitialSource,
  newerStepSource,
} from './stored-values.ts';

export interface StoredAnimation {
  readonly initial: readonly StoredInitialValue[];
  readonly keptInitial: readonly StoredInitialValue[];
  readonly steps: readonly PresentationStep[];
  /** What somebody with a newer version wrote, by the slide's file key: with all that stands beside it. */
  readonly unreadable: PlainRecord;
}

/** The slide's animation without that of deleted objects. */
export function readSlideAnimation(
  slide: EntityMap,
  stored: PlainRecord,
  reader: StoredReader,
  deleted: ReadonlySet<string>,
): StoredAnimation {
  // Both parts of the reader may be absent: without `values` a step is read with `readProperties`,
  // and without `reading` nothing is collected as unreadable.
  const { values = readProperties, reading } = reader;
  const registry = stepsOf(slide);
  const listed = registry ? orderedEntities(registry, orderReading(reader)) : [];
  const isDeleted = (objectId: string) => deleted.has(objectId);
  // A step that can't be read gives nothing and drops out of the list, so one bad step doesn't
  // cost the others.
  const steps = listed.flatMap(([id, step]) => readStoredStep(id, values(step), isDeleted, reading) ?? []);
  // The ids come from the listed steps, not from the ones that could be read. A step whose content
  // is refused still counts as present, and the initial values that wait for it stay hidden behind
  // it.
  const live = new Set(listed.map(([id]) => id));
  const initial = readStoredInitialValues(stored, reading).filter(({ target }) => !deleted.has(target.objectId));
  // An initial value with `removedWith` is kept aside once none of the steps it names is listed.
  // With `['one', 'two']` and only `two` left it is still shown; when `two` goes as well, it moves
  // to `keptInitial`. Without `removedWith` it is always shown.
  const isKept = ({ removedWith }: { readonly removedWith?: readonly string[] | undefined }): boolean =>
    removedWith !== undefined && !removedWith.some((id) => live.has(id));
  const isLeftOut = (objectId: string, removedWith?: readonly string[]) =>
    isDeleted(objectId) || isKept({ removedWith });
  return {
    initial: initial.filter((value) => !isKept(value)),
    keptInitial: initial.filter(isKept),
    steps,
    unreadable: reading
      ? unreadablePart({
          initial: newerInitialSource(stored, isLeftOut, reading),
          steps: listed.flatMap(([id, step]) => newerStepSource(id, values(step), isDeleted, reading) ?? []),
        })
      : {},
  };
}

/**
 * Reads each source again without the tolerance for a newer format, and keeps it only if that
 * raises an issue. What the plain readers accept is already whole in the record and needs no
 * second copy.
 */
function unreadablePart({ initial, steps }: { readonly initial: PlainRecord; readonly steps: unknown }): PlainRecord {
  const isRefused = (read: (issues: Issue[]) => unknown): boolean => {
    const issues = readIssues();
    read(issues);
    return issues.length > 0;
  };
  return {
    ...(isRefused((issues) => readInitialValues(initial, [], issues)) && { initial }),
    ...(isRefused((issues) => readSteps(steps, [], issues)) && { steps }),
  };
}

/** What of a slide's animation concerns some objects: keys of the slide, keys of steps, and steps left with nothing. */
export interface ObjectAnimationKeys {
  readonly initial: readonly string[];
  /**
   * The step goes along with the key because event keys repeat between steps: two steps can both
   * hold `event:note-1`.
   */
  readonly events: readonly (readonly [step: EntityMap, key: string])[];
  readonly steps: readonly string[];
}

export function animationKeysOfObjects(
  slide: EntityMap,
  objectIds: ReadonlySet<string>,
  reader: StoredReader = {},
): ObjectAnimationKeys {
  const { values = readProperties } = reader;
  const initial = Object.keys(values(slide)).filter((key) => {
    const name = parseSlideKey(key);
    return name?.kind === 'initial' && objectIds.has(name.objectId);
  });
  const events: [EntityMap, string][] = [];
  const steps: string[] = [];
  const registry = stepsOf(slide);
  for (const [id, step] of registry ? orderedEntities(registry, orderReading(reader)) : []) {
    const animated = Object.entries(values(step)).filter(([key]) => parseSlideKey(key) !== undefined);
    const gone = animated.filter(([key, value]) => concernsObject(key, value, objectIds));
    events.push(...gone.map(([key]): [EntityMap, string] => [step, key]));
    // Only entries whose key parses as a slide key are counted, so a step's other values don't
    // keep it from being listed. A step that had no such entries to begin with is not reported,
    // because nothing of it goes.
    if (gone.length > 0 && gone.length === animated.length) steps.push(id);
  }
  return { initial, events, steps };
}

/**
 * Keys of other kinds name their object themselves. An event's key doesn't, so its value decides:
 * the cue's object if there is a cue, otherwise the target up to its first dot, so `note.opacity`
 * concerns `note`.
 */
function concernsObject(key: string, value: unknown, objectIds: ReadonlySet<string>): boolean {
  const name = parseSlideKey(key);
  if (name && name.kind !== 'event') return objectIds.has(name.objectId);
  if (!isPlainRecord(value)) return false;
  const object = isPlainRecord(value.cue) ? value.cue.object : String(value.target ?? '').split('.', 1)[0];
  return typeof object === 'string' && objectIds.has(object);
}
