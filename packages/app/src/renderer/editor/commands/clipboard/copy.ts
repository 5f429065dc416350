/** Cut and copy: of words in a field, of the selected objects, or of slides. */
import { localeNumberRule } from '@velmora/core/base/locales/number-format';
import { text } from '@velmora/core/interface/text/current-text';
import { slidePlainText } from '@velmora/core/scene/words/plain-text';
import { DEFAULT_LOCALE } from '@velmora/core/words/fields/dates';
import type { CommandResult } from '../../../../shared/contracts/runtime-edits.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { showNotice } from '../../../session/notices.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { deletionOperation } from '../../plans/deletion.ts';
import { arriving, type Destination, destinationNow, landOn, snapshotAsked } from '../../state/arrivals.ts';
import { editorBridge, mediaBridge, runtimeNow } from '../../state/editor-page.ts';
import { activeSlideOf, slideSizeOf } from '../../state/shown-objects.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { type TimingList, timingList } from '../../state/timing-list.ts';
import { type CommandHandler, type CommandRequest, listMeant } from '../command-request.ts';
import { focusNow } from '../history.ts';
import { keysAwait } from '../keys/new-on-its-way.ts';
import { lockedRoots, tellSkipped } from '../objects.ts';
import { selectedSection } from '../sections.ts';
import { deleteSlides } from '../slides.ts';
import { mayLosePlaceholders } from '../theme-editing.ts';
import { copiedTable, copiedWords } from './copied-words.ts';
import { slidesLinkedFrom } from './carried-links.ts';
import { copiedObjects, type ObjectPayload, payloadText } from './object-payload.ts';
import { copied, writeClipboard } from './system-clipboard.ts';

/** Words that are being edited have a clipboard of their own: the browser's. */
export const editsWords = (): boolean => focusNow().text !== null || Boolean(editorSessions.session?.words);

/** Words that can only be read, such as the agent's, are selected, and nothing has the keyboard. */
const readsWords = (): boolean => document.activeElement === document.body && getSelection()?.isCollapsed === false;

/** While the timeline has the keyboard, and keyframes are selected there. */
function chosenKeyframes(request: CommandRequest): TimingList | null {
  // Keyframes count only when the request means the timeline and its list says it can copy. Null
  // makes copying and cutting go on to slides or objects.
  const { list } = timingList.getState();
  return listMeant(request) === 'timing' && list?.canCopy ? list : null;
}

/**
 * The order decides what a copy means when several things are selected: words come first, then
 * keyframes, then slides or objects.
 */
export const copySelection: CommandHandler = async (request) => {
  if (editsWords() || readsWords()) return editorBridge().performEdit('copy');
  const keyframes = chosenKeyframes(request);
  if (keyframes) return keyframes.copy();
  const { snapshot } = runtimeNow();
  const objectIds = snapshot?.document.selection.objectIds ?? [];
  // While the theme is shown, having no object selected means there is nothing to copy. Without
  // this line the next condition would copy slides instead.
  if (objectIds.length === 0 && isThemeShown({ snapshot })) return undefined;
  const slide = activeSlideOf({ snapshot });
  // Slides win over selected objects when the request comes from the slide list, and they stand in
  // when no object is selected.
  if (!slide || listMeant(request) === 'slides' || objectIds.length === 0) return copySlides();
  return copyObjects(slide.id, objectIds);
};

export const cutSelection: CommandHandler = (request) =>
  editsWords() || readsWords() ? editorBridge().performEdit('cut') : arriving(() => cutAnything(request));

async function cutAnything(request: CommandRequest): Promise<unknown> {
  const keyframes = chosenKeyframes(request);
  // Keyframes are deleted only if copying them succeeded. Otherwise the falsy answer of the copy
  // is returned and they stay.
  if (keyframes) return (await keyframes.copy()) && keyframes.delete();
  if (listMeant(request) === 'slides') {
    await copySlides();
    return deleteSlides(request);
  }
  const { snapshot } = runtimeNow();
  const slide = activeSlideOf({ snapshot });
  // Taken before the question about placeholders is awaited, so the cut keeps to the place it was
  // asked for, even if something else is shown by the time the answer comes.
  const destination = destinationNow();
  if (!snapshot || !slide || !destination) return undefined;
  const { objectIds: selected } = snapshot.document.selection;
  const locked = lockedRoots(slide, selected);
  const roots = slideHierarchy(slide).selectionRoots(selected);
  // Locked roots stay behind and the others are cut: of A, B and C with B locked, A and C go. The
  // comparison is by identity, so both lists must hold the same objects of this slide.
  const free = roots.filter((root) => !locked.includes(root)).map(({ id }) => id);
  // A notice appears only if locks are the reason that nothing is left to cut. An empty selection
  // ends silently.
  if (free.length === 0) return locked.length > 0 && showNotice(text.notices.lockedCut);
  if (!(await mayLosePlaceholders(free))) return undefined;
  // A key right behind it is meant for what is left: a lock would keep the objects from being deleted.
  const result = await keysAwait(() => cutObjects(destination, free));
  // What was skipped is mentioned only after the cut has been applied, since a failed or refused
  // cut has skipped nothing.
  if (result?.status === 'applied') tellSkipped(locked);
  return result;
}

async function cutObjects(destination: Destination, objectIds: readonly string[]): Promise<CommandResult | null> {
  // What can't be copied would be lost.
  if (!(await copyObjects(destination.slideId, objectIds))) return null;
  // The deletion is planned on the objects as they are when it lands, not as they were when the
  // cut began. If A and B were cut and B has gone in the meantime, only A is named in the
  // operation.
  return landOn(
    destination,
    (now) =>
      deletionOperation(
        now,
        objectIds.filter((each) => now.objects.some(({ id }) => id === each)),
      ),
    text.notices.slideOrThemeChanged,
  );
}

/** With nothing selected at all, the slide that is shown. */
const copySlides = (): Promise<void> => copied(writeSlides);

async function writeSlides(): Promise<void> {
  const snapshot = await snapshotAsked();
  if (!snapshot) return;
  const { selection, presentation } = snapshot.document;
  const { selectedSlideIds, activeSlideId } = selection;
  // The selected slides, or the active one when none is selected. A set is enough, because the
  // order comes from the presentation below.
  const chosen = new Set(selectedSlideIds.length > 0 ? selectedSlideIds : [activeSlideId]);
  // Filtering the presentation puts the slides in its own order: c and a, selected in that order,
  // are copied as a and c. Ids of slides that no longer exist drop out.
  const slides = presentation.slides.filter(({ id }) => chosen.has(id));
  if (slides.length === 0) return;
  const record = await mediaBridge().copySlides({
    sessionId: snapshot.sessionId,
    slideIds: slides.map(({ id }) => id),
    withSections: selectedSection(presentation) !== undefined,
  });
  // Slides without words are left out, so that the plain text has no empty paragraphs between the
  // others.
  const words = slides.map((slide) => slidePlainText(slide, {})).filter(Boolean);
  await writeClipboard('slides', JSON.stringify(record), words.join('\n\n'));
}

const copyObjects = (slideId: string, objectIds: readonly string[]): Promise<boolean> =>
  copied(() => writeObjects(slideId, objectIds));

/**
 * False means that nothing was written, because the slide has gone or none of its objects can be
 * copied. cutObjects depends on that answer to leave the objects where they are.
 */
async function writeObjects(slideId: string, objectIds: readonly string[]): Promise<boolean> {
  const snapshot = await snapshotAsked();
  const slide = snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
  if (!snapshot || !slide) return false;
  const { document, master, sessionId } = snapshot;
  const payload = copiedObjects(slide, objectIds, {
    source: { folder: document.folder, presentation: document.root, root: document.root },
    size: slideSizeOf(runtimeNow()),
    unitScale: master?.document.unitScale,
    themeRoot: master?.themeRoot,
    textStyles: master?.document.textStyles,
  });
  if (!payload) return false;
  await mediaBridge().objectCopies({ sessionId, slideId: slide.id, objectIds });
  // Only the paths come from the payload; the contents are asked for from the host, and only if
  // there are such paths.
  const files = generatedFiles(payload);
  const generated = files.length > 0 ? await mediaBridge().copiedFiles({ sessionId, files }) : {};
  const locale = document.presentation.locale ?? DEFAULT_LOCALE;
  const linked = slidesLinkedFrom(payload.objects, document.presentation);
  // Links and file contents are added only if there are some, so a reader finds either a filled
  // field or none.
  const record = payloadText({
    ...payload,
    ...(linked && { linked }),
    ...(Object.keys(generated).length > 0 && { generated }),
  });
  const words = copiedWords(payload.objects, localeNumberRule(locale));
  // The same copy is offered in several forms: the record for pasting objects, plain words, and a
  // table. Words and table both follow the locale of the presentation, or the default one.
  await writeClipboard('objects', record, words, copiedTable(payload.objects, locale));
  return true;
}

/**
 * Paths are relative to a root. An object without a fileRoot belongs to the root of the payload;
 * one with another root, such as a theme's, is passed over, because its path would be looked up in
 * the wrong place.
 */
function generatedFiles({ objects, root }: ObjectPayload): readonly string[] {
  const named = objects.flatMap(({ file, poster, restyledFrom, fileRoot = root }) =>
    fileRoot === root ? [file, poster, restyledFrom] : [],
  );
  // Several objects may share a file, which is then asked for once. The check also drops fields
  // that an object lacks: a file "generated/a.png" with no poster gives one path.
  return [...new Set(named)].filter(
    (path): path is string => typeof path === 'string' && path.startsWith('generated/'),
  );
}
