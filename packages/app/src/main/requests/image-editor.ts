/** Choosing the program that edits pictures, and opening them in it. */
import { basename } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import { programsFor } from '@velmora/shell/linux/desktop-entries';
import type { ImageEditor } from '../../shared/app-settings.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { imageEditorContract, MenuPoint } from '../../shared/contracts/image-editor.ts';
import { checkImageEditor, editMediaFile, editPicture } from '../media/image-editor.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AppSettingsStore } from '../stores/app-settings.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { requestRecord, requireIdText, requireSlideObjectId } from './argument-checkers.ts';
import { mediaFileRequest } from './media.ts';

export interface ImageEditorServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly questions: Pick<AuthorQuestions, 'popupMenu' | 'openDialog'>;
  readonly settings: Pick<AppSettingsStore, 'load' | 'update'>;
}

/**
 * The menu's id for choosing a program by hand. The other entries use the program's path as their
 * id, so this word must not look like a path.
 */
const ANOTHER = 'another';

export function imageEditorHandlers({
  runtimes,
  questions,
  settings,
}: ImageEditorServices): HandlersOf<typeof imageEditorContract, Page> {
  // Read anew for each picture that is opened, so a change in the settings counts at once. Without
  // a chosen editor it throws an `AuthorError`, which tells the author to choose one first.
  const chosen = async (): Promise<ImageEditor> => {
    const { imageEditor } = await settings.load();
    if (!imageEditor) throw new AuthorError(text.images.editor.chooseEditor);
    return imageEditor;
  };
  return {
    chooseImageEditor: {
      validate: [menuPoint],
      handle: async (page, place) => {
        const programs = await programsFor('image/png');
        // A single ampersand in a menu label commonly marks an access key, so it is doubled to be
        // shown: 'Ink & Paper' becomes 'Ink && Paper'. Only the label changes; the name that is
        // saved later keeps its own spelling.
        const entries = programs.map(({ name, path }) => ({ id: path, label: name.replaceAll('&', '&&') }));
        // Without any program found there is nothing to set apart, so the menu would otherwise
        // open with a stray line on top.
        const separator = entries.length > 0 ? [{ type: 'separator' } as const] : [];
        const another = { id: ANOTHER, label: text.settings.imageEditor.anotherApp };
        const id = await questions.popupMenu(page, [...entries, ...separator, another], place);
        // The id leads either to the file dialog or back to the program with that path. A menu
        // closed without a choice matches no program, and a cancelled dialog gives undefined, so
        // both end in null with the settings untouched.
        const editor = id === ANOTHER ? await chooseProgram(questions, page) : programs.find(({ path }) => path === id);
        if (!editor) return null;
        // Comes before the update, so an editor that fails the check throws here and the former
        // choice stays saved.
        await checkImageEditor(editor);
        // Just these two fields are stored; whatever else a found program carries stays out of the
        // settings.
        const { name, path } = editor;
        return (await settings.update((before) => ({ ...before, imageEditor: { name, path } }))).settings.imageEditor;
      },
    },
    openImageEditor: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'Image editor request', ['sessionId', 'slideId', 'objectId']);
          return {
            sessionId: requireIdText(record.sessionId, 'Session id'),
            slideId: requireSlideObjectId(record.slideId, 'Image editor slide id'),
            objectId: requireSlideObjectId(record.objectId, 'Image editor object id'),
          };
        },
      ],
      // Arguments are evaluated from left to right, so the session is looked up before the
      // settings are loaded. An unknown session therefore fails first, even if no editor has been
      // chosen.
      handle: async (page, request) => editPicture(runtimes.sessionOf(page, request), request, await chosen()),
    },
    editMediaFile: {
      validate: [mediaFileRequest],
      handle: async (page, request) => editMediaFile(runtimes.sessionOf(page, request), request.file, await chosen()),
    },
  };
}

async function chooseProgram(
  questions: Pick<AuthorQuestions, 'openDialog'>,
  page: Page,
): Promise<ImageEditor | undefined> {
  // A cancelled dialog yields no first path and so undefined, which the caller turns into null.
  const paths = await questions.openDialog(page, { title: text.settings.imageEditor.choose.title });
  const path = paths?.[0];
  // The name is made from the file name without a program ending, in upper or lower case:
  // '/apps/Ink.desktop' and '/apps/Ink.EXE' both give 'Ink'. The path keeps its ending, since it
  // is what gets opened.
  return path === undefined ? undefined : { name: basename(path).replace(/\.(?:desktop|exe|app)$/i, ''), path };
}

function menuPoint(value: unknown): MenuPoint {
  const { x, y } = requestRecord(value, 'Image editor menu', ['x', 'y']);
  // `Number.isFinite` converts nothing, so '3' is refused along with NaN and Infinity, and the
  // casts below hold.
  if (!Number.isFinite(x) || !Number.isFinite(y)) throw new TypeError('Image editor menu must open at a point');
  return { x: x as number, y: y as number };
}
