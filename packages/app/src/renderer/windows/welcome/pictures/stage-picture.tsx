/*
 * Picks the drawing by the id of the greeting line: ids that share a drawing are stacked as cases,
 * and an id without a case, such as 'first', gets the compass.
 */
import { CompassPicture } from './compass.tsx';
import { FrenchCurvePicture } from './french-curve.tsx';
import { LoupePicture } from './loupe.tsx';
import { RulingPenPicture } from './ruling-pen.tsx';

/** The picture that goes with a greeting. */
export function StagePicture({ greeting }: { readonly greeting: string }) {
  switch (greeting) {
    case 'tomorrow':
    case 'night-owl':
      return <RulingPenPicture />;
    case 'evening':
    case 'monday':
      return <LoupePicture />;
    case 'friday':
    case 'early-bird':
      return <FrenchCurvePicture />;
    default:
      return <CompassPicture />;
  }
}
