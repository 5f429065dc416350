/**
 * A slide whose layout or theme changes under it.
 *
 * The slide stores only what it adds to its layout, so that has to be said anew against another one. Words keep their
 * name: where the new layout has no text of that name, they remember the layout they were written for, show as they
 * looked there, and return to their place when it comes back. A picture or a table without a placeholder becomes an
 * object of the slide until then. Nothing that an author made is lost.
 *
 * Lines and 3D objects that lose what they hold on to are freed at the end of the operation, like after any other edit.
 */
import { isEmptyStep } from '@velmora/core/animation/checks/fit-to-objects';
import type { PresentationStep } from '@velmora/core/animation/records';
import { namedRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { chooseLayout, type Placeholder, placeholdersOf, placeholderTakes } from '@velmora/core/edits/landing/fills';
import { withOwnStyle } from '@velmora/core/edits/landing/landed-slides';
import { orderWithNewcomers } from '@velmora/core/edits/landing/newcomers';
import type { Rescaling } from '@velmora/core/edits/slide-size';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { withoutParent } from '@velmora/core/objects/hierarchy-repair';
import { holdsWords } from '@velmora/core/objects/object-words';
import { type ObjectType, takesSpaceParent } from '@velmora/core/objects/object-types';
import { groupOf } from '@velmora/core/objects/parents';
import type { ObjectEntry, ObjectRecord, OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { fileForm } from '@velmora/core/scene/inherit/file-form';
import { inheritedObjects, NO_SLIDE_INPUT } from '@velmora/core/scene/inherit/level-scene';
import { minimalOverride } from '@velmora/core/scene/inherit/override-upkeep';
import { withSeenWords } from '@velmora/core/scene/inherit/seen-words';
import { renameObjectReferences, renameSlideObjects } from '@velmora/core/scene/references';
import type { OverrideProperties, ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { filledPlaceholderKind, isPictureFile, isWordFillType } from '@velmora/core/scene/word-objects';
import { EMPTY_THEME_SCENE, type LayoutRecord, type ResolvedTheme } from '@velmora/core/themes/records';
import { besideLeftovers } from './places-beside-leftovers.ts';
import { withoutMadeRoom, withPlacesByHand } from './places-by-hand.ts';
import { withSharedPlace } from './shared-text-place.ts';

export interface LayoutChange {
  readonly presentation: PresentationRecord;
  /** The theme that the slide was made for, and the one that it gets: the same for another layout of it. */
  readonly before: ResolvedTheme;
  readonly after: ResolvedTheme;
  /** Absent: the layout of the same name, or else the one that suits the slide best. */
  readonly layout?: LayoutRecord;
  /** The slide gets another size, too. */
  readonly rescaling?: Rescaling | undefined;
}

export interface RelaidSlide {
  readonly record: SlideRecord;
  /** The new ids of objects whose own the new layout needs. */
  readonly moved: ReadonlyMap<string, string>;
}

/**
 * Nothing when the theme has no layout to show the slide with.
 *
 * @param settled brings all but the places of its texts to the new theme and size
 */
export function relaidSlide(
  given: SlideRecord,
  change: LayoutChange,
  settled = ({ record }: RelaidSlide): SlideRecord => record,
): RelaidSlide | undefined {
  const slide = withoutMadeRoom(given, change.before);
  const layout = change.layout ?? chooseLayout(slide, change.before, change.after);
  if (!layout) return undefined;
  const situation = situationOf(slide, change, layout);
  const { moved } = situation;
  const objects = new Map<string, ObjectEntry>();
  const text = new Map<string, string>();

  for (const [id, entry] of orphanedFills(situation)) objects.set(moved.get(id) ?? id, entry);
  const ids = new Set([...Object.keys(slide.objects), ...Object.keys(slide.text)]);
  for (const id of ids) {
    const entry = ownEntry(slide.objects, id);
    const words = ownEntry(slide.text, id);
    if (words !== undefined) text.set(moved.get(id) ?? id, words);
    if (objects.has(moved.get(id) ?? id)) continue;
    const next = entry?.type === 'own' ? ownAfter(id, entry, situation) : inheritedAfter(id, entry, situation);
    if (next) objects.set(moved.get(id) ?? id, next);
  }
  const rename = (id: string): string => moved.get(id) ?? id;
  const { order: _order, ...renamed } = renameSlideObjects({ ...slide, objects: {}, text: {} }, moved);
  // What only the old layout gave has no place among the objects any more.
  const hasGone = (id: string) =>
    situation.drawn.has(id) && !situation.inherited.has(id) && !objects.has(id) && !text.has(id);
  const record: SlideRecord = {
    ...renamed,
    ...(slide.order && { order: orderAfter(situation, (id) => (hasGone(rename(id)) ? undefined : rename(id))) }),
    layout: layout.key,
    objects: namedRecord(Array.from(objects, ([id, entry]) => [id, withRenamedReferences(entry, rename)])),
    text: namedRecord(text),
  };
  const { presentation, before, after } = change;
  const relaid = settled({ record: withoutLostAnimation(record, situation), moved });
  const isOtherTheme = before.master.themeKey !== after.master.themeKey;
  const isElsewhere = layout.key !== given.layout || isOtherTheme;
  const placed = isElsewhere ? withPlacesByHand(relaid, situation) : relaid;
  // Another state of the theme moves no text, unless it had made room for something before.
  if (before !== after && !isOtherTheme && slide === given) return { record: placed, moved };
  const shared = withSharedPlace(placed, presentation, after) ?? placed;
  return { record: besideLeftovers(shared, presentation, after), moved };
}

interface Situation extends LayoutChange {
  readonly slide: SlideRecord;
  readonly layout: LayoutRecord;
  readonly old: LayoutRecord | undefined;
  /** The slide as it was shown, and its objects by their ids. */
  readonly shown: ResolvedSlide;
  readonly drawn: ReadonlyMap<string, SlideObject>;
  readonly placeholdersBefore: ReadonlyMap<string, Placeholder>;
  readonly placeholders: ReadonlyMap<string, Placeholder>;
  /** What the new layout and its master give the slide. */
  readonly inherited: ReadonlyMap<string, SlideObject>;
  readonly moved: ReadonlyMap<string, string>;
}

function situationOf(slide: SlideRecord, change: LayoutChange, layout: LayoutRecord): Situation {
  const old = change.before.layouts.get(slide.layout);
  const byId = <Item extends { readonly id: string }>(items: readonly Item[]) =>
    new Map(items.map((item) => [item.id, item]));
  const shown = resolveSlide(change.presentation, slide, change.before).slide;
  const known = {
    ...change,
    slide,
    layout,
    old,
    shown,
    drawn: byId(shown.objects),
    placeholdersBefore: byId(placeholdersOf(old)),
    placeholders: byId(placeholdersOf(layout)),
    inherited: byId(objectsOfLayout(change.after, layout)),
  };
  return { ...known, moved: movedIds(known) };
}

function objectsOfLayout({ master }: ResolvedTheme, layout: LayoutRecord): readonly SlideObject[] {
  return inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout).objects;
}

function orderAfter(situation: Situation, idAfter: (id: string) => string | undefined): readonly string[] {
  const { slide, before, old, inherited } = situation;
  const known = new Set(old ? objectsOfLayout(before, old).map(({ id }) => id) : []);
  return wordsOverPictures(orderWithNewcomers(slide, { idAfter, given: inherited.keys(), known }), situation);
}

/** Words without a place in the new layout stand over its pictures, which can be as large as the slide. */
function wordsOverPictures(
  order: readonly string[],
  { slide, placeholders, placeholdersBefore, inherited }: Situation,
): readonly string[] {
  const highest = order.findLastIndex((id) => (placeholders.get(id)?.type ?? 'text') !== 'text');
  const isLeft = (id: string): boolean =>
    !inherited.has(id) &&
    ownEntry(slide.objects, id)?.type !== 'own' &&
    (placeholdersBefore.get(id)?.type ?? 'text') === 'text' &&
    holdsWords(ownEntry(slide.text, id));
  const below = order.slice(0, highest + 1);
  const words = below.filter(isLeft);
  if (words.length === 0) return order;
  return [...below.filter((id) => !isLeft(id)), ...words, ...order.slice(highest + 1)];
}

/** Own objects, old and new ones, make room for what the layout gives under their id. */
function movedIds(situation: Omit<Situation, 'moved'>): ReadonlyMap<string, string> {
  const { slide, inherited, drawn } = situation;
  const used = new Set([
    ...inherited.keys(),
    ...drawn.keys(),
    ...Object.keys(slide.objects),
    ...Object.keys(slide.text),
    ...(slide.unreadObjects ?? []),
  ]);
  const moved = new Map<string, string>();
  const own = Object.entries(slide.objects).flatMap(([id, entry]) =>
    entry.type === 'own' && !adoptingPlaceholder(id, entry, situation) ? [id] : [],
  );
  for (const id of [...own, ...orphanedIds(situation)]) {
    if (!inherited.has(id)) continue;
    const free = mintId(drawn.get(id)?.type, used);
    used.add(free);
    moved.set(id, free);
  }
  return moved;
}

function withRenamedReferences(entry: ObjectEntry, rename: (id: string) => string): ObjectEntry {
  const same = (link: string): string => link;
  if (entry.type === 'removal') return entry;
  if (entry.type === 'override') {
    return { type: 'override', properties: renameObjectReferences(entry.properties, rename, same) };
  }
  const object = renameObjectReferences(entry.object, rename, same);
  return { ...entry, object: { ...object, id: rename(object.id) } as ObjectRecord };
}

// Own objects

function ownAfter(id: string, entry: OwnObjectEntry, situation: Situation): ObjectEntry {
  const placeholder = adoptingPlaceholder(id, entry, situation);
  return placeholder
    ? adopted(id, entry, placeholder, situation)
    : { ...entry, object: freed(entry.object, situation) };
}

/** The placeholder that takes an object back which stood for one of that name. */
function adoptingPlaceholder(
  id: string,
  { object, placeholder }: OwnObjectEntry,
  { placeholders }: Pick<Situation, 'placeholders'>,
): Placeholder | undefined {
  const found = typeof placeholder === 'string' ? placeholders.get(id) : undefined;
  return found && found.type !== 'text' && placeholderTakes(found.type, object.type) ? found : undefined;
}

/** What its author changed about the object since it filled the placeholder goes on as changes of that. */
function adopted(id: string, entry: OwnObjectEntry, placeholder: Placeholder, situation: Situation): ObjectEntry {
  const { slide, before, after, layout } = situation;
  const { object, file, placeholder: from } = entry;
  const type = object.type;
  const filling = {
    ...(typeof file === 'string' && { file }),
    ...(isWordFillType(type) && type !== placeholder.type && { type }),
  };
  const home = before.layouts.get(String(from)) ?? layout;
  const filled = { id, file, type, words: ownEntry(slide.text, id) };
  // A placeholder that was taken out of its layout comes back as it was.
  const fitted = type === 'table' && placeholder.type === type ? fittedTable(id, home, situation) : undefined;
  const base = fitted ?? filledPlaceholder(before, home, filled) ?? filledPlaceholder(after, layout, filled);
  const own = fileForm(object as SlideObject);
  const changes: Record<string, unknown> = {};
  for (const key of new Set([...Object.keys(own), ...(base ? Object.keys(fileForm(base)) : [])])) {
    if (!NOT_CARRIED.has(key)) changes[key] = own[key] ?? null;
  }
  const properties = { ...filling, ...(base && minimalOverride(base, changes)) };
  return { type: 'override', properties };
}

/** The table as its placeholder showed it: smaller where it had no room, which nobody has changed about it. */
function fittedTable(id: string, home: LayoutRecord, { presentation, slide, before }: Situation) {
  if (!before.layouts.has(home.key)) return undefined;
  const objects = Object.fromEntries(Object.entries(slide.objects).filter(([each]) => each !== id));
  const shown = resolveSlide(presentation, { ...slide, layout: home.key, objects }, before).slide;
  return shown.objects.find((object) => object.id === id && object.type === 'table');
}

const NOT_CARRIED: ReadonlySet<string> = new Set([
  'id',
  'type',
  'file',
  'parent',
  'parent-inverse',
  'placeholder-layout',
]);

interface Filling {
  readonly id: string;
  readonly file: unknown;
  readonly type: ObjectType;
  /** A table takes its rows and columns from them. */
  readonly words: string | undefined;
}

function filledPlaceholder(
  { master }: ResolvedTheme,
  layout: LayoutRecord,
  { id, file, type, words }: Filling,
): SlideObject | undefined {
  const asked = placeholdersOf(layout).find((each) => each.id === id)?.type;
  const input = {
    ...NO_SLIDE_INPUT,
    text: new Map(words === undefined ? [] : [[id, words]]),
    files: new Map(typeof file === 'string' ? [[id, file]] : []),
    types: new Map(isWordFillType(type) && type !== asked ? [[id, { type }]] : []),
  };
  const { objects } = inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout, { input });
  return objects.find((object) => object.id === id);
}

/** The object without a group that the new layout doesn't have, where it is drawn. */
function freed(object: ObjectRecord, { slide, inherited, drawn }: Situation): ObjectRecord {
  const parent = takesSpaceParent(object.type) ? undefined : groupOf(object);
  if (parent === undefined || ownEntry(slide.objects, parent)?.type === 'own' || inherited.has(parent)) return object;
  return withoutParent(restPlacement([...drawn.values()]).record(object));
}

// Placeholders that go

function orphanedIds({ slide, placeholdersBefore, placeholders }: Omit<Situation, 'moved'>): readonly string[] {
  return Array.from(placeholdersBefore.values()).flatMap(({ id, type }) => {
    const entry = ownEntry(slide.objects, id);
    if (type === 'text' || entry?.type === 'own' || entry?.type === 'removal') return [];
    const next = placeholders.get(id);
    if (next && next.type !== 'text') return [];
    const changes = entry?.properties ?? {};
    const isFilled = isWordFillType(filledPlaceholderKind(type, changes))
      ? holdsWords(ownEntry(slide.text, id))
      : isPictureFile(changes.file);
    return isFilled ? [id] : [];
  });
}

/** Pictures and tables that lose their placeholder, as objects of the slide, from back to front. */
function orphanedFills(situation: Situation): readonly (readonly [id: string, entry: OwnObjectEntry])[] {
  const { slide, drawn, old, before, after } = situation;
  const orphans = new Set(orphanedIds(situation));
  return Array.from(drawn.values()).flatMap((object) => {
    if (!orphans.has(object.id)) return [];
    const { text: _text, file: _file, scope: _scope, fileMap: _map, posterScope: _poster, ...rest } = object;
    const { locked: _locked, ...record } = rest as ObjectRecord & { readonly locked?: boolean };
    const entry = ownEntry(slide.objects, object.id);
    const file = entry?.type === 'override' ? entry.properties.file : undefined;
    const styled = withOwnStyle(record as ObjectRecord, { source: before, destination: after });
    const own: OwnObjectEntry = {
      type: 'own',
      object: freed(styled, situation),
      ...(typeof file === 'string' && { file }),
      ...(old && { placeholder: old.key }),
    };
    return [[object.id, own]] as const;
  });
}

// Changes to inherited objects

function inheritedAfter(
  id: string,
  entry: Exclude<ObjectEntry, OwnObjectEntry> | undefined,
  situation: Situation,
): ObjectEntry | undefined {
  const { slide, placeholders, placeholdersBefore, inherited, old } = situation;
  if (entry?.type === 'removal') return inherited.has(id) ? entry : undefined;
  const { 'placeholder-layout': left, ...changes } = entry?.properties ?? {};
  const next = placeholders.get(id);
  const was = placeholdersBefore.get(id);
  const hasWords = holdsWords(ownEntry(slide.text, id));
  const isText = left !== undefined || was?.type === 'text' || (hasWords && !was);
  if (isText) {
    if (next?.type === 'text')
      return overrideOf(was || left !== undefined ? changes : returned(id, changes, situation));
    const from = left ?? (was?.type === 'text' ? old?.key : undefined);
    if (!hasWords && Object.keys(changes).length === 0) return undefined;
    return keptWords(id, changes, from, situation);
  }
  if (!inherited.has(id)) return undefined;
  if (!was || !next) return entry;
  const fill = filledPlaceholderKind(was.type, changes);
  const { type: _type, ...others } = changes;
  return overrideOf({ ...others, ...(isWordFillType(fill) && fill !== next.type && hasWords && { type: fill }) });
}

function overrideOf(properties: OverrideProperties): ObjectEntry | undefined {
  return Object.keys(properties).length > 0 ? { type: 'override', properties } : undefined;
}

/** Words look as in the layout that they were written for. Where that is gone too, they take its look along. */
function keptWords(
  id: string,
  changes: OverrideProperties,
  from: unknown,
  { slide, before, after, layout, drawn }: Situation,
): ObjectEntry | undefined {
  const shown = drawn.get(id);
  const isThere = typeof from === 'string' && placeholdersOf(after.layouts.get(from)).some((each) => each.id === id);
  if (from === undefined || isThere || !shown) {
    return overrideOf({ ...changes, ...(from !== undefined && { 'placeholder-layout': from }) });
  }
  const styled = withOwnStyle(shown, { source: before, destination: after });
  const look = fileForm(withSeenWords(styled, { slide, layout, master: after.master }) as SlideObject);
  const properties: PlainRecord = { 'auto-size': null, ...look };
  return overrideOf(Object.fromEntries(Object.entries(properties).filter(([key]) => !NOT_PINNED.has(key))));
}

const NOT_PINNED: ReadonlySet<string> = new Set([...NOT_CARRIED, 'locked']);

/** What words say that come back to their place: nothing of the look that they took along from there. */
function returned(id: string, changes: OverrideProperties, situation: Situation): OverrideProperties {
  const { slide, old, before, inherited } = situation;
  const home = inherited.get(id);
  if (home?.type !== 'text') return changes;
  const { color } = old ? withSeenWords(home, { slide, layout: old, master: before.master }) : home;
  const { color: _seen, ...others } = changes;
  return minimalOverride(home, color !== undefined && color === changes.color ? others : changes) ?? {};
}

// Animation

/** Without what animates objects that were there and are gone, and without the steps that this empties. */
function withoutLostAnimation(record: SlideRecord, { presentation, after, drawn, moved }: Situation): SlideRecord {
  if (!record.initial && !record.steps) return record;
  const { slide } = resolveSlide(presentation, record, after);
  const names = slide.objects.map(({ id }) => ownEntry(slide.provenance.objects, id)?.kept?.words ?? id);
  const shown = new Set(names);
  const isLost = (id: string): boolean => !shown.has(id) && (drawn.has(id) || [...moved.values()].includes(id));
  const initial = record.initial?.filter(({ target }) => !isLost(target.objectId));
  const steps = record.steps?.flatMap((step) => {
    const left = withoutObjects(step, isLost);
    return left !== step && isEmptyStep(left) ? [] : [left];
  });
  const { initial: _initial, steps: _steps, ...rest } = record;
  return {
    ...rest,
    ...(initial && initial.length > 0 && { initial }),
    ...(steps && steps.length > 0 && { steps }),
  };
}

function withoutObjects(step: PresentationStep, isLost: (id: string) => boolean): PresentationStep {
  const { curves, cues = [], effects = [], ...rest } = step;
  const left = {
    curves: curves.filter(({ target }) => !isLost(target.objectId)),
    cues: cues.filter(({ cue }) => !isLost(cue.object)),
    effects: effects.filter(({ objectId }) => !isLost(objectId)),
  };
  const isSame =
    left.curves.length === curves.length && left.cues.length === cues.length && left.effects.length === effects.length;
  if (isSame) return step;
  return {
    ...rest,
    curves: left.curves,
    ...(left.cues.length > 0 && { cues: left.cues }),
    ...(left.effects.length > 0 && { effects: left.effects }),
  };
}
