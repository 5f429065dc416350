/**
 * Changes of a colour of the theme from wherever one is chosen: on every slide of a scheme or, for a colour of the brand,
 * in all schemes that follow it.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { colorRoleName, schemeName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { referredBrandColor } from '@velmora/core/themes/file-grammar';
import { masterSchemeNames } from '@velmora/core/themes/names';
import { schemeColorRoles, selectedScheme } from '@velmora/core/themes/schemes';
import type { ThemeSetting } from '../../../../shared/contracts/theme-editing.ts';
import type { ThemeColorChange, ThemeColorHost } from '../../../kit/editor-host.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { previewSlide } from '../slide-tab/slide-edits.ts';
import { editTheme } from './theme-facts.ts';

const MASTER = { kind: 'master' } as const;

export const themeColorHost: ThemeColorHost = { changes: colorChanges };

/**
 * Lists the ways to change the colour behind a role, one for each scheme that sets it itself and
 * one for each brand colour followed. The list is empty while the theme cannot be edited.
 */
function colorChanges(role: string): readonly ThemeColorChange[] {
  const { snapshot } = runtimeNow();
  if (!snapshot?.master || !snapshot.themeEditable || isRuntimeReadOnly(runtimeNow())) return [];
  const { document } = snapshot.master;
  // While a theme is being edited its state counts, otherwise what is written in the master.
  const { brand, schemes } = snapshot.editedTheme?.master ?? snapshot.master.written;
  const { themeColor } = text.colorPicker;
  // The parts both kinds of change share. Without a scheme, as for the brand, the preview uses the
  // scheme that the edited theme is previewed in.
  const change = (id: string, setting: (color: string) => ThemeSetting, scheme?: string) => ({
    id,
    preview: (color: string | null) => {
      const shown = scheme ?? snapshot.editedTheme?.previewScheme ?? '';
      previewSlide('schemeColor', color === null ? null : { scheme: shown, role, color });
    },
    // The edit is aimed at the master explicitly, and the id in the key keeps changes of different
    // entries from merging.
    commit: (color: string) => void editTheme(setting(color), `color ${id}`, { target: MASTER }),
  });

  // Expects a name that the brand has; the colour is asserted, not checked.
  const ofBrand = (name: string): ThemeColorChange => ({
    ...change(`brand ${name}`, (color) => ({ type: 'setBrandColor', name, color })),
    label: themeColor.brand,
    info: themeColor.brandInfo(name),
    color: ownEntry(brand.colors, name)!,
  });
  const changes = masterSchemeNames(document).flatMap((scheme): ThemeColorChange[] => {
    const colors = selectedScheme(document, scheme);
    const color = colors && ownEntry(schemeColorRoles(colors), role);
    if (color === undefined) return [];
    // The colour itself comes from the document, but whether it follows the brand can be seen only
    // in the written value, where the reference still stands.
    const written = schemes.find(({ name }) => name === scheme)?.colors;
    const followed = referredBrandColor(ownEntry(written ?? {}, role) ?? '');
    if (followed !== undefined) return [ofBrand(followed)];
    return [
      {
        ...change(scheme, (next) => ({ type: 'setSchemeColor', scheme, role, color: next }), scheme),
        label: themeColor.scheme(schemeName(scheme)),
        info: themeColor.schemeInfo(colorRoleName(role), schemeName(scheme)),
        color,
      },
    ];
  });
  // A role that no scheme has may still be the name of a brand colour, which is then offered
  // directly.
  if (changes.length === 0 && Object.hasOwn(brand.colors, role)) return [ofBrand(role)];
  // Two schemes that follow 'accent' both yield the id 'brand accent'; the map leaves one entry of
  // it, in the place of the first.
  return [...new Map(changes.map((each) => [each.id, each])).values()];
}
