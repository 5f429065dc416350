/**
 * One slide that may have changed on both sides. Each property, text, object and step is taken from the side that
 * changed it; words that both changed are merged. What can't be had from both is taken from the favoured side.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { ObjectType } from '@velmora/core/objects/object-types';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { EntityMap } from '../../shared/document/layout.ts';
import { placeOfProperty } from '../../shared/document/key-kinds.ts';
import { parseSlideKey } from '../../shared/document/slide-keys.ts';
import { readTableMarkdown } from '../../shared/document/tables/table-words.ts';
import { mergeOrder } from './merge-order.ts';
import { mergeTable } from './merge-tables.ts';
import { mergeLists } from './merge-track-lists.ts';
import { mergeKeys, mergeWords, type Side, type Typing, type Versions } from './merge-words.ts';
import { animatedObject, type ById, sameSlideState, type SlideState } from './slide-state.ts';

export interface MergedSlide {
  readonly state: SlideState;
  /** Both sides changed the same thing to something else. */
  readonly overlaps: boolean;
}

/** @param slide as the document has it */
export function mergeSlide(
  sides: Versions<SlideState>,
  favoured: Side,
  typing?: Typing,
  slide?: EntityMap,
): MergedSlide {
  if (sameSlideState(sides.base, sides.file)) return { state: sides.live, overlaps: false };
  const lists = mergeLists(sides, favoured, slide);
  const { state, overlaps } = mergeWithoutLists(lists.others, favoured, typing);
  return { state: lists.join(state), overlaps: overlaps || lists.overlaps };
}

function mergeWithoutLists(sides: Versions<SlideState>, favoured: Side, typing?: Typing): MergedSlide {
  const { base, live, file } = sides;
  if (sameSlideState(base, file) || sameSlideState(live, file)) return { state: live, overlaps: false };
  if (sameSlideState(base, live)) return { state: file, overlaps: false };

  const merge = new SlideMerge(favoured, typing);
  const objects = merge.entities(partsOf(sides, 'objects'), (versions) => merge.object(versions));
  keepHolders(objects, sides, typing ? undefined : favoured);
  if (holdsCircle(objects)) {
    merge.overlaps = true;
    for (const [id, { parent }] of sides[favoured].objects) {
      if (objects.has(id)) objects.set(id, withParent(objects.get(id)!, parent));
    }
  }
  const known = [...base.objects.keys(), ...live.objects.keys()];
  // A side that has no such object of its own may speak of an inherited one.
  const named = [live, file].map((side) => ({ own: side.objects, ids: namedIn(side) }));
  const isNamed = (id: string) => named.some(({ own, ids }) => !own.has(id) && ids.has(id));
  const gone = new Set(known.filter((id) => !objects.has(id) && !isNamed(id)));
  const withoutGone = (values: PlainRecord) => withoutAnimation(values, gone);
  const steps = merge.entities(partsOf(sides, 'steps'), (versions) => merge.values(versions));
  const text = merge.entities(textsOf(sides), (versions, id) => {
    const type = objects.get(id)?.type as ObjectType | undefined;
    // What fills a place of the layout is told by its words alone.
    const isTable = type
      ? presentationTextSchema(type) === 'table'
      : Object.values(versions).some((words) => readTableMarkdown(words) !== undefined);
    return merge.words(versions, isTable);
  });
  for (const id of gone) text.delete(id);
  for (const id of objects.keys()) {
    const holder = holderOf(id, sides);
    if (holder?.text.has(id)) text.set(id, holder.text.get(id)!);
  }
  const painted = mergeOrder(partsOf(sides, 'painted')).filter((id) => !gone.has(id));
  const state: SlideState = {
    values: withoutGone(merge.values(partsOf(sides, 'values'))),
    objects,
    painted: [...new Set([...painted, ...objects.keys()])],
    text: inOrder(text, mergeOrder(idsOf(partsOf(sides, 'text')))),
    notes: merge.words(partsOf(sides, 'notes'), false),
    steps: inOrder(
      new Map(Array.from(steps, ([id, values]) => [id, withoutGone(values)])),
      mergeOrder(idsOf(partsOf(sides, 'steps'))),
    ),
  };
  return { state, overlaps: merge.overlaps };
}

/** The side that still has the object, when the other one deleted it. */
function holderOf(id: string, { base, live, file }: Versions<SlideState>): SlideState | undefined {
  if (!base.objects.has(id) || live.objects.has(id) === file.objects.has(id)) return undefined;
  return live.objects.has(id) ? live : file;
}

/**
 * Deleted objects stay when the favoured side wrote new words into them, or either one put something new into a group.
 *
 * @param favoured either one, when absent
 */
function keepHolders(objects: Map<string, PlainRecord>, sides: Versions<SlideState>, favoured?: Side): void {
  for (const id of sides.base.objects.keys()) {
    const holder = holderOf(id, sides);
    if (holder && (!favoured || holder === sides[favoured]) && holder.text.get(id) !== sides.base.text.get(id))
      objects.set(id, holder.objects.get(id)!);
  }
  for (const { parent } of objects.values()) {
    for (let id = parent; typeof id === 'string' && !objects.has(id);) {
      const group = holderOf(id, sides)?.objects.get(id);
      if (!group) break;
      objects.set(id, group);
      id = group.parent;
    }
  }
}

/** Each side may have put one of two groups into the other. */
function holdsCircle(objects: ById<PlainRecord>): boolean {
  const isSound = new Set<unknown>();
  for (const start of objects.keys()) {
    const way = new Set<unknown>();
    for (let id: unknown = start; typeof id === 'string' && !isSound.has(id); id = objects.get(id)?.parent) {
      if (way.has(id)) return true;
      way.add(id);
    }
    for (const id of way) isSound.add(id);
  }
  return false;
}

function withParent({ parent: _parent, ...values }: PlainRecord, parent: unknown): PlainRecord {
  return parent === undefined ? values : { ...values, parent };
}

function partsOf<Part extends keyof SlideState>(sides: Versions<SlideState>, part: Part): Versions<SlideState[Part]> {
  return { base: sides.base[part], live: sides.live[part], file: sides.file[part] };
}

/** Words that both sides were the first to write into a text are merged like others. */
function textsOf(sides: Versions<SlideState>): Versions<ById<string>> {
  const { base, live, file } = partsOf(sides, 'text');
  const begun = Array.from(live.keys()).filter((id) => !base.has(id) && file.has(id));
  return { base: new Map([...base, ...begun.map((id) => [id, ''] as const)]), live, file };
}

function idsOf({ base, live, file }: Versions<ById<unknown>>): Versions<readonly string[]> {
  return { base: [...base.keys()], live: [...live.keys()], file: [...file.keys()] };
}

function namedIn({ values, text, painted }: SlideState): ReadonlySet<string> {
  const changed = Object.keys(values).flatMap((key) => {
    const name = parseSlideKey(key);
    return name !== undefined && 'objectId' in name ? [name.objectId] : [];
  });
  return new Set([...changed, ...text.keys(), ...painted]);
}

function withoutAnimation(values: PlainRecord, gone: ReadonlySet<unknown>): PlainRecord {
  const entries = Object.entries(values);
  const left = entries.filter(([key, value]) => !gone.has(animatedObject(key, value)));
  return left.length === entries.length ? values : namedRecord(left);
}

function inOrder<Value>(parts: ById<Value>, ids: readonly string[]): Map<string, Value> {
  const ordered = new Map<string, Value>();
  for (const id of [...ids, ...parts.keys()]) if (parts.has(id)) ordered.set(id, parts.get(id)!);
  return ordered;
}

/** Merges single things by one rule, and notes when both sides changed one. */
export class SlideMerge {
  readonly #favoured: Side;
  readonly #typing: Typing | undefined;
  overlaps = false;

  constructor(favoured: Side, typing?: Typing) {
    this.#favoured = favoured;
    this.#typing = typing;
  }

  value<Value>({ base, live, file }: Versions<Value>): Value {
    if (sameData(base, file) || sameData(live, file)) return live;
    if (sameData(base, live)) return file;
    this.overlaps = true;
    return this.#favoured === 'live' ? live : file;
  }

  /** Properties by their file keys. Of records with parts that go together in any mixture, each part. */
  values({ base, live, file }: Versions<PlainRecord>): PlainRecord {
    const keys = new Set([...Object.keys(live), ...Object.keys(file)]);
    return namedRecord(
      Array.from(keys).flatMap((key) => {
        const versions = { base: ownEntry(base, key), live: ownEntry(live, key), file: ownEntry(file, key) };
        const value = this.#property(key, versions);
        return value === undefined ? [] : [[key, value] as const];
      }),
    );
  }

  #property(key: string, versions: Versions<unknown>): unknown {
    const isParted = placeOfProperty(key).unit.kind === 'parts';
    if (!isParted || !areRecords(versions)) return this.value(versions);
    const merged = mergeKeys(versions, this.#favoured);
    if (!sameData(merged, mergeKeys(versions, this.#favoured === 'live' ? 'file' : 'live'))) this.overlaps = true;
    return merged;
  }

  /** An object that became another kind of thing is taken whole. */
  object(versions: Versions<PlainRecord>): PlainRecord {
    const { base, live, file } = versions;
    return base.type === live.type && base.type === file.type ? this.values(versions) : this.value(versions);
  }

  words(versions: Versions<string>, isTable: boolean): string {
    const { base, live, file } = versions;
    if (base === file || live === file || base === live) return this.value(versions);
    const mergedFor = (side: Side) => (isTable ? mergeTable : mergeWords)(versions, side, this.#typing);
    const merged = mergedFor(this.#favoured);
    if (merged === undefined) return this.value(versions);
    if (merged !== mergedFor(this.#favoured === 'live' ? 'file' : 'live')) this.overlaps = true;
    return merged;
  }

  /**
   * Things by their ids. The favoured side decides about one that a side deleted and the other one changed; but a colleague
   * may not have seen the change, and it stays.
   */
  entities<Value>(
    { base, live, file }: Versions<ById<Value>>,
    merge: (versions: Versions<Value>, id: string) => Value,
  ): Map<string, Value> {
    const merged = new Map<string, Value>();
    for (const id of new Set([...live.keys(), ...file.keys()])) {
      const [before, ours, theirs] = [base.get(id), live.get(id), file.get(id)];
      if (before !== undefined && ours !== undefined && theirs !== undefined) {
        merged.set(id, merge({ base: before, live: ours, file: theirs }, id));
        continue;
      }
      const left = ours ?? theirs;
      const isUnseen = this.#typing && this.#favoured === 'file' && !sameData(before, left);
      const value = isUnseen ? left : this.value({ base: before, live: ours, file: theirs });
      if (value !== undefined) merged.set(id, value);
    }
    return merged;
  }
}

function areRecords(versions: Versions<unknown>): versions is Versions<PlainRecord> {
  return Object.values(versions).every((value) => typeof value === 'object' && value !== null && !Array.isArray(value));
}
