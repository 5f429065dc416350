/** The selected chart becomes the ordinary objects that it is drawn with. */
import { text } from '@velmora/core/interface/text/current-text';
import { showNotice } from '../../session/notices.ts';
import { chartAsObjects } from '../plans/chart-objects.ts';
import { areAnimated } from '../../../shared/plans/combine-shapes.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import type { CommandHandler } from './command-request.ts';
import { editSelection } from './objects.ts';

/**
 * Replaces the selected chart with ordinary objects through editSelection, unless the chart is
 * animated, which its author is told.
 */
export const convertChart: CommandHandler = (request) =>
  editSelection(
    (slide, [chartId]) => {
      // The conversion needs the context of the drawn slide, so without a drawing or a selected
      // chart there is nothing to convert.
      const drawn = canvasSlot('drawn')?.(slide.id);
      if (!drawn || chartId === undefined) return null;
      if (!areAnimated(slide, new Set([chartId]))) return chartAsObjects(slide, chartId, drawn.plan.context);
      showNotice(text.notices.chartAnimated);
      return null;
    },
    request,
    { step: 'convertChart' },
  );
