/** The fonts of this computer. */
import { invoke } from './contract.ts';

export const computerFontsContract = {
  /** The families that a theme can have copies of, in the order of the alphabet. */
  computerFontFamilies: invoke<() => readonly string[]>('computer-font-families'),
  /** The same, after another look at the folders of fonts, which can take a while. */
  newestComputerFontFamilies: invoke<() => readonly string[]>('newest-computer-font-families'),
};
