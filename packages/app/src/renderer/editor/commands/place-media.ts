/** Pictures, videos and sounds on their way to the slide: chosen in a dialog, dropped, pasted, or taken from the library. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { ImportedFile } from '../../../shared/contracts/media.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { defaultMediaObject, mediaInRows, type MediumPlace, type NewMedium } from '../plans/media-frames.ts';
import { slideHierarchy } from '../plans/slide-hierarchy.ts';
import { editKindOf } from '../state/edit-kind.ts';
import { arriving, type Destination, destinationNow, isAwaited, landOn } from '../state/arrivals.ts';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';
import { setEditorUi } from '../state/editor-ui-store.ts';
import { selectionNow, selectObjects } from '../state/selection.ts';
import { activeSlide, selectedObjectsOf, slideSizeOf } from '../state/shown-objects.ts';
import { isThemeShown } from '../state/theme-editing.ts';
import type { CommandHandler } from './command-request.ts';
import { insertChart, insertTable } from './insert.ts';
import { takeBackImports } from './media-files.ts';

export interface MediaTarget extends Destination {
  /** What gets the file: an empty frame, or an object that shows another file by now. */
  readonly objectId?: string | undefined;
}

export function mediaTarget(objectId?: string): MediaTarget | null {
  if (editingUnavailable(runtimeNow()) || !editorSessions.prepareForChange()) return null;
  const destination = destinationNow();
  return destination && { ...destination, objectId };
}

/** Asks for files and puts them on the slide. A single one fills the selected empty frame. */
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
    await placeMedia(files, { ...target, objectId: selectedEmptyFrame(files, target) });
  });
}

/** A double click on a frame that waits for a picture asks for one; the place of a table or a chart gets a new one. */
export function openEmptyFrame(objectId: string): void {
  const type = activeSlide()?.objects.find(({ id }) => id === objectId)?.type;
  if (type === 'table' || type === 'chart') {
    void selectObjects([objectId]).then(() => (type === 'table' ? insertTable({}) : insertChart()));
  } else void chooseMedia(objectId);
}

export function tellRefused(refused: readonly string[]): void {
  if (refused.length > 0) showNotice([...new Set(refused)].join(' '), 'transient', { failure: true });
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

/** One picture or video goes into the empty frame that was selected. */
export function selectedEmptyFrame(
  files: readonly ImportedFile[],
  { slideId, asked }: Destination,
): string | undefined {
  const slide = runtimeNow().snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
  const [file, ...more] = files;
  if (!slide || !file || more.length > 0 || (file.type !== 'image' && file.type !== 'video')) return undefined;
  const selected = selectedObjectsOf(slide, asked.objectIds);
  return selected.find((object) => editKindOf(object) === 'fill' && !slideHierarchy(slide).hasFlag(object.id, 'locked'))
    ?.id;
}

export interface MediaPlacement extends MediumPlace {
  readonly frame?: Frame;
  readonly point?: Point;
}

/** Puts files on the slide in one step: the first one into the object of the target, the others beside each other. */
export async function placeMedia(files: readonly ImportedFile[], target: MediaTarget, place: MediaPlacement = {}) {
  const { sessionId, slideId, objectId } = target;
  const media = files.flatMap((file) => (file.type === 'model' ? [] : [file as NewMedium]));
  if (media.length === 0) return null;
  const isOnTheme = isThemeShown(runtimeNow());
  const goesOnWithThem = isAwaited(target);
  const result = await landOn(
    target,
    (slide) => placingOperation(slide, media, objectId, place),
    text.notices.slideOrThemeChanged,
  );
  if (result?.status !== 'applied' || isOnTheme) await takeBackImports(files, sessionId);
  if (result?.status !== 'applied' || !goesOnWithThem) return result;
  setEditorUi({ inspectorMode: 'selection', inspectorTab: media.at(-1)!.type === 'audio' ? 'audio' : 'media' });
  // One new object is selected by itself. Several are as well, and so is a filled frame: their author goes on with them.
  const { created } = result.ids.objects;
  const placed = created.length > 1 ? created.map(({ id }) => id) : created.length === 0 && objectId ? [objectId] : [];
  if (placed.length > 0 && selectionNow()?.activeSlideId === slideId) await selectObjects(placed);
  return result;
}

function placingOperation(
  slide: ResolvedSlide,
  media: readonly NewMedium[],
  objectId: string | undefined,
  place: MediaPlacement,
): OperationRecord {
  const slideId = slide.id;
  const target = slide.objects.find(({ id }) => id === objectId);
  const [first, ...others] = media as readonly [NewMedium, ...NewMedium[]];
  const takesFirst = target !== undefined && (target.type === 'audio') === (first.type === 'audio');
  const size = slideSizeOf(runtimeNow());
  const inserted = takesFirst ? others : media;
  const objects =
    inserted.length === 1 ? [defaultMediaObject(inserted[0]!, size, place)] : mediaInRows(inserted, size, place.point);
  const operations: OperationRecord[] = [
    ...(takesFirst ? [{ type: 'replaceMedia', slideId, objectId: target.id, file: first.file } as const] : []),
    ...objects.map((object) => ({ type: 'insertObject', slideId, object }) as const),
  ];
  return operations.length === 1 ? operations[0]! : { type: 'batch', operations };
}
