/**
 * Copied objects as they lie on the clipboard. They have lost their ids: what they say of one another names places in the
 * list. Any web page can write such a record, so what is read here is only a claim; the host decides which files are
 * read, and the paste reads each object like one from a stranger's file.
 */
import type { LineObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Constraint } from '@velmora/core/objects/records/property-values';
import { isPlainRecord, namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isPresentationFilePath } from '@velmora/core/base/names/member-paths';
import { idStem } from '@velmora/core/base/text/stable-ids';
import { sceneAtRest } from '@velmora/core/edits/drawn-scene';
import { reparentSelection } from '@velmora/core/edits/grouping';
import { poseKeepingObjects } from '@velmora/core/edits/kept-poses';
import { copiedLineEnds } from '@velmora/core/edits/line-ends';
import { type KnownSlides, readKnownSlides } from '@velmora/core/edits/landing/slides-elsewhere';
import type { PastedObjectInput } from '@velmora/core/edits/operations';
import { planReparenting } from '@velmora/core/edits/space-parents';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { DEFAULT_UNIT_SCALE } from '@velmora/core/objects/geometry/space-matrices';
import { isFixedObjectType, takesSpaceParent } from '@velmora/core/objects/object-types';
import { groupOf } from '@velmora/core/objects/parents';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize, ThemeMaster } from '@velmora/core/themes/records';
import { readStateRecord, stateRecord } from '@velmora/core/values/format-version';
import type { CopySource } from '../../../../shared/contracts/media.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { worldIntensity } from '../../plans/model-placement.ts';
import { type CarriedStyles, usedStyles } from './carried-styles.ts';
import type { ClipboardObject } from './clipboard-object.ts';
import { type ClipboardAnimation, copiedAnimation } from './copied-animation.ts';

/**
 * The record that copying writes and pasting reads. Beside the objects it carries what they need
 * elsewhere: where their files lie, their animation, styles and scale.
 */
export interface ObjectPayload extends CopySource, ClipboardAnimation {
  /**
   * The slide that was copied from. Pasting compares it, together with the folder, to tell whether
   * the originals are on the same slide.
   */
  readonly slideId: string;
  /**
   * The scale that the sizes of objects in space were written for. It must be finite and above
   * zero; readPayload refuses anything else.
   */
  readonly unitScale: number;
  /**
   * Never empty. Parents, targets and line ends name one another by their index here, so leaving
   * out or reordering an entry means renumbering all of these.
   */
  readonly objects: readonly ClipboardObject[];
  /** Files that an application made, as Base64 text by their paths: nobody may find them in their folder later. */
  readonly generated?: Readonly<Record<string, string>>;
  /**
   * Only the styles that the copied objects use, not the whole set of the theme.
   */
  readonly textStyles?: CarriedStyles;
  /** With copied lights: how much light came from all around. */
  readonly worldIntensity?: number;
  /** The slides to which links lead. */
  readonly linked?: KnownSlides;
}

/**
 * payloadText writes this name and readPayload asks for the same one, so that other kinds of
 * records aren't taken for objects.
 */
const PAYLOAD_TYPE = 'objects';

export interface CopiedFrom {
  readonly source: CopySource;
  readonly size: SlideSize;
  readonly unitScale?: number | undefined;
  readonly themeRoot?: string | undefined;
  readonly textStyles?: ThemeMaster['textStyles'];
}

/** Nothing when none of the objects can be copied. */
export function copiedObjects(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  { source, size, unitScale = DEFAULT_UNIT_SCALE, themeRoot, textStyles }: CopiedFrom,
): ObjectPayload | undefined {
  // A selected group brings its members along. Types that are fixed to their slide are taken out
  // after that, so they can't slip in as members either.
  const copied = slideHierarchy(slide)
    .expand(objectIds)
    .filter(({ type }) => !isFixedObjectType(type));
  if (copied.length === 0) return undefined;
  // Every reference is translated with this map. If g, a and b are copied in this order, they
  // become 0, 1 and 2, and a parent g is written as parentIndex 0.
  const places = new Map(copied.map(({ id }, index) => [id, index]));
  // This works on the whole slide, because leaving a group and finding the place of a line end
  // both need objects that aren't copied.
  const free = freedObjects(slide.objects, places, size);
  const records = new Map(free.map((object) => [object.id, object]));
  const objects = copied.map(({ id, text, file, fileMap, webVideo, scope, posterScope }): ClipboardObject => {
    // Relies on freedObjects returning a record for each copied object.
    const record = records.get(id)!;
    // The order matters: the line ends must overwrite the start and end of the record. Text and
    // files are put back here because recordOf has taken them off.
    return {
      ...withPlaces(record, places),
      ...(record.type === 'line' && placedEnds(record, places, free)),
      idPrefix: idStem(id),
      ...(text !== undefined && { text }),
      ...(file !== undefined && { file }),
      ...(fileMap && { schemeFiles: fileMap }),
      ...(webVideo && { url: webVideo.url, ...(webVideo.poster !== undefined && { poster: webVideo.poster }) }),
      ...(scope === 'theme' && themeRoot !== undefined && { fileRoot: themeRoot }),
      ...(posterScope === 'theme' && themeRoot !== undefined && { posterRoot: themeRoot }),
    };
  });
  const styles = usedStyles(objects, textStyles);
  // Light from all around belongs to the slide, not to an object, so it goes along only with a
  // copied light. Zero is left out of the payload.
  const around = copied.some(({ type }) => type === 'light') ? worldIntensity(slide.objects) : 0;
  return {
    ...source,
    slideId: slide.id,
    unitScale,
    objects,
    ...copiedAnimation(slide, places),
    ...(Object.keys(styles).length > 0 && { textStyles: styles }),
    ...(around > 0 && { worldIntensity: around }),
  };
}

type Places = ReadonlyMap<string, number>;

/** The slide with the copied objects taken out of what isn't copied. They stay where they are drawn. */
function freedObjects(objects: readonly SlideObject[], copied: Places, size: SlideSize): readonly ObjectRecord[] {
  // Looking at what a locked group holds doesn't change it.
  const records = objects.map((object) => (copied.has(object.id) ? recordOf(object) : withoutLock(recordOf(object))));
  // True only for an existing parent that stays behind. An object without a parent has nothing to
  // be taken out of.
  const isLeft = (id: string | undefined): boolean => id !== undefined && !copied.has(id);
  const leaving = records.filter((object) => copied.has(object.id));
  const members = leaving.filter((object) => isLeft(groupOf(object))).map(({ id }) => id);
  const hanging = leaving.filter((object) => takesSpaceParent(object.type) && isLeft(parentOf(object)));
  let free: readonly ObjectRecord[] = records;
  if (members.length > 0) {
    // Regrouping works on records without locks. The members move to the top level, and comparing
    // the records before and after lets their poses make up for the group they have lost.
    const unlocked = records.map(withoutLock);
    const { objects: regrouped } = reparentSelection(unlocked, members, { parent: null });
    free = poseKeepingObjects(unlocked, regrouped, { movedIds: members });
  }
  if (hanging.length === 0) return free;
  // Planned from the records as they were, since the placement of an object that hangs on another
  // depends on the parent it is about to lose.
  const relations = planReparenting(records, { ids: hanging.map(({ id }) => id), parent: null }, { size });
  return free.map((object) => {
    const relation = relations.get(object.id);
    // Objects without a relation, or with one that still has a parent, pass unchanged. Only those
    // that were really freed lose their three parent fields and take the planned placement.
    if (relation?.parent !== null) return object;
    const { parent: _, parentNode: _node, parentInverse: _inverse, ...rest } = object as PlainRecord & ObjectRecord;
    return { ...rest, ...relation.placement } as unknown as ObjectRecord;
  });
}

/** Without what stands beside the record. */
function recordOf(object: SlideObject): ObjectRecord {
  const {
    text: _,
    file: _file,
    scope: _scope,
    fileMap: _map,
    posterScope: _poster,
    webVideo: _web,
    ...record
  } = object;
  return record as ObjectRecord;
}

/**
 * Returns the same object if it has no lock and a copy otherwise; the record of the slide is never
 * changed.
 */
function withoutLock(object: ObjectRecord): ObjectRecord {
  if (!('locked' in object)) return object;
  const { locked: _, ...rest } = object;
  return rest as ObjectRecord;
}

const parentOf = (object: ObjectRecord): string | undefined => ('parent' in object ? object.parent : undefined);

function withPlaces(object: ObjectRecord, places: Places): PastedObjectInput {
  const {
    id: _,
    parent,
    constraints,
    ...record
  } = object as ObjectRecord & {
    readonly parent?: string;
    readonly constraints?: readonly Constraint[];
  };
  // A parent that wasn't copied simply disappears, for its id would mean nothing, or something
  // else, where the objects are pasted.
  const parentIndex = parent === undefined ? undefined : places.get(parent);
  return {
    ...(record as PlainRecord & { readonly type: string }),
    ...(parentIndex !== undefined && { parentIndex }),
    ...(constraints && { constraints: constraints.map((each) => aimedByPlace(each, places)) }),
  };
}

function aimedByPlace(constraint: Constraint, places: Places): unknown {
  // A constraint is aimed by index only if its target was copied too. Otherwise it is kept as it
  // stands, with the id of its target.
  const targetIndex = 'target' in constraint ? places.get(constraint.target) : undefined;
  if (targetIndex === undefined) return constraint;
  const { target: _, ...rest } = constraint as Constraint & { readonly target: string };
  return { ...rest, targetIndex };
}

/** An end that comes without its object is a place; one that comes with it also remembers where they met. */
function placedEnds(
  line: LineObject,
  places: Places,
  objects: readonly ObjectRecord[],
): Record<'start' | 'end', unknown> {
  const scene = sceneAtRest(objects);
  // Mapping each copied id to itself keeps a line attached to objects that come along. Without
  // such a map, as for the second result below, the ends are worked out as if the line were copied
  // alone.
  const together = new Map([...places.keys()].map((id) => [id, id]));
  const ends = copiedLineEnds(line, scene, { offset: { x: 0, y: 0 }, copiedIds: together });
  const alone = copiedLineEnds(line, scene, { offset: { x: 0, y: 0 } });
  const placed = (name: 'start' | 'end'): unknown => {
    const end = ends[name];
    if (!isAttachedLineEnd(end)) return end;
    // For a line from the copied object at index 2 to one that stays behind, the start becomes
    // objectIndex 2 with its side and the point where they met, while the end is returned as it
    // is.
    return { objectIndex: places.get(end.object), side: end.side, at: alone[name] };
  };
  return { start: placed('start'), end: placed('end') };
}

// On the clipboard

export function payloadText(payload: ObjectPayload): string {
  const { folder, presentation, root, slideId, unitScale, objects, ...more } = payload;
  return JSON.stringify(
    stateRecord(PAYLOAD_TYPE, { folder, presentation, root, slideId, unitScale, objects, ...more }),
  );
}

/** Nothing for what is no such record, or one that a newer version wrote. */
export function readPayload(text: string): ObjectPayload | undefined {
  let value: unknown;
  try {
    // The clipboard may hold any text, so text that can't be parsed is an ordinary case and not an
    // error.
    value = JSON.parse(text);
  } catch {
    return undefined;
  }
  const reading = readStateRecord(value, PAYLOAD_TYPE);
  if (reading.standing !== 'readable') return undefined;
  const {
    folder,
    presentation,
    root,
    slideId,
    unitScale,
    objects,
    generated,
    initial,
    steps,
    textStyles,
    worldIntensity: around,
    linked,
  } = reading.fields;
  const isNamed = [folder, presentation, root, slideId].every((each) => typeof each === 'string');
  const isScaled = Number.isFinite(unitScale) && (unitScale as number) > 0;
  // Only the outer shape is checked here: a list with at least one entry, each a plain record with
  // a type in words. The properties of each type are left to the paste.
  const areObjects =
    Array.isArray(objects) &&
    objects.length > 0 &&
    objects.every((object) => isPlainRecord(object) && typeof object.type === 'string');
  if (!isNamed || !isScaled || !areObjects) return undefined;
  // The required fields decide whether there is a payload at all. An optional one of the wrong
  // kind is dropped by itself, so a damaged animation doesn't keep the objects from being pasted.
  return {
    ...({ folder, presentation, root, slideId, unitScale, objects } as unknown as ObjectPayload),
    ...(Array.isArray(initial) && { initial }),
    ...(Array.isArray(steps) && { steps }),
    ...(isPlainRecord(generated) && { generated: readGenerated(generated) }),
    ...(isPlainRecord(textStyles) && { textStyles: textStyles as CarriedStyles }),
    ...(typeof around === 'number' && around > 0 && { worldIntensity: around }),
    ...(linked !== undefined && { linked: readKnownSlides(linked) }),
  };
}

/**
 * An entry must have text as its value and a valid path below generated/. Others are dropped one
 * by one, so a record can't name a file elsewhere through this field.
 */
function readGenerated(files: PlainRecord): Readonly<Record<string, string>> {
  return namedRecord(
    Object.entries(files).filter(
      (entry): entry is [string, string] =>
        typeof entry[1] === 'string' && isPresentationFilePath(entry[0]) && entry[0].startsWith('generated/'),
    ),
  );
}
