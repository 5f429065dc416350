/** The pixels of a KTX2 texture. What unpacks it comes with the 3D library, as a script that expects a page. */
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { MAX_DECODED_IMAGE_PIXELS } from '@velmora/core/base/limits';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';

interface Ktx2File {
  isValid(): boolean;
  getWidth(): number;
  getHeight(): number;
  startTranscoding(): boolean;
  getImageTranscodedSizeInBytes(level: number, layer: number, face: number, format: number): number;
  transcodeImage(
    into: Uint8Array,
    level: number,
    layer: number,
    face: number,
    format: number,
    flags: number,
    channel0: number,
    channel1: number,
  ): boolean;
  close(): void;
  delete(): void;
}

interface Transcoder {
  initializeBasis(): void;
  readonly KTX2File: new (bytes: Uint8Array) => Ktx2File;
}

const RGBA32 = 13;

/**
 * Every refusal is an author error, and the checks run from cheap to costly: the header first,
 * then the size, then the unpacking itself. The result holds four bytes for each pixel.
 */
export async function transcodedPixels(bytes: Uint8Array) {
  const { KTX2File } = await (transcoder ??= loadTranscoder());
  // It is built outside the try, since there is nothing to release if the constructor throws.
  const file = new KTX2File(bytes);
  try {
    if (!file.isValid()) throw new AuthorError(text.modelImport.textureUnreadable);
    const [width, height] = [file.getWidth(), file.getHeight()];
    // The size is taken from the header before anything is allocated, so a small file that claims
    // huge dimensions is refused before it costs memory.
    if (width * height > MAX_DECODED_IMAGE_PIXELS) throw new AuthorError(text.modelImport.tooLarge);
    if (!file.startTranscoding()) throw new AuthorError(text.modelImport.textureUnreadable);
    const pixels = new Uint8Array(file.getImageTranscodedSizeInBytes(0, 0, 0, RGBA32));
    // The buffer must measure exactly four bytes a pixel, so 64 for a 4×4 texture. On a mismatch
    // transcodeImage isn't called at all, and both failures end in the same refusal.
    const isDone = pixels.length === width * height * 4 && file.transcodeImage(pixels, 0, 0, 0, RGBA32, 0, -1, -1);
    if (!isDone) throw new AuthorError(text.modelImport.textureNotTranscoded);
    return { width, height, pixels };
  } finally {
    // These objects live in WebAssembly memory, which garbage collection doesn't reach, so they
    // are released on refusals too.
    file.close();
    file.delete();
  }
}

/**
 * It holds the promise rather than the result, so textures that arrive while the script still
 * loads share that one load.
 */
let transcoder: Promise<Transcoder> | undefined;

async function loadTranscoder(): Promise<Transcoder> {
  const { resolve } = createRequire(import.meta.url);
  const [script, wasmBinary] = await Promise.all([
    readFile(resolve('three/examples/jsm/libs/basis/basis_transcoder.js'), 'utf8'),
    readFile(resolve('three/examples/jsm/libs/basis/basis_transcoder.wasm')),
  ]);
  // oxlint-disable-next-line no-new-func -- it is no module, and defines a function for whoever runs it
  const start = new Function('require', '__dirname', '__filename', `${script}\nreturn BASIS;`);
  // The script gets its WebAssembly as bytes, so it needn't look for the file itself. The empty
  // strings stand where it expects its directory and file name.
  const started = (await start(createRequire(import.meta.url), '', '')({ wasmBinary })) as Transcoder;
  // This has to run before the first KTX2File is made.
  started.initializeBasis();
  return started;
}
