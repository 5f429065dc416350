/**
 * Colours in style texts. A role is written as a variable, so that the same markup follows every scheme; a hex colour
 * stands as it is. Records may come from another computer: a text that is neither is never written.
 */
import { PATTERN_END } from '../text/character-classes.ts';
import { STABLE_ID_PATTERN, validStableId } from '../text/stable-ids.ts';
import { isHexColor } from './colors.ts';

const ROLE_VARIABLE = new RegExp(`^var\\(--color-(${STABLE_ID_PATTERN})\\)${PATTERN_END}`, 'u');
const UNSEEN = '#00000000';

export function colorCss(color: string): string {
  if (isHexColor(color)) return color;
  return validStableId(color) ? `var(--color-${color})` : UNSEEN;
}

/** The role or hex colour that `colorCss` wrote; nothing for other style texts. */
export function colorOfCss(css: string): string | undefined {
  return isHexColor(css) ? css : ROLE_VARIABLE.exec(css)?.[1];
}
