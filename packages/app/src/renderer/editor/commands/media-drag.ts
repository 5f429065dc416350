/** What is dragged onto a slide: files of the desktop, files of the media library, and links to videos of the web. */
import { asRecord, isRecord } from '@velmora/core/base/data/plain-data';
import { isMediaListPath, type MediaKind, mediaFileType } from '@velmora/core/base/names/member-paths';
import type { CopySource, ImportedFile, ImportedFiles } from '../../../shared/contracts/media.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import type { CanvasDrops } from '../canvas/ports.ts';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';
import { selectSlides } from '../state/selection.ts';
import { importGivenFiles } from './media-files.ts';
import {
  bringingIn,
  type MediaPlacement,
  type MediaTarget,
  mediaTarget,
  placeMedia,
  tellRefused,
} from './place-media.ts';
import { insertWebVideo } from './web-videos.ts';

// Files

/**
 * A drag out of the media library has one entry. Until it is dropped only the entry's type can be read, so that tells
 * what kind of file it is, in the way in which files of the desktop do.
 */
const SUBTYPE = 'x-velmora-media';
const SEVERAL = `application/${SUBTYPE}`;

export interface DraggedMedia {
  /** The presentation in whose library the drag began. */
  readonly source: CopySource;
  /** The files and folders that were dragged. */
  readonly paths: readonly string[];
  /** Those that slides can show, also out of the folders. */
  readonly files: readonly string[];
}

export function writeDraggedMedia(data: DataTransfer, { paths, files }: Omit<DraggedMedia, 'source'>): void {
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  const { folder, root } = snapshot.document;
  const [only, ...more] = files;
  const kind = only !== undefined && more.length === 0 ? mediaFileType(only)?.type : undefined;
  data.setData(
    kind ? `${kind}/${SUBTYPE}` : SEVERAL,
    JSON.stringify({ source: { folder, presentation: root, root }, paths, files }),
  );
  data.effectAllowed = 'copyMove';
}

const mediaEntry = (data: DataTransfer): string | undefined => data.types.find((type) => type.endsWith(`/${SUBTYPE}`));

/** Any page can write such an entry: the host looks again at what it names. */
export function readDraggedMedia(data: DataTransfer): DraggedMedia | null {
  const entry = mediaEntry(data);
  if (entry === undefined) return null;
  try {
    const { source, paths, files } = asRecord(JSON.parse(data.getData(entry)), 'Dragged media');
    const isSource =
      isRecord(source) && ['folder', 'presentation', 'root'].every((key) => typeof source[key] === 'string');
    const areFiles = Array.isArray(files) && files.every((file) => typeof file === 'string' && isMediaListPath(file));
    const arePaths = Array.isArray(paths) && paths.every((path) => typeof path === 'string');
    return isSource && areFiles && arePaths ? ({ source, paths, files } as unknown as DraggedMedia) : null;
  } catch {
    return null;
  }
}

export const isOwnMedia = ({ source }: DraggedMedia): boolean =>
  source.folder === runtimeNow().snapshot?.document.folder;

/** @param kind only when it can be a file of this kind */
export function holdsFiles(data: DataTransfer, kind?: MediaKind): boolean {
  const entry = mediaEntry(data);
  return (
    data.types.includes('Files') || entry === SEVERAL || (entry !== undefined && (!kind || entry.startsWith(kind)))
  );
}

export type TakeFiles = (sessionId: string) => Promise<ImportedFiles>;

/**
 * How the presentation gets what was dropped. To be asked during the event: the browser takes everything back then.
 *
 * @param kind leaves out all files of other kinds
 */
export function takeDropped(data: DataTransfer, kind?: MediaKind): TakeFiles | null {
  const fits = (name: string) => !kind || mediaFileType(name)?.type === kind;
  const media = readDraggedMedia(data);
  if (media) return (sessionId) => takeMedia({ ...media, files: media.files.filter(fits) }, sessionId);
  const files = Array.from(data.files).filter(({ name }) => fits(name));
  return files.length > 0 ? (sessionId) => importGivenFiles(files, sessionId) : null;
}

async function takeMedia(media: DraggedMedia, sessionId: string): Promise<ImportedFiles> {
  const { source } = media;
  const isOwn = isOwnMedia(media);
  const taken: ImportedFile[] = [];
  const refused: string[] = [];
  for (const file of media.files) {
    try {
      const asked = isOwn
        ? mediaBridge().describeMedia({ sessionId, file })
        : mediaBridge().importPastedMedia({ sessionId, source, path: file });
      taken.push(await asked);
    } catch (error) {
      refused.push(failureSentence(error, runtimeNow().snapshot));
    }
  }
  return { files: taken, refused };
}

// Drops

const takes = (data: DataTransfer): boolean => holdsFiles(data) && !editingUnavailable(runtimeNow());

const LINK = 'text/uri-list';
/** Lines that begin with a # are remarks. */
const firstLink = (data: DataTransfer): string =>
  data
    .getData(LINK)
    .split(/\r?\n/)
    .find((line) => line !== '' && !line.startsWith('#')) ?? '';
const isLink = (data: DataTransfer): boolean => data.types.includes(LINK) && !data.types.includes('Files');

export const canvasDrops: CanvasDrops = {
  takes: (data) => takes(data) || (isLink(data) && !editingUnavailable(runtimeNow())),
  drop(data, at, objectId) {
    const target = mediaTarget(objectId);
    if (target && isLink(data)) void insertWebVideo(firstLink(data), target, at);
    else dropFiles(data, target, { point: at });
  },
};

/** Onto a slide in a list of slides, which is shown then. */
export const slideDrops = {
  takes,
  drop(data: DataTransfer, slideId: string): void {
    if (!mediaTarget()) return;
    void selectSlides([slideId]);
    dropFiles(data, mediaTarget());
  },
};

function dropFiles(data: DataTransfer, target: MediaTarget | null, place?: MediaPlacement): void {
  const take = takeDropped(data);
  if (!target || !take) return;
  void bringingIn(async () => {
    const { files, refused } = await take(target.sessionId);
    tellRefused(refused);
    await placeMedia(files, target, place);
  });
}
