/**
 * Files that come into an open presentation. They are copied while everything else goes on; only giving the copy its name
 * takes a turn, so that no other file can have that name meanwhile.
 */
import { createHash } from 'node:crypto';
import type { FileHandle } from 'node:fs/promises';
import { basename, dirname, extname } from 'node:path';
import { MAX_CANVAS_SIDE, MAX_DECODED_IMAGE_PIXELS } from '@velmora/core/base/limits';
import { portableNameFrom } from '@velmora/core/base/names/file-names';
import type { MediaFileType } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import type { RangeReader } from '@velmora/core/media/part-readings';
import { displayedSize, readEncodedPicture } from '@velmora/core/media/pictures/encoded-pictures';
import { isBmp } from '@velmora/core/media/pictures/headers/bmp';
import { withSvgNamespaces } from '@velmora/core/media/pictures/svg-namespaces';
import type { PictureFacts } from '@velmora/core/media/pictures/types';
import { AuthorError, readFailedMessage } from '@velmora/core/messages/author-message';
import { isFileSystemFailure } from '@velmora/core/messages/caught-errors';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { sha256 } from '@velmora/storage/files/digests';
import { writeFileDurably, writeFully } from '@velmora/storage/files/durable-writes';
import {
  digestStableFile,
  readStableFileParts,
  readStableFileSnapshot,
  readStableFileStream,
  type StableReadOptions,
} from '@velmora/storage/files/stable-reads';
import { isUsableSize, LARGEST_SVG, readHarmlessSvg } from '@velmora/storage/resources/picture-files';
import { NEW_MEMBER_MODE } from '@velmora/storage/store/member-changes';
import type { ImportedFile } from '../../shared/contracts/media.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import type { WorkLanes } from '../documents/work-lanes.ts';
import { nameByContent } from './file-kinds.ts';
import { containedMediaFile, describeMedia } from './media-files.ts';
import {
  importImageBytes,
  type PlacedFile,
  type PublishOptions,
  stageMediaFile,
  type StagedMediaFile,
  type StageOptions,
} from './media-staging.ts';
import { bitmapAsPng, isTooLargeForSlides, LARGEST_DRAWN_FILE, reduceStagedPicture } from './redraw-picture.ts';
import { isModelSource, type ModelImports } from './model-imports.ts';
import type { ContentBinding, FileDigests } from './same-files.ts';

const SVG = 'image/svg+xml';

/** Where the author took the last file from, by presentation: the next dialog opens there. */
const lastFolders = new WeakMap<DocumentHost, string>();
export const lastMediaFolder = (host: DocumentHost): string | undefined => lastFolders.get(host);

/** What makes files fit for slides. */
export interface ImportTools {
  /** Where pictures that are too large for slides are drawn smaller. */
  readonly hiddenPages: HiddenPages;
  readonly models: ModelImports;
}

/** Without the tools files come in as they are: those of another presentation are fit for slides already. */
export interface ImportOptions extends StageOptions, Pick<StableReadOptions, 'containmentRoot'>, Partial<ImportTools> {}

/** An open presentation, or a folder in which files are made fit on their way to somewhere else. */
export interface FileReceiver {
  readonly folder: { readonly root: string };
  readonly lane: Pick<WorkLanes, 'enqueue' | 'enqueueAccepted'>;
  fileTurn(): PublishOptions;
}

/** A file that its author chose or dropped. */
export async function importChosenFile(host: DocumentHost, path: string, tools: ImportTools): Promise<ImportedFile> {
  lastFolders.set(host, dirname(path));
  if (!/\.(?:bmp|dib)$/i.test(path)) return importFile(host, path, tools);
  const { bytes } = await readStableFileSnapshot(path, LARGEST_DRAWN_FILE, 'Media file').catch(refuseUnread(path));
  return importPicture(host, basename(path, extname(path)), bytes, tools.hiddenPages);
}

export async function importFile(
  host: FileReceiver,
  path: string,
  { hiddenPages, models, containmentRoot, ...options }: ImportOptions = {},
): Promise<ImportedFile> {
  const read = containmentRoot === undefined ? {} : { containmentRoot };
  if (models && isModelSource(path)) {
    const { glb } = await models.importFile(path, read).catch(refuseUnread(path));
    return importModelBytes(host, basename(path, extname(path)), glb, options);
  }
  const { name, type, facts, mended } = await checkedKind(path, read).catch(refuseUnread(path));
  const extension = extname(name);
  const wanted = portableNameFrom(name.slice(0, name.length - extension.length), { extension, fallback: type.type });
  const isDrawn = facts !== undefined && isTooLargeForSlides(facts, type.mime);
  const { root } = host.folder;
  return writingInto(root, async () => {
    const staged = await stageMediaFile(
      root,
      wanted,
      { digests, ...options },
      mended ? writing(mended) : (file) => copyInto(file, path, read),
      hiddenPages && isDrawn ? drawingWith(hiddenPages, type.mime) : undefined,
    );
    return importedPicture(await published(host, staged), facts);
  });
}

/** A model that is as presentations keep it. */
export async function importModelBytes(
  host: FileReceiver,
  name: string,
  glb: Uint8Array,
  options: StageOptions = {},
): Promise<ImportedFile> {
  const { root } = host.folder;
  const wanted = portableNameFrom(name, { extension: '.glb', fallback: 'model' });
  return writingInto(root, async () => {
    return published(host, await stageMediaFile(root, wanted, { digests, ...options }, writing(glb)));
  });
}

function refuseUnread(path: string): (cause: unknown) => never {
  return (cause) => {
    throw isFileSystemFailure(cause) ? new AuthorError(readFailedMessage(basename(path)), { cause }) : cause;
  };
}

/** A picture that is no file. What it is, its bytes say better than the clipboard. */
export async function importPicture(
  host: DocumentHost,
  name: string,
  given: Uint8Array,
  hiddenPages: HiddenPages,
): Promise<ImportedFile> {
  const raster = isBmp(given) ? await pngOfBitmap(given, hiddenPages) : given;
  const named = nameByContent(name, raster);
  const data = (named.type.mime === SVG && withSvgNamespaces(raster)) || raster;
  const { mime, type } = named.type;
  if (type !== 'image') throw new AuthorError(text.images.import.unsupported(name));
  const facts = await checkedBytes(data, mime);
  const isDrawn = facts.orientation !== 1 || isTooLargeForSlides(facts, mime);
  const drawing = isDrawn ? drawingWith(hiddenPages, mime) : undefined;
  const { root } = host.folder;
  return writingInto(root, async () => {
    const staged = await importImageBytes(root, named.name, data, { digests }, drawing);
    return importedPicture(await published(host, staged), facts);
  });
}

async function pngOfBitmap(bytes: Uint8Array, hiddenPages: HiddenPages): Promise<Uint8Array> {
  return bitmapAsPng(hiddenPages, bytes, await checkedBytes(bytes, 'image/bmp'));
}

function checkedBytes(data: Uint8Array, mime: string): Promise<PictureFacts> {
  return checkedPicture(rangesOf(data), data.length, mime, text.images.import.clipboardUndecodable);
}

const rangesOf =
  (data: Uint8Array): RangeReader =>
  async (offset, length) =>
    data.subarray(offset, offset + length);

const drawingWith = (hiddenPages: HiddenPages, mime: string) => async (path: string) =>
  (await reduceStagedPicture(hiddenPages, path, mime))?.binding;

function importedPicture(imported: ImportedFile, facts: PictureFacts | undefined): ImportedFile {
  const before = facts && displayedSize(facts);
  const isReduced = before && imported.size && imported.size.width < before.width;
  return isReduced ? { ...imported, reducedFrom: before } : imported;
}

/** Gives the staged file its name. It is told of as the presentation has it now. */
export async function published(host: FileReceiver, staged: StagedMediaFile): Promise<ImportedFile> {
  const { file, created } = await publish(host, staged);
  return { ...(await describeFile(host.folder.root, file)), created };
}

/**
 * A picture or a model that its author paid for. It comes in also while the presentation closes, and always as a file of
 * its own.
 *
 * @returns its path
 */
export async function importPaidFile(host: DocumentHost, name: string, bytes: Uint8Array): Promise<string> {
  const { root } = host.folder;
  return writingInto(root, async () => {
    const staged = await stageMediaFile(root, paidFileName(name), { digests, reuse: 'never' }, writing(bytes));
    return (await publish(host, staged, 'enqueueAccepted')).file;
  });
}

export function paidFileName(name: string): string {
  const extension = extname(name);
  const fallback = extension === '.glb' ? 'model' : 'image';
  return portableNameFrom(basename(name, extension), { extension, fallback });
}

/**
 * Gives a model that came in a moment ago its final form, unless somebody has moved or changed the file since.
 *
 * @param before what it held then
 */
export function replaceNewModel(host: DocumentHost, file: string, before: Uint8Array, glb: Uint8Array): Promise<void> {
  const { root } = host.folder;
  return host.lane.enqueueAccepted('external', async () => {
    const path = await containedMediaFile(root, file).catch(() => undefined);
    if (path === undefined || (await digestStableFile(path, 'Model')).sha256 !== sha256(before)) return;
    await writingInto(root, () => writeFileDurably(path, glb, { mode: NEW_MEMBER_MODE }));
  });
}

const writing =
  (bytes: Uint8Array) =>
  async (file: FileHandle): Promise<ContentBinding> => {
    await writeFully(file, bytes, 0);
    return { sha256: sha256(bytes), bytes: bytes.length };
  };

/** @param turn `enqueueAccepted` for what may not be refused any more */
export async function publish(
  host: FileReceiver,
  staged: StagedMediaFile,
  turn: 'enqueue' | 'enqueueAccepted' = 'enqueue',
): Promise<PlacedFile> {
  try {
    return await host.lane[turn]('external', () => staged.publish(host.fileTurn()));
  } finally {
    await staged.discard();
  }
}

async function describeFile(root: string, file: string): Promise<ImportedFile> {
  return /\.glb$/i.test(file) ? { file, created: false, type: 'model' } : describeMedia(root, file);
}

async function copyInto(file: FileHandle, path: string, read: StableReadOptions): Promise<ContentBinding> {
  const hash = createHash('sha256');
  const room = new Uint8Array(1 << 20);
  let written = 0;
  const { size } = await readStableFileStream(
    path,
    'Media file',
    read,
    () => room,
    async (chunk) => {
      hash.update(chunk);
      await writeFully(file, chunk, written);
      written += chunk.length;
    },
  );
  return { sha256: hash.digest('hex'), bytes: size };
}

interface CheckedKind {
  readonly name: string;
  readonly type: MediaFileType;
  readonly facts?: PictureFacts;
  /** What comes in place of a file that shows nothing as it is. */
  readonly mended?: Uint8Array | undefined;
}

async function checkedKind(path: string, read: StableReadOptions): Promise<CheckedKind> {
  const { value } = await readStableFileParts(
    path,
    'Media file',
    async (range, size) => {
      if (size === 0) throw new AuthorError(text.images.import.empty);
      const named = nameByContent(path, await range(0, 16));
      if (named.type.type !== 'image') return named;
      const { mime } = named.type;
      const mended = mime === SVG ? withSvgNamespaces(await range(0, Math.min(size, LARGEST_SVG))) : undefined;
      const [part, length] = mended ? [rangesOf(mended), mended.length] : [range, size];
      return { ...named, mended, facts: await checkedPicture(part, length, mime, text.images.undecodable) };
    },
    read,
  );
  return value;
}

/** A picture that can't be read would stand on its slide as a hole, and one with too many pixels as well. */
async function checkedPicture(
  read: RangeReader,
  fileSize: number,
  mime: string,
  undecodable: string,
): Promise<PictureFacts> {
  const facts = await readEncodedPicture(read, fileSize, mime);
  const isHarmless = mime !== SVG || (await readHarmlessSvg(read, fileSize)) !== undefined;
  if (!facts || !(facts.width > 0 && facts.height > 0) || !isHarmless) throw new AuthorError(undecodable);
  if (!isUsableSize(facts, mime)) {
    throw new AuthorError(text.images.tooManyPixels(MAX_CANVAS_SIDE, MAX_DECODED_IMAGE_PIXELS));
  }
  return facts;
}

/** Of all presentations of this host: most files are asked about again and again. */
const known = new Map<string, { readonly fingerprint: string; readonly sha256: string }>();
const KNOWN = 10_000;

const digests: FileDigests = {
  get(path, fingerprint) {
    const found = known.get(path);
    return found?.fingerprint === fingerprint ? found.sha256 : undefined;
  },
  set(path, fingerprint, sha256) {
    known.delete(path);
    known.set(path, { fingerprint, sha256 });
    if (known.size > KNOWN) known.delete(known.keys().next().value!);
  },
};
