/** The World between two slides: its light changes evenly, whatever each of them is made of. */
import { linearToSrgb, srgbToLinear } from '@velmora/core/base/colors/color-math';
import { colorHex, parseHexColor } from '@velmora/core/base/colors/colors';
import { lerp } from '@velmora/core/base/numbers/rounding';
import type { EnvironmentName, PageWorld } from './page-frame.ts';

/** @param part 0 is the leaving slide's, 1 the arriving one's */
export function blendWorld(leaving: PageWorld, arriving: PageWorld, part: number): PageWorld {
  const intensity = lerp(leaving.intensity, arriving.intensity, part);
  // What can't be mixed comes from the nearer slide: at a part of exactly 0.5 that is the arriving
  // one.
  const nearer = part < 0.5 ? leaving : arriving;
  if (leaving.color === undefined && arriving.color === undefined) {
    // The share counts light, not time: halfway from an intensity of 1 to one of 3, the arriving
    // place gives 1.5 of 2, so 0.75. Without any light, the part itself has to do, as nothing can
    // be divided by 0.
    return blendPlaces(leaving, arriving, intensity, intensity > 0 ? (part * arriving.intensity) / intensity : part);
  }
  if (leaving.color === arriving.color || intensity <= 0) return { ...nearer, intensity };
  if (leaving.color !== undefined && arriving.color !== undefined) {
    const weight = (part * arriving.intensity) / intensity;
    return { ...arriving, intensity, color: blendColor(leaving.color, arriving.color, weight) };
  }
  // Just one side has a color here, and the weight is the part of the other side, the place. A
  // leaving place of 2 and a color of 1, at 0.25, make 1.75, of which the place gives 1.5.
  const [place, color, weight] =
    leaving.color === undefined ? [leaving, arriving.color!, 1 - part] : [arriving, leaving.color, part];
  return blendPlaceAndColor(place, color, intensity, (weight * place.intensity) / intensity);
}

/** @param share of the arriving place, in the light of both */
function blendPlaces(leaving: PageWorld, arriving: PageWorld, intensity: number, share: number): PageWorld {
  const turn = turnBetween(leaving.rotation ?? 0, arriving.rotation ?? 0, share);
  const rotation = turn !== 0 && { rotation: turn };
  const [from, to] = [nameOf(leaving), nameOf(arriving)];
  // Shares are only for two different places that both still shine; otherwise a single environment
  // is enough.
  if (from !== to && share > 0 && share < 1) {
    return { intensity, shares: { [from]: 1 - share, [to]: share }, ...rotation };
  }
  const { environment } = share >= 1 ? arriving : leaving;
  return { intensity, ...(environment && { environment }), ...rotation };
}

function blendPlaceAndColor(place: PageWorld, color: string, intensity: number, share: number): PageWorld {
  if (share >= 1) return { ...place, intensity };
  // Without its place, a rotation has nothing to turn, so it is left out.
  if (share <= 0) return { intensity, color };
  const { rotation } = place;
  return { intensity, color, shares: { [nameOf(place)]: share }, ...(rotation !== undefined && { rotation }) };
}

function nameOf({ environment = 'studio' }: PageWorld): EnvironmentName {
  return environment;
}

/** The shorter way around. */
function turnBetween(from: number, to: number, part: number): number {
  // Adding 360 between the two remainders keeps the result positive: from 350 to 10 gives -160,
  // then 200, then a way of 20. Exactly half a turn goes backward, by -180.
  const way = ((((to - from + 180) % 360) + 360) % 360) - 180;
  return from + part * way;
}

/** As light adds up, not as screens count. */
function blendColor(from: string, to: string, part: number): string {
  const [a, b] = [parseHexColor(from), parseHexColor(to)];
  // A color that can't be read can't be mixed, so the change is a jump at the middle.
  if (!a || !b) return part < 0.5 ? from : to;
  const between = (first: number, second: number) =>
    linearToSrgb(lerp(srgbToLinear(first), srgbToLinear(second), part));
  return colorHex({ r: between(a.r, b.r), g: between(a.g, b.g), b: between(a.b, b.b), a: 1 });
}
