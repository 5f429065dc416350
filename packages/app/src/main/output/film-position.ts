/**
 * Films of telephones tell where they were taken, as their photos do. In the copies for strangers blanks stand in its place:
 * a film is too large to be written anew, and nothing in it may move.
 */
import { chmod, type FileHandle, open } from 'node:fs/promises';
import { type Box, boxesIn } from '@velmora/core/media/boxes';
import { type PartReading, readFromFile } from '@velmora/core/media/part-readings';
import { readFilePart } from '@velmora/storage/files/stable-reads';

/** @param file a copy that is all ours */
export async function hideFilmPosition(file: string): Promise<void> {
  await chmod(file, 0o600); // it may be as locked as the author's own
  const film = await open(file, 'r+');
  try {
    const { size } = await film.stat();
    const facts = await readFromFile(factsIn(size), (offset, length) => readFilePart(film, offset, length, size));
    for (const box of facts) await hideIn(film, box);
  } finally {
    await film.close();
  }
}

/** The boxes that say something about the whole film. The others are its tracks, and large. */
function* factsIn(size: number): PartReading<readonly Box[]> {
  const facts: Box[] = [];
  for (const { type, body, end } of yield* boxesIn(0, size)) {
    if (type === 'moov') facts.push(...(yield* boxesIn(body, end)));
  }
  return facts.filter((box) => FACTS.has(box.type) && box.end - box.body <= MOST_FACTS);
}

const FACTS: ReadonlySet<string> = new Set(['udta', 'meta']);
/** In bytes. They hold a small picture at most. */
const MOST_FACTS = 64 * 1024 * 1024;

/** Latitude, longitude and maybe height, as "+52.5200+013.4050+034.000/". */
const POSITION = /[+-]\d{2,6}(?:\.\d+)?[+-]\d{3,7}(?:\.\d+)?(?:[+-]\d+(?:\.\d+)?)?(?:CRS\w+)?\//g;

async function hideIn(film: FileHandle, { body, end }: Box): Promise<void> {
  const facts = Buffer.alloc(end - body);
  await film.read(facts, 0, facts.length, body);
  const told = facts.toString('latin1');
  for (const { index, 0: position } of told.matchAll(POSITION)) facts.fill(' ', index, index + position.length);
  for (const { index } of told.matchAll(/loci/g)) {
    const length = index < 4 ? 0 : facts.readUInt32BE(index - 4);
    if (length < SMALLEST_PLACE || index - 4 + length > facts.length) continue;
    facts.fill(0, index, index - 4 + length).write('free', index, 'latin1'); // players pass over such a box
  }
  await film.write(facts, 0, facts.length, body);
}

/** Some programs write numbers, in a box of their own: its head, an empty name, three coordinates and more. */
const SMALLEST_PLACE = 30;
