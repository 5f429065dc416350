/** Whoever is sent a photo or a film needn't know where it was taken. */
import { constants, copyFile, readFile, writeFile } from 'node:fs/promises';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import { withoutPosition } from '@velmora/core/media/pictures/hidden-position';
import { nameByContent } from '../media/file-kinds.ts';
import { hideFilmPosition } from './film-position.ts';

/** Recordings of telephones are films without pictures. */
const FILMS: ReadonlySet<string> = new Set(['video/mp4', 'video/quicktime', 'audio/mp4']);

/** @param file with the name of a presentation's medium, whose author keeps every byte of it */
export async function copyForStrangers(file: string, copy: string): Promise<void> {
  const { type, mime } = mediaFileType(file)!;
  if (type === 'image') {
    const bytes = await readFile(file);
    await writeFile(copy, withoutPosition({ bytes, mime: nameByContent(file, bytes).type.mime }));
    return;
  }
  await copyFile(file, copy, constants.COPYFILE_FICLONE);
  if (FILMS.has(mime)) await hideFilmPosition(copy);
}
