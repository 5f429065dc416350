/**
 * The files of pasted objects. Those of another presentation, or of a theme, come into this one first, so that a slide
 * never names a file that isn't there. An object whose file can't come stays behind, and the others close ranks.
 */
import { isRecord, namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { CopySource, ImportedFile } from '../../../../shared/contracts/media.ts';
import { failureUnder } from '../../../session/failure-sentences.ts';
import { showNotice } from '../../../session/notices.ts';
import { mediaBridge } from '../../state/editor-page.ts';
import type { ClipboardObject } from './clipboard-object.ts';
import { closedRanks } from './closed-ranks.ts';
import type { ObjectPayload } from './object-payload.ts';

/** Where the objects go. */
export interface CarryTarget extends CopySource {
  readonly sessionId: string;
  /** Gets each file that comes in. */
  readonly imported: ImportedFile[];
}

/**
 * Answers with the path to use in this presentation, which is the old one when the file needn't
 * move.
 */
export type FileImporter = (path: string, root: string) => Promise<string>;

/** @param isOnTheme they go on a page of the theme */
export async function withFilesHere(
  payload: ObjectPayload,
  target: CarryTarget,
  isOnTheme: boolean,
): Promise<ObjectPayload | undefined> {
  // One importer serves all objects, so a file that several of them show comes in once.
  const importFile = fileImporter(payload, target);
  // A failed object leaves undefined in its place. Positions must stay as they were, because
  // objects refer to each other by index until closedRanks has seen the gaps.
  const carried: (ClipboardObject | undefined)[] = [];
  for (const object of payload.objects) {
    try {
      carried.push(await carriedObject(object, payload.root, importFile, isOnTheme));
    } catch (error) {
      tellNotCopied(error);
      carried.push(undefined);
    }
  }
  return closedRanks(payload, carried);
}

export function tellNotCopied(error: unknown): void {
  showNotice(failureUnder(text.notices.mediaNotCopied, error), 'transient', { failure: true });
}

/** Each file is asked for once. Files of this very presentation stay where they are. */
export function fileImporter(
  source: CopySource & Pick<ObjectPayload, 'generated'>,
  { sessionId, folder, root: home, imported: files }: CarryTarget,
): FileImporter {
  // Holds promises rather than finished files, so that a second request made during an import
  // waits for the same one.
  const known = new Map<string, Promise<ImportedFile>>();
  const { presentation, generated = {} } = source;
  return async (path, root) => {
    const isSame = source.folder === folder;
    // A path is kept only if the folder is the same, the root is that of the presentation and no
    // generated bytes exist for it. A theme's file has another root and is imported.
    if (isSame && (root === home || root === presentation) && generated[path] === undefined) return path;
    // The root is part of the key, since the same path under two roots means two files.
    const key = `${root}\n${path}`;
    let imported = known.get(key);
    if (!imported) {
      // Generated bytes belong to the root of the copied objects. For a path under another root
      // they would be the wrong file.
      const bytes = root === source.root ? generated[path] : undefined;
      imported =
        bytes === undefined
          ? mediaBridge().importPastedMedia({ sessionId, source: { folder: source.folder, presentation, root }, path })
          : mediaBridge().importCopiedFile({ sessionId, path, bytes });
      // The file is noted within the shared promise, so it is listed once however many objects ask
      // for it.
      imported = imported.then((file) => {
        files.push(file);
        return file;
      });
      // A failed import is kept as well: the next object with that file fails likewise, without a
      // second request.
      known.set(key, imported);
    }
    return (await imported).file;
  };
}

async function carriedObject(
  { fileRoot, posterRoot, schemeFiles, ...object }: ClipboardObject,
  root: string,
  importFile: FileImporter,
  isOnTheme: boolean,
): Promise<ClipboardObject> {
  const { file, poster, restyledFrom, model } = object as PlainRecord;
  // An object can name a folder of its own for its files; otherwise that of the whole copy holds.
  const own = fileRoot ?? root;
  const moved = async (path: unknown, from: string) => (typeof path === 'string' ? importFile(path, from) : undefined);
  // On a theme page the file becomes a record, such as a path for light and one for dark. On a
  // slide it stays one path.
  const newFile =
    isOnTheme && isRecord(schemeFiles)
      ? await movedEach(schemeFiles, (path) => moved(path, own))
      : await moved(file, own);
  const newOriginal = await moved(restyledFrom, own);
  const newModel = isRecord(model) ? await moved(model.file, own) : undefined;
  // The poster is taken out first, so that a web video can be returned without it if its import
  // fails.
  const { poster: _, ...withoutPoster } = object as ClipboardObject & { readonly poster?: unknown };
  const shown = {
    ...withoutPoster,
    ...(newFile !== undefined && { file: newFile }),
    ...(newOriginal !== undefined && { restyledFrom: newOriginal }),
    ...(newModel !== undefined && { model: { ...(model as PlainRecord), file: newModel } }),
  };
  if (poster === undefined) return shown;
  try {
    return { ...shown, poster: await moved(poster, posterRoot ?? root) };
  } catch (error) {
    // A web video is still of use without its poster. For other types the error goes on to
    // withFilesHere, which leaves the object out.
    if (object.type !== 'web-video') throw error;
    showNotice(text.notices.webVideoPastedWithoutPoster);
    return shown;
  }
}

async function movedEach(
  files: PlainRecord,
  moved: (path: unknown) => Promise<string | undefined>,
): Promise<PlainRecord> {
  const entries: [string, unknown][] = [];
  for (const [scheme, path] of Object.entries(files)) entries.push([scheme, await moved(path)]);
  return namedRecord(entries);
}
