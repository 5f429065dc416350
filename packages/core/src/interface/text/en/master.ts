/** The master of a theme: fonts, colors, text styles, grid and guides. */
import { inputRow } from '../entry-shapes.ts';
import { labelInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { quote } from './phrases.ts';

/**
 * The same three labels are repeated in `fonts.roles` below. This copy feeds the sentences about a
 * role, so a renamed role has to change in both places.
 */
const FONT_ROLES = { display: 'Display', body: 'Body', mono: 'Mono' };

/**
 * Limits the callers of `infoTitle` and `info` to the keys of the table, so looking up a label
 * can't come back undefined.
 */
type FontRole = keyof typeof FONT_ROLES;

/**
 * Builds the wording for one platform. Phrases that are both a label and a reference in some
 * sentence are computed first and then reused, so that a sentence quotes a control exactly as it
 * appears. The functions in the result keep using `words` and those phrases after the call.
 */
export function masterText(words: PlatformWords) {
  // The way letters are cased depends on whether the platform is a Mac, so menu labels go through
  // `menuCase` instead of being used as typed. A new menu label needs the same treatment to match
  // its neighbors.
  const { menuCase, titleCase } = englishCasing(words.mac);
  // `words.thisComputer` is worded for the middle of a sentence, as `info` below uses it, so the
  // heading first gets title case and then the platform's menu case. The order matters: `menuCase`
  // receives the same kind of input here as from the labels typed in title case. The result is
  // both the heading `computer` and the name quoted in the advice about a missing font.
  const computerFonts = menuCase(titleCase(`On ${words.thisComputer}`));
  // Shared by the menu item and by the hint on a locked guide, which tells people to choose it by
  // name. Two separate strings could drift apart, and the hint would then name an item that isn't
  // in the menu.
  const unlockGuide = menuCase('Unlock Guide');

  // The text style properties are explained in two ways. Five of them are lengths and find their
  // sentence in `lengthInfo` under the same key as in `properties`. Line height and tracking are
  // relative, a multiple of the font size and a value in em, so they have `lineHeightInfo` and
  // `trackingInfo`. A new length needs an entry under the same key in both objects.
  return {
    master: {
      title: 'Master',
      previewScheme: {
        label: 'Preview',
        title: 'Preview scheme',
        info: 'The color scheme the canvas shows and “Colors” edits.',
      },
      motion: {
        title: 'Motion',
        stepDuration: {
          label: 'Default animation duration',
          ariaLabel: 'Default animation duration (s)',
          info: 'How long a new animation takes. “Draw” and some others take longer.',
        },
      },
      fonts: {
        title: 'Fonts',
        roles: { display: 'Display', body: 'Body', mono: 'Mono' },
        // Starts with the label as it stands in the table, capital letter included: `mono` gives
        // “Mono font”.
        infoTitle: (role: FontRole) => `${FONT_ROLES[role]} font`,
        // The label goes through `labelInSentence` here because it stands in the middle of the
        // sentence, unlike in `infoTitle`. The second sentence tells people that choosing a font
        // adds a copy to the theme, so the choice changes more than a setting.
        info: (role: FontRole) =>
          `Font of all the ${labelInSentence(FONT_ROLES[role])} text. Choosing a font from ${words.thisComputer} copies it into the theme.`,
        included: menuCase('Included with VelMora'),
        computer: computerFonts,
        missingTitle: 'Missing font',
        missing: (font: string, available: boolean) => {
          // When the font is available, the advice offers two ways out and names the list by
          // `computerFonts`, the same string as its heading. When it isn't, pointing at that list
          // would send people to look for a font they can't find there, so only “Choose another
          // font.” remains.
          const advice = available
            ? `Choose ${quote(font)} under “${computerFonts}” to copy it into the theme, or choose another font.`
            : 'Choose another font.';
          // Mentions weights and italics because a theme may hold the family and still lack some
          // of its styles. The advice is a complete sentence with its own period, so it can simply
          // follow after a space.
          return `The slides use a stand-in font because the theme is missing ${quote(font)} or some of its weights and italics. ${advice}`;
        },
      },
      colors: {
        title: 'Colors',
        scheme: 'Scheme',
        roles: {
          background: 'Background',
          text: 'Text',
          muted: 'Muted',
          accent: 'Accent',
          separator: 'Separator',
          link: 'Link',
        },
        schemes: { light: 'Light', dark: 'Dark' },
        // Expects the visible label and not the key, because it inserts the text unchanged:
        // “Accent” gives “Accent color”, while `accent` would start the label in lowercase.
        role: (name: string) => `${name} color`,
        // Also takes the label, and adapts it to the middle of the sentence itself. The background
        // has its own sentence in `backgroundInfo`, since a slide with a background fill or image
        // of its own doesn't show that color.
        info: (role: string) => `The ${labelInSentence(role)} color on every slide that uses this scheme.`,
        backgroundInfo: 'The color of every slide that uses this scheme and has no background fill or image.',
        custom: 'Custom',
        brandColors: {
          label: 'Brand colors',
          info: 'This color follows the brand color you choose. “Custom” gives it its own value.',
        },
      },
      textStyles: {
        title: 'Text styles',
        empty: 'This master has no text styles.',
        notSet: 'Not set',
        // Names a field by its style and its property, because the same properties return for
        // every style and “Font size” alone would be ambiguous. The style's name stays as given,
        // while the property follows it and is therefore adapted with `labelInSentence`.
        ofStyle: (style: string, property: string) => `${style} ${labelInSentence(property)}`,
        properties: {
          'font-size': 'Font size',
          'line-height': 'Line height',
          tracking: 'Tracking',
          'paragraph-spacing': 'Paragraph spacing',
          'list-indent': 'List indent',
          'padding-top': 'Top padding',
          'padding-bottom': 'Bottom padding',
        },
        lineHeightInfo: 'Each line’s height in this style as a multiple of the font size.',
        trackingInfo: 'Letter spacing in em.',
        lengthInfo: {
          'font-size': 'Size of all the text in this style.',
          'list-indent': 'Indent per list level in this style.',
          'paragraph-spacing': 'Space between paragraphs in this style.',
          'padding-top': 'Extra space above the first line in this style.',
          'padding-bottom': 'Extra space below the last line in this style.',
        },
        font: { label: 'Font family', info: 'Which theme font the text in this style uses.' },
        weight: { label: 'Font weight', info: 'Weight of all the text in this style.' },
        case: {
          label: 'Case',
          info: 'Letter case of all the text in this style. “Capitalize” starts each word with a capital letter.',
        },
        italic: { label: 'Italic', info: 'Make all the text in this style italic.' },
        align: {
          label: 'Align',
          info: 'Alignment of all the text in this style. “Not set” aligns each line to the side it starts on.',
          left: 'Left',
          center: 'Center',
          right: 'Right',
          justify: 'Justify',
        },
        color: { label: 'Color', info: 'Color of all the text in this style.' },
        bullet: {
          label: 'Bullet',
          subLabel: 'Sub-bullet',
          info: 'The bullet at the first level of lists in this style.',
          subInfo: 'The bullet at the second level of lists in this style.',
          default: 'Default',
        },
      },
      grid: {
        title: 'Grid',
        columns: 'Columns',
        none: 'None',
        gutter: 'Gutter',
        margin: 'Margin',
        baseline: 'Baseline',
        start: 'Start',
        info: {
          columns: 'Number of columns in the grid. Clear it for no columns.',
          gutter: 'Space between the grid’s columns.',
          margin: 'Space between the grid and the slide’s left and right edges.',
          baseline: 'Space between the lines of the baseline grid. Clear it for no baseline grid.',
          start: 'Distance from the slide’s top edge to the first baseline.',
        },
      },
      guides: {
        title: 'Guide',
        info: 'Drag to move.',
        rows: [inputRow('Drag off the master', 'Delete'), inputRow(words.secondaryClickStart, 'Lock or delete')],
        locked: `This guide is locked. ${words.secondaryClickStart} it and choose “${unlockGuide}”.`,
        addVertical: menuCase('Add Vertical Guide'),
        addHorizontal: menuCase('Add Horizontal Guide'),
        lock: menuCase('Lock Guide'),
        unlock: unlockGuide,
        delete: menuCase('Delete Guide'),
      },
    },
  };
}
