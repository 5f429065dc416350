/** Opens pictures in the program that their author chose for it. */
import { spawn } from 'node:child_process';
import { constants } from 'node:fs';
import { access, readFile, stat } from 'node:fs/promises';
import { basename, extname } from 'node:path';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { commandOf } from '@velmora/shell/linux/desktop-entries';
import type { ImageEditor } from '../../shared/app-settings.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { importFile } from './imports.ts';
import { containedMediaFile } from './media-files.ts';

/** The command that opens the file; refuses what isn't a program any more. */
async function commandFor({ name, path }: ImageEditor, file: string): Promise<readonly [string, ...string[]]> {
  const { missing, notAnApplication } = text.images.editor;
  const entry = await stat(path).catch(() => undefined);
  if (!entry) throw new AuthorError(missing(name));
  if (extname(path) === '.desktop') {
    const command = commandOf(await readFile(path, 'utf8'), file);
    if (command) return command;
  } else if (entry.isFile()) {
    const isProgram = await access(path, constants.X_OK).then(
      () => true,
      () => false,
    );
    if (isProgram) return [path, file];
  }
  throw new AuthorError(notAnApplication(name));
}

export const checkImageEditor = async (editor: ImageEditor): Promise<void> => void (await commandFor(editor, ''));

/** Settles once the program has started: it stays for as long as its author likes. */
export async function startImageEditor(editor: ImageEditor, file: string): Promise<void> {
  const [program, ...words] = await commandFor(editor, file);
  await new Promise<void>((settle, fail) => {
    const child = spawn(program, words, { detached: true, stdio: 'ignore' });
    child.once('spawn', settle);
    child.once('error', (cause) => fail(new AuthorError(text.images.editor.notStarted, { cause })));
    child.unref();
  });
}

/** The object's picture becomes a copy, so that undo has the old one and other slides keep it. */
export async function editPicture(
  runtime: PresentationRuntime,
  { slideId, objectId }: { readonly slideId: string; readonly objectId: string },
  editor: ImageEditor,
): Promise<void> {
  const { session, root } = runtime;
  await checkImageEditor(editor);
  const slide = session.presentation.slides.find(({ id }) => id === slideId);
  if (!slide) throw new AuthorError(text.images.editor.slideGone);
  const { revision } = session;
  const { file, alt } = editablePicture(slide, objectId);
  const original = await containedMediaFile(root, file);
  const copy = await importFile(session.host, original, { reuse: 'never', containmentRoot: root });
  const on = { slideId, objectId };
  const operations: OperationRecord[] = [
    { type: 'replaceMedia', ...on, file: copy.file },
    // It still shows the same.
    ...(alt === undefined
      ? []
      : [{ type: 'updateObjectProperties', ...on, changes: [{ property: 'alt', value: alt }] } as const]),
  ];
  const { status } = await runtime.mutate({
    operation: { type: 'batch', operations },
    unchangedSince: { revision, slides: [slideId] },
  });
  await startImageEditor(editor, await containedMediaFile(root, copy.file));
  if (status !== 'applied')
    throw new AuthorError(text.images.editor.changedMeanwhile(editor.name, basename(copy.file)));
}

function editablePicture(slide: ResolvedSlide, objectId: string): { readonly file: string; readonly alt?: string } {
  const { noFile, themeArtwork, locked } = text.images.editor;
  const hierarchy = new ObjectHierarchy<SlideObject>(slide.objects);
  const object = hierarchy.get(objectId);
  if (object?.type !== 'image' || object.file === undefined) throw new AuthorError(noFile);
  if (object.scope === 'theme') throw new AuthorError(themeArtwork);
  if (hierarchy.hasFlag(objectId, 'locked')) throw new AuthorError(locked);
  return { file: object.file, ...(object.alt !== undefined && { alt: object.alt }) };
}

/** A file of the library, wherever it is shown. */
export async function editMediaFile({ root }: PresentationRuntime, file: string, editor: ImageEditor): Promise<void> {
  if (presentationMediaTypeForPath(file) !== 'image') throw new AuthorError(text.images.editor.onlyMediaFolder);
  await startImageEditor(editor, await containedMediaFile(root, file));
}
