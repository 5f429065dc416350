/** The look of an object on its way to others. It stays with the window: no other application could use it. */
import { text } from '@velmora/core/interface/text/current-text';
import { showNotice } from '../../../session/notices.ts';
import { copiedStyle, type CopiedStyle, styleOperation } from '../../plans/copied-style.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { activeSlide, selectedObjectsOf } from '../../state/shown-objects.ts';
import type { CommandHandler } from '../command-request.ts';
import { editSelection } from '../objects.ts';

/**
 * Shared by the two commands below and empty until a first copy succeeds. A copy that finds no
 * style leaves the earlier one in place.
 */
let copied: CopiedStyle | undefined;

export const copyStyle: CommandHandler = () => {
  const { objectIds = [], primaryObjectId } = runtimeNow().snapshot?.document.selection ?? {};
  // One object gives the style even when several are selected: the primary one, or the last of the
  // selection when none is primary.
  const [object] = selectedObjectsOf(activeSlide(), [primaryObjectId ?? objectIds.at(-1) ?? '']);
  const style = object && copiedStyle(object);
  if (!style) return showNotice(text.notices.copyStyleSelection);
  copied = style;
};

export const pasteStyle: CommandHandler = (request) => {
  // Held in a constant, so that the callback below keeps this style even if another is copied
  // before it runs.
  const style = copied;
  if (!style) return showNotice(text.notices.copyStyleFirst);
  return editSelection((slide, objectIds) => styleOperation(slide, objectIds, style), request);
};
