/** The edit that a crop comes to, and the slide with it. */
import type { Crop, Frame } from '@velmora/core/objects/records/property-values';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { ImageNode } from '@velmora/core/scene/node-types';
import type { EditAim } from '../../session/submit-edit.ts';
import { resolveAimedOperation } from './animation/recording/resolve.ts';
import { applyToPlan } from './apply-to-plan.ts';

export interface CropEdit {
  readonly objectId: string;
  readonly crop: Crop;
  readonly scaleMode?: ImageNode['scaleMode'];
  /** The frame that its handles left, as it is drawn. */
  readonly placed?: { readonly frame: Frame; readonly rotation: number };
}

/** Of what is drawn: to be submitted in the space of the canvas. */
export function cropOperation(slideId: string, { objectId, crop, scaleMode, placed }: CropEdit): OperationRecord {
  return joinOperations([
    ...(placed ? [{ type: 'transformObjects', slideId, transforms: [{ objectId, ...placed }] } as const] : []),
    {
      type: 'updateObjectProperties',
      slideId,
      objectId,
      changes: [
        { property: 'crop', value: crop },
        ...(scaleMode ? [{ property: 'scaleMode', value: scaleMode } as const] : []),
      ],
    },
  ])!;
}

export type CropPlan =
  | { readonly operation: OperationRecord; readonly plan: AnimationScene }
  | { readonly refusal: string };

/** Null when the plan can't show the crop. */
export function planCropOperation(
  { aim, slide }: { readonly aim: EditAim; readonly slide: ResolvedSlide },
  plan: AnimationScene,
  crop: CropEdit,
): CropPlan | null {
  const { operation, refusal } = resolveAimedOperation(cropOperation(slide.id, crop), aim, slide, undefined);
  if (!operation) return refusal === undefined ? null : { refusal };
  const cropped = applyToPlan(plan, operation, slide.provenance);
  return cropped === plan ? null : { operation, plan: cropped };
}
