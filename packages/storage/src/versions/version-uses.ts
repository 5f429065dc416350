/**
 * Which media files and themes the saved versions still need, so that clean-ups leave them alone. Versions hardly ever
 * change, so what was read of one is kept as long as its files are the same.
 */
import { appendTo } from '@velmora/core/base/data/lists';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { entryAt, nsFileFingerprint } from '../files/file-identity.ts';
import { readVersions, readVersionTexts, type SavedVersion, type SavedVersions } from './saved-versions.ts';

/** What one version needs. */
export interface VersionFiles {
  /** Paths of media files, as `caselessKey` makes them. */
  readonly files: readonly string[];
  /** The key of its theme. */
  readonly theme: string;
}

/** Reads the two files of a presentation for what they use; nothing when one of them has an error. */
export type PairUsesReader = (pair: {
  readonly root: string;
  readonly jsonPath: string;
  readonly markdownPath: string;
  readonly jsonText: string;
  readonly markdownText: string;
}) => { readonly files: Iterable<string>; readonly theme: string } | null;

/** What versions were found to need, by the paths of their JSON files. */
export class VersionUses {
  readonly #read: PairUsesReader;
  readonly #kept = new Map<string, { readonly identity: string; readonly uses: VersionFiles | null }>();

  constructor(read: PairUsesReader) {
    this.#read = read;
  }

  /** Nothing when the version can't be read. */
  async of(root: string, version: SavedVersion): Promise<VersionFiles | null> {
    try {
      const identity = await versionFilesIdentity(version);
      const kept = this.#kept.get(version.jsonPath);
      if (kept?.identity === identity) return kept.uses;
      const uses = await this.#usesOf(root, version);
      this.#kept.set(version.jsonPath, { identity, uses });
      return uses;
    } catch {
      return null;
    }
  }

  /** Forgets all versions but these. */
  keepOnly(jsonPaths: Iterable<string>): void {
    const stay = new Set(jsonPaths);
    for (const path of this.#kept.keys()) if (!stay.has(path)) this.#kept.delete(path);
  }

  async #usesOf(root: string, version: SavedVersion): Promise<VersionFiles | null> {
    const uses = this.#read({ root, ...(await readVersionTexts(version)) });
    return uses && { files: [...new Set(Array.from(uses.files, caselessKey))], theme: uses.theme };
  }
}

/** Changes whenever one of the version's files does. */
export async function versionFilesIdentity({
  jsonPath,
  markdownPath,
}: Pick<SavedVersion, 'jsonPath' | 'markdownPath'>): Promise<string> {
  const entries = [await entryAt(jsonPath), await entryAt(markdownPath)];
  return entries.map((entry) => (entry ? nsFileFingerprint(entry) : '')).join(' ');
}

export interface VersionsUses {
  /** The numbers of the versions that use a media file, by the file's caseless path. */
  readonly used: ReadonlyMap<string, readonly number[]>;
  /** The numbers of the versions that are on a theme, by its key. */
  readonly themes: ReadonlyMap<string, readonly number[]>;
  /** False when a version couldn't be read: it may need anything. */
  readonly complete: boolean;
}

export async function versionFileUses(
  root: string,
  kept: VersionUses,
  versions?: SavedVersions,
): Promise<VersionsUses> {
  const listed = versions ?? (await readVersions(root));
  const used = new Map<string, number[]>();
  const themes = new Map<string, number[]>();
  let complete = listed.unreadable.length === 0;
  for (const version of listed.versions.toReversed()) {
    const uses = await kept.of(root, version);
    if (!uses) {
      complete = false;
      continue;
    }
    for (const file of uses.files) appendTo(used, file, version.number);
    appendTo(themes, uses.theme, version.number);
  }
  kept.keepOnly(listed.versions.map(({ jsonPath }) => jsonPath));
  return { used, themes, complete };
}
