/**
 * Every problem and refusal in English: the words of issues and errors in logs, in `velc` and for coding agents, and
 * the measure for all other languages.
 *
 * Names that people gave and names of controls stand in curly quotes, keys and values of files in straight ones. A
 * sentence says what is wrong, then what to do about it.
 */
import { animationMessages } from './animation.ts';
import { descriptionMessages } from './descriptions.ts';
import { editMessages } from './edits.ts';
import { fileMessages } from './files.ts';
import { sceneMessages } from './scenes.ts';
import { serviceMessages } from './services.ts';
import { tableAndPathMessages } from './tables-and-paths.ts';
import { themeMessages } from './themes.ts';
import { valueMessages } from './values.ts';

export const AUTHOR_MESSAGES = {
  ...valueMessages,
  ...descriptionMessages,
  ...fileMessages,
  ...tableAndPathMessages,
  ...sceneMessages,
  ...animationMessages,
  ...editMessages,
  ...serviceMessages,
  ...themeMessages,
};
