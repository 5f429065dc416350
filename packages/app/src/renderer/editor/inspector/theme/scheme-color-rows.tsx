/** The colours of one scheme. Each has a value of its own, or follows a colour of the brand. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { colorRoleName, isUnnamedColorRole } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { referredBrandColor } from '@velmora/core/themes/file-grammar';
import { SCHEME_ROLES } from '@velmora/core/themes/records';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import { previewSlide } from '../slide-tab/slide-edits.ts';
import { editTheme, useMaster } from './theme-facts.ts';

const STANDARD: readonly string[] = [...SCHEME_ROLES, 'link'];

export function SchemeColorRows({ scheme }: { readonly scheme: string }) {
  const words = text.master.colors;
  const { colors, brand } = useMaster((master) => ({
    colors: master.schemes.find(({ name }) => name === scheme)?.colors ?? {},
    brand: master.brand.colors,
  })) ?? { colors: {}, brand: {} };
  const roles = [...STANDARD.filter((role) => Object.hasOwn(colors, role)), ...furtherRoles(colors)];
  return roles.map((role) => {
    const value = ownEntry(colors, role) ?? '';
    const name = colorRoleName(role);
    const set = (color: string) => editTheme({ type: 'setSchemeColor', scheme, role, color }, `${scheme}.${role}`);
    return (
      <ColorRow
        key={`${scheme} ${role}`}
        label={name}
        authored={isUnnamedColorRole(role)}
        ariaLabel={words.role(name)}
        info={role === 'background' ? words.backgroundInfo : words.info(name)}
        roles={Object.keys(brand)}
        colorValues={brand}
        value={referredBrandColor(value) ?? value}
        opaque
        onPreview={(color) =>
          previewSlide('schemeColor', color ? { scheme, role, color: ownEntry(brand, color) ?? color } : null)
        }
        onCommit={(color) => {
          const next = Object.hasOwn(brand, color) ? `{brand.colors.${color}}` : color;
          if (next !== '' && next !== value) void set(next);
        }}
      />
    );
  });
}

const furtherRoles = (colors: Readonly<Record<string, string>>): readonly string[] =>
  Object.keys(colors).filter((role) => !STANDARD.includes(role));
