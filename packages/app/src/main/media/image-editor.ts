/** Opens pictures in the program that their author chose for it. */
import { spawn } from 'node:child_process';
import { constants } from 'node:fs';
import { access, readFile, stat } from 'node:fs/promises';
import { basename, extname } from 'node:path';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { commandOf } from '@velmora/shell/linux/desktop-entries';
import type { ImageEditor } from '../../shared/app-settings.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { withCopyInTheme } from '../themes/editing/picture-copy.ts';
import { bringingFiles } from './brought-files.ts';
import { importFile } from './imports.ts';
import { containedMediaFile } from './media-files.ts';

/** The command that opens the file; refuses what isn't a program any more. */
async function commandFor({ name, path }: ImageEditor, file: string): Promise<readonly [string, ...string[]]> {
  const { missing, notAnApplication } = text.images.editor;
  // Any failure of `stat` counts as missing, also a folder on the way that can't be read.
  const entry = await stat(path).catch(() => undefined);
  if (!entry) throw new AuthorError(missing(name));
  // A desktop entry isn't run itself: the command comes from its text. Without one, control falls
  // through to the refusal at the end.
  if (extname(path) === '.desktop') {
    const command = commandOf(await readFile(path, 'utf8'), file);
    if (command) return command;
  } else if (entry.isFile()) {
    // `isFile` has to come first, because folders usually carry the execute permission too and
    // would pass this check.
    const isProgram = await access(path, constants.X_OK).then(
      () => true,
      () => false,
    );
    if (isProgram) return [path, file];
  }
  throw new AuthorError(notAnApplication(name));
}

/**
 * Runs the same checks as a real start and drops the command, so that only the refusals count.
 */
export const checkImageEditor = async (editor: ImageEditor): Promise<void> => void (await commandFor(editor, ''));

/** Settles once the program has started: it stays for as long as its author likes. */
async function startImageEditor(editor: ImageEditor, file: string): Promise<void> {
  // Looks the program up again even after `checkImageEditor`: it may have gone while the copy was
  // made.
  const [program, ...words] = await commandFor(editor, file);
  await new Promise<void>((settle, fail) => {
    // `detached`, the ignored streams and `unref` belong together: with any of them missing, the
    // editor could keep this process from ending, or end with it.
    const child = spawn(program, words, { detached: true, stdio: 'ignore' });
    // Node emits `spawn` or, when the program can't be started, `error`. Whichever comes first
    // decides the promise, so a later exit of the editor changes nothing here.
    child.once('spawn', settle);
    child.once('error', (cause) => fail(new AuthorError(text.images.editor.notStarted, { cause })));
    child.unref();
  });
}

/** The object's picture becomes a copy, so that undo has the old one and whatever else shows it keeps it. */
export async function editPicture(
  runtime: PresentationRuntime,
  { slideId, objectId }: { readonly slideId: string; readonly objectId: string },
  editor: ImageEditor,
): Promise<void> {
  const { session, root, shownTheme: theme } = runtime;
  // Comes before the copy is made, so that an editor that is gone leaves neither a new file nor a
  // new step behind.
  await checkImageEditor(editor);
  // Revision and slides are taken from the same state, after the wait above. The change below is
  // bound to that revision, so it must be the one in which the slide was looked up.
  const { revision, presentation } = theme?.snapshot ?? session;
  const slide = presentation.slides.find(({ id }) => id === slideId);
  if (!slide) throw new AuthorError(text.images.editor.slideGone);
  const picture = editablePicture(slide, objectId, theme !== undefined);
  const { file } = picture;
  const showing = (copy: string) => showingCopy({ slideId, objectId }, copy, picture.alt);
  // On a page of the theme, the copy and the change both belong to the theme, so nothing below
  // this branch runs for it.
  if (theme) {
    return startImageEditor(editor, await withCopyInTheme(theme, slide, picture, { file, showing }));
  }
  const original = await containedMediaFile(root, file);
  let copy = '';
  const { status } = await bringingFiles(
    session.host,
    async (bring) => {
      // With `never`, the import can't answer with a file that is there already. The editor would
      // otherwise write into a picture that other objects may show.
      copy = await bring(importFile(session.host, original, { reuse: 'never', containmentRoot: root }));
      return runtime.mutate({ operation: showing(copy), unchangedSince: { revision, slides: [slideId] } });
    },
    () => true, // its author can still choose it
  );
  // The editor opens before the status is looked at: the copy is kept either way, and the error
  // then names it for the author. If the start itself fails, that error is the one thrown.
  await startImageEditor(editor, await containedMediaFile(root, copy));
  if (status !== 'applied') throw new AuthorError(text.images.editor.changedMeanwhile(editor.name, basename(copy)));
}

function showingCopy(
  on: { readonly slideId: string; readonly objectId: string },
  file: string,
  alt: string | undefined,
): OperationRecord {
  // Without an alternative text one operation is enough. With `alt` "Harbour", the result is a
  // batch of two: the new file first, then "Harbour" set again on the same object.
  const replaced = { type: 'replaceMedia', ...on, file } as const;
  if (alt === undefined) return replaced;
  // It still shows the same.
  const described = { type: 'updateObjectProperties', ...on, changes: [{ property: 'alt', value: alt }] } as const;
  return { type: 'batch', operations: [replaced, described] };
}

/**
 * Narrows `file` to a value that is certainly there. The cast at the end of `editablePicture`
 * relies on the check of `object.file` for this.
 */
type EditablePicture = SlideObject & { readonly file: string; readonly alt?: string };

/**
 * Throws the first refusal that fits, in this order: no picture file, artwork that belongs
 * elsewhere, locked. Callers get an object only when all of them are passed.
 */
function editablePicture(slide: ResolvedSlide, objectId: string, isThemePage: boolean): EditablePicture {
  const { noFile, masterArtwork, themeArtwork, locked } = text.images.editor;
  const hierarchy = new ObjectHierarchy<SlideObject>(slide.objects);
  const object = hierarchy.get(objectId);
  if (object?.type !== 'image' || object.file === undefined) throw new AuthorError(noFile);
  const isOfMaster = ownEntry(slide.provenance.objects, objectId)?.level === 'master';
  // Each side edits only its own: a theme page refuses what comes from its master, and a slide
  // refuses what has the scope of the theme.
  if (isThemePage && isOfMaster) throw new AuthorError(masterArtwork);
  if (!isThemePage && object.scope === 'theme') throw new AuthorError(themeArtwork);
  if (hierarchy.hasFlag(objectId, 'locked')) throw new AuthorError(locked);
  return object as EditablePicture;
}

/** A file of the library, wherever it is shown. */
export async function editMediaFile({ root }: PresentationRuntime, file: string, editor: ImageEditor): Promise<void> {
  if (presentationMediaTypeForPath(file) !== 'image') throw new AuthorError(text.images.editor.onlyMediaFolder);
  // No copy here, unlike `editPicture`: the editor gets the library's own file, so what it saves
  // changes every place that shows it, and no operation is recorded.
  await startImageEditor(editor, await containedMediaFile(root, file));
}
