/**
 * What a colour button offers and what it calls a choice: a colour of the scheme, a colour of its own, or something
 * special such as "Default".
 */
import { canonicalHexColor, isHexColor, parseHexColor } from '@velmora/core/base/colors/colors';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { colorRoleName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import { DEFAULT_OPTION } from '../fields/select-field.tsx';
import type { ColorChoice, ColorRowProps, SpecialColor } from './color-props.ts';

export type ColorChoiceInput = Pick<
  ColorRowProps,
  | 'value'
  | 'roles'
  | 'defaultValue'
  | 'defaultOpacity'
  | 'defaultPaint'
  | 'defaultLabel'
  | 'allowDefault'
  | 'colorValues'
>;

export interface ColorChoiceModel {
  readonly value: ColorChoice;
  readonly specials: readonly SpecialColor[];
  /** The scheme's colour that the default is, where it is one. */
  readonly defaultRole: string | null;
}

export function colorChoiceModel({
  value,
  roles,
  defaultValue,
  defaultOpacity = 1,
  defaultPaint,
  defaultLabel,
  allowDefault = false,
  colorValues,
}: ColorChoiceInput): ColorChoiceModel {
  const isOpaqueRole = defaultValue !== undefined && defaultOpacity >= 1 && !isHexColor(defaultValue);
  const isPlainRole = isOpaqueRole && roles.includes(defaultValue);
  const label = defaultLabel ?? text.colorPicker.default;
  const special = (paint: string | null | undefined): readonly SpecialColor[] => [{ id: DEFAULT_OPTION, label, paint }];

  const specials =
    defaultValue !== undefined
      ? isPlainRole
        ? []
        : special(paintOf(defaultValue, colorValues) ?? defaultPaint)
      : !allowDefault
        ? []
        : special(defaultPaint ?? (defaultLabel === undefined ? ownEntry(colorValues, 'text') : null));
  return {
    specials,
    defaultRole: isOpaqueRole ? defaultValue : null,
    value:
      value !== ''
        ? colorChoice(value)
        : isPlainRole
          ? { type: 'role', role: defaultValue }
          : { type: 'special', id: DEFAULT_OPTION },
  };
}

/** A role's name or a hex colour as a choice. */
export function colorChoice(color: string): ColorChoice {
  return isHexColor(color) ? { type: 'hex', hex: canonicalHexColor(color) } : { type: 'role', role: color };
}

/** The role's name or hex colour of a choice; nothing for one that is no colour. */
export function chosenColor(choice: ColorChoice): string | undefined {
  if (choice.type === 'role') return choice.role;
  return choice.type === 'hex' ? choice.hex : undefined;
}

export interface ColorDescription {
  readonly name: string;
  /** The opacity, behind the name. */
  readonly detail: string | null;
  /** The role's name where the choice is the default. */
  readonly marked: string | null;
  readonly role: string | null;
  readonly roleName: string | null;
}

export function describeColorChoice(
  choice: ColorChoice,
  specials: readonly SpecialColor[] = [],
  defaultRole: string | null = null,
  nameOf: (role: string) => string = colorRoleName,
): ColorDescription {
  const named = (name: string, more: Partial<ColorDescription> = {}): ColorDescription => {
    return { name, detail: null, marked: null, role: null, roleName: null, ...more };
  };
  const { colorPicker, fill, propertyControls } = text;
  switch (choice.type) {
    case 'mixed':
      return named(propertyControls.mixed);
    case 'special':
      return named(specials.find(({ id }) => id === choice.id)?.label ?? nameOf(choice.id.trim()));
    case 'hex': {
      const isDefault = defaultRole !== null && canonicalHexColor(defaultRole) === canonicalHexColor(choice.hex);
      const opacity = Math.round((parseHexColor(choice.hex)?.a ?? 1) * 100);
      const detail = opacity < 100 ? colorPicker.opacityAfterName(opacity) : null;
      return named(isDefault ? colorPicker.default : colorPicker.custom, { detail });
    }
    case 'role': {
      const roleName = nameOf(choice.role);
      const isDefault = defaultRole === choice.role;
      const name = isDefault ? fill.color.withDefault(roleName) : roleName;
      return named(name, { marked: isDefault ? roleName : null, role: choice.role, roleName });
    }
  }
}

/** What a role or hex colour looks like; nothing for a role that the scheme lacks. */
export function paintOf(color: string, colorValues: ColorRoles): string | undefined {
  return isHexColor(color) ? color : ownEntry(colorValues, color);
}

/** What a choice looks like; nothing for a mixture and for choices without a colour. */
export function choicePaint(
  choice: ColorChoice,
  specials: readonly SpecialColor[],
  colorValues: ColorRoles,
): string | null | undefined {
  if (choice.type === 'special') return specials.find(({ id }) => id === choice.id)?.paint;
  const color = chosenColor(choice);
  return color === undefined ? undefined : paintOf(color, colorValues);
}

export function sameChoice(a: ColorChoice, b: ColorChoice): boolean {
  if (a.type === 'special' && b.type === 'special') return a.id === b.id;
  return a.type === b.type && chosenColor(a) === chosenColor(b);
}
