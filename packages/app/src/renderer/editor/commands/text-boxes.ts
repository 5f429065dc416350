/** How text boxes grow, and what new ones look like. The theme keeps that. */
import type { GrownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { text } from '@velmora/core/interface/text/current-text';
import type { DefaultTextBox } from '@velmora/core/themes/records';
import { showNotice } from '../../session/notices.ts';
import { autoSizeOperation } from '../../../shared/plans/auto-size.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { activeSlide, selectedObjectsOf } from '../state/shown-objects.ts';
import { submitThemeEdit } from '../state/theme-editing.ts';
import type { CommandHandler } from './command-request.ts';
import { editSelection } from './objects.ts';

/** New text boxes look like the selected one. */
export const useTextBoxLook: CommandHandler = () => {
  // Only the first selected object counts, and it must be a text box, or the command ends without
  // an edit.
  const [box] = selectedObjectsOf(activeSlide(), runtimeNow().snapshot?.document.selection.objectIds ?? []);
  if (box?.type !== 'text') return undefined;
  const { textStyle, color } = box;
  // Only what the box has set itself is passed on: a box with a color but no textStyle gives a
  // look of just color. A color that isn't a string is left out.
  return setTextBoxLook({
    ...(textStyle !== undefined && { textStyle }),
    ...(typeof color === 'string' && { color }),
  });
};

export const clearTextBoxLook: CommandHandler = () => setTextBoxLook({});

async function setTextBoxLook(look: DefaultTextBox): Promise<void> {
  // An empty look becomes null, which is how clearTextBoxLook removes the default.
  const defaultTextStyle = Object.keys(look).length > 0 ? look : null;
  const answer = await submitThemeEdit(
    { type: 'setDefaultTextStyle', defaultTextStyle },
    { target: { kind: 'master' } },
  );
  // An edit that changed nothing counts as done, so the author still gets the notice. After any
  // other answer this notice stays away.
  if (answer?.status !== 'applied' && answer?.status !== 'no-change') return;
  showNotice(text.notices.defaultTextStyle(look.textStyle !== undefined, look.color !== undefined));
}

const GROWTH: Readonly<Record<string, GrownSides>> = {
  none: { width: false, height: false },
  width: { width: true, height: false },
  height: { width: false, height: true },
  both: { width: true, height: true },
};

/** The request says which way, as files do. */
export const changeAutoSize: CommandHandler = (request) => {
  // A request without autoSize looks up 'undefined', finds no entry, and the command does nothing.
  const sides = GROWTH[String(request.words?.autoSize)];
  return sides && editSelection((slide, objectIds) => autoSizeOperation(slide, objectIds, sides), request);
};
