/**
 * Colour schemes: which one a slide shows, and the colours that its roles stand for there.
 */
import { ownEntry } from '../base/data/plain-data.ts';
import { SCHEME_ROLES, type SchemeColors, type ThemeMaster } from './records.ts';

/** The slide's own choice counts before that of its layout. A name that the master lacks shows as `light`. */
export function shownScheme(master: ThemeMaster, slideScheme?: string, layoutScheme?: string): string {
  const chosen = [slideScheme, layoutScheme].find((name) => name !== undefined && selectedScheme(master, name));
  return chosen ?? 'light';
}

/** What of a master tells its schemes. */
export type MasterSchemes = Pick<ThemeMaster, 'light' | 'dark' | 'schemes'>;

export function selectedScheme({ light, dark, schemes }: MasterSchemes, name: string): SchemeColors | undefined {
  if (name === 'light') return light;
  return name === 'dark' ? dark : ownEntry(schemes, name);
}

/** The scheme's colours by role, those of its own roles included. */
export function schemeColorRoles(scheme: SchemeColors): Readonly<Record<string, string>> {
  let roles = rolesOfSchemes.get(scheme);
  if (!roles) {
    roles = { ...Object.fromEntries(SCHEME_ROLES.map((role) => [role, scheme[role]])), ...scheme.custom };
    rolesOfSchemes.set(scheme, roles);
  }
  return roles;
}

/** Slides are cached by their colours: the same scheme gives the same object. */
const rolesOfSchemes = new WeakMap<SchemeColors, Readonly<Record<string, string>>>();
