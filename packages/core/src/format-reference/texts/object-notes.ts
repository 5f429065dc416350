/** What the catalogue can't spell: defaults that are no values. */

/** What an object without the key shows, by the key, or by the key and the kind. */
export const ABSENT_WORDS: Readonly<Record<string, string>> = {
  'align chart': 'center',
  'color image': 'its own colors',
  'color shape': 'whatever reads well on its fill',
  'color world': 'that of the environment',
  'font-size chart': 'whatever fits its frame',
  'font-weight chart': '400, and 700 in a counter',
  'list-indent': 'from the text style, else 0.75 × the font size',
  'paragraph-spacing': 'from the text style, else half the font size',
};
