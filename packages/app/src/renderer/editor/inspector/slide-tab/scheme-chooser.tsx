/*
 * Offers the schemes it is given as buttons, or as a menu once there are more than three. It keeps
 * no choice itself: the shown value comes in from outside, and a new one goes out through
 * `onChoose`.
 */
import { isUnnamedScheme, schemeName } from '@velmora/core/interface/naming/theme-colors';
import { RadioRow, SelectRow } from '../../../kit/controls/rows.tsx';
import type { Shared } from './slide-edits.ts';

export interface SchemeChooserProps {
  readonly label: string;
  readonly infoTitle?: string;
  readonly info: string;
  readonly schemes: readonly string[];
  readonly shown: Shared<string>;
  readonly onChoose: (scheme: string) => void;
}

/** As many as fit beside each other with their names. */
const MOST_BUTTONS = 3;

/** One of the theme's colour schemes. */
export function SchemeChooser({ label, infoTitle, info, schemes, shown, onChoose }: SchemeChooserProps) {
  const options = schemes.map((value) => ({ value, label: schemeName(value), authored: isUnnamedScheme(value) }));
  const choose = (scheme: string): void => {
    // Choosing the shown scheme again is ignored, except in a mixed selection, where it brings the
    // others into line.
    if (shown.mixed || scheme !== shown.value) onChoose(scheme);
  };
  const row = { label, ...(infoTitle !== undefined && { infoTitle }), info, options, onChange: choose };
  if (schemes.length > MOST_BUTTONS) return <SelectRow {...row} {...shown} />;
  return <RadioRow {...row} value={shown.mixed ? null : shown.value} />;
}
