/**
 * Media made for the package: copies that don't tell where they were taken, and sounds and films that PowerPoint can't play
 * as the slides do, joined or with their fades in the sound.
 */
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Fades } from '../../../../shared/show/played-media.ts';
import type { ScratchFolders } from '../../../run-folders.ts';
import { findMediaTools, INPUT_GUARD, inputFile, runTool } from '../../../media-tools/run-tool.ts';
import { mediaLength } from '../../../media-tools/media-length.ts';
import { copyForStrangers } from '../../../output/copy-for-strangers.ts';
import { hideFilmPosition } from '../../../output/film-position.ts';
import type { PackedFile } from '../package/elements.ts';
import { packedCopy } from '../package/packed-files.ts';

/** What is played of a file, in seconds from its start. */
interface Pass {
  readonly from: number;
  readonly to: number;
}

export class MadeMedia {
  readonly #scratch: Pick<ScratchFolders, 'temporary'>;
  readonly #signal: AbortSignal;
  #folder: Promise<string> | undefined;
  #count = 0;

  constructor(scratch: Pick<ScratchFolders, 'temporary'>, signal: AbortSignal) {
    this.#scratch = scratch;
    this.#signal = signal;
  }

  /** The file for whoever the presentation is sent to. */
  async copy(path: string, type: string, extension: string): Promise<PackedFile> {
    const copy = await this.#newPath(extension);
    await copyForStrangers(path, copy);
    return packedCopy(copy, type, extension);
  }

  /** The sounds one after another; nothing where the programs for it are missing or can't read them. */
  async joinedSound(paths: readonly string[], fades: Fades): Promise<PackedFile | undefined> {
    const lengths = await Promise.all(paths.map((path) => mediaLength(path, this.#signal)));
    if (lengths.includes(null)) return undefined;
    const to = lengths.reduce<number>((sum, length) => sum + length!, 0);
    const alike = paths.map((_, index) => `[${index}:a:0]aresample=48000,aformat=channel_layouts=stereo[s${index}]`);
    const joined = `${paths.map((_, index) => `[s${index}]`).join('')}concat=n=${paths.length}:v=0:a=1`;
    const filter = [...alike, [joined, ...fadeFilters(fades, { from: 0, to })].join(',')].join(';');
    return this.#made(paths, ['-filter_complex', filter, '-vn', ...SOUND], { extension: 'm4a', type: 'audio/mp4' });
  }

  /** The film with the same pictures. */
  async fadedVideo(path: string, fades: Fades, pass: Pass): Promise<PackedFile | undefined> {
    const filter = fadeFilters(fades, pass).join(',');
    const words = ['-map', '0:v:0', '-map', '0:a?', '-c:v', 'copy', '-af', filter, ...SOUND];
    return this.#made([path], words, { extension: 'mp4', type: 'video/mp4' });
  }

  /** @param write puts the film into the file */
  async film(write: (path: string) => Promise<void>): Promise<PackedFile> {
    const path = await this.#newPath('mp4');
    await write(path);
    return packedCopy(path, 'video/mp4', 'mp4');
  }

  /** Once the package is written. */
  async close(): Promise<void> {
    const folder = await this.#folder?.catch(() => undefined);
    if (folder !== undefined) await rm(folder, { recursive: true, force: true });
  }

  async #newPath(extension: string): Promise<string> {
    const folder = await (this.#folder ??= this.#scratch.temporary('powerpoint-'));
    return join(folder, `${(this.#count += 1)}.${extension}`);
  }

  async #made(
    inputs: readonly string[],
    words: readonly string[],
    { extension, type }: { readonly extension: string; readonly type: string },
  ): Promise<PackedFile | undefined> {
    const tools = findMediaTools();
    if (!tools) return undefined;
    const path = await this.#newPath(extension);
    const given = inputs.flatMap((input) => [...INPUT_GUARD, '-i', inputFile(input)]);
    try {
      await runTool(tools.ffmpeg, ['-v', 'error', '-nostdin', ...given, ...words, inputFile(path)], this.#signal);
      await hideFilmPosition(path); // it holds the facts of the first file
      return await packedCopy(path, type, extension);
    } catch {
      this.#signal.throwIfAborted();
      return undefined; // the file comes as it is, and the author is told
    }
  }
}

/** What PowerPoint plays on every computer. */
const SOUND = ['-c:a', 'aac', '-b:a', '192k', '-movflags', '+faststart'];

function fadeFilters({ fadeIn = 0, fadeOut = 0 }: Fades, { from, to }: Pass): string[] {
  return [
    ...(fadeIn > 0 ? [`afade=t=in:st=${from}:d=${fadeIn}`] : []),
    ...(fadeOut > 0 ? [`afade=t=out:st=${Math.max(from, to - fadeOut)}:d=${fadeOut}`] : []),
  ];
}
