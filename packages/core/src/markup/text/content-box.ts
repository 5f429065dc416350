/** The box that holds the words of a text, with its paddings and columns. */
import type { PaintedTextStyle } from '../../scene/node-types.ts';
import { ALIGNED_LIST_CLASS } from '../vocabulary.ts';
import { classes, type Declarations, elementAround, type Markup, type MarkupElement } from '../write.ts';
import { linesAlignToStart } from './style.ts';

export interface ContentBoxOptions {
  /** The words never break into lines by themselves. */
  readonly oneLine?: boolean;
  /** The words are the wheels of a counter. */
  readonly counter?: boolean;
  /** Read aloud elsewhere. */
  readonly unread?: boolean | undefined;
  readonly more?: Declarations;
}

export const JUSTIFIED = { top: 'flex-start', center: 'center', bottom: 'flex-end' } as const;

export function textContentBox(
  content: readonly Markup[],
  style: PaintedTextStyle,
  { oneLine, counter, unread, more }: ContentBoxOptions = {},
): MarkupElement {
  return elementAround(
    'div',
    {
      class: classes(
        'vq-scene-text-content',
        !linesAlignToStart(style) && ALIGNED_LIST_CLASS,
        style.columnCount > 1 && 'vq-scene-columns',
        (oneLine || counter) && 'vq-scene-one-line',
      ),
      'aria-hidden': unread ? 'true' : undefined,
      style: {
        'justify-content': JUSTIFIED[style.verticalAlign],
        'align-items': counter ? wheelSide(style) : undefined,
        direction: style.direction,
        ...more,
      },
    },
    content,
  );
}

function wheelSide({ align, direction }: PaintedTextStyle): string {
  if (align === 'center') return 'center';
  return (align === 'right') === (direction === 'rtl') ? 'flex-start' : 'flex-end';
}
