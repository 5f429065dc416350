/** Puts copied objects on the slide, with their files and their animation, a little apart from what they were copied from. */
import { ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import {
  batchOperation,
  type OperationOf,
  type OperationRecord,
  type PastedObjectInput,
} from '@velmora/core/edits/operations';
import { convertPastedObjects } from '@velmora/core/edits/pasted-objects';
import { frameCorners } from '@velmora/core/geometry/plane';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { resolveCanvasObjects } from '@velmora/core/objects/geometry/canvas-objects';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { DEFAULT_UNIT_SCALE } from '@velmora/core/objects/geometry/space-matrices';
import type { VertexBox } from '@velmora/core/media/models/posed-vertices';
import type { ObjectOf, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import type { ImportedFile } from '../../../../shared/contracts/media.ts';
import { COPY_OFFSET, SPACE_COPY_OFFSET } from '../../../session/duplicate-offsets.ts';
import { objectBounds } from '../../../../shared/plans/object-bounds.ts';
import { carriedWorldLight, modelStaging } from '../../plans/model-placement.ts';
import { isAwaited, isWriting } from '../../state/arrivals.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { mediaAddress } from '../../state/media-address.ts';
import { modelBox } from '../../state/model-files.ts';
import { selectObjects } from '../../state/selection.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { takeBackImports } from '../media-files.ts';
import { withLinksHere } from './carried-links.ts';
import { withFilesHere } from './carried-objects.ts';
import { withOwnStyles } from './carried-styles.ts';
import type { ClipboardObject } from './clipboard-object.ts';
import type { ObjectPayload } from './object-payload.ts';
import { editTarget, type PasteTarget } from './paste-target.ts';
import { atUnitScale } from './unit-scale.ts';

/** @returns whether the objects were pasted. Their author has been told of what wasn't. */
export async function pasteObjects(payload: ObjectPayload, target: PasteTarget): Promise<boolean> {
  const { sessionId, slideId, at } = target;
  const { snapshot } = runtimeNow();
  // Another session may have been opened since the paste was asked for. Leaving here comes before
  // any file is brought over, so there is nothing to take back.
  if (snapshot?.sessionId !== sessionId) return false;
  const { folder, root, presentation } = snapshot.document;
  const isOnTheme = isThemeShown(runtimeNow());
  // Shared with withFilesHere, which is handed this list; what stands in it is taken back below if
  // the paste fails.
  const imported: ImportedFile[] = [];
  const carried = await withFilesHere(payload, { sessionId, folder, presentation: root, root, imported }, isOnTheme);
  const isForeign = payload.folder !== folder;
  // The folder is compared as well, because a slide of another presentation may have the same id.
  const isFromHere = !isForeign && payload.slideId === slideId;
  // Measured before the edit, since the callback below can't wait for a file. Undefined means that
  // no lights or floor are wanted; null means a model whose size is unknown. On the slide it was
  // copied from, a model is already staged as its author wants.
  const box = carried && !isFromHere ? await firstModelBox(carried.objects) : undefined;
  // Asked before the edit is awaited, because the answer may be different afterwards.
  const goesOnWithIt = isAwaited(target);
  let filled: string | undefined;
  const result =
    carried &&
    (await editTarget(target, (slide, size) => {
      // Read inside the callback, so that scale and styles are those at the time of the edit and
      // not those from before the files were fetched.
      const { textStyles, unitScale = DEFAULT_UNIT_SCALE } = runtimeNow().snapshot?.master?.document ?? {};
      const { initial: _initial, steps: _steps, ...still } = carried;
      // A theme takes the objects without their animation. Scaling comes first, and the links and
      // styles are then settled on the scaled objects.
      const scaled: ObjectPayload = atUnitScale(isOnTheme ? still : carried, unitScale);
      const { linked: from } = payload;
      // Links need translating only between presentations. Within the same folder the slides they
      // name are the same ones.
      const linked = isForeign && from ? withLinksHere(scaled.objects, from, presentation) : scaled.objects;
      const objects = withOwnStyles(linked, carried.textStyles ?? {}, textStyles);
      // An empty place is filled only if no point was asked for: a paste at a point must land
      // there. When a place is filled, nothing new is added to the slide.
      const fill = at || isOnTheme ? null : fillOperation({ ...scaled, objects }, slide);
      filled = fill?.objectId;
      if (fill) return fill.operation;
      const paste = pasteOperation({ ...scaled, objects }, slide, size, { at, isFromHere, isOnTheme });
      const staging = [
        ...(isOnTheme ? [] : carriedWorldLight(slide.id, slide.objects, payload.worldIntensity)),
        ...(box === undefined ? [] : stagingOf(paste, slide, size, { box, unitScale })),
      ];
      // What was pasted comes last: its author goes on with that.
      return staging.length > 0 ? { type: 'batch', operations: [...staging, paste] } : paste;
    }));
  const isPasted = result?.status === 'applied';
  // Files that came over for a paste that failed would be left behind unused. On a theme they are
  // taken back in either case.
  if (!isPasted || isOnTheme) await takeBackImports(imported, sessionId);
  // Filling a place adds no object, so the place itself is selected. This is left out if the paste
  // was no longer awaited or someone has begun to write, as it would take the selection away from
  // them.
  if (isPasted && filled !== undefined && goesOnWithIt && !isWriting()) await selectObjects([filled]);
  return isPasted;
}

/** The room of the model that lights and a floor are made for, if the slide has none. Nothing without a model. */
async function firstModelBox(objects: ObjectPayload['objects']): Promise<VertexBox | null | undefined> {
  const model = objects.find(({ type }) => type === 'model');
  if (!model) return undefined;
  const address = mediaAddress({ file: model.file as string, scope: 'presentation' }, runtimeNow());
  return address === null ? null : modelBox(address).catch(() => null); // the slide says what is wrong with the file
}

function stagingOf(
  { slideId, objects, spaceOffset = { x: 0, y: 0, z: 0 } }: OperationOf<'pasteObjects'>,
  slide: ResolvedSlide,
  size: SlideSize,
  { box, unitScale }: { readonly box: VertexBox | null; readonly unitScale: number },
): readonly OperationRecord[] {
  // There is a model whenever this is called: firstModelBox returns undefined without one, and
  // then no staging is planned.
  const model = objects.find(({ type }) => type === 'model')!;
  const { position, scale = { y: 1 } } = model as unknown as Pick<ObjectOf<'model'>, 'position' | 'scale'>;
  // Turns lengths in the file of the model into lengths on the slide. With a scale of 50 and a
  // unit scale of 100 this is 0.5, so a box from -40 to 160 has its foot 20 below the position and
  // is 100 tall.
  const units = scale.y / unitScale;
  const foot = {
    x: Math.round(position.x + spaceOffset.x),
    y: Math.round(position.y + spaceOffset.y + (box?.min.y ?? 0) * units),
    z: 0,
  };
  const tall = box ? (box.max.y - box.min.y) * units : 0;
  // The pasted objects are counted with those of the slide, so that lights that come along in the
  // same paste are seen too.
  return modelStaging(slideId, [...slide.objects, ...(objects as unknown as SlideObject[])], size, { foot, tall });
}

/** What differs in its words alone from an empty place of the layout has come out of such a one, and goes into it. */
function fillOperation(
  { objects, initial = [], steps = [] }: Pick<ObjectPayload, 'objects' | 'initial' | 'steps'>,
  slide: ResolvedSlide,
): { readonly objectId: string; readonly operation: OperationRecord } | null {
  const [object, ...more] = objects;
  // Only a single object with words and without animation can fill a place, since filling sets
  // words and has nowhere to put the rest.
  if (!object || !hasWords(object) || more.length + initial.length + steps.length > 0) return null;
  // The first empty place that looks the same is taken. Position and style count, so an object
  // that was moved or restyled before it was copied is pasted as a new one.
  const place = slide.objects.find((each) => isEmptyPlace(each, slide) && sameData(lookOf(each), lookOf(object)));
  if (!place) return null;
  const on = { slideId: slide.id, objectId: place.id };
  const { type, text: value } = object;
  const words = { type: 'setText', ...on, value, ...(type !== 'text' && { fill: type }) } as const;
  // A table takes over only the measures that it has and that differ: with equal column widths and
  // a font size of 18 in place of 14, only the font size changes. Texts and charts give no
  // changes.
  const changes = FITTED.flatMap((property) => {
    const [before, after] = [place, object].map((each: object) => (each as PlainRecord)[property]);
    return type !== 'table' || after === undefined || sameData(before, after) ? [] : [{ property, value: after }];
  });
  const fitted = { type: 'updateObjectProperties', ...on, changes } as const;
  return { objectId: place.id, operation: changes.length > 0 ? batchOperation([words, fitted]) : words };
}

const hasWords = (
  object: ClipboardObject,
): object is ClipboardObject & { readonly type: 'text' | 'table' | 'chart'; readonly text: string } =>
  ['text', 'table', 'chart'].includes(object.type) && typeof object.text === 'string';

/** What tables have for the words that they hold. */
const FITTED = ['columnWidths', 'fontSize', 'inset'] as const;

/**
 * Ids, words and scope differ even between a place and its own copy, so they are left out. Of a
 * table's frame only the corner counts: one that grew from 200 to 260 in height still matches its
 * place.
 */
function lookOf(object: object): unknown {
  const { id: _id, idPrefix: _prefix, text: _text, scope: _scope, ...look } = object as PlainRecord;
  if (look.type !== 'table') return look;
  const { columnWidths: _columns, fontSize: _size, inset: _inset, frame, ...others } = look;
  const { x, y } = frame as Frame;
  return { ...others, x, y };
}

interface Landing {
  /**
   * Where the upper left corner of the pasted objects is to be. Without it they keep their place,
   * or move aside in steps.
   */
  readonly at?: Point | undefined;
  /** The objects were copied from this slide. */
  readonly isFromHere: boolean;
  readonly isOnTheme?: boolean;
}

/**
 * Only plans the paste; the caller sends the operation.
 */
export function pasteOperation(
  { objects, initial, steps }: Pick<ObjectPayload, 'objects' | 'initial' | 'steps'>,
  slide: ResolvedSlide,
  size: SlideSize,
  landing: Landing,
): OperationOf<'pasteObjects'> {
  const { offset, isCentered } = pasteOffset(objects, slide, size, landing);
  // Flat objects count y downwards and those in space upwards, hence the changed sign. The "|| 0"
  // turns the -0 that comes from an offset of 0 into a plain 0.
  return {
    type: 'pasteObjects',
    slideId: slide.id,
    objects: objects as readonly PastedObjectInput[],
    offset,
    // What stands in space stays on its floor, and comes nearer. Where it goes along with flat objects, up is up for both.
    spaceOffset:
      isCentered || landing.at
        ? { x: offset.x, y: -offset.y || 0, z: 0 }
        : { x: offset.x, y: 0, z: offset.x && SPACE_COPY_OFFSET.z },
    ...(initial && initial.length > 0 && { initial }),
    ...(steps && steps.length > 0 && { steps }),
  };
}

function pasteOffset(
  objects: ObjectPayload['objects'],
  slide: ResolvedSlide,
  size: SlideSize,
  { at, isFromHere, isOnTheme: theme = false }: Landing,
): { readonly offset: Point; readonly isCentered: boolean } {
  // The objects have no ids yet, so they are converted for measuring only, and of the result just
  // the boxes are used.
  const boxes = boundsOf(
    convertPastedObjects(objects, ['clipboard'], new Set(), { theme }).map(({ object }) => object),
  );
  // No boxes means nothing flat to measure, as with a model alone. The first object with a
  // position then stands for all of them.
  if (boxes.length === 0) {
    const { position } = (objects.find((each) => 'position' in each) ?? {}) as Partial<ObjectOf<'model'>>;
    if (at && position) {
      // The position counts from the bottom. On a slide 1080 high, 300 up is 780 from the top; for
      // a point at 500 the offset is -280. pasteOperation turns that into 280 upwards, to 580,
      // which is 500 from the top.
      const offset = { x: Math.round(at.x - position.x), y: Math.round(at.y - (size.height - position.y)) };
      return { offset, isCentered: false };
    }
    return { offset: isFromHere ? COPY_OFFSET : { x: 0, y: 0 }, isCentered: false };
  }
  const box = polygonBounds(boxes.flatMap(frameCorners));
  if (at) return { offset: { x: Math.round(at.x - box.x), y: Math.round(at.y - box.y) }, isCentered: false };

  // On the slide it came from, a copy starts one step aside, as step 0 would cover the original.
  // Elsewhere it may keep its exact place. Empty places don't count as taken.
  const step = freeStep(
    boxes,
    boundsOf(slide.objects.filter((object) => !isEmptyPlace(object, slide))),
    isFromHere ? 1 : 0,
  );
  // Centres the objects along one axis if they would lie wholly outside the slide; a part that
  // still shows is enough to leave them. With a width of 1920, a box 400 wide at 1900 and a step
  // of 30 would start at 1930, so it is moved by -1140 to 760.
  const shift = (start: number, length: number, way: number, room: number): number => {
    const isOutside = start + length + way <= 0 || start + way >= room;
    return isOutside ? Math.round((room - length) / 2 - start) : way;
  };
  const offset = {
    x: shift(box.x, box.width, step * COPY_OFFSET.x, size.width),
    y: shift(box.y, box.height, step * COPY_OFFSET.y, size.height),
  };
  // Only the vertical shift is compared, because that decides whether objects in space have to
  // move up or down along with the flat ones.
  return { offset, isCentered: offset.y !== step * COPY_OFFSET.y };
}

/** A place of the layout with nothing in it. */
function isEmptyPlace({ id, text, file }: SlideObject, { provenance }: ResolvedSlide): boolean {
  // Words made of spaces alone count as empty, but a file of any kind fills the place.
  return ownEntry(provenance.objects, id)?.placeholder === true && !text?.trim() && file === undefined;
}

/** Pasting again and again makes a row: no copy hides the one before it. */
function freeStep(pasted: readonly Frame[], standing: readonly Frame[], first: number): number {
  const places = new Set(standing.map(placeKey));
  // One box in the place of another is enough to make the whole paste take a further step. Only
  // the same place and size count, not a mere overlap.
  const isTaken = (step: number): boolean =>
    pasted.some((box) =>
      places.has(placeKey({ ...box, x: box.x + step * COPY_OFFSET.x, y: box.y + step * COPY_OFFSET.y })),
    );
  let step = first;
  // If the first copy already stands at step 1, the second goes to step 2. The search ends because
  // the boxes on the slide are limited in number, as long as COPY_OFFSET isn't zero in both
  // directions.
  while (isTaken(step)) step += 1;
  return step;
}

/**
 * Rounded, so that tiny differences don't hide a match: 99.8 and 100.2 both become 100.
 */
const placeKey = ({ x, y, width, height }: Frame): string => [x, y, width, height].map(Math.round).join();

function boundsOf(objects: readonly ObjectRecord[]): readonly Frame[] {
  const drawn = resolveCanvasObjects(restPlacement(objects).records);
  // A group is measured by its members, which are in the list themselves. Objects without bounds
  // are passed over, so the result can be empty.
  return drawn.filter(({ type }) => type !== 'group').flatMap((object) => objectBounds(object) ?? []);
}
