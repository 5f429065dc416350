/** What the author calls a text style of the theme and what it sets. Files name both by keys: "section-title". */
import { ownEntry } from '../../base/data/plain-data.ts';
import { capitalize } from '../../messages/english/words.ts';
import { text } from '../text/current-text.ts';

export const textStyleName = (key: string): string =>
  ownEntry<string>(text.inspector.style.textStyles, key) ?? capitalize(key.replaceAll('-', ' '));

/** @param key as files spell it. Nothing for one that no row of the master sets */
export function textStylePropertyName(key: string): string | undefined {
  const { properties, font, weight, italic, align, case: letterCase, bullet, color } = text.master.textStyles;
  const choices = {
    'font-family': font.label,
    'font-weight': weight.label,
    'font-style': italic.label,
    align: align.label,
    case: letterCase.label,
    'bullet-styles': bullet.label,
    color: color.label,
  };
  return ownEntry<string>({ ...properties, ...choices }, key);
}
