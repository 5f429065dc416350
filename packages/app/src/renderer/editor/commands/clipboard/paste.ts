/**
 * Paste: whatever lies on the clipboard. Its own records come first, then what other applications put there. What was
 * found counts, also when it can't be pasted: nobody wants the words of a picture in its place.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import { serializeVelMoraSemanticTree } from '@velmora/core/words/rich-text/write-blocks';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { showNotice } from '../../../session/notices.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { insertFrame, newToolObject } from '../../plans/new-objects.ts';
import { editorBridge, editorSession, mediaBridge, runtimeNow } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import type { CommandHandler } from '../command-request.ts';
import { importGivenFiles, importPicture } from '../media-files.ts';
import { placeMedia, selectedEmptyFrame, tellRefused } from '../place-media.ts';
import { editsWords } from './copy.ts';
import { readPayload } from './object-payload.ts';
import { type PasteTarget, pasteObjects } from './paste-objects.ts';
import { type PastedTable, pastedTable } from './pasted-table.ts';
import { type ClipboardContents, readClipboard } from './system-clipboard.ts';

export const paste: CommandHandler = async ({ at }) => {
  if (editsWords()) return editorBridge().performEdit('paste');
  const runtime = runtimeNow();
  if (!runtime.snapshot || isRuntimeReadOnly(runtime) || !editorSessions.prepareForChange()) return undefined;
  const { sessionId, document } = runtime.snapshot;
  const contents = await readClipboard();
  if (contents.slides !== undefined) return pasteSlides(contents.slides, sessionId);
  const slideId = document.selection.activeSlideId;
  if (slideId === null) return undefined;
  return pasteOnSlide(contents, { sessionId, slideId, at });
};

/** Only the words, as they would be typed. */
export const pastePlainText: CommandHandler = async ({ at, plainText }) => {
  if (editsWords()) return editorBridge().performEdit('pasteAndMatchStyle');
  const { snapshot } = runtimeNow();
  const slideId = snapshot?.document.selection.activeSlideId;
  if (!snapshot || !slideId) return undefined;
  const words = plainText ?? (await readClipboard()).text ?? '';
  return words === '' ? undefined : pasteText(words, { sessionId: snapshot.sessionId, slideId, at });
};

async function pasteOnSlide(contents: ClipboardContents, target: PasteTarget): Promise<unknown> {
  const payload = contents.objects === undefined ? undefined : readPayload(contents.objects);
  if (payload) return pasteObjects(payload, target);
  const locale = runtimeNow().snapshot?.document.presentation.locale ?? 'en';
  const table = pastedTable(contents, locale);
  if (table) return pasteTable(table, target);
  const { sessionId } = target;
  if (contents.picture) {
    const file = await importPicture(contents.picture, text.images.import.pastedName, sessionId);
    return pasteFiles([file], target);
  }
  const files = await filesOnClipboard();
  if (files.length > 0) {
    const { files: imported, refused } = await importGivenFiles(files, sessionId);
    tellRefused(refused);
    return pasteFiles(imported, target);
  }
  return contents.text ? pasteText(contents.text, target) : undefined;
}

async function pasteSlides(record: string, sessionId: string): Promise<void> {
  const { selection, presentation } = runtimeNow().snapshot!.document;
  const chosen = new Set(selection.selectedSlideIds);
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
    return null;
  }
}

function pasteFiles(files: Parameters<typeof placeMedia>[0], { at, ...target }: PasteTarget): Promise<unknown> {
  const objectId = at ? undefined : selectedEmptyFrame(files);
  return placeMedia(files, { ...target, objectId }, at ? { corner: at } : {});
}

async function pasteTable({ columns, markdown }: PastedTable, { sessionId, slideId, at }: PasteTarget): Promise<void> {
  await editorSession().submitEdit((snapshot) => {
    const slide = snapshot.document.presentation.slides.find(({ id }) => id === slideId);
    if (snapshot.sessionId !== sessionId || !slide) return null;
    const size = slideSizeOf(runtimeNow());
    const frame = insertFrame(slide, size);
    const inside = (place: number, room: number, length: number) => Math.max(0, Math.min(place, room - length));
    const { x, y } = at
      ? { x: inside(at.x, size.width, frame.width), y: inside(at.y, size.height, frame.height) }
      : frame;
    const columnWidths = Array.from({ length: columns }, () => Math.max(1, Math.round(frame.width / columns)));
    return { type: 'insertObject', slideId, object: { type: 'table', frame: { x, y }, columnWidths, text: markdown } };
  });
}

async function pasteText(words: string, { sessionId, slideId, at }: PasteTarget): Promise<void> {
  const lines = words.replace(/\r\n?/g, '\n').replace(/\n+$/, '').split('\n');
  const content = lines.map((line) => ({
    type: 'paragraph' as const,
    content: line === '' ? [] : [{ type: 'text' as const, text: line }],
  }));
  const markdown = serializeVelMoraSemanticTree({ type: 'doc', content });
  await editorSession().submitEdit((snapshot) => {
    const slide = snapshot.document.presentation.slides.find(({ id }) => id === slideId);
    if (snapshot.sessionId !== sessionId || !slide) return null;
    const place = {
      size: slideSizeOf(runtimeNow()),
      locale: snapshot.document.presentation.locale,
      objects: slide.objects,
    };
    return { type: 'insertObject', slideId, object: newToolObject('text', at && placedAt(at), place, markdown) };
  });
}

const placedAt = (at: Point) => ({ at });

/** Files that were copied in a file manager. The browser tells of them only in the event of a real paste. */
async function filesOnClipboard(): Promise<readonly File[]> {
  let files: readonly File[] = [];
  const take = (event: ClipboardEvent): void => {
    files = [...(event.clipboardData?.files ?? [])];
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('paste', take, { capture: true });
  try {
    await editorBridge().performEdit('paste');
  } finally {
    window.removeEventListener('paste', take, { capture: true });
  }
  return files;
}
