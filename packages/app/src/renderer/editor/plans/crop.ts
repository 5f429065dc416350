/** The edit that a crop comes to. */
import type { Crop, Frame } from '@velmora/core/objects/records/property-values';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { ImageNode } from '@velmora/core/scene/node-types';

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
