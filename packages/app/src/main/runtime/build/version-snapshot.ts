/** A saved version as a window shows it. It is read again only when its files change, and laid out anew with its theme. */
import { domainHash } from '@velmora/core/base/digests';
import { sameData } from '@velmora/core/base/data/plain-data';
import { inSlices } from '@velmora/core/base/resumable';
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import { isFileSystemFailure } from '@velmora/core/messages/caught-errors';
import { type LaidOutPair, type ReadPair, resolvedPair } from '@velmora/core/render/resolved-pair';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { readVersionTexts, type SavedVersion, type SavedVersions } from '@velmora/storage/versions/saved-versions';
import { versionFilesIdentity } from '@velmora/storage/versions/version-uses';
import { readPresentationPair } from '../../documents/pair-reader.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { HostTheme } from '../../documents/theme-workspace.ts';
import { selectedTheme } from '../editing-session/laid-out-document.ts';

export interface VersionSnapshot extends Pick<SavedVersion, 'id' | 'number' | 'created' | 'name'> {
  /** Changes with the version's files. */
  readonly files: string;
  readonly parsed: ReadPair;
  /** Its slides over their theme. */
  readonly document: LaidOutPair;
  readonly theme: HostTheme;
  /** Changes with everything that is shown. */
  readonly revision: string;
}

export interface VersionsContext {
  readonly host: Pick<DocumentHost, 'core' | 'folder' | 'theme'>;
  readonly sessionId: string;
  readonly saved: SavedVersions;
}

/**
 * Nothing when there is no such version, or when it can't be read.
 *
 * @param previous what is shown now. While its files are away it stays
 */
export async function readVersionSnapshot(
  { host, sessionId, saved }: VersionsContext,
  id: string,
  previous?: VersionSnapshot,
): Promise<VersionSnapshot | null> {
  const kept = previous?.id === id ? previous : null;
  const version = saved.versions.find((each) => each.id === id);
  if (!version) return saved.unreadable.some((each) => each.id === id) ? kept : null;
  const root = await host.folder.availableRoot();
  if (root === null) return kept;
  const files = await versionFilesIdentity(version).catch(nothingUnlessFault);
  if (files === null) return kept;
  const parsed = kept?.files === files ? kept.parsed : await parsedVersion(root, version).catch(nothingUnlessFault);
  if (!parsed?.record) return kept;

  const theme = await themeOfVersion(host, parsed.record.theme);
  const { number, created, name } = version;
  const told = { number, created, ...(name !== undefined && { name }) };
  if (kept?.files === files && kept.theme.revision === theme.revision) {
    const { name: _name, ...rest } = kept;
    const next = { ...rest, ...told };
    return sameData([next.number, next.name], [kept.number, kept.name]) ? kept : next;
  }
  const document = (await inSlices(resolvedPair(parsed, selectedTheme(theme.theme)))) as VersionSnapshot['document'];
  const revision = domainHash('velmora-version-v1', [sessionId, id, files, theme.revision]);
  return { id, ...told, files, parsed, document, theme, revision };
}

/** Files of the version that can't be read are no fault of the program. */
function nothingUnlessFault(error: unknown): null {
  if (authorMessageOf(error) || isAuthorError(error) || isFileSystemFailure(error) || isRetryableRead(error))
    return null;
  throw error;
}

async function parsedVersion(root: string, version: SavedVersion): Promise<ReadPair> {
  const { record, issues } = await readPresentationPair(root, await readVersionTexts(version));
  return { root, issues, ...(record && { record }) };
}

/** The presentation may have another theme by now. */
function themeOfVersion({ core, theme }: VersionsContext['host'], key: string): Promise<HostTheme> {
  return key === core.document.theme ? Promise.resolve(theme.current) : theme.prepare(key);
}
