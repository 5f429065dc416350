/**
 * Themes are told apart by their ids. Everybody has the application's own themes, so what somebody makes of one of them is
 * another theme and gets an id of its own: under the old one it could be handed to nobody.
 */
import { domainHash } from '../base/digests.ts';
import type { ThemePackageFile } from './manifest-file.ts';

/** Of the themes that come with the application. */
const SHIPPED: ReadonlySet<string> = new Set([
  '0268b327-5671-49bc-a6d3-f749db79aadf', // Basic
  'db2a37a5-63f9-4e97-a97d-ff763e2a65ed', // Editorial
  'd1a18529-5490-43dd-a91a-d1b9712dce58', // Stage
  '085adbf7-5928-460a-ae23-ed49eb5334f5', // Briefing
  'cf872e69-a4cc-4eee-aa6e-92515d8b67cf', // Lesson
  '81ecefc5-374b-474f-ab6d-59f76d8adbf2', // Gathering
  'd5dee8cb-b518-473a-afe7-b49145c7bbce', // Album
]);

export const isShippedThemeId = (id: string): boolean => SHIPPED.has(id);

/** For a theme that gets another name. */
export const idUnderOwnName = (id: string): string => (isShippedThemeId(id) ? crypto.randomUUID() : id);

/**
 * For a theme that was changed under its old id. The same files always give the same one, so that whoever meets them twice
 * still knows them.
 *
 * @param files as a package holds them
 */
export function idOfChangedTheme(files: readonly ThemePackageFile[]): string {
  const parts = files.flatMap(({ file, sha256 }) => [file, sha256]);
  const digits = domainHash('velmora-changed-theme-v1', parts);
  // A UUID says in two of its digits how it was made.
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-8$3-8$4-$5');
}
