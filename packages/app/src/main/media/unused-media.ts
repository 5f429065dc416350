/** Media that can be cleaned up: neither the presentation nor one of its saved versions uses them. */
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import { refusedPlaces } from '@velmora/core/presentation/file/keep-json-spelling';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { refusedFileUses } from '@velmora/core/presentation/file/refused-file-uses';
import { versionFileUses, type VersionsUses, VersionUses } from '@velmora/storage/versions/version-uses';
import type { MediaRow } from '../../shared/contracts/media-library.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { blockingIssues } from '../documents/open-refusals.ts';
import { mediaInventory } from './inventory.ts';

/**
 * One per open document, so that later questions reuse what was learned of its versions. The weak
 * keys let it go together with its host.
 */
const versions = new WeakMap<DocumentHost, VersionUses>();

const newVersionUses = () =>
  new VersionUses((pair) => {
    // Null marks a version that gives no usable record or has blocking issues: its files can't be
    // listed, which is different from a version that uses none.
    const reading = readCompositePresentation(pair);
    if (!reading.record || blockingIssues(reading).length > 0) return null;
    // Parts that the reader refused are missing from the record but still name files in the JSON
    // text. Those are added, or a file named just there would look unused.
    const refused = refusedFileUses(pair.jsonText, refusedPlaces(reading.issues)).map(([file]) => file);
    return { files: [...presentationFileUses(reading.record).keys(), ...refused], theme: reading.record.theme };
  });

/** What the saved versions need. */
export function versionsUses(host: DocumentHost): Promise<VersionsUses> {
  let kept = versions.get(host);
  if (!kept) versions.set(host, (kept = newVersionUses()));
  return versionFileUses(host.folder.root, kept);
}

/** Fails with a sentence when only saved versions keep the files from being cleaned up. */
export function unusedMedia(host: DocumentHost): Promise<readonly MediaRow[]> {
  const { cleanUpUnreadable, cleanUpKeptByVersions } = text.mediaFiles;
  return unusedRows(host, () => true, [cleanUpUnreadable, cleanUpKeptByVersions]);
}

/** Which of these files still can be, now that the author has decided. */
export async function stillUnusedMedia(host: DocumentHost, paths: readonly string[]): Promise<readonly string[]> {
  const { unusedVersionsUnreadable, unusedKeptByVersions } = text.mediaFiles;
  // Paths are compared by caseless key, so a different spelling of upper and lower case still
  // finds its row.
  const wanted = new Set(paths.map(caselessKey));
  const isWanted = ({ file }: MediaRow) => wanted.has(caselessKey(file));
  const rows = await unusedRows(host, isWanted, [unusedVersionsUnreadable, unusedKeptByVersions]);
  return rows.map(({ file }) => file);
}

/**
 * Narrows the inventory in two steps: first what the presentation itself doesn't use, then what no
 * saved version uses either. The two sentences come from the caller, because the same failures are
 * worded differently before and after the author has decided.
 */
async function unusedRows(
  host: DocumentHost,
  isWanted: (row: MediaRow) => boolean,
  [unreadable, keptByVersions]: readonly [string, string],
): Promise<readonly MediaRow[]> {
  const { files } = await mediaInventory(host);
  const unused = files.filter((row) => !row.used && !row.missing && isWanted(row));
  // An empty result here is no failure, and it spares the reading of all versions.
  if (unused.length === 0) return [];
  const { used, complete } = await versionsUses(host);
  // This has to come before the filter: with an incomplete list, a file that an unreadable version
  // needs would pass as free.
  if (!complete) throw new AuthorError(unreadable);
  const free = unused.filter(({ file }) => !used.has(caselessKey(file)));
  // Of two unused files with one in a version, the other is returned. Only when versions hold both
  // does this fail.
  if (free.length === 0) throw new AuthorError(keptByVersions);
  return free;
}
