/** Which face of a family is used for a weight and a slant: the one that a browser would take. */
import type { NumberRange } from '../../base/numbers/rounding.ts';
import type { FontInfo } from './opentype.ts';

/** A face as style sheets describe it. */
export interface FaceDescriptor {
  readonly style: 'normal' | 'italic';
  /** One weight, or the least and the greatest: "400", "300 700". */
  readonly weight: string;
}

export function faceDescriptor({ weight, italic }: Pick<FontInfo, 'weight' | 'italic'>): FaceDescriptor {
  const { min, max } = weight;
  return { style: italic ? 'italic' : 'normal', weight: min === max ? `${min}` : `${min} ${max}` };
}

/** The chosen face; nothing only when there is none at all. Of two equal faces the later one is taken. */
export function matchFace<Face extends FaceDescriptor>(
  faces: readonly Face[],
  weight: number,
  italic: boolean,
): Face | undefined {
  const slanted = faces.filter((face) => (face.style === 'italic') === italic);
  const candidates = (slanted.length > 0 ? slanted : faces).map((face) => ({ face, ...weightRange(face) })).reverse();
  const exact = candidates.find(({ min, max }) => min <= weight && weight <= max);
  const heavier = candidates.filter(({ min }) => min > weight).sort((a, b) => a.min - b.min);
  const lighter = candidates.filter(({ max }) => max < weight).sort((a, b) => b.max - a.max);
  return (exact ?? nearest(weight, lighter, heavier))?.face;
}

/** Every face that is described as the chosen one is: files that share a weight, each for some characters. */
export function matchFaces<Face extends FaceDescriptor>(
  faces: readonly Face[],
  weight: number,
  italic: boolean,
): Face[] {
  const chosen = matchFace(faces, weight, italic);
  return faces.filter((face) => face.style === chosen?.style && face.weight === chosen.weight).reverse();
}

export function weightRange({ weight }: Pick<FaceDescriptor, 'weight'>): NumberRange {
  const [min = 400, max = min] = weight.split(' ').map(Number);
  return { min, max };
}

/** Light text becomes lighter and bold text bolder. Between them, regular and medium stand for each other first. */
function nearest<Candidate extends NumberRange>(
  weight: number,
  [lighter]: readonly Candidate[],
  [heavier]: readonly Candidate[],
): Candidate | undefined {
  const prefersHeavier = weight > 500 || (weight >= 400 && heavier !== undefined && heavier.min <= 500);
  return prefersHeavier ? (heavier ?? lighter) : (lighter ?? heavier);
}
