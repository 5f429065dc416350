/** How much room words take in a text, as far as that can be told without a page and its fonts. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { frameCenter, frameCorners, turnedPoint } from '../../geometry/plane.ts';
import { polygonBounds } from '../../geometry/polygons.ts';
import { grownSides } from '../../objects/catalogue/grown-sides.ts';
import { estimatedBox, LABEL_LINE_HEIGHT } from '../../objects/paint/text-widths.ts';
import type { ObjectRecord, TableObject } from '../../objects/records/object-record.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import { sumOfTracks, tableRowFloors, tableShapeOf } from '../../objects/tables/tracks.ts';
import type { ThemeMaster } from '../../themes/records.ts';

type TextRecord = Extract<ObjectRecord, { readonly type: 'text' }>;
type Styled = Pick<
  TextRecord,
  'textStyle' | 'fontSize' | 'columnCount' | 'lineHeight' | 'paragraphSpacing' | 'tracking'
>;

/** Nothing when neither the text nor its style says how large the letters are. */
export function textMeasures(text: Styled, { textStyles }: ThemeMaster) {
  const style = ownEntry(textStyles, text.textStyle ?? '')?.properties;
  const { fontSize, columnCount = 1, lineHeight = 1.3, paragraphSpacing = 0, tracking = 0 } = { ...style, ...text };
  return fontSize === undefined ? undefined : { fontSize, columnCount, lineHeight, paragraphSpacing, tracking };
}

/** The height of the words in one column of that width. */
export function estimatedTextHeight(
  words: string,
  text: TextRecord,
  width: number,
  master: ThemeMaster,
): number | undefined {
  const measures = textMeasures(text, master);
  if (!measures) return undefined;
  const { fontSize, lineHeight, paragraphSpacing, tracking } = measures;
  const paragraphs = words.split('\n').filter((line) => line.trim() !== '');
  const { height } = estimatedBox(paragraphs, { weight: 400, tracking }, width / fontSize);
  const lines = height / LABEL_LINE_HEIGHT;
  return lines * lineHeight * fontSize + (paragraphs.length - 1) * paragraphSpacing;
}

const START = { left: 0, justify: 0, center: 0.5, right: 1, top: 0, bottom: 1 } as const;

/** Where the words of a text stand on the slide: its box can be far larger, and reach beyond the edge. */
export function estimatedWordsFrame(text: TextRecord & { readonly text?: string }, master: ThemeMaster): Frame {
  const { frame, rotation = 0, textDirection, verticalAlign = 'top' } = text;
  const measures = textMeasures(text, master);
  if (!measures) return frame;
  const { fontSize, tracking } = measures;
  const most = grownSides(text).width ? Infinity : frame.width;
  const words = text.text ?? '';
  const height = estimatedTextHeight(words, text, most, master)!;
  const width = fontSize * estimatedBox(words.split('\n'), { weight: 400, tracking }, most / fontSize).width;
  const style = ownEntry(master.textStyles, text.textStyle ?? '')?.properties;
  const align = text.align ?? style?.align ?? (textDirection === 'rtl' ? 'right' : 'left');
  const x = frame.x + (frame.width - width) * START[align];
  const y = frame.y + (frame.height - height) * START[verticalAlign];
  const corners = frameCorners({ x, y, width, height });
  return polygonBounds(corners.map((corner) => turnedPoint(corner, rotation, frameCenter(frame))));
}

/** The height of a table whose cells have one line each, where its rows don't ask for more. */
export function estimatedTableHeight(table: TableObject & { readonly text?: string }, master: ThemeMaster): number {
  const { fontSize = 0, lineHeight = 0 } = textMeasures(table, master) ?? {};
  const { inset = Number(descriptorDefault('table', 'inset')) } = table;
  const { rows } = tableShapeOf(table);
  return sumOfTracks(tableRowFloors(table, rows, Array<number>(rows).fill(fontSize * lineHeight + 2 * inset)));
}
