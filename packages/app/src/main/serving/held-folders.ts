/**
 * Folders whose media pages may read, each under a key, for as long as somebody holds them. A page also needs the grant
 * of the key.
 */
import { realpath, stat } from 'node:fs/promises';
import { resolve } from 'node:path';
import { mediaFileType, presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { schemeAddress } from '@velmora/shell/addresses';
import type { ServedRequest, ServedResponse, Serving, Unsubscribe } from '@velmora/shell/desktop-shell';
import { nsFileFingerprint, pathExists } from '@velmora/storage/files/file-identity';
import { isWithinFolder } from '@velmora/storage/files/folder-paths';
import { spelledOnDisk } from '@velmora/storage/files/folder-walks';
import { retryTransientIo } from '@velmora/storage/files/retry';
import { nameByContent } from '../media/file-kinds.ts';
import type { LargePicture } from '../media/shown-pictures.ts';
import { bytesResponse, FILE_NOT_FOUND, fileRangeResponse } from './file-response.ts';
import { isHarmlessDrawing, pictureStill } from './picture-stills.ts';

/** The folder of the letters of 3D texts stands in each presentation's, as far as pages see. None of its own is hidden. */
export const LETTERS = '.letters';

/** So do the small pictures that are kept of its slides. */
const SLIDES = '.slides';

/** There may be no picture, and the next time another one. */
export const slidePictureAddress = (key: string, slideId: string): string =>
  schemeAddress('vq-file', key, `${SLIDES}/${slideId}`);

/** And pictures of 3D layers as they stood somewhere, each named after all that it shows. */
const SPACES = '.spaces';
const SPACE = /^\.spaces\/([\da-f]{64})$/;

export const spaceStillsAddress = (key: string): string => schemeAddress('vq-file', key, SPACES);

/** What doesn't lie in the folders, but belongs to them. */
export interface SharedFiles {
  /** Gives the picture that stands for a file by its name. */
  readonly readStill?: ReadStill;
  /** Whether a smaller copy of the picture will stand in lists, which are told when it is there. */
  readonly isAwaited?: (picture: Omit<LargePicture, 'size'>) => Promise<boolean>;
  /** The folder with the letters of 3D texts. */
  readonly letters?: string;
  /** Gives the small picture that is kept of a slide. */
  readonly readSlide?: (key: string, slideId: string) => Promise<Uint8Array | null>;
  /** Gives the picture of a 3D layer by its name. */
  readonly readSpace?: (name: string) => Promise<Uint8Array | null>;
}

interface HeldFolder {
  readonly locate: () => string;
  holders: number;
}

export class HeldFolders {
  readonly #folders = new Map<string, HeldFolder>();

  constructor(
    serving: Pick<Serving, 'serve'>,
    {
      readStill = async () => undefined,
      isAwaited,
      letters,
      readSlide = async () => null,
      readSpace = async () => null,
    }: SharedFiles = {},
  ) {
    serving.serve('vq-file', async (request) => {
      const held = this.#folders.get(request.key);
      if (!held) return FILE_NOT_FOUND;
      const { path, query } = request;
      const still = (presentationMediaTypeForPath(path) === 'video' ? STILL : COPY).exec(query)?.[1];
      if (still) return serveStill(request, still, readStill);
      if (request.path.startsWith(`${SLIDES}/`)) {
        const picture = await readSlide(request.key, request.path.slice(SLIDES.length + 1));
        return servePicture(request, picture, 'image/jpeg');
      }
      const space = SPACE.exec(path)?.[1];
      if (space) return servePicture(request, await readSpace(space), 'image/webp');
      const isLetters = letters !== undefined && request.path.startsWith(`${LETTERS}/`);
      if (!isLetters) return serveMediaFile(request, held.locate, isAwaited);
      return serveMediaFile({ ...request, path: request.path.slice(LETTERS.length + 1) }, () => letters);
    });
  }

  /** Whether the folder can be read now: its drive may be away. */
  async isThere(key: string): Promise<boolean> {
    const held = this.#folders.get(key);
    return held !== undefined && pathExists(held.locate());
  }

  /** @param locate tells where the folder is now: authors move their presentations while they are open */
  hold(key: string, locate: () => string): Unsubscribe {
    const held = this.#folders.get(key) ?? { locate, holders: 0 };
    held.holders += 1;
    this.#folders.set(key, held);
    let isHeld = true;
    return () => {
      if (!isHeld) return;
      isHeld = false;
      held.holders -= 1;
      if (held.holders === 0) this.#folders.delete(key);
    };
  }
}

type ReadStill = (name: string) => Promise<Uint8Array | undefined>;

const STILL = /(?:^|&)still=([\da-f]{64})$/;

/** The smaller copy of a picture is a version of it. */
const COPY = /^v=\w+-([\da-f]{64})$/;

/** Asks for a moving picture as it begins. */
export const FIRST_STILL = '&still=first';

async function serveStill({ method, range }: ServedRequest, name: string, read: ReadStill): Promise<ServedResponse> {
  const bytes = await read(name);
  if (!bytes) return FILE_NOT_FOUND;
  const { mime: contentType } = nameByContent('still.png', bytes.subarray(0, 16)).type;
  return lasting(bytesResponse({ method, rangeHeader: range, modifiedAt: 0, contentType }, bytes));
}

function servePicture(
  { method, range }: ServedRequest,
  picture: Uint8Array | null,
  contentType: string,
): ServedResponse {
  if (!picture) return FILE_NOT_FOUND;
  const answer = bytesResponse({ method, rangeHeader: range, modifiedAt: 0, contentType }, picture);
  return { ...answer, headers: { ...answer.headers, 'cache-control': 'no-store' } };
}

/** What stands under an address with a version never changes. */
const lasting = (answer: ServedResponse): ServedResponse => ({
  ...answer,
  headers: { ...answer.headers, 'cache-control': 'max-age=31536000, immutable' },
});

/** Only media are given out, and only from inside the folder, wherever links lead. */
async function serveMediaFile(
  request: ServedRequest,
  locate: () => string,
  isAwaited?: SharedFiles['isAwaited'],
): Promise<ServedResponse> {
  const { method, path, range, query, signal } = request;
  const contentType = mediaFileType(path)?.mime;
  if (contentType === undefined) return FILE_NOT_FOUND;
  try {
    const folder = await realpath(locate());
    const spelled = await spelledOnDisk(folder, path);
    const file = await realpath(resolve(folder, spelled));
    if (!isWithinFolder(folder, file)) return FILE_NOT_FOUND;
    const identity = await retryTransientIo(() => stat(file, { bigint: true }));
    if (!identity.isFile()) return FILE_NOT_FOUND;
    if (contentType === 'image/svg+xml' && !(await isHarmlessDrawing(file, identity, folder))) return FILE_NOT_FOUND;
    const isListed = query.endsWith(FIRST_STILL);
    const picture = { absolutePath: file, fingerprint: nsFileFingerprint(identity), mime: contentType };
    if (isListed && (await isAwaited?.(picture))) return FILE_NOT_FOUND;
    const still = isListed ? await pictureStill(file, folder) : undefined;
    if (still) return lasting(bytesResponse({ method, rangeHeader: range, modifiedAt: 0, contentType }, still));
    const answer = fileRangeResponse({
      method,
      rangeHeader: range,
      size: Number(identity.size),
      modifiedAt: Number(identity.mtimeMs),
      contentType,
      locate: () => resolve(locate(), spelled),
      identity,
      signal,
    });
    return query ? lasting(answer) : answer;
  } catch {
    return FILE_NOT_FOUND;
  }
}
