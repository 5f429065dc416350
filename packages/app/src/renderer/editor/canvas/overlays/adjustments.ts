/** The handles that change the form of the selected object: a diamond for shapes, dots for colours, bars for tables. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { RunningGesture } from '../canvas-store.ts';
import type { Adjustment } from '../gestures/adjust.ts';
import { adjustmentHandles, type AdjustmentHandle } from '../gestures/adjustments.ts';
import type { Mark } from './marks.ts';

/**
 * The plan, the editor and isAnimated go on to adjustmentHandles as they are. The gesture decides
 * which handles stay, and onPress gets the whole adjustment that was pressed.
 */
export interface AdjustmentView {
  readonly plan: AnimationScene | undefined;
  readonly gesture: RunningGesture | null;
  readonly isAnimated: boolean;
  readonly editor: 'gradient' | 'anchor' | null;
  readonly onPress: (adjustment: Adjustment, event: PointerEvent) => void;
}

/**
 * Each handle becomes a mark under its own name. While one of them is held the others go, except
 * in an open gradient, where all stay beside its line.
 */
export function adjustmentMarks(object: CanvasObject | undefined, view: AdjustmentView): readonly Mark[] {
  if (!object || (view.gesture && view.gesture.kind !== 'adjust')) return [];
  const { plan, editor, gesture, isAnimated, onPress } = view;
  const handles = adjustmentHandles(object, {
    plan,
    editor,
    isAnimated,
    name: objectDisplayName(object as SlideObject),
  });
  // The line looks for 'start' and 'end' without checking, so wherever there is a 'line' handle,
  // adjustmentHandles has to give those two as well.
  const isGradient = editor === 'gradient' && handles.some(({ handle }) => handle === 'line');
  return [
    ...(isGradient ? [gradientLine(handles)] : []),
    ...handles
      .filter(({ handle }) => !gesture || gesture.handle === handle || isGradient)
      .map((adjustment) => {
        const { handle, className, place, rotation, data, help } = adjustment;
        return {
          key: handle,
          className: gesture ? `${className} is-held` : className,
          place,
          ...(rotation !== undefined && { rotation }),
          data,
          help,
          onPress: (event: PointerEvent) => onPress(adjustment, event),
        };
      }),
  ];
}

/**
 * The line is a box as wide as the two ends are apart, turned by the angle between them. From
 * (100, 100) to (400, 500) it goes 300 across and 400 down: width 500, rotation about 53.13. It
 * only meets the end if the element turns about its start.
 */
function gradientLine(handles: readonly AdjustmentHandle[]): Mark {
  const placeOf = (name: string) => handles.find(({ handle }) => handle === name)!.place as Point;
  const [start, end] = [placeOf('start'), placeOf('end')];
  const [across, down] = [end.x - start.x, end.y - start.y];
  return {
    key: 'gradient',
    className: 'materialized-gradient-line',
    place: { ...start, width: Math.hypot(across, down) },
    rotation: (Math.atan2(down, across) * 180) / Math.PI,
  };
}
