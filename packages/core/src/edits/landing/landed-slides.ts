/**
 * Slides that arrive from another presentation or theme. What stood in the placeholders of their old layout goes into
 * those of the new one, as far as there is room; everything else becomes an object of the slide's own and stays where it
 * was drawn. Nothing that an author made is lost.
 *
 * The slides are expected in the size of the destination: rescale them first.
 */
import {
  worldPlacement,
  placedSpace,
  withWorldPlacement,
  type HangingObject,
} from '../../animation/space/world-placement.ts';
import type { PresentationStep } from '../../animation/records.ts';
import { namedRecord, ownEntry, sameData } from '../../base/data/plain-data.ts';
import { mintId } from '../../base/text/stable-ids.ts';
import { restPlacement } from '../../objects/geometry/group-poses.ts';
import { withoutParent } from '../../objects/hierarchy-repair.ts';
import { presentationTextSchema, takesSpaceParent } from '../../objects/object-types.ts';
import { groupOf, hasSpaceParent } from '../../objects/parents.ts';
import type { LineObject, ObjectEntry, ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import type { PresentationRecord, SlideRecord } from '../../presentation/file/records.ts';
import { renameObjectReferences, renameSlideObjects, renameStepReferences } from '../../scene/references.ts';
import { inheritedObjects } from '../../scene/inherit/level-scene.ts';
import { withSeenWords } from '../../scene/inherit/seen-words.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import { isWordFillType } from '../../scene/word-objects.ts';
import { EMPTY_THEME_SCENE, type LayoutRecord, type ResolvedTheme } from '../../themes/records.ts';
import { selectedScheme } from '../../themes/schemes.ts';
import { sceneAtRest } from '../drawn-scene.ts';
import { freedLineEnds } from '../line-ends.ts';
import { CONTENT_KEYS } from './content-keys.ts';
import {
  closestLayout,
  earlierLayouts,
  layoutFrame,
  matchFills,
  placeholdersOf,
  slideFills,
  type LandingFill,
} from './fills.ts';
import { withFittedTables } from './fitted-tables.ts';
import { layoutCounterpart } from './layout-counterpart.ts';
import { layoutStructureSignature } from './layout-structure.ts';
import { settledSlide } from './settled-slide.ts';
import { orderWithNewcomers } from './newcomers.ts';
import { linkRewriter, type LinkRewriter } from './slide-links.ts';

export interface Landing {
  /** The presentation that the slides come from, with at least these slides. */
  readonly presentation: PresentationRecord;
  readonly source: ResolvedTheme;
  readonly destination: ResolvedTheme;
  /** The new id of each slide. */
  readonly slideIds: ReadonlyMap<string, string>;
  /** What links call slides that don't come along; absent, they call them as before. */
  readonly idOfOther?: (id: string) => string | undefined;
}

export interface LandedSlide {
  readonly slide: SlideRecord;
  /** The ids that objects had before, by their new ones; only those that changed. */
  readonly cameFrom: ReadonlyMap<string, string>;
}

/** Slides without a layout to land on stay behind: a theme without layouts can show none. */
export function landSlides(slides: readonly SlideRecord[], landing: Landing): readonly LandedSlide[] {
  const { source, destination, slideIds, idOfOther } = landing;
  const links = linkRewriter((id) => slideIds.get(id) ?? idOfOther?.(id));
  if (source.master.id === destination.master.id && slides.every((slide) => hasSameLayout(slide, landing))) {
    return slides.map((slide) => ({ slide: copiedSlide(slide, links, landing), cameFrom: new Map() }));
  }
  const plans = slides.flatMap((slide) => planLayoutChange(slide, landing) ?? []);
  const renames = renameClashingIds(plans);
  return plans.map((plan) => {
    const { slide, cameFrom } = layoutChangedSlide(plan, landing, renames, links);
    const before = { presentation: landing.presentation, objects: plan.drawn, cameFrom };
    return { slide: settledSlide(slide, before, destination), cameFrom };
  });
}

/** Of one theme there may be a newer state here, or there: its layouts then have other places for words. */
function hasSameLayout(slide: SlideRecord, landing: Landing): boolean {
  const { source, destination } = landing;
  const isSame = (key: string, there = key) => {
    const is = layoutStructureSignature(destination, there);
    return is !== undefined && is === layoutStructureSignature(source, key);
  };
  const there = counterpartOf(slide, landing);
  const earlier = earlierLayouts(slide).filter((key) => source.layouts.has(key));
  return there !== undefined && isSame(slide.layout, there.key) && earlier.every((key) => isSame(key));
}

/** The layout that the slide has already, which may go by another key there. */
function counterpartOf({ layout: key }: SlideRecord, { source, destination }: Landing): LayoutRecord | undefined {
  const layout = source.layouts.get(key);
  return layout ? layoutCounterpart(layout, destination.layouts) : destination.layouts.get(key);
}

/** Within one theme nothing changes but ids of slides, and keys of layouts. */
function copiedSlide(slide: SlideRecord, { relink, relinkWords }: LinkRewriter, landing: Landing): SlideRecord {
  const { source, slideIds } = landing;
  const same = (id: string) => id;
  const inherited = source.layouts.get(slide.layout)?.scene.objects;
  const schemaOf = (id: string) => {
    const change = ownEntry(slide.objects, id);
    const filling = change?.type === 'override' ? change.properties.type : undefined;
    if (isWordFillType(filling)) return presentationTextSchema(filling);
    const entry = [slide.objects, inherited]
      .map((entries) => ownEntry(entries, id))
      .find((each) => each?.type === 'own');
    return presentationTextSchema(entry?.type === 'own' ? entry.object.type : 'text');
  };
  const objects = Object.entries(slide.objects).map(([id, entry]): [string, ObjectEntry] => {
    if (entry.type === 'own') return [id, { ...entry, object: renameObjectReferences(entry.object, same, relink) }];
    if (entry.type === 'removal') return [id, entry];
    return [id, { ...entry, properties: renameObjectReferences(entry.properties, same, relink) }];
  });
  const text = Object.entries(slide.text).map(([id, words]) => [id, relinkWords(words, schemaOf(id))] as const);
  const { section: _, notes, ...rest } = slide;
  return {
    ...rest,
    id: slideIds.get(slide.id) ?? slide.id,
    layout: counterpartOf(slide, landing)?.key ?? slide.layout,
    objects: namedRecord(objects),
    text: namedRecord(text),
    ...(notes !== undefined && { notes: relinkWords(notes, 'rich-text') }),
  };
}

// The plan of one slide

export interface LayoutChangePlan {
  readonly slide: SlideRecord;
  readonly old: LayoutRecord | undefined;
  readonly layout: LayoutRecord;
  /** The layout has the place of the old one, so that the slide's changes to it still mean something. */
  readonly sameLayout: boolean;
  /** The objects of the slide as it was drawn. */
  readonly drawn: readonly SlideObject[];
  readonly fills: ReadonlyMap<string, LandingFill>;
  /** The placeholder that each fill goes to. */
  readonly assigned: ReadonlyMap<string, string>;
  /** The ids of objects that show words of an earlier layout, by the name of their text block. */
  readonly blocks: ReadonlyMap<string, string>;
  /** What the new layout and its master put on the slide. */
  readonly inherited: ReadonlyMap<string, ObjectRecord>;
}

function planLayoutChange(slide: SlideRecord, landing: Landing): LayoutChangePlan | undefined {
  const { presentation, source, destination } = landing;
  const counterpart = counterpartOf(slide, landing);
  const layout = counterpart ?? closestLayout(slide, source, destination);
  if (!layout) return undefined;
  const old = source.layouts.get(slide.layout);
  const sameLayout = counterpart !== undefined;
  const fills = slideFills(slide, old, source);
  // Words that an earlier layout left have an id of their own on the slide, and so has what speaks of them.
  const blocks = new Map(fills.flatMap(({ id, block = id }) => (block === id ? [] : [[block, id] as const])));
  return {
    slide: renameSlideObjects(slide, blocks),
    old,
    layout,
    sameLayout,
    drawn: resolveSlide(presentation, slide, source).slide.objects,
    fills: new Map(fills.map((fill) => [fill.id, fill])),
    assigned: matchFills(fills, layout, destination.master, sameLayout),
    blocks,
    inherited: inheritedBy(layout, destination),
  };
}

/** From back to front. */
function inheritedBy(layout: LayoutRecord, { master }: ResolvedTheme): ReadonlyMap<string, ObjectRecord> {
  const { objects } = inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout);
  return new Map(objects.map((object) => [object.id, object]));
}

/** The objects that are the slide's own after the change: its own before, and fills without a place. */
function ownAfter({ slide, drawn, fills, assigned }: LayoutChangePlan): readonly SlideObject[] {
  return drawn.filter(
    ({ id }) => ownEntry(slide.objects, id)?.type === 'own' || (fills.has(id) && !assigned.has(id)), //
  );
}

/**
 * New ids for own objects whose id the new layout needs. All slides share them: an object that goes on from slide to
 * slide under one id keeps doing so.
 */
function renameClashingIds(plans: readonly LayoutChangePlan[]): ReadonlyMap<string, string> {
  const used = new Set(plans.flatMap((plan) => [...plan.inherited.keys(), ...plan.drawn.map(({ id }) => id)]));
  const renames = new Map<string, string>();
  for (const plan of plans) {
    for (const { id, type } of ownAfter(plan)) {
      if (!plan.inherited.has(id) || renames.has(id)) continue;
      const renamed = mintId(type, used);
      used.add(renamed);
      renames.set(id, renamed);
    }
  }
  return renames;
}

// The slide

function layoutChangedSlide(
  plan: LayoutChangePlan,
  { source, destination, slideIds }: Landing,
  renames: ReadonlyMap<string, string>,
  links: LinkRewriter,
): LandedSlide {
  const { slide, old, layout, sameLayout, drawn, assigned, blocks, inherited } = plan;
  const own = ownAfter(plan);
  const ids = new Map<string, string>();
  for (const { id } of own) ids.set(id, renames.get(id) ?? id);
  for (const [fill, placeholder] of assigned) ids.set(fill, placeholder);
  for (const { id } of drawn)
    if (!ids.has(id) && inherited.has(id) && (sameLayout || isFixed(id, inherited))) ids.set(id, id);
  const rename = (id: string) => ids.get(id) ?? id;

  const situation: OwnSituation = { plan, ids, source, destination };
  const freed = freedOwnLines(own, situation);
  const objects = new Map<string, ObjectEntry>();
  for (const object of own) {
    const entry = ownEntryOf(object, situation);
    const landed = { ...entry.object, ...freed.get(object.id), id: rename(object.id) } as ObjectRecord;
    objects.set(rename(object.id), { ...entry, object: renameObjectReferences(landed, rename, links.relink) });
  }
  for (const [name, entry] of Object.entries(slide.objects)) {
    const id = blocks.get(name) ?? name;
    const kept = entry.type === 'own' ? undefined : inheritedEntry(id, entry, plan);
    if (kept?.type === 'override') {
      const properties = renameObjectReferences(kept.properties, rename, links.relink);
      objects.set(assigned.get(id) ?? id, { type: 'override', properties });
    } else if (kept) objects.set(id, kept);
  }

  const text = Object.entries(slide.text).flatMap(([block, words]) => {
    const id = blocks.get(block) ?? block;
    const landed = ids.get(id);
    if (landed === undefined) return [];
    const type = drawn.find((object) => object.id === id)?.type ?? 'text';
    return [[landed, links.relinkWords(words, presentationTextSchema(type))] as const];
  });
  const known = sameLayout && old ? inheritedBy(old, source) : new Map<string, unknown>();
  const idAfter = (id: string) => ids.get(id);
  const order = slide.order?.some((id) => ids.has(id))
    ? orderWithNewcomers(slide, { idAfter, given: inherited.keys(), known })
    : undefined;
  const initial = slide.initial
    ?.filter(({ target }) => ids.has(target.objectId))
    .map((value) => ({ ...value, target: { ...value.target, objectId: rename(value.target.objectId) } }));
  const { section: _section, scheme, order: _order, initial: _initial, steps, notes, ...rest } = slide;
  const keepsScheme = scheme !== undefined && selectedScheme(destination.master, scheme) !== undefined;
  const cameFrom = new Map(Array.from(ids).flatMap(([old, id]) => (old === id ? [] : [[id, old] as const])));
  return {
    slide: {
      ...rest,
      id: slideIds.get(slide.id) ?? slide.id,
      layout: layout.key,
      ...(keepsScheme && { scheme }),
      objects: withFittedTables(namedRecord(objects), { before: slide.objects, from: old, to: layout, cameFrom }),
      text: namedRecord(text),
      ...(order && { order }),
      ...(initial && initial.length > 0 && { initial }),
      ...(steps && { steps: steps.map((step) => renameStepReferences(stayingStep(step, ids), ids)) }),
      ...(notes !== undefined && { notes: links.relinkWords(notes, 'rich-text') }),
    },
    cameFrom,
  };
}

/** The camera and the World are the same in every theme. */
function isFixed(id: string, inherited: ReadonlyMap<string, ObjectRecord>): boolean {
  const type = inherited.get(id)?.type;
  return type === 'camera' || type === 'world';
}

function stayingStep(step: PresentationStep, ids: ReadonlyMap<string, string>): PresentationStep {
  const { curves, cues, effects, ...rest } = step;
  const [left, shown] = [
    cues?.filter(({ cue }) => ids.has(cue.object)),
    effects?.filter(({ objectId }) => ids.has(objectId)),
  ];
  return {
    ...rest,
    curves: curves.filter(({ target }) => ids.has(target.objectId)),
    ...(left && left.length > 0 && { cues: left }),
    ...(shown && shown.length > 0 && { effects: shown }),
  };
}

// Own objects

interface OwnSituation {
  readonly plan: LayoutChangePlan;
  /** The new ids of all that stays. */
  readonly ids: ReadonlyMap<string, string>;
  readonly source: ResolvedTheme;
  readonly destination: ResolvedTheme;
}

function ownEntryOf(object: SlideObject, situation: OwnSituation): OwnObjectEntry {
  const { plan } = situation;
  const entry = ownEntry(plan.slide.objects, object.id);
  if (entry?.type === 'own') {
    const { placeholder, ...rest } = entry;
    const isStill = placeholder !== undefined && plan.sameLayout && !plan.inherited.has(object.id);
    return { ...rest, ...(isStill && { placeholder }), object: freestanding(entry.object, situation) };
  }
  // A fill without a place: its look was that of its placeholder.
  const { text: _text, file, scope: _scope, fileMap: _map, posterScope: _poster, webVideo: _video, ...drawn } = object;
  const { locked: _locked, ...record } = drawn as ObjectRecord & { readonly locked?: boolean };
  const styled = withOwnStyle(record as ObjectRecord, situation);
  const seen = withSeenWords(styled, { slide: plan.slide, layout: plan.layout, master: situation.destination.master });
  const own = freestanding(seen, situation);
  return { type: 'own', object: own, ...(file !== undefined && { file }) };
}

/** The object without a group, model or light that doesn't come along, where it is drawn. */
function freestanding(object: ObjectRecord, { plan, ids, source }: OwnSituation): ObjectRecord {
  const parent = hasSpaceParent(object) ? object.parent : groupOf(object);
  if (parent === undefined || ids.has(parent)) return object;
  if (takesSpaceParent(object.type)) {
    const hanging = object as HangingObject;
    return withWorldPlacement(hanging, worldPlacement(placedSpace(plan.drawn, { size: source.master.size }), hanging));
  }
  return withoutParent(restPlacement(plan.drawn).record(object));
}

/** A text style that the new theme lacks is written out. */
export function withOwnStyle(
  object: ObjectRecord,
  { source, destination }: Pick<Landing, 'source' | 'destination'>,
): ObjectRecord {
  const name = 'textStyle' in object ? object.textStyle : undefined;
  if (name === undefined || ownEntry(destination.master.textStyles, name)) return object;
  const { textStyle: _, ...rest } = object as ObjectRecord & { readonly textStyle?: string };
  return { ...ownEntry(source.master.textStyles, name)?.properties, ...rest } as ObjectRecord;
}

function freedOwnLines(own: readonly SlideObject[], { plan, ids }: OwnSituation) {
  const lines = own.filter((object): object is SlideObject & LineObject => object.type === 'line');
  return lines.length > 0 ? freedLineEnds(lines, sceneAtRest(plan.drawn), { staying: ids }) : new Map<string, object>();
}

// Changes to inherited objects

function inheritedEntry(
  id: string,
  entry: Exclude<ObjectEntry, OwnObjectEntry>,
  { old, fills, assigned, inherited, sameLayout, layout }: LayoutChangePlan,
): ObjectEntry | undefined {
  const placeholder = assigned.get(id);
  if (entry.type === 'removal') return sameLayout && inherited.has(id) ? entry : undefined;
  if (placeholder === undefined) {
    const stays = isFixed(id, inherited) || (sameLayout && inherited.has(id) && !fills.has(id));
    return stays ? entry : undefined;
  }

  const isThere = sameLayout || sameData(old && layoutFrame(old, id), layoutFrame(layout, id));
  const goesAlong = (key: string): boolean => {
    if (key === 'type' || key === 'placeholder-layout') return false;
    return CONTENT_KEYS.has(key) || (placeholder === id && (isThere || !PLACE_KEYS.has(key)));
  };
  const content = Object.entries(entry.properties).filter(([key]) => goesAlong(key));
  const fill = fills.get(id)!.fill;
  const type = placeholdersOf(layout).find((each) => each.id === placeholder)!.type;
  const properties = { ...Object.fromEntries(content), ...(isWordFillType(fill) && fill !== type && { type: fill }) };
  return Object.keys(properties).length > 0 ? { type: 'override', properties } : undefined;
}

/** What was said about another place than the one that the new layout has. */
const PLACE_KEYS: ReadonlySet<string> = new Set(['frame', 'rotation', 'parent', 'parent-inverse', 'min-row-heights']);
