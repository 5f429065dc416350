/** The numbers of the ruler: seven at the most, and fewer where the ruler is narrow. */
import { measureText, numberText } from '../../kit/fields/number-text.ts';

export interface RulerTick {
  readonly time: number;
  readonly label: string;
  /** Which ones give way first. The ends never do. */
  readonly kind: 'end' | 'whole' | 'half' | 'fine';
}

const MOST = 7;

export function rulerTicks(shown: number): readonly RulerTick[] {
  const step = tickStep(shown);
  const count = Math.floor(shown / step + 1e-9);
  return Array.from({ length: count + 1 }, (_, place): RulerTick => {
    const time = Math.round(place * step * 1e6) / 1e6;
    const isLast = place === count;
    return {
      time,
      label: isLast ? measureText(time, 's') : numberText(time),
      kind: place === 0 || isLast ? 'end' : place % 4 === 0 ? 'whole' : place % 2 === 0 ? 'half' : 'fine',
    };
  });
}

function tickStep(shown: number): number {
  const decade = 10 ** Math.floor(Math.log10(shown / MOST));
  return [1, 2, 5, 10].map((each) => each * decade).find((step) => shown / step <= MOST)!;
}
