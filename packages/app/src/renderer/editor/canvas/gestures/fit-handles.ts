/** A double click on the handle of a text makes its box as large as its words: below as high, on a side as wide. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text as words } from '@velmora/core/interface/text/current-text';
import { TEXT_FITS_WIDTH_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import { showNotice } from '../../../session/notices.ts';
import { measureTextObjects } from '../../../slide-text/text-sizes.ts';
import type { ResizeHandle } from '../../geometry/resize.ts';
import { type FitRequest, fitTextOperation, widthWithinSlide } from '../../plans/text-fits.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, plannedOperation, submitEdit } from './edits.ts';

/**
 * The sides and the bottom only; with the top handle or a corner a double click fits nothing.
 */
export const fitsWords = (handle: ResizeHandle): boolean => ['e', 's', 'w'].includes(handle);

export function fitToWords(context: CanvasContext, objectId: string, handle: ResizeHandle): void {
  const request = fitRequest(context, objectId, handle);
  if (request) fitBox(context, objectId, request);
}

/**
 * Also takes a request that was made elsewhere. Without an aim nothing happens.
 */
export function fitBox(context: CanvasContext, objectId: string, request: FitRequest): void {
  const aim = aimNow(context);
  if (!aim) return;
  // Works on the slide it is given and not on the drawn objects, so the fit is planned anew when
  // the edit is written.
  const edit = (_objects: unknown, slide: Parameters<typeof fitTextOperation>[0]) =>
    fitTextOperation(slide, objectId, request, aim.scope.kind !== 'base');
  // The same aim object goes into the trial plan and the submit, because keyframe ids are kept by
  // aim.
  const own = { ...aim, geometrySpace: 'parameter' } as const;
  if (plannedOperation(context, edit, own)) void submitEdit(context, edit, own); // else it fits already
}

function fitRequest(
  { painter, surface, viewport }: CanvasContext,
  id: string,
  handle: ResizeHandle,
): FitRequest | undefined {
  const text = painter.drawn()?.plan.objects.find((object) => object.id === id);
  const element = surface.dom?.element(`object:${id}`);
  if (text?.type !== 'text' || !element) return undefined;
  const isSide = handle === 'e' || handle === 'w';
  // Text in columns can't be fitted in width, so its author gets a notice; its height can still be
  // fitted.
  if (isSide && element.querySelector('.vq-scene-columns')) {
    showNotice(words.notices.columnsKeepWidth);
    return undefined;
  }
  const wraps = !element.hasAttribute(TEXT_FITS_WIDTH_ATTRIBUTE);
  if (isSide && wraps) element.setAttribute(TEXT_FITS_WIDTH_ATTRIBUTE, ''); // then its words are measured on one line
  // Measured in the live slide. The attribute set for it is taken off right after, before any
  // return, and only if it wasn't there before.
  const need = ownEntry(measureTextObjects(surface.dom!.section, new Set([id])), id);
  if (isSide && wraps) element.removeAttribute(TEXT_FITS_WIDTH_ATTRIBUTE);
  if (!need || !('height' in need)) return undefined;
  if (!isSide) return { axis: 'height', height: need.height };
  // The side opposite the handle is to stay: 0 for the right handle, 1 for the left one.
  const wanted = { width: need.width, kept: handle === 'e' ? 0 : 1 };
  // The width that comes last wins over the measured one, which is used only if no width within
  // the slide is found.
  return { axis: 'width', ...wanted, width: widthWithinSlide(text, wanted, viewport.slideSize) ?? need.width };
}
