/**
 * Films of telephones tell where they were taken, as their photos do. In the copies for strangers blanks stand in its place:
 * a film is too large to be written anew, and nothing in it may move.
 */
import { chmod, type FileHandle, open } from 'node:fs/promises';
import { MOST_CHUNKS } from '@velmora/core/media/part-readings';

/** @param file a copy that is all ours */
export async function hideFilmPosition(file: string): Promise<void> {
  await chmod(file, 0o600); // it may be as locked as the author's own
  const film = await open(file, 'r+');
  try {
    const { size } = await film.stat();
    for await (const movie of boxes(film, 0, size)) {
      if (movie.type !== 'moov') continue;
      for await (const facts of boxes(film, movie.data, movie.end)) {
        if (FACTS.has(facts.type) && facts.end - facts.data <= MOST_FACTS) await hideIn(film, facts);
      }
    }
  } finally {
    await film.close();
  }
}

interface Box {
  readonly type: string;
  readonly data: number;
  readonly end: number;
}

/** The boxes that say something about the whole film. The others are its tracks, and large. */
const FACTS: ReadonlySet<string> = new Set(['udta', 'meta']);
/** In bytes. They hold a small picture at most. */
const MOST_FACTS = 64 * 1024 * 1024;

/** A film is one box after the other, and so is what is in them. */
async function* boxes(film: FileHandle, from: number, to: number): AsyncGenerator<Box> {
  const head = Buffer.alloc(16);
  for (let at = from, count = 0; at + 8 <= to && count < MOST_CHUNKS; count++) {
    await film.read(head, 0, 16, at);
    const told = head.readUInt32BE(0);
    const length = told === 0 ? to - at : told === 1 ? Number(head.readBigUInt64BE(8)) : told;
    const data = at + (told === 1 ? 16 : 8);
    if (at + length < data || at + length > to) return; // cut short: players read no further, either
    yield { type: head.toString('latin1', 4, 8), data, end: at + length };
    at += length;
  }
}

/** Latitude, longitude and maybe height, as "+52.5200+013.4050+034.000/". */
const POSITION = /[+-]\d{2,6}(?:\.\d+)?[+-]\d{3,7}(?:\.\d+)?(?:[+-]\d+(?:\.\d+)?)?(?:CRS\w+)?\//g;

async function hideIn(film: FileHandle, { data, end }: Box): Promise<void> {
  const facts = Buffer.alloc(end - data);
  await film.read(facts, 0, facts.length, data);
  const told = facts.toString('latin1');
  for (const { index, 0: position } of told.matchAll(POSITION)) facts.fill(' ', index, index + position.length);
  for (const { index } of told.matchAll(/loci/g)) {
    const length = index < 4 ? 0 : facts.readUInt32BE(index - 4);
    if (length < SMALLEST_PLACE || index - 4 + length > facts.length) continue;
    facts.fill(0, index, index - 4 + length).write('free', index, 'latin1'); // players pass over such a box
  }
  await film.write(facts, 0, facts.length, data);
}

/** Some programs write numbers, in a box of their own: its head, an empty name, three coordinates and more. */
const SMALLEST_PLACE = 30;
