/**
 * Makes room for words that don't fit: their box grows. What their path cuts off is set right in the inspector, and letters
 * that no font has come with a font of the theme.
 */
import type { OverflowingText } from '../../../slide-text/overflow.ts';
import { revealParameterRow } from '../../state/inspector-navigation.ts';
import { selectObjects } from '../../state/selection.ts';
import { openTheme } from '../../state/theme-editing.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { fitBox } from '../gestures/fit-handles.ts';
import { fitObjectToText } from './fit-object.ts';

export function mendText(context: CanvasContext, { id, side, hidden, room }: OverflowingText): void {
  if (hidden === 'letters') return void openTheme({ kind: 'master' });
  const selected = selectObjects([id]);
  if (room) fitBox(context, id, { axis: 'width', ...room, kept: 0.5 });
  else if (hidden === 'path') void selected.then(() => revealParameterRow(id, 'textPath'));
  else void fitObjectToText(context, id, side);
}
