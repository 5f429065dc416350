/** What authors do with the files of their media library: put them on slides, name, move and delete them. */
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { isMediaListPath } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { DroppedMediaRequest, MediaInventory, MediaRow } from '../../../shared/contracts/media-library.ts';
import { withGivenFile } from '../../../bridge/given-files.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable, type RuntimeState } from '../../session/runtime-state.ts';
import { fileKey, filesOfRows, folderKey, isPlaceable, type MediaListRow } from '../plans/media-rows.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { arriving } from '../state/arrivals.ts';
import { editorBridge, windowSession, mediaBridge, runtimeNow } from '../state/editor-page.ts';
import { type EditorUiState, editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { mediaLibraryNow, mediaLibraryStore, mediaViewNow, readMediaLibrary } from '../state/media-library.ts';
import { activeSlide, selectedObjectsOf } from '../state/shown-objects.ts';
import { awaitName } from '../state/typed-names.ts';
import { viewStore } from '../state/view-store.ts';
import type { CommandHandler } from './command-request.ts';
import type { DraggedMedia } from './media-drag.ts';
import { bringingIn, type MediaTarget, mediaTarget, placeMedia, tellingFailures, tellRefused } from './place-media.ts';

/** Whether files and folders can be named, moved, deleted and added. */
export const canEditMedia = (
  state: RuntimeState = runtimeNow(),
  { commentMode }: Pick<EditorUiState, 'commentMode'> = editorUi(),
): boolean => !editingUnavailable(state) && !commentMode;

/** Whether there is a slide in view that could take files. */
export const canPlaceMedia = (): boolean => canEditMedia() && !editorUi().lightTable;

// Onto slides

async function placeMediaFiles(
  files: readonly MediaRow[],
  target: MediaTarget | null = mediaTarget(),
  point?: Point,
): Promise<void> {
  // Files that slides can't show are dropped silently. If none remains, or there is no target,
  // nothing happens.
  const placed = files.filter(isPlaceable);
  const [first, ...more] = placed;
  if (!target || !first) return;
  const { sessionId } = target;
  await bringingIn(async () => {
    // The descriptions are asked for together but keep the order of the files. If one of them
    // fails, none of the files is placed.
    const described = await Promise.all(placed.map(({ file }) => mediaBridge().describeMedia({ sessionId, file })));
    // A selected object is replaced only when nothing else says where the file goes. One file
    // without object or point goes to selectedTaker. With two files, more has one entry, so
    // isAimed is true and both are placed without replacing what is selected.
    const isAimed = target.objectId !== undefined || point !== undefined || more.length > 0;
    const objectId = isAimed ? target.objectId : selectedTaker(target, first);
    await placeMedia(described, { ...target, objectId }, { ...(point && { point }) });
  });
}

/** The selected picture or sound whose place the file can take. */
function selectedTaker({ slideId, asked }: MediaTarget, { type }: MediaRow): string | undefined {
  // This runs after the files were described, so the slide is looked up again: it may have been
  // deleted meanwhile.
  const slide = runtimeNow().snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
  if (!slide) return undefined;
  // Pictures and videos can take each other's place, but sound replaces only sound.
  const takes = type === 'audio' ? ['audio'] : ['image', 'video'];
  const selected = selectedObjectsOf(slide, asked.objectIds);
  // Locked objects are passed over, and the first of the others that fits is taken.
  return selected.find((object) => takes.includes(object.type) && !slideHierarchy(slide).hasFlag(object.id, 'locked'))
    ?.id;
}

export function placeSelectedMedia(): void {
  const { library } = mediaLibraryNow();
  if (library && canPlaceMedia()) void placeMediaFiles(filesOfRows(library, mediaViewNow().selected));
}

// Names, places and the bin

/** Asks the host in turn with all edits, and gives the library as it is afterwards. */
async function changeMedia<Answer>(
  ask: (sessionId: string) => Promise<Answer>,
): Promise<{ readonly answer: Answer; readonly library: MediaInventory } | null> {
  // Stays null when the command or the reading of the library gives nothing. Callers take null as
  // "not changed" and leave the selection alone.
  let changed: { readonly answer: Answer; readonly library: MediaInventory } | null = null;
  await tellingFailures(async () => {
    // The answer is wrapped because it can be undefined itself, as in cleanUpMedia. The wrapper
    // still tells a command that ran from one that gave no result.
    const answer = await windowSession().runtime.command(async ({ sessionId }) => ({ of: await ask(sessionId) }));
    // Read after the command, so that it has the new paths, on which keysOf relies.
    const library = await readMediaLibrary();
    if (answer && library) changed = { answer: answer.of, library };
  });
  return changed;
}

/** The name is a field of its own, which nobody has to end for this. */
export function renameMedia({ path, kind }: MediaListRow, name: string): boolean {
  // The result says only whether the renaming was started. Whether it succeeded is known later,
  // through the promise given to awaitName.
  if (!canEditMedia()) return false;
  const renamed = changeMedia((sessionId) => mediaBridge().renameMedia({ sessionId, path, name }));
  awaitName(renamed.then(Boolean));
  void renamed.then((changed) => {
    // The key is made from the path that the host answers, not from the typed name, and by the
    // kind of row, since folders and files have different keys.
    if (changed) selectMedia([kind === 'folder' ? folderKey(changed.answer) : fileKey(changed.answer)]);
  });
  return true;
}

export async function moveMedia(paths: readonly string[], folder: string): Promise<void> {
  // Open edits are prepared last, so they aren't disturbed when the library can't be changed
  // anyway. The functions below keep this order.
  if (!canEditMedia() || !editorSessions.prepareForChange()) return;
  const changed = await changeMedia((sessionId) => mediaBridge().moveMediaInto({ sessionId, paths, folder }));
  if (changed) selectMedia(keysOf(changed.library, changed.answer), [folder]);
}

/** The host asks before slides lose something. */
export async function deleteMedia(paths = mediaViewNow().selected.map(({ path }) => path)): Promise<void> {
  // By default the rows that are selected at the time of the call are deleted. An empty list ends
  // here, before open edits are touched.
  if (paths.length === 0 || !canEditMedia() || !editorSessions.prepareForChange()) return;
  await changeMedia((sessionId) => mediaBridge().deleteMedia({ sessionId, paths }));
}

/** Its name can be typed at once. */
export async function addMediaFolder(inside?: string): Promise<void> {
  if (!canEditMedia() || !editorSessions.prepareForChange()) return;
  const changed = await changeMedia((sessionId) =>
    mediaBridge().newMediaFolder({ sessionId, ...(inside !== undefined && { inside }) }),
  );
  if (!changed) return;
  const key = folderKey(changed.answer);
  selectMedia([key], inside === undefined ? [] : [inside]);
  // The new row is drawn only after the store has changed, so the field for its name has to wait
  // for a frame.
  requestAnimationFrame(() => typeMediaName(key)); // by then it has a row
}

export function typeMediaName(key: string): void {
  // The number grows with each request, so asking twice for the same key still changes the state:
  // the first request has 1, the next 2.
  mediaLibraryStore.setState(({ renaming }) => ({ renaming: { key, request: (renaming?.request ?? 0) + 1 } }));
}

// Adding

export async function addMediaFiles(): Promise<void> {
  const { snapshot } = runtimeNow();
  if (!snapshot || !canEditMedia() || !editorSessions.prepareForChange()) return;
  await bringingIn(async () => {
    const { files, refused } = await mediaBridge().pickMediaFiles({ sessionId: snapshot.sessionId });
    tellRefused(refused);
    // The library is read again before the selection, so that the new files have rows that can be
    // selected.
    await readMediaLibrary();
    selectMedia(files.map(({ file }) => fileKey(file)));
  });
}

/** Files and whole folders of the desktop, dropped on the library. */
export const copyFilesIntoMedia = (files: readonly File[], folder: string): Promise<void> =>
  withGivenFiles(files, (numbers) => copyIntoMedia({ files: numbers, folder }));

/** The same out of the library of another presentation. */
export const copyMediaFrom = ({ source, paths }: DraggedMedia, folder: string): Promise<void> =>
  copyIntoMedia({ files: [], copied: { source, paths }, folder });

/**
 * Serves both the files of the desktop and those of another presentation. Some files can be
 * refused while others arrive: the refusals are told, and what arrived is selected.
 */
async function copyIntoMedia(request: Omit<DroppedMediaRequest, 'sessionId'>): Promise<void> {
  if (!canEditMedia() || !editorSessions.prepareForChange()) return;
  const changed = await arriving(() =>
    changeMedia((sessionId) => mediaBridge().copyIntoMedia({ sessionId, ...request })),
  );
  if (!changed) return;
  tellRefused(changed.answer.refused);
  selectMedia(changed.answer.files.map(fileKey));
}

/**
 * The calls are nested, not made one after the other, so work runs while the callbacks of all
 * files are still open. If two files get the numbers 4 and 5, work is called with [4, 5] inside
 * both callbacks. Without files it is called at once with an empty list.
 */
const withGivenFiles = <Answer>(
  [file, ...more]: readonly File[],
  work: (numbers: readonly number[]) => Promise<Answer>,
  numbers: readonly number[] = [],
): Promise<Answer> =>
  file ? withGivenFile(file, (number) => withGivenFiles(more, work, [...numbers, number])) : work(numbers);

// Missing files

/** @param file what is used instead; the host asks for one when it is absent */
export async function locateMedia(missing: string, file?: string): Promise<void> {
  if (!canEditMedia() || !editorSessions.prepareForChange()) return;
  const changed = await arriving(() =>
    changeMedia((sessionId) => mediaBridge().locateMedia({ sessionId, missing, ...(file !== undefined && { file }) })),
  );
  // The change can go through without a file as its answer. The selection then stays as it was.
  if (changed?.answer) selectMedia([fileKey(changed.answer)]);
}

// Showing

const keysOf = ({ folders }: MediaInventory, paths: readonly string[]): readonly string[] => {
  // A path alone doesn't tell a folder from a file. Those that the library doesn't list as folders
  // count as files.
  const known = new Set(folders);
  return paths.map((path) => (known.has(path) ? folderKey(path) : fileKey(path)));
};

/** Selects rows and opens the folders around them. */
function selectMedia(keys: readonly string[], opened: readonly string[] = []): void {
  // An empty list leaves the earlier selection in place, for example when no file was picked.
  if (keys.length === 0) return;
  mediaLibraryStore.setState(({ closed }) => {
    const around = [...opened.map((folder) => `${folder}/`), ...keys];
    // A closed folder opens when one of the keys lies beneath it, but not when the key is the
    // folder's own. With "a", "a/b" and "c" closed, the key "a/b/x.png" leaves only "c" closed,
    // while "a/b/" opens "a" and leaves "a/b" closed. The slash keeps "a" from matching
    // "ab/x.png".
    const open = [...closed].filter(
      (folder) => !around.some((key) => key !== `${folder}/` && key.startsWith(`${folder}/`)),
    );
    // The last key gets the cursor. It exists because empty lists have returned above.
    return { closed: new Set(open), selection: { selected: new Set(keys), cursor: keys.at(-1)! } };
  });
}

export function revealMedia(path: string): Promise<void> {
  const { snapshot } = runtimeNow();
  return tellingFailures(async () => snapshot && mediaBridge().revealMedia({ sessionId: snapshot.sessionId, path }));
}

/** The file of the one selected object, if it can be in the library. */
export function revealableFile(): string | undefined {
  const objects = selectedObjectsOf(activeSlide(), runtimeNow().snapshot?.document.selection.objectIds ?? []);
  const [object] = objects;
  // Several selected objects give no file, even if they share one. Objects of the theme are left
  // out too.
  const file = objects.length === 1 && object && 'file' in object && object.scope !== 'theme' ? object.file : undefined;
  return file !== undefined && isMediaListPath(file) ? file : undefined;
}

export const revealInMedia: CommandHandler = async () => {
  const file = revealableFile();
  if (file === undefined) return;
  const library = await readMediaLibrary();
  // Slide and library may spell the name with different capitals. The key is then made from the
  // library's spelling, as its row is the one to select.
  const row = library?.files.find((each) => caselessKey(each.file) === caselessKey(file));
  if (!row) return showNotice(text.notices.fileNotInMedia);
  viewStore.setState({ mediaOpen: true, slidesVisible: true });
  setEditorUi({ lightTable: false });
  // Another filter could hide the row that is selected next.
  mediaLibraryStore.setState({ filter: 'all' });
  selectMedia([fileKey(row.file)]);
};

// Unused files

export const reviewUnusedMedia: CommandHandler = async () => {
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  const { sessionId } = snapshot;
  const files = await mediaBridge().unusedMedia({ sessionId });
  // The session is kept with the list, so that cleanUpMedia can tell whether the same presentation
  // is still open.
  if (files.length > 0) mediaLibraryStore.setState({ cleanUp: { sessionId, files } });
  else showNotice(text.mediaDock.empty.unused);
};

export async function cleanUpMedia(paths: readonly string[]): Promise<void> {
  // Taken before the next line clears it. The list is closed even when no path was chosen.
  const { cleanUp } = mediaLibraryNow();
  mediaLibraryStore.setState({ cleanUp: null });
  if (!cleanUp || paths.length === 0) return;
  await changeMedia(async (sessionId) => {
    // By the time the command has its turn, another presentation may be open, in which these paths
    // could name other files. Nothing is deleted then.
    if (sessionId === cleanUp.sessionId) await mediaBridge().cleanUpMedia({ sessionId, paths });
  });
}

// Pictures in another program

/** The file itself, for everything that shows it. */
export const editPictureFile = (file: string, place: Point): Promise<void> =>
  inImageEditor(place, (sessionId) => mediaBridge().editMediaFile({ sessionId, file }));

/** A copy, so that other slides keep theirs. */
export const editObjectPicture = (objectId: string, place: Point): Promise<void> =>
  inImageEditor(place, async (sessionId) => {
    // The slide is the one in view when the command runs. Without one, no program is opened.
    const slideId = activeSlide()?.id;
    if (slideId !== undefined) await mediaBridge().openImageEditor({ sessionId, slideId, objectId });
  });

/** @param place where the programs are offered when none has been chosen yet */
async function inImageEditor(place: Point, open: (sessionId: string) => Promise<void>): Promise<void> {
  const { snapshot } = runtimeNow();
  if (!snapshot || !editorSessions.prepareForChange()) return;
  await tellingFailures(async () => {
    const { appSettings } = await editorBridge().settingsSnapshot();
    // The author is asked for a program only when the settings have none. If none is chosen then
    // either, nothing opens.
    if (appSettings.imageEditor ?? (await mediaBridge().chooseImageEditor(place))) await open(snapshot.sessionId);
  });
}
