/**
 * What pages read on the names of a chart: the part that a name stands in, and the key of what is measured there. With
 * the widths that a page finds, in their order, that is all that a measure needs.
 */
import type { ChartNamesBox } from './name-measures.ts';

export function chartNameMark(box: ChartNamesBox | undefined, part: 'legend' | 'column'): string {
  return `${part} ${box?.[part]?.key ?? 0}`;
}

export interface ChartNameWidth {
  readonly mark: string;
  readonly size: number;
  readonly width: number;
}

/** The measure of a chart whose names have these widths. */
export function measureOfNames(names: readonly ChartNameWidth[]): readonly number[] {
  const of = (part: string) => names.filter(({ mark }) => mark.startsWith(part));
  const [legend, column] = [of('legend'), of('column')];
  const key = ([name]: readonly ChartNameWidth[]) => Number(name?.mark.split(' ')[1] ?? 0);
  return [key(legend), key(column), legend[0]?.size ?? 0, ...[...legend, ...column].map(({ width }) => width)];
}
