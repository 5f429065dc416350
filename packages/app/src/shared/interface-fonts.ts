/** The typefaces of the interface, out of the fonts that ship with the application. */
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';

/** The last ones stand in for letters that the system has no font for, as on a plain Linux desktop. */
const FAMILIES: readonly string[] = ['Inter', 'Source Code Pro', 'Noto Sans JP', 'Noto Sans KR', 'Noto Sans SC'];

export const INTERFACE_FONT_FACES = SERVED_FONT_FACES.filter(({ family }) => FAMILIES.includes(family));
