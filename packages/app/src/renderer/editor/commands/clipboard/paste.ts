/**
 * Paste: whatever lies on the clipboard. Its own records come first, then what other applications put there. What was
 * found counts, also when it can't be pasted: nobody wants the words of a picture in its place.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { holdsWords } from '@velmora/core/objects/object-words';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import type { ImportedFile } from '../../../../shared/contracts/media.ts';
import { picturesAmongWords } from '../../../rich-text-editor/clipboard/pictures-among-words.ts';
import { showNotice } from '../../../session/notices.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { arriving, type Destination, destinationAsked } from '../../state/arrivals.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { editorBridge, mediaBridge, runtimeNow } from '../../state/editor-page.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { timingList } from '../../state/timing-list.ts';
import type { CommandHandler, CommandRequest } from '../command-request.ts';
import { keysAwait } from '../keys/new-on-its-way.ts';
import { missingWords } from '../keys/missing-words.ts';
import { importGivenFiles, importPicture } from '../media-files.ts';
import { placeMedia, tellRefused } from '../place-media.ts';
import { editsWords } from './copy.ts';
import { readPayload } from './object-payload.ts';
import { pasteObjects } from './paste-objects.ts';
import { awaitsCells, isForCells, leavesTableRoom, pasteTable, takesCells, takesFiguresOf } from './paste-table.ts';
import type { PasteTarget } from './paste-target.ts';
import { askedTexts, pasteWords, putRowsBetweenWords } from './paste-words.ts';
import { pastedTable, tabbedFigures, tabbedTable, tableAmongWords, writtenTable } from './pasted-table.ts';
import { pastedWords } from './pasted-words.ts';
import { type ClipboardContents, readClipboard } from './system-clipboard.ts';

/**
 * While words are being edited, the paste goes to the bridge as a plain edit command, and the
 * clipboard isn't read here. Otherwise letKeysGo travels down to pasteOnSlide, which calls it only
 * before importing media.
 */
export const paste: CommandHandler = (request) =>
  textEditRequests.afterwards(() =>
    editsWords()
      ? editorBridge().performEdit('paste')
      : keysAwait((letKeysGo) => arriving(() => pasteAnything(request, letKeysGo))),
  );

async function pasteAnything({ at }: CommandRequest, letKeysGo: () => void): Promise<unknown> {
  const shown = await editedDocument();
  if (!shown) return undefined;
  const contents = await readClipboard();
  // Slides need no more than the session, and keyframes go to the timing list, so both are handled
  // before a missing destination ends the paste.
  if (contents.slides !== undefined) return pasteSlides(contents.slides, shown.sessionId);
  if (contents.keyframes !== undefined) return timingList.getState().list?.paste(contents.keyframes);
  const coalesceKey = `paste-${crypto.randomUUID()}`; // words, a table and pictures find their places one after the other
  return shown.destination && pasteOnSlide(contents, { ...shown.destination, at, coalesceKey }, letKeysGo);
}

/** Only the words, as they would be typed. */
export const pastePlainText: CommandHandler = (request) =>
  textEditRequests.afterwards(() =>
    editsWords()
      ? editorBridge().performEdit('pasteAndMatchStyle')
      : keysAwait(() => arriving(() => pasteTypedWords(request))),
  );

async function pasteTypedWords({ at, plainText }: CommandRequest): Promise<unknown> {
  const destination = (await editedDocument())?.destination;
  if (!destination) return undefined;
  // Words given with the request win over the clipboard, even when they are empty. No HTML is
  // passed on, and no missing ids, so they fill a selected empty text or become a new one.
  const words = pastedWords({ text: plainText ?? (await readClipboard()).text ?? '' });
  return words === '' ? undefined : pasteWords(words, { ...destination, at });
}

/** Nothing when it can't be changed now. */
async function editedDocument(): Promise<
  { readonly sessionId: string; readonly destination: Destination | null } | undefined
> {
  const runtime = runtimeNow();
  // The order matters: prepareForChange is only called once there is a snapshot that may be
  // changed.
  if (!runtime.snapshot || isRuntimeReadOnly(runtime) || !editorSessions.prepareForChange()) return undefined;
  return { sessionId: runtime.snapshot.sessionId, destination: await destinationAsked() };
}

/**
 * Tries one kind after the other and stops at the first that is found: objects, a table, a
 * picture, files, then words.
 */
async function pasteOnSlide(contents: ClipboardContents, target: PasteTarget, letKeysGo: () => void): Promise<unknown> {
  const payload = contents.objects === undefined ? undefined : readPayload(contents.objects);
  // A payload that can't be read falls through to the other kinds. So does a copied table when a
  // chart is selected: its cells are then read from the HTML or text below.
  if (payload && !takesFiguresOf(payload, target)) return pasteObjects(payload, target);
  const locale = runtimeNow().snapshot?.document.presentation.locale ?? 'en';
  // The less the contents look like a table, the more the slide must ask for one. Tabbed lines are
  // enough where something takes cells; elsewhere a column must hold numbers: "City, Size" above
  // "Oslo, 12", parted by tabs, becomes a table, but with "Norway" for 12 it stays words. Lines
  // with commas count only when a chart or table is selected.
  const table =
    pastedTable(contents, locale) ??
    (takesCells(target) ? tabbedTable(contents, locale) : tabbedFigures(contents, locale)) ??
    (isForCells(target) ? writtenTable(contents, locale) : undefined);
  if (table) return pasteTable(table, target);
  const { sessionId } = target;
  if (contents.picture) {
    letKeysGo();
    const file = await importPicture(contents.picture, text.images.import.pastedName, sessionId);
    return pasteFiles([file], target);
  }
  // Asked for only after the cheaper kinds have failed, because it sets off a real paste.
  const files = await filesOnClipboard();
  if (files.length > 0) {
    letKeysGo();
    const { files: imported, refused } = await importGivenFiles(files, sessionId);
    tellRefused(refused);
    return pasteFiles(imported, target);
  }
  const among = awaitsCells(target) ? tableAmongWords(contents.html, locale) : undefined;
  if (!among) return pasteRichWords(contents, target);
  // The table is awaited first, so that the words are planned on a slide where its place is
  // already filled. The rest holds no table any more, so pasteAroundTable leaves it to pasteWords.
  await pasteTable(among.table, target);
  return pasteRichWords({ html: among.rest }, target);
}

async function pasteRichWords(contents: ClipboardContents, target: PasteTarget): Promise<unknown> {
  const words = pastedWords(contents);
  if (words === '') return undefined;
  // They go where typing would go: on a new slide one line is the title, and several are the body.
  const missingId = (inLines: boolean): string | undefined => {
    // missingWords isn't told the target, so its answer counts only when it names the slide that
    // is pasted to. A given point rules it out.
    const missing = target.at ? null : missingWords({ inLines });
    return missing?.slideId === target.slideId ? missing.objectId : undefined;
  };
  const inLines = words.includes('\n');
  const asked = inLines ? askedTexts(target) : undefined;
  const [bodyId, titleId] = asked ?? [missingId(inLines), inLines ? missingId(false) : undefined];
  // The selection is dropped once askedTexts has used it. With an empty title selected, pasteWords
  // would otherwise take the title as its place and put all the lines there, instead of parting
  // heading and body.
  const aim = asked ? { ...target, asked: { ...target.asked, objectIds: [] } } : target;
  const isDone = bodyId !== undefined && (await pasteAroundTable(contents, words, aim, [bodyId, titleId]));
  const result = isDone || (await pasteWords(words, aim, bodyId, titleId));
  await pastePictures(contents, target);
  return result;
}

/** On a new slide a table among the words stands below them, if they leave room for it. */
async function pasteAroundTable(
  { html }: ClipboardContents,
  words: string,
  target: PasteTarget,
  ids: readonly [bodyId: string, titleId: string | undefined],
): Promise<boolean> {
  const among = tableAmongWords(html, runtimeNow().snapshot?.document.presentation.locale ?? 'en');
  const others = among && pastedWords({ html: among.rest });
  if (!among || !others) return false;
  const isTitle = !others.includes('\n'); // the rest of the slide is the table's
  const [bodyId, titleId = bodyId] = ids;
  await (isTitle ? pasteWords(others, target, titleId) : pasteWords(others, target, ...ids));
  // One line needs no measuring. Several must be painted first, since the room left for the table
  // depends on how high they turn out.
  const hasRoom = isTitle || ((await showsWords(bodyId)) && (await leavesTableRoom(among.table, target)));
  // Without room the body is written a second time, now from the full words, which still include
  // the rows.
  await (hasRoom ? pasteTable(among.table, target) : putRowsBetweenWords(words, target, ...ids));
  return true;
}

/** The canvas measures what it has painted. False when the words don't appear: their author looks at another slide. */
async function showsWords(objectId: string): Promise<boolean> {
  const isShown = () =>
    canvasSlot('painted')
      ?.objects()
      ?.some(({ id, text }) => id === objectId && holdsWords(text)) === true;
  const end = performance.now() + 2000;
  // Looks once per frame until the words appear or two seconds are over, then waits one more frame
  // and looks again, as they may have gone meanwhile.
  while (!isShown() && performance.now() < end) await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  return isShown();
}

/** Those among the words. They find places of their own. */
async function pastePictures({ html }: ClipboardContents, target: PasteTarget): Promise<void> {
  const { brought, named } = picturesAmongWords(html);
  const files: ImportedFile[] = [];
  for (const picture of brought) {
    // A picture that fails to import is skipped, so that the others still arrive.
    const file = await importPicture(picture, text.images.import.pastedName, target.sessionId).catch(() => undefined);
    if (file) files.push(file);
  }
  if (files.length > 0) await pasteFiles(files, { ...target, at: undefined });
  // Named pictures are counted but not imported, so even one leads to the notice. With three
  // brought, one of them failed, and one named, 2 is less than 4.
  if (files.length < brought.length + named) showNotice(text.notices.picturesNotPasted);
}

async function pasteSlides(record: string, sessionId: string): Promise<void> {
  if (isThemeShown(runtimeNow())) {
    showNotice(text.notices.slidesIntoTheme(text.commands['save-slide-as-layout'].label));
    return;
  }
  const { selection, presentation } = runtimeNow().snapshot!.document;
  const chosen = new Set(selection.selectedSlideIds);
  // The last selected slide in the order of the presentation, not of the selection: with the
  // fourth and then the second selected, the new ones follow the fourth. Without a selection the
  // active slide counts, and without that no position is sent.
  const after = presentation.slides.findLast(({ id }) => chosen.has(id))?.id ?? selection.activeSlideId;
  const answer = await mediaBridge().pasteSlides({
    sessionId,
    clipboard: parsed(record),
    ...(after !== null && { afterSlideId: after }),
  });
  if (answer.status === 'stale') showNotice(text.notices.slideOrThemeChanged);
}

function parsed(record: string): unknown {
  try {
    return JSON.parse(record);
  } catch {
    // A record that is no JSON reaches the bridge as null instead of ending the paste with an
    // exception.
    return null;
  }
}

function pasteFiles(files: Parameters<typeof placeMedia>[0], { at, ...target }: PasteTarget): Promise<unknown> {
  return placeMedia(files, target, at ? { corner: at } : {});
}

/** Files that were copied in a file manager. The browser tells of them only in the event of a real paste. */
async function filesOnClipboard(): Promise<readonly File[]> {
  let files: readonly File[] = [];
  const take = (event: ClipboardEvent): void => {
    // Copied into an array at once, because the clipboard data can't be read after the event.
    files = [...(event.clipboardData?.files ?? [])];
    event.preventDefault();
    // Listening on the window in the capture phase comes before the page's own handlers, and this
    // keeps the event from them, so nothing is pasted twice.
    event.stopImmediatePropagation();
  };
  window.addEventListener('paste', take, { capture: true });
  try {
    await editorBridge().performEdit('paste');
  } finally {
    // Removed also when the edit fails; a listener left behind would swallow every later paste.
    // The capture flag must match the one it was added with.
    window.removeEventListener('paste', take, { capture: true });
  }
  return files;
}
