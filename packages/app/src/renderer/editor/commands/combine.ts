/** Shapes that become one path, and shapes that clip others. */
import { text } from '@velmora/core/interface/text/current-text';
import type { PathBoolean } from '@velmora/core/geometry/path-booleans';
import { showNotice } from '../../session/notices.ts';
import { combineShapes } from '../../../shared/plans/combine-shapes.ts';
import { maskPair, maskWithShape } from '../../../shared/plans/mask-with-shape.ts';
import { toggledMask } from '../../../shared/plans/mask-toggle.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import type { CommandHandler } from './command-request.ts';
import { editSelection } from './objects.ts';

/** The path looks like the shape that was selected first. */
export const combine =
  (operation: PathBoolean): CommandHandler =>
  (request) =>
    editSelection(
      async (slide, objectIds) => {
        // The order of objectIds matters here: the first one is handed over separately as the
        // model for the look.
        const combined = await combineShapes(slide, objectIds, operation, objectIds[0]);
        // The result is either an object, which becomes the edit, or a key into `text.merge` that
        // tells why the shapes can't be combined. In the second case the notice is shown and null
        // leaves the slide as it is.
        if (typeof combined === 'object') return combined;
        showNotice(text.merge[combined]);
        return null;
      },
      request,
      { stepName: text.commands[`${operation}-shapes`].label },
    );

export const maskWithSelection: CommandHandler = (request) =>
  editSelection(
    async (slide, objectIds) => {
      // Without a fitting pair the empty result is passed on and nothing is masked. The picture's
      // size is known only if the canvas has filled its slot; otherwise maskWithShape gets
      // undefined for it.
      const pair = maskPair(slide, objectIds);
      return pair && maskWithShape(slide, pair, canvasSlot('pictureSize')?.(pair.target));
    },
    request,
    { stepName: text.commands['mask-with-selection'].label },
  );

/**
 * The plan already takes the slide and the object ids, so it is passed as it stands, without a
 * step name.
 */
export const toggleMask: CommandHandler = (request) => editSelection(toggledMask, request);
