/** Pictures, videos, sounds and models on their way to the slide: chosen in a dialog, dropped, pasted, or taken from the library. */
import type { ObjectInput, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { DEFAULT_UNIT_SCALE } from '@velmora/core/objects/geometry/space-matrices';
import type { ImageObject, VideoObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { ImportedFile } from '../../../shared/contracts/media.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable, type RuntimeState } from '../../session/runtime-state.ts';
import { defaultMediaObject, type MediumPlace, type NewMedium } from '../plans/media-frames.ts';
import { overlap } from '../plans/new-objects.ts';
import { modelsInRow, modelStaging, type NewModel, standingHeight, standsOnGround } from '../plans/model-placement.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { editKindOf } from '../state/edit-kind.ts';
import { arriving, type Destination, destinationNow, isAwaited, isWriting, landOn } from '../state/arrivals.ts';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';
import { mediaAddress } from '../state/media-address.ts';
import { modelBox } from '../state/model-files.ts';
import { setEditorUi } from '../state/editor-ui-store.ts';
import { selectionNow, selectObjects } from '../state/selection.ts';
import { activeSlide, selectedObjectsOf, slideSizeOf } from '../state/shown-objects.ts';
import { isThemeShown } from '../state/theme-editing.ts';
import type { CommandHandler } from './command-request.ts';
import { emptyPlaces, insertChart, insertTable, pictureRoomOn, picturesBesideOthers } from './insert.ts';
import { takeBackImports } from './media-files.ts';
import { tellUndoable } from './undoable-notice.ts';

export interface MediaTarget extends Destination {
  /** What gets the file: an empty frame, or an object that shows another file by now. */
  readonly objectId?: string | undefined;
}

export function mediaTarget(objectId?: string): MediaTarget | null {
  if (editingUnavailable(runtimeNow()) || !editorSessions.prepareForChange()) return null;
  const destination = destinationNow();
  return destination && { ...destination, objectId };
}

/** Asks for files and puts them on the slide. */
export const insertMedia: CommandHandler = () => chooseMedia();

/** @param objectId the object that gets another file */
export async function chooseMedia(objectId?: string): Promise<void> {
  const target = mediaTarget(objectId);
  if (!target) return;
  const { sessionId } = target;
  await bringingIn(async () => {
    if (objectId !== undefined) {
      const isAudio = selectedObjectsOf(activeSlide(), [objectId])[0]?.type === 'audio';
      const file = await mediaBridge().pickMediaFile({ sessionId, mediaType: isAudio ? 'audio' : 'visual' });
      if (file) await placeMedia([file], target);
      return;
    }
    const { files, refused } = await mediaBridge().pickMediaFiles({ sessionId });
    tellRefused(refused);
    await placeMedia(files, target);
  });
}

/** Asks for 3D models. The first one on a slide gets a floor and lights. */
export const importModels: CommandHandler = async () => {
  const target = mediaTarget();
  if (!target) return;
  await bringingIn(async () => {
    const { sessionId } = target;
    const { files, refused } = await mediaBridge().pickMediaFiles({ sessionId, mediaType: 'model' });
    tellRefused(refused);
    await placeMedia(files, target);
  });
};

/** A double click on a frame that waits for a picture asks for one; the place of a table or a chart gets a new one. */
export function openEmptyFrame(objectId: string): void {
  if (beingFilled === objectId) return; // many people double-click its icon, which a single click presses
  beingFilled = objectId;
  void fill(objectId).finally(() => (beingFilled = undefined));
}

async function fill(objectId: string): Promise<unknown> {
  const type = activeSlide()?.objects.find(({ id }) => id === objectId)?.type;
  if (type !== 'table' && type !== 'chart') return chooseMedia(objectId);
  await selectObjects([objectId]);
  return type === 'table' ? insertTable({}) : insertChart();
}

let beingFilled: string | undefined;

export function tellRefused(refused: readonly string[]): void {
  if (refused.length > 0) {
    showNotice(text.notices.sentences([...new Set(refused)]), 'transient', { failure: true });
  }
}

export async function tellingFailures(work: () => Promise<unknown>): Promise<void> {
  try {
    await work();
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  }
}

/** The same for what lands on a slide later. */
export const bringingIn = (work: () => Promise<unknown>): Promise<void> => arriving(() => tellingFailures(work));

export interface MediaPlacement extends MediumPlace {
  readonly frame?: Frame;
  readonly point?: Point;
}

/**
 * Puts files on the slide in one step: the first one into the object of the target, or pictures that nobody has placed
 * into the places that wait for them, and the others beside each other.
 */
export async function placeMedia(files: readonly ImportedFile[], target: MediaTarget, place: MediaPlacement = {}) {
  const { sessionId, slideId } = target;
  const media = files.flatMap((file) => (file.type === 'model' ? [] : [file as NewMedium]));
  const { models, standing } = await measuredModels(files, target);
  if (media.length + models.length === 0) return null;
  const isOnTheme = isThemeShown(runtimeNow());
  const goesOnWithThem = isAwaited(target);
  let [staged, filled]: [number, readonly string[]] = [0, []];
  let replaced: SlideObject | undefined;
  const result = await landOn(
    target,
    (slide) => {
      const placing = placingOperations(slide, { media, models, standing }, target, place);
      filled = placing.filled;
      replaced = slide.objects.find(({ id, file }) => id === filled[0] && file !== undefined);
      staged = placing.staging.filter(({ type }) => type === 'insertObject').length;
      const operations = [...placing.operations, ...placing.staging];
      return operations.length === 1 ? operations[0]! : { type: 'batch', operations };
    },
    text.notices.slideOrThemeChanged,
  );
  if (result?.status !== 'applied' || isOnTheme) await takeBackImports(files, sessionId);
  if (result?.status !== 'applied') return result;
  if (place.point && replaced) tellReplaced(replaced, target, result.step);
  if (!goesOnWithThem || isWriting()) return result;
  const last = media.at(-1);
  if (last) setEditorUi({ inspectorMode: 'selection', inspectorTab: last.type === 'audio' ? 'audio' : 'media' });
  // One new object is selected by itself. Several are as well, and so is a filled frame: their author goes on with them.
  // The floor and the lights, which come behind a first model, aren't what he placed.
  const { created: all } = result.ids.objects;
  const created = all.slice(0, all.length - staged);
  const isSelected = created.length === 1 && staged + filled.length === 0;
  const placed = isSelected ? [] : [...filled, ...created.map(({ id }) => id)];
  if (placed.length > 0 && selectionNow()?.activeSlideId === slideId) await selectObjects(placed);
  return result;
}

/** Whoever drops a file beside another one may only hit it. */
function tellReplaced({ id, file: old }: SlideObject, { slideId }: MediaTarget, step: string | undefined): void {
  tellUndoable(text.notices.fileReplaced, step, (slides) => {
    const file = slides.find((slide) => slide.id === slideId)?.objects.find((object) => object.id === id)?.file;
    return file !== undefined && file !== old;
  });
}

interface Arrived {
  readonly media: readonly NewMedium[];
  readonly models: readonly NewModel[];
  /** How high the models of the slide stand that are there already. */
  readonly standing: number | undefined;
}

/** How large models are stands in their files. */
async function measuredModels(
  files: readonly ImportedFile[],
  { slideId }: Destination,
): Promise<Pick<Arrived, 'models' | 'standing'>> {
  const runtime = runtimeNow();
  const boxOf = (object: Parameters<typeof mediaAddress>[0]) => {
    const address = mediaAddress(object, runtime);
    return address === null ? null : modelBox(address);
  };
  const arrived = files.filter(({ type }) => type === 'model');
  if (arrived.length === 0) return { models: [], standing: undefined };
  const models = await Promise.all(
    arrived.map(async ({ file }) => ({ file, box: await boxOf({ file, scope: 'presentation' }) })),
  );
  const slide = runtime.snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
  const first = slide?.objects.find(standsOnGround);
  const box = first && (await Promise.resolve(boxOf(first)).catch(() => null)); // a missing file keeps no other one out
  return { models, standing: first && standingHeight(first, box ?? null, unitScaleOf(runtime)) };
}

const unitScaleOf = ({ snapshot, surfaceRender }: RuntimeState): number =>
  (snapshot?.master?.document ?? surfaceRender?.master)?.unitScale ?? DEFAULT_UNIT_SCALE;

interface Placing {
  readonly operations: readonly OperationRecord[];
  /** What a first model stands on, and what lights it. */
  readonly staging: readonly OperationRecord[];
  /** The objects that show a file now. */
  readonly filled: readonly string[];
}

function placingOperations(
  slide: ResolvedSlide,
  { media, models, standing }: Arrived,
  target: MediaTarget,
  place: MediaPlacement,
): Placing {
  const slideId = slide.id;
  const size = slideSizeOf(runtimeNow());
  const isPlaced = place.frame !== undefined || place.point !== undefined || place.corner !== undefined;
  const empty = waitingFrames(slide, target);
  // One that was dropped somewhere is meant to stand there; several go where the layout wants them.
  const fills = mediaFills(slide, media, target, isPlaced && media.length === 1 ? [] : empty);
  const inserted = media.filter((medium) => !fills.has(medium));
  const single = inserted.length === 1 ? defaultMediaObject(inserted[0]!, size, place) : undefined;
  const objects = single
    ? [place.frame || place.corner ? single : besideWords(single, slide, place.point)]
    : picturesBesideOthers(inserted, slide, place.point);
  const filled = [...fills.values()];
  const operations: OperationRecord[] = [
    ...Array.from(fills, ([{ file }, objectId]) => ({ type: 'replaceMedia', slideId, objectId, file }) as const),
    ...objects.map((object) => ({ type: 'insertObject', slideId, object }) as const),
  ];
  if (models.length === 0) return { operations, staging: [], filled };
  const at = place.point ?? place.corner;
  const left = empty.filter(({ id }) => !filled.includes(id));
  const taken =
    models.length === 1 ? left.find(({ frame }) => !at || overlap(frame, { ...at, width: 1, height: 1 })) : undefined;
  const scene = { size, unitScale: unitScaleOf(runtimeNow()), objects: slide.objects };
  const row = modelsInRow(models, scene, { at, standing, frame: taken?.frame });
  operations.push(...row.objects.map((object) => ({ type: 'insertObject', slideId, object }) as const));
  if (taken) operations.push({ type: 'deleteObjects', slideId, objectIds: [taken.id] });
  return { operations, staging: modelStaging(slideId, slide.objects, size, row), filled };
}

/** The empty frames for pictures and videos: those that were selected, then those of the layout. */
function waitingFrames(slide: ResolvedSlide, { asked }: Destination): readonly (ImageObject | VideoObject)[] {
  const hierarchy = slideHierarchy(slide);
  const selected = selectedObjectsOf(slide, asked.objectIds).filter(
    (object) => editKindOf(object) === 'fill' && !hierarchy.hasFlag(object.id, 'locked'),
  );
  return [...new Set([...selected, ...emptyPlaces(slide)])].filter(
    (object) => object.type === 'image' || object.type === 'video',
  );
}

/** The object that each file goes into, if there is one: the one that was aimed at first. Several files replace nothing. */
function mediaFills(
  { objects }: ResolvedSlide,
  media: readonly NewMedium[],
  { objectId }: MediaTarget,
  empty: readonly SlideObject[],
): ReadonlyMap<NewMedium, string> {
  const aimed = objects.find(({ id }) => id === objectId);
  const [first, ...more] = media;
  if (aimed && first && more.length === 0) {
    return new Map((aimed.type === 'audio') === (first.type === 'audio') ? [[first, aimed.id]] : []);
  }
  const places = empty.toSorted((a, b) => Number(b === aimed) - Number(a === aimed));
  const pictures = media.filter(({ type }) => type !== 'audio').slice(0, places.length);
  return new Map(pictures.map((medium, index) => [medium, places[index]!.id]));
}

const besideWords = (object: ObjectInput, slide: ResolvedSlide, at?: Point): ObjectInput =>
  object.frame ? { ...object, frame: pictureRoomOn(slide, object.frame as Frame, at) } : object;
