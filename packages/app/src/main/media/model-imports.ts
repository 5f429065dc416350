/**
 * Models that come in. A worker makes of each the one file that a presentation keeps: that takes long, and a hostile
 * file could keep it busy for ever.
 */
import { basename, dirname, extname } from 'node:path';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { text } from '@velmora/core/interface/text/current-text';
import type { GlbReport, GlbStrides } from '@velmora/core/media/models/model-report';
import { AuthorError } from '@velmora/core/messages/author-message';
import { entryAt } from '@velmora/storage/files/file-identity';
import { readStableFileSnapshot, type StableReadOptions } from '@velmora/storage/files/stable-reads';
import type { CleanUpRequest } from '../workers/model-worker/clean-up-request.ts';
import type { ImportedModel, ImportRequest } from '../workers/model-worker/import/import-requests.ts';
import type { ModelWork } from '../workers/model-worker/work.ts';
import { type HostHelp, TimedWorker } from '../workers/timed-worker.ts';

/** Of a model and all that lies beside it. */
const MOST_BYTES = 2 ** 29;

const SECONDS = 30;
const BYTES_A_SECOND = 2 ** 21;
/** Actions are mended pose by pose. */
const CLEAN_UP_SECONDS = 300;

export const isModelSource = (path: string): boolean => /\.(?:glb|gltf)$/i.test(path);

type Containment = Pick<StableReadOptions, 'containmentRoot'>;

export class ModelImports {
  readonly #script: string;
  readonly #pictures: HostHelp | undefined;

  /**
   * @param script that of the model worker
   * @param pictures mends the pictures of models; without it they stay as they are
   */
  constructor(script: string, pictures?: HostHelp) {
    this.#script = script;
    this.#pictures = pictures;
  }

  /** A GLB, or a glTF with the files beside it. */
  async importFile(path: string, read: Containment = {}): Promise<ImportedModel> {
    const source = await readBounded(path, MOST_BYTES, read);
    const name = basename(path);
    if (extname(path).toLowerCase() === '.glb') return this.importBytes({ source, name });
    return this.#working(async (worker) => {
      const resources = await filesBeside(path, await worker.ask('filesBesideModel', source), source.length);
      return importWith(worker, { source, name, resources });
    });
  }

  importBytes(request: ImportRequest): Promise<ImportedModel> {
    return this.#working((worker) => importWith(worker, request));
  }

  /** What a service made, fit for slides. */
  cleanUp(request: CleanUpRequest): Promise<ImportedModel> {
    const options = { seconds: CLEAN_UP_SECONDS, help: this.#pictures };
    return this.#working((worker) => worker.ask('cleanUpModel', request, options));
  }

  /** The same model, which remembers the record. */
  marked(glb: Uint8Array, record: PlainRecord): Promise<Uint8Array> {
    return this.#working((worker) => worker.ask('markModel', { glb, record }));
  }

  /** Its Actions are looked at pose by pose, which can take seconds. */
  report(glb: Uint8Array): Promise<GlbReport> {
    return this.#working((worker) => worker.ask('reportModel', glb));
  }

  /** @param path of a model that the presentation keeps */
  async reportFile(path: string): Promise<GlbReport> {
    return this.report(await readBounded(path, MOST_BYTES, {}));
  }

  /** @param path of a model that the presentation keeps */
  async strides(path: string): Promise<GlbStrides> {
    const glb = await readBounded(path, MOST_BYTES, {});
    return this.#working((worker) => worker.ask('modelStrides', glb));
  }

  async #working<Result>(work: (worker: TimedWorker<ModelWork>) => Promise<Result>): Promise<Result> {
    const worker = new TimedWorker<ModelWork>(this.#script);
    try {
      return await work(worker);
    } finally {
      worker.close();
    }
  }
}

function importWith(worker: TimedWorker<ModelWork>, request: ImportRequest): Promise<ImportedModel> {
  const { source, resources = {} } = request;
  const given = [source, ...Object.values(resources)];
  const bytes = given.reduce((sum, { length }) => sum + length, 0);
  return worker.ask('importModel', request, { seconds: SECONDS + bytes / BYTES_A_SECOND, handOver: given });
}

/** A glTF may name anything. Only what lies in its own folder is read. */
export async function filesBeside(
  path: string,
  addresses: readonly string[],
  read: number,
): Promise<Readonly<Record<string, Uint8Array>>> {
  const folder = dirname(path);
  const files = new Map<string, Uint8Array>();
  let room = MOST_BYTES - read;
  for (const address of addresses) {
    const file = pathOf(address);
    const bytes = await readBounded(`${folder}/${file}`, room, { containmentRoot: folder }).catch((error: unknown) => {
      if (error instanceof AuthorError && error.message === text.modelImport.tooLarge) throw error;
      throw new AuthorError(text.modelImport.fileMissing(file), { cause: error });
    });
    room -= bytes.length;
    files.set(address, bytes);
  }
  return Object.fromEntries(files);
}

function pathOf(address: string): string {
  if (/^(?:[a-z][a-z\d+.-]+:|\/\/)/i.test(address)) throw new AuthorError(text.modelImport.pointsAtUrl(address));
  let path = address;
  try {
    path = decodeURIComponent(address);
  } catch {
    // a name with a percent sign in it
  }
  path = path.replace(/^(?:\.\/)+/, '');
  if (!isNormalizedFilePath(path)) throw new AuthorError(text.modelImport.outsideFolder(path));
  return path;
}

async function readBounded(path: string, limit: number, read: Containment): Promise<Uint8Array> {
  const entry = await entryAt(path);
  if (entry && entry.size > limit) throw new AuthorError(text.modelImport.tooLarge);
  return (await readStableFileSnapshot(path, limit, 'Model', read)).bytes;
}
