/**
 * Makes the box of a text as large as its words when a button asks for it. What was typed last must be drawn by then, in
 * the theme's own fonts: until that is so, the box would be fitted to other words.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { showNotice } from '../../../session/notices.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { fitToWords } from '../gestures/fit-handles.ts';

/** In milliseconds. */
const SLIDE_PATIENCE = 10_000;

export async function fitObjectToText(
  context: CanvasContext,
  objectId: string,
  axis: 'width' | 'height' = 'height',
): Promise<void> {
  const slideId = context.painter.page?.slideId;
  if (slideId === undefined || !editorSessions.flushForPersistence()) return;
  await context.session.runtime.settle();
  const { textFontLoading, textNotMeasured } = text.notices;
  const isReady = await slideReady(context, slideId);
  if (context.painter.page?.slideId !== slideId) return; // its author went on
  if (!isReady) showNotice(fontsLoad() ? textFontLoading : textNotMeasured);
  else fitToWords(context, objectId, axis === 'width' ? 'e' : 's');
}

const fontsLoad = (): boolean => document.fonts.status === 'loading';

/** Settles once the slide is painted as the document says, with its fonts. False: that takes too long. */
async function slideReady({ painter, session }: CanvasContext, slideId: string): Promise<boolean> {
  const isReady = (): boolean => {
    const { page } = painter;
    const { snapshot } = session.runtime.getState();
    const isCurrent = page?.ordinal === null || page?.ordinal === snapshot?.document.ordinal;
    return page?.slideId === slideId && page.section !== undefined && isCurrent && !fontsLoad();
  };
  for (const end = performance.now() + SLIDE_PATIENCE; !isReady();) {
    if (performance.now() > end || painter.page?.slideId !== slideId) return false;
    await new Promise(requestAnimationFrame);
  }
  return true;
}
