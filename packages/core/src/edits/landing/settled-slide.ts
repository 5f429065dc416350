/**
 * What a slide says about objects of its layout can come to nothing in another theme: a model that a lamp hangs on stands
 * elsewhere, or a picture whose crop is animated has none. Then the slide gets what it needs to stay as it was.
 */
import type { AnimationTarget } from '../../animation/records.ts';
import {
  placedSpace,
  withWorldPlacement,
  type HangingObject,
  type PlacingContext,
} from '../../animation/space/world-placement.ts';
import { animatesPresentationParameter } from '../../animation/target-values.ts';
import { animationParameterToSource } from '../../animation/targets.ts';
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { RELATION_KEYS } from '../../objects/catalogue/key-families.ts';
import { hasSpaceParent } from '../../objects/parents.ts';
import type { ObjectEntry, ObjectRecord } from '../../objects/records/object-record.ts';
import type { PresentationRecord, SlideRecord } from '../../presentation/file/records.ts';
import { fileForm } from '../../scene/inherit/file-form.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import type { ResolvedTheme } from '../../themes/records.ts';
import { relationsKeepingSpaces, type SpaceRelation, strandedSpaceChildren } from '../space-parents.ts';

/**
 * The slide's state before the move, to compare with what the new theme shows.
 */
export interface SlideBefore {
  /**
   * Lends its context when the slide is resolved anew; its own slides are swapped for that one
   * slide.
   */
  readonly presentation: PresentationRecord;
  readonly objects: readonly SlideObject[];
  /** The ids that objects had before, by their new ones; only those that changed. */
  readonly cameFrom: ReadonlyMap<string, string>;
}

/**
 * Resolves the slide in the new theme and writes back what got lost, in two passes: first the
 * relations of hanging objects, then the records that animations need. Both collect into
 * `changes`, so an object can get both. The very same slide comes back when there is nothing to
 * change.
 */
export function settledSlide(slide: SlideRecord, before: SlideBefore, theme: ResolvedTheme): SlideRecord {
  const hung = Object.entries(slide.objects).flatMap(([id, entry]) => (hangs(entry) ? [id] : []));
  const targets = [
    ...(slide.initial ?? []).map(({ target }) => target),
    ...(slide.steps ?? []).flatMap(({ curves }) => curves.map(({ target }) => target)),
  ];
  // Without hanging objects or animation targets there is nothing to compare, which saves
  // resolving the slide.
  if (hung.length === 0 && targets.length === 0) return slide;

  const { presentation, objects, cameFrom } = before;
  const { slide: shown, isFallback } = resolveSlide({ ...presentation, slides: [slide] }, slide, theme);
  // A fallback doesn't show the slide's own objects in this theme, so nothing can be compared with
  // it.
  if (isFallback) return slide;
  // Only changed ids are in the map, so any other id stands for itself.
  const oldId = (id: string) => cameFrom.get(id) ?? id;
  const { size, unitScale } = theme.master;
  const context = { size, unitScale };
  const { placed } = placedSpace(objects, context);
  // The frames come from the old objects and so are looked up by old ids, while `hung` and the
  // resulting relations use the new ones.
  const relations = relationsKeepingSpaces(shown.objects, hung, (id) => placed.frame(oldId(id)), context);

  const changes = new Map<string, ObjectEntry>();
  const now = new Map(shown.objects.map((object) => [object.id, object]));
  for (const [id, relation] of relations) {
    // The assertions hold as long as each relation belongs to an id from `hung` that the resolved
    // slide also shows.
    changes.set(id, relatedEntry(ownEntry(slide.objects, id)!, now.get(id)!, relation));
  }
  const old = new Map(objects.map((object) => [object.id, object]));
  for (const target of targets) {
    const { objectId: id } = target;
    const [was, is] = [old.get(oldId(id)), now.get(id)];
    const object = was && is && withAnimatedProperty(was, is, target);
    if (!object) continue;
    // Later targets of this object start from the record just added, so a second curve on another
    // part of it finds that record in place.
    now.set(id, object);
    // An entry changed by the first pass goes first; taking the slide's own one here would drop
    // the relation just written.
    const entry = changes.get(id) ?? ownEntry(slide.objects, id);
    changes.set(id, entryWithProperty(entry, object, propertyOf(target)));
  }
  // Changes follow the slide's own entries, so that for an id in both the later one counts. An
  // object known only from the layout gets its first entry this way.
  return changes.size > 0 ? { ...slide, objects: namedRecord([...Object.entries(slide.objects), ...changes]) } : slide;
}

/** Leaves 3D objects where they were drawn when the model or light that they hang on is gone from the slide. */
export function withFreedSpaces(
  slide: SlideRecord,
  was: readonly SlideObject[],
  is: readonly SlideObject[],
  context: PlacingContext,
): SlideRecord {
  const stranded = strandedSpaceChildren(was, is, context);
  const freed = Object.entries(slide.objects).map(([id, entry]): [string, ObjectEntry] => {
    // Only entries that name a parent themselves are rewritten; a stranded object without such an
    // entry stays as it is.
    const relation = hangs(entry) ? stranded.get(id) : undefined;
    const shown = relation && is.find((object) => object.id === id);
    return [id, shown ? relatedEntry(entry, shown, relation) : entry];
  });
  return stranded.size > 0 ? { ...slide, objects: namedRecord(freed) } : slide;
}

/**
 * An override hangs only when it sets the parent to an id itself. One with a null parent, or none,
 * doesn't count, nor does a removal.
 */
function hangs(entry: ObjectEntry): boolean {
  if (entry.type === 'own') return hasSpaceParent(entry.object);
  return entry.type === 'override' && typeof entry.properties.parent === 'string';
}

// Places in space

const PLACE_KEYS = ['position', 'rotation', 'scale', 'width', 'height', 'point-of-interest'];

/**
 * Writes a relation into an entry. A null parent means that the object is set free and takes its
 * placement in the world; otherwise the relation's fields replace those of the object. An own
 * entry holds the whole object, an override only the keys concerned.
 */
function relatedEntry(entry: ObjectEntry, shown: SlideObject, relation: SpaceRelation): ObjectEntry {
  const related = (object: ObjectRecord) =>
    relation.parent === null
      ? withWorldPlacement(object as HangingObject, relation.placement)
      : ({ ...object, ...relation } as ObjectRecord);
  if (entry.type === 'own') return { ...entry, object: related(entry.object) };
  if (entry.type === 'removal') return entry;

  // Relation keys are dropped from the old properties either way. A freed object also gets new
  // place keys: of `parent`, `position` and `opacity`, only `opacity` is kept, and `position` is
  // written anew.
  const keys = new Set<string>(relation.parent === null ? PLACE_KEYS : RELATION_KEYS);
  const kept = Object.entries(entry.properties).filter(
    ([key]) => !keys.has(key) && !(RELATION_KEYS as readonly string[]).includes(key),
  );
  // Taken from the object as shown, so values it inherits from the layout are written out too.
  const written = Object.entries(fileForm(related(shown))).filter(([key]) => keys.has(key));
  return { type: 'override', properties: Object.fromEntries([...kept, ...written]) };
}

// Animated properties

function propertyOf({ parameter }: AnimationTarget): string {
  // The part before the first dot: `crop.x` gives `crop`, and a name without a dot stays whole.
  return parameter.split('.', 1)[0]!;
}

/** The object with the record that its animation moves a part of; nothing when it has what it needs, or can't have it. */
function withAnimatedProperty(was: SlideObject, is: SlideObject, target: AnimationTarget): SlideObject | undefined {
  const { parameter } = target;
  const property = propertyOf(target);
  if (animatesPresentationParameter(is, parameter) || !Object.hasOwn(was, property)) return undefined;
  const changed = { ...is, [property]: was[property as keyof SlideObject] };
  // Having the record isn't always enough, so the check runs again on the changed object, and a
  // copy that doesn't help is thrown away.
  return animatesPresentationParameter(changed, parameter) ? changed : undefined;
}

/**
 * An own entry takes the property under its record name, an override under its file key and in
 * file form. Without an override to extend, a new one starts with this key alone.
 */
function entryWithProperty(entry: ObjectEntry | undefined, object: SlideObject, property: string): ObjectEntry {
  if (entry?.type === 'own') {
    return { ...entry, object: { ...entry.object, [property]: object[property as keyof SlideObject] } };
  }
  const key = animationParameterToSource(property);
  const properties = entry?.type === 'override' ? entry.properties : {};
  return { type: 'override', properties: { ...properties, [key]: fileForm(object)[key] } };
}
