/** New lights, and lights that become others: each type has properties of its own. */
import { joinOperations, type ObjectInput, type OperationRecord } from '@velmora/core/edits/operations';
import { OBJECT_PROPERTIES, OBJECT_PROPERTY_DESCRIPTORS } from '@velmora/core/objects/catalogue/object-properties';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import { DEFAULT_UNIT_SCALE } from '@velmora/core/objects/geometry/space-matrices';
import type { LightType } from '@velmora/core/objects/object-types';
import type { LightObject } from '@velmora/core/objects/records/object-record';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { ownValue } from './object-values.ts';
import { animationRemovals } from './remove-property.ts';

/** The middle of the slide. */
export const lightPointOfInterest = ({ width, height }: SlideSize): SpacePoint => ({
  x: width / 2,
  y: height / 2,
  z: 0,
});

/**
 * Joins everything into one operation: animation of the lost properties goes first, then a single
 * update sets the type, clears those properties and fills in what the new type needs.
 */
export function lightTypeChangeOperation(
  slide: Pick<ResolvedSlide, 'id' | 'objects' | 'initial' | 'steps' | 'heldAnimation'>,
  light: LightObject,
  type: LightType,
  size: SlideSize,
): OperationRecord | null {
  if (type === light.lightType) return null;
  // A property is dropped only if the old type draws it, the new one doesn't, and the light has a
  // value for it. What both types draw is kept.
  const dropped = OBJECT_PROPERTIES.filter(
    (property) =>
      draws('light', property, light.lightType) &&
      !draws('light', property, type) &&
      ownValue(light, property) !== undefined,
  );
  const { required } = OBJECT_PROPERTY_DESCRIPTORS.intensity;
  // A value that the light already has is left alone; 1 only fills a gap where the new type
  // requires an intensity.
  const needsIntensity = light.intensity === undefined && (required as readonly string[]).includes(type);
  const needsAim = light.pointOfInterest === undefined && draws('light', 'pointOfInterest', type);
  return joinOperations([
    ...animationRemovals(slide, light.id, dropped),
    {
      type: 'updateObjectProperties',
      slideId: slide.id,
      objectId: light.id,
      changes: [
        { property: 'lightType', value: type },
        ...dropped.map((property) => ({ property, value: null, clear: true }) as const),
        ...(needsIntensity ? [{ property: 'intensity', value: 1 } as const] : []),
        ...(needsAim ? [{ property: 'pointOfInterest', value: lightPointOfInterest(size) } as const] : []),
      ],
    },
  ]);
}

const NEW_LIGHT_DISTANCE = 1000;

/** In front of the slide, and as bright there as a directional light is everywhere. */
export function newLight(lightType: LightType, size: SlideSize): ObjectInput {
  // Light spreads over a sphere of 4π × distance², so this intensity leaves about 1 per unit of
  // area at the slide. At a distance of 10 meters it would be 1257, rounded from 1256.6.
  const meters = NEW_LIGHT_DISTANCE * DEFAULT_UNIT_SCALE;
  const target = lightPointOfInterest(size);
  // The light stands straight in front of the middle of the slide: `z` replaces the 0 of the
  // target, so it has to follow the spread. Types that draw a point of interest aim at that
  // middle.
  return {
    type: 'light',
    lightType,
    position: { ...target, z: NEW_LIGHT_DISTANCE },
    ...(lightType !== 'directional' && { intensity: Math.round(4 * Math.PI * meters ** 2) }),
    ...(draws('light', 'pointOfInterest', lightType) && { pointOfInterest: target }),
  };
}
