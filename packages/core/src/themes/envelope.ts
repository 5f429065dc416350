/**
 * The head of a theme file: enough for a list of themes, without reading what is in them.
 */
import type { PlainRecord } from '../base/data/plain-data.ts';
import { domainHash } from '../base/digests.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import { isLowercaseCanonicalUuid } from '../base/text/stable-ids.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { fitsFormat } from '../values/read-value.ts';
import { requireFormatKeys } from '../values/record-keys.ts';
import { MASTER_SETTINGS } from './file-grammar.ts';
import { readableThemeFormat, themeJsonObject } from './file-head.ts';
import { asFileRefusal, refusedAt, ThemeFileRefusal, type ThemeFileWarning } from './file-refusals.ts';
import { requireLayoutKey } from './layout-file.ts';
import { themeCategoryWarning } from './master-file.ts';
import {
  humanizeThemeKey,
  isMasterFile,
  isThemeCategory,
  themeFileKey,
  themeJsonName,
  type ThemeCategory,
} from './names.ts';
import type { SlideSize } from './records.ts';
import { DEFAULT_SLIDE_SIZE } from './slide-sizes.ts';

export interface ThemeJsonEnvelope {
  readonly key: string;
  readonly role: 'master' | 'layout';
  readonly name: string;
  /** Of a master. */
  readonly themeId?: string;
  readonly category?: ThemeCategory;
  readonly warnings?: readonly ThemeFileWarning[];
}

/**
 * `fallbackName` is what a master without a name is called, and `label` how messages call the file.
 */
export function readThemeJsonEnvelope(
  text: string,
  fileName: string,
  fallbackName: string,
  label: string = fileName,
): ThemeJsonEnvelope {
  const members = themeJsonObject(text, label);
  const role = isMasterFile(fileName) ? 'master' : 'layout';
  const key = themeFileKey(fileName);
  const { velmora, type, id, name, category } = members;
  requireKey(members, 'velmora', label);
  const standing = readableThemeFormat(velmora, role, label);
  requireKey(members, 'type', label);
  if (role === 'layout') requireLayoutKey(key, label);
  if (type !== role) throw new ThemeFileRefusal(themeFileTypeMessage(role, label), 'invalid-type', { at: ['type'] });
  if (role === 'layout') return { key, role, name: themeJsonName(name, humanizeThemeKey(key)) };

  requireKey(members, 'id', label);
  if (!isLowercaseCanonicalUuid(id)) {
    throw refusedAt(label, { code: 'file.uuid', values: { at: ['id'] } }, 'invalid-uuid', ['id']);
  }
  const warning = themeCategoryWarning(category, label, standing === 'newer-minor');
  return {
    key,
    role,
    name: themeJsonName(name, fallbackName),
    themeId: id,
    ...(isThemeCategory(category) && { category }),
    ...(warning && { warnings: [warning] }),
  };
}

/** `master.json` is the master, and every other file a layout. */
export function themeFileTypeMessage(role: 'master' | 'layout', path: string): AuthorMessage {
  return role === 'master'
    ? { code: 'discovery.master-file', values: { path } }
    : { code: 'discovery.layout-file', values: { path } };
}

function requireKey(members: PlainRecord, key: string, file: string): void {
  try {
    requireFormatKeys(members, [key], []);
  } catch (error) {
    throw asFileRefusal(file, error);
  }
}

/** The slide size that a master's text says, for lists of themes: one that can't be read is told elsewhere. */
export function masterJsonSize(text: string, otherwise: SlideSize = DEFAULT_SLIDE_SIZE): SlideSize {
  const { size } = themeJsonObject(text, MASTER_FILE);
  return fitsFormat(MASTER_SETTINGS.size!.value, size) ? (size as SlideSize) : otherwise;
}

/** Tells a master's text from every other one. */
export function masterSourceRevision(bytes: Uint8Array): string {
  return domainHash('velmora-theme-master-v1', [bytes]);
}
