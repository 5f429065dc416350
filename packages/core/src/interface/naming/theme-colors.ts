/**
 * What the author calls a color role and a color scheme. Themes may define roles and schemes of their own, which the
 * interface has no word for: those are read off their keys.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { capitalize } from '../../messages/english/words.ts';
import { text } from '../text/current-text.ts';

export function colorRoleName(role: string): string {
  return tableWord(text.master.colors.roles, role);
}

export function schemeName(scheme: string): string {
  return tableWord(text.master.colors.schemes, scheme);
}

export function isUnnamedColorRole(role: string): boolean {
  return !Object.hasOwn(text.master.colors.roles, role);
}

export function isUnnamedScheme(scheme: string): boolean {
  return !Object.hasOwn(text.master.colors.schemes, scheme);
}

function tableWord(table: Readonly<Record<string, string>>, key: string): string {
  return capitalize(ownEntry(table, key) ?? key.replaceAll('-', ' '));
}
