/** The colours of one scheme. Each has a value of its own, or follows a colour of the brand. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { colorRoleName, isUnnamedColorRole } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { referredBrandColor } from '@velmora/core/themes/file-grammar';
import { SCHEME_ROLES } from '@velmora/core/themes/records';
import { ColorButton } from '../../../kit/color/color-button.tsx';
import { chosenColor, colorChoice } from '../../../kit/color/color-choice.ts';
import type { ColorChoice } from '../../../kit/color/color-props.ts';
import { previewSlide } from '../slide-tab/slide-edits.ts';
import { editTheme, useMaster } from './theme-facts.ts';

const CUSTOM = 'custom';
/**
 * The order in which familiar roles are listed, and the test by which furtherRoles tells the rest
 * apart.
 */
const STANDARD: readonly string[] = [...SCHEME_ROLES, 'link'];

export function SchemeColorRows({ scheme }: { readonly scheme: string }) {
  const words = text.master.colors;
  // A missing master or an unknown scheme name ends in empty records, so no rows are drawn.
  const { colors, brand } = useMaster((master) => ({
    colors: master.schemes.find(({ name }) => name === scheme)?.colors ?? {},
    brand: master.brand.colors,
  })) ?? { colors: {}, brand: {} };
  // Standard roles come first in their fixed order, left out where the scheme lacks them. Roles
  // beyond them follow in the order of the scheme's own record.
  const roles = [...STANDARD.filter((role) => Object.hasOwn(colors, role)), ...furtherRoles(colors)];
  return roles.map((role) => {
    const value = ownEntry(colors, role) ?? '';
    const name = colorRoleName(role);
    const label = words.role(name);
    const followed = referredBrandColor(value);
    // A value such as {brand.colors.accent} makes followed 'accent' and shown the brand's colour
    // of that name. Black stands in when the brand has no such entry.
    const shown = followed === undefined ? value : (ownEntry(brand, followed) ?? '#000000');
    const hasBrand = Object.keys(brand).length > 0;
    // The key joins scheme and role, so edits of one row do not merge with those of another.
    const set = (color: string) => editTheme({ type: 'setSchemeColor', scheme, role, color }, `${scheme}.${role}`);
    const commit = (choice: ColorChoice) => {
      // Choosing the brand colour that is followed already gives false and writes nothing; another
      // one is written as a reference, not as its present value.
      if (choice.type === 'role') return choice.role !== followed && set(`{brand.colors.${choice.role}}`);
      // Custom replaces the reference with the colour it shows now: the look stays, but later
      // changes of the brand no longer reach this role.
      if (choice.type === 'special') return followed !== undefined && set(shown);
      // A hex value equal to the colour on display is no change, also when that colour comes from
      // the brand.
      if (choice.type !== 'hex' || choice.hex === shown) return false;
      if (followed === undefined) return set(choice.hex);
      // Whatever follows the brand goes on doing so.
      return editTheme({ type: 'setBrandColor', name: followed, color: choice.hex }, `brand.${followed}`);
    };
    return (
      <div key={`${scheme} ${role}`} className="scene-property-row">
        <span className={isUnnamedColorRole(role) ? 'author-words' : undefined}>{name}</span>
        <ColorButton
          label={label}
          info={role === 'background' ? words.backgroundInfo : words.info(name)}
          roles={Object.keys(brand)}
          colorValues={brand}
          value={followed === undefined ? colorChoice(value) : { type: 'role', role: followed }}
          specials={hasBrand ? [{ id: CUSTOM, label: words.custom, paint: shown }] : []}
          library={{
            ...words.brandColors,
            note: followed === undefined ? undefined : text.colorPicker.themeColor.brandInfo(colorRoleName(followed)),
          }}
          opaque
          onPreview={(choice) => {
            // The preview gets a colour rather than a brand name: a key of brand is looked up, and
            // what is not found there is passed on as it is. Without a colour, null is sent.
            const color = choice && chosenColor(choice);
            previewSlide('schemeColor', color ? { scheme, role, color: ownEntry(brand, color) ?? color } : null);
          }}
          onCommit={(choice) => void commit(choice)}
        />
      </div>
    );
  });
}

/**
 * Roles outside STANDARD, so that colours a theme adds under names of its own can be edited too.
 */
const furtherRoles = (colors: Readonly<Record<string, string>>): readonly string[] =>
  Object.keys(colors).filter((role) => !STANDARD.includes(role));
