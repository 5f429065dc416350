/** Code as runs of one paragraph: its tokens in their colours, and in front of its lines their numbers. */
import type { RgbaColor } from '@velmora/core/base/colors/color-math';
import { colorHex, resolvedColor } from '@velmora/core/base/colors/colors';
import { holdsRightToLeftLetters } from '@velmora/core/base/text/writing-direction';
import {
  CODE_ACCENT_MIX,
  CODE_LINE_GUTTER,
  CODE_TAB_SIZE,
  type CodeTokenStyle,
  codeTokenStyle,
} from '@velmora/core/markup/styles/code';
import { type CodeToken, codeTokens } from '@velmora/core/markup/text/code';
import { SCENE_CODE_SIZE_SCALE } from '@velmora/core/objects/paint/type-sizes';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import { codeFence } from '@velmora/core/words/markdown/code-fence';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import type { XmlElement } from '../package/elements.ts';
import { runsOf } from './runs.ts';
import { plainLook, type RunLook, type TextContext } from './text-options.ts';
import { DIGIT_WIDTH } from './typefaces.ts';

export interface WrittenCode {
  readonly runs: readonly XmlElement[];
  /** Where its lines begin behind their numbers. */
  readonly stop?: number;
}

/**
 * Makes one run of text after another: a break before each line but the first, then the number if
 * asked for, then the tokens. Empty code still counts as one line.
 */
export function codeRuns({ attrs, text = '' }: RichTextNode, context: TextContext): WrittenCode {
  const info = typeof attrs?.language === 'string' ? attrs.language : '';
  const { lineNumbers } = codeFence(info);
  const look = codeLook(context);
  const lines = linesOf(codeTokens(text, info));
  // Numbers are padded to the widest one, so that their last digits line up: among 1200 lines, the
  // 7 gets three blanks in front. The gutter's own width is the least.
  const width = Math.max(CODE_LINE_GUTTER.width, String(lines.length).length);
  const runs = lines.flatMap((tokens, index) => [
    ...(index > 0 ? runsOf('\n', look, context) : []),
    ...(lineNumbers ? runsOf(`${String(index + 1).padStart(width)}\t`, { ...look, color: 'muted' }, context) : []),
    ...tokens.flatMap((token) => runsOf(keptApart(token.text), tokenLook(token, look, context), context)),
  ]);
  // The stop has to lie behind the widest number and the gap. With a width of 4 and a gap of 2 it
  // stands six digits in, at the size of the code. Without numbers there are no tabs to stop,
  // since `linesOf` turned those of the code into blanks.
  return { runs, ...(lineNumbers && { stop: (width + CODE_LINE_GUTTER.gap) * DIGIT_WIDTH * look.size }) };
}

/** Without a mark an Arabic comment would run into the Arabic words before it, and stand between their quotes. */
const keptApart = (token: string): string => (holdsRightToLeftLetters(token) ? `${token}\u200E` : token);

/**
 * The author's marks for code win over the plain look, one property at a time. The size is always
 * scaled from the plain one.
 */
function codeLook({ style, marks: { code } }: TextContext): RunLook {
  const look = plainLook(style);
  return {
    ...look,
    font: code?.fontFamily ?? 'mono',
    size: look.size * SCENE_CODE_SIZE_SCALE,
    weight: code?.fontWeight ?? look.weight,
    color: code?.color ?? look.color,
    tracking: code?.tracking ?? look.tracking,
  };
}

/**
 * Weight and italics fall back to the look of the block, but a strike comes from the token alone.
 */
function tokenLook({ classes }: CodeToken, look: RunLook, { roles }: TextContext): RunLook {
  const { color, weight = look.weight, italic = look.italic, strike } = codeTokenStyle(classes);
  return { ...look, color: color ? tokenColor(color, roles) : look.color, weight, italic, strike: strike === true };
}

/**
 * Names of roles pass through as they are; only `mixed` becomes a hex colour, or `text` when one
 * of its two roles has no colour.
 */
function tokenColor(color: NonNullable<CodeTokenStyle['color']>, roles: ColorRoles): string {
  if (color !== 'mixed') return color;
  const [accent, text] = [resolvedColor('accent', roles), resolvedColor('text', roles)];
  if (!accent || !text) return 'text';
  // Weighs each channel: with a mix of 0.6, an accent of 200 and a text of 100 give 160.
  const mixed = (part: keyof RgbaColor) => accent[part] * CODE_ACCENT_MIX + text[part] * (1 - CODE_ACCENT_MIX);
  return colorHex({ r: mixed('r'), g: mixed('g'), b: mixed('b'), a: 1 });
}

/** The tokens of each line, with blanks for tabs. */
function linesOf(tokens: readonly CodeToken[]): readonly (readonly CodeToken[])[] {
  const lines: CodeToken[][] = [[]];
  // Kept across tokens, because a tab's width depends on all that stands before it in its line.
  let column = 0;
  for (const { text, classes } of tokens) {
    for (const [index, part] of text.split('\n').entries()) {
      // The first part continues the current line; each later one follows a line break.
      if (index > 0) {
        lines.push([]);
        column = 0;
      }
      // Tabs match one by one and the text between them in whole stretches, so `column` is right
      // when a tab comes. With stops every 4, a tab at column 6 becomes two blanks, and one at
      // column 8 becomes four.
      const spaced = part.replace(/\t|[^\t]+/g, (stretch) => {
        const shown = stretch === '\t' ? ' '.repeat(CODE_TAB_SIZE - (column % CODE_TAB_SIZE)) : stretch;
        column += shown.length;
        return shown;
      });
      // Empty parts are dropped, but their line stays in the list, so blank lines keep their break
      // and number.
      if (spaced !== '') lines.at(-1)!.push({ text: spaced, classes });
    }
  }
  return lines;
}
