/**
 * The colour of words. It is drawn as slides draw it; the author's own spelling travels along, also where it names no
 * colour.
 */
import { Mark } from '@tiptap/core';
import { isColorText } from '@velmora/core/base/colors/colors';
import { wordColorCss } from '@velmora/core/markup/text/inline-runs';
import { canonicalColorMark } from '@velmora/core/words/rich-text/marks';
import { inner } from './nodes.ts';

/** The roles that the slide's scheme lacks. */
export interface ColorContext {
  readonly unknownRoles?: readonly string[] | undefined;
}

const COLOR = 'data-vq-color';
const WRITTEN = 'data-vq-color-written';

/**
 * The context is a function because it is asked at each rendering, so unknown roles are those of
 * that moment.
 */
export const colorMark = (context: () => ColorContext) =>
  Mark.create({
    name: 'color',
    // Neither is rendered by itself: renderHTML writes both, and readColor brings them back.
    addAttributes: () => ({ color: inner(null), written: inner(null) }),
    parseHTML: () => [
      { tag: `span[${COLOR}]`, getAttrs: readColor },
      { tag: `span[${WRITTEN}]`, getAttrs: readColor },
    ],
    renderHTML({ mark }) {
      const { color, written } = mark.attrs as { readonly color: unknown; readonly written: unknown };
      // A text that is no colour gets no style, but its written spelling still goes out below and
      // survives copying.
      const drawn =
        typeof color === 'string' && isColorText(color)
          ? { class: 'vq-text-color', [COLOR]: color, style: `color:${wordColorCss(color, context().unknownRoles)}` }
          : {};
      return ['span', { ...drawn, ...(typeof written === 'string' && { [WRITTEN]: written }) }, 0];
    },
  });

function readColor(element: HTMLElement) {
  const [color, written] = [element.getAttribute(COLOR), element.getAttribute(WRITTEN)];
  // An attribute that is absent is left out here instead of being handed over as null.
  const mark = canonicalColorMark({
    type: 'color',
    ...(color !== null && { color }),
    ...(written !== null && { written }),
  });
  // With false the rule doesn't match, and the words come in without this mark.
  return mark ? { color: mark.color ?? null, written: mark.written ?? null } : false;
}
