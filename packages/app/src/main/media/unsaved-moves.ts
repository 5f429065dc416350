/**
 * Moves of media files that the slides on disk don't know of yet. Whatever ends the program before these are saved would
 * leave them without their pictures: so the moves are written down first, and undone when the presentation opens again.
 */
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { Turns } from '@velmora/core/base/async';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { entryAt } from '@velmora/storage/files/file-identity';
import { containedFolder } from '@velmora/storage/files/folder-walks';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import { type MediaMove, moveMediaFiles, pathAfter } from './media-moves.ts';
import { moveInVersions } from './moves-in-versions.ts';

const TYPE = 'media-moves';

export class UnsavedMoves {
  readonly #path: string;
  readonly #turns = new Turns();
  #moves: readonly MediaMove[] = [];

  constructor(stateDirectory: string, presentationId: string) {
    this.#path = join(stateDirectory, TYPE, `${presentationId}.json`);
  }

  add(moves: readonly MediaMove[]): Promise<void> {
    this.#moves = [...this.#moves, ...moves];
    return this.#write();
  }

  /** The slides on disk know all files by their new names. */
  async saved(): Promise<void> {
    if (this.#moves.length > 0) await this.forget(this.#moves);
  }

  /** They weren't made after all. */
  forget(moves: readonly MediaMove[]): Promise<void> {
    this.#moves = this.#moves.filter((move) => !moves.includes(move));
    return this.#write();
  }

  /**
   * Gives the files back the names by which the slides know them.
   *
   * @param used the files that they show
   */
  async takeBack(root: string, used: readonly string[]): Promise<void> {
    const reading = await readStateFile(this.#path, TYPE);
    if (reading.standing !== 'readable') return;
    const moves = Array.isArray(reading.fields.moves) ? reading.fields.moves.filter(isMove) : [];
    const isUsed = new Set(used.map(caselessKey));
    const isThere = async (path: string) => (await entryAt(join(root, path)))?.isFile() === true;
    for (const path of used) {
      const now = moves.reduce((at, move) => pathAfter([move], at), path);
      const isTaken = caselessKey(now) !== caselessKey(path) && isUsed.has(caselessKey(now));
      if (isTaken || (await isThere(path)) || !(await isThere(now))) continue;
      await containedFolder(root, dirname(path), { create: true, mode: 0o755 });
      const { failure } = await moveMediaFiles(root, [{ from: now, to: path }]);
      if (failure) throw failure;
      await moveInVersions(root, [{ from: now, to: path }]);
    }
    await this.#write();
  }

  #write(): Promise<void> {
    return this.#turns.take(async () => {
      if (this.#moves.length === 0) await rm(this.#path, { force: true });
      else await writeStateFile(this.#path, TYPE, { moves: this.#moves });
    });
  }
}

const isMove = (value: unknown): value is MediaMove =>
  isRecord(value) && typeof value.from === 'string' && typeof value.to === 'string';
