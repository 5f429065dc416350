/** The place of a property that may be animated. Its keyframe button stands beside the control, so that nothing moves. */
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ReactNode, Ref } from 'react';

export interface AnimatedPropertyRowProps {
  /** Also one number of its record: `frame.x`. */
  readonly property: ObjectProperty | `${string}.${string}` | 'rotation' | 'scale';
  /** What the button calls it. */
  readonly label: string;
  readonly children: ReactNode;
  readonly ref?: Ref<HTMLDivElement>;
}

export function AnimatedPropertyRow({ property, children, ref }: AnimatedPropertyRowProps) {
  return (
    <div ref={ref} className="scene-animation-property" data-property={property}>
      {children}
    </div>
  );
}
