/** The words of a slide: tables and charts that can't be read or drawn whole, and links that lead nowhere. */
import { Memo } from '../../base/caches/carried.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import { placedSource } from '../../issues/issue-places.ts';
import { type CellsWithoutNumber, chartCellsWithoutNumber } from '../../objects/charts/cells-without-number.ts';
import { type MisreadCell, misreadChartCell } from '../../objects/charts/misread-cells.ts';
import { areaSeriesShown } from '../../objects/charts/lines-and-areas.ts';
import { tableChartData } from '../../objects/charts/values.ts';
import { hasPresentationWords, holdsWords } from '../../objects/object-words.ts';
import { presentationTextSchema } from '../../objects/object-types.ts';
import type { FilePlace } from '../../presentation/file/places.ts';
import { MAX_TABLE_CELLS } from '../../words/markdown/limits.ts';
import { isMarkdownLinkMark } from '../../words/rich-text/marks.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { drawnSemanticTree, sharedTable } from '../../words/rich-text/semantic-tree.ts';
import { propertyPlace, wordsPlace } from '../inherit/provenance.ts';
import { linkDestination } from '../link-reader.ts';
import type { ResolvedSlide, SlideLink, SlideObject } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext, type WarningTarget } from './placed-warnings.ts';

/** Returns the links to other slides, in their order. */
export function checkSlideWords(context: CheckContext, slide: ResolvedSlide): readonly SlideLink[] {
  const links: SlideLink[] = [];
  for (const object of slide.objects) {
    const { id: objectId, text } = object;
    // The link of the object itself comes before those in its words, and is checked even if the
    // object holds no words.
    if ('link' in object && object.link !== undefined) {
      const place = propertyPlace(slide, object, 'link')?.place;
      checkLink(context, object.link, place, { objectId, property: 'link' }, links);
    }
    if (!hasPresentationWords(object) || !holdsWords(text)) continue;
    const place = wordsPlace(slide, object);
    // A table is parsed in any case, because its checks need the cells. Other words are parsed
    // only if they pass the quick test, which may let through too much: "a < b" is parsed and
    // simply yields no link.
    const tree =
      presentationTextSchema(object.type) === 'table'
        ? checkedTable(context, object, text, place)
        : MAY_HOLD_LINK.test(text) && drawnSemanticTree(text);
    if (tree) for (const href of linksIn(tree)) checkLink(context, href, place, { objectId }, links);
  }
  return links;
}

// Links

/** Most words hold none, and reading them only to find that out takes time. */
const MAY_HOLD_LINK = /[[<@]|:\/\/|www\./i;

/** The destinations in the order of the words. */
function linksIn(tree: RichTextNode): ReadonlySet<string> {
  // A set keeps the order of first appearance and drops repeats, so a destination used three times
  // in one text is checked once.
  const found = new Set<string>();
  const walk = ({ marks, content = [] }: RichTextNode): void => {
    const link = marks?.find(isMarkdownLinkMark);
    if (link) found.add(link.href);
    content.forEach(walk);
  };
  walk(tree);
  return found;
}

/**
 * Acts on two kinds of destination: an invalid one gives a warning, one to a slide is appended to
 * `links` for the caller. Whether that slide exists isn't decided here, as it takes the ids of all
 * slides.
 */
function checkLink(
  context: CheckContext,
  link: string,
  place: FilePlace | undefined,
  about: WarningTarget & { readonly objectId: string },
  links: SlideLink[],
): void {
  const destination = linkDestination(link);
  if (destination.kind === 'invalid') {
    const message = { code: 'scene.link-inactive', values: { reason: { code: destination.reason } } } as const;
    pushPlacedWarning(context, 'inactive-link', message, place, about, 'md');
  } else if (destination.kind === 'slide' && place) {
    // A link needs a place to be recorded, so one without is left out. `about` adds the object
    // and, for a link set as a property, the property.
    links.push({ slideId: destination.slideId, place, ...about });
  }
}

// Tables and charts

/** A slide is checked whenever anything on it changes, and a chart may have thousands of cells. */
const wordedCells = new Memo<RichTextNode, CellsWithoutNumber | undefined>();
const isWithoutNumbers = new Memo<RichTextNode, boolean>();
const misreadCells = new Memo<RichTextNode, MisreadCell | undefined>();

/**
 * Returns the table for the search for links, or nothing if it can't be read. Warnings don't stop
 * it: a table that was cut or has doubtful cells is still returned.
 */
function checkedTable(
  context: CheckContext,
  object: SlideObject,
  text: string,
  place: FilePlace | undefined,
): RichTextNode | undefined {
  const { id: objectId, type } = object;
  const name = 'name' in object && object.name ? { name: object.name } : {};
  const { table, whole, issue } = sharedTable(text);
  // An unreadable table is an error that skips the object, so neither the checks below nor the
  // links in its words are reached.
  if (issue) {
    const { issues, slide, path } = context;
    const message = { code: 'table.object-error', values: { type, ...name, ...issue } } as const;
    pushIssue(issues, 'error', placedSource(place?.location, 'md'), 'invalid-table', message, place?.at ?? path, {
      target: { slideId: slide.id, objectId },
      location: place?.location,
      disposition: 'skip-object',
    });
    return undefined;
  }
  const warn = (code: string, message: Parameters<typeof pushPlacedWarning>[2]) =>
    pushPlacedWarning(context, code, message, place, { objectId }, 'md');
  // `whole` is set when the table was cut, and holds its full size; the shown size is counted from
  // what is left. With 300 rows of which 100 remain, the message gets `rows` 300 and `shownRows`
  // 100.
  if (whole) {
    const { rows, columns } = whole;
    const shown = table.content ?? [];
    // The first row stands for the width of all; a table without rows gives 0.
    const shownColumns = shown[0]?.content?.length ?? 0;
    const values = { type, ...name, rows, columns, shownRows: shown.length, shownColumns, maximum: MAX_TABLE_CELLS };
    warn('table-cell-limit', { code: 'scene.table-cell-limit', values });
  }
  const wrong =
    object.type === 'chart'
      ? wordedCells.get(table, chartCellsWithoutNumber, object.chartType === 'counter')
      : undefined;
  if (wrong) {
    // The message names one cell and counts the rest, so three such cells give `others` 2.
    const { count, ...first } = wrong;
    warn('chart-cell-no-value', {
      code: 'scene.chart-cell-no-value',
      values: { ...name, ...first, others: count - 1 },
    });
  }
  // Asked only if no single cell was reported above, so that a chart doesn't get both warnings for
  // the same lack of numbers.
  if (object.type === 'chart' && !wrong && isWithoutNumbers.get(table, withoutNumbers)) {
    warn('chart-without-numbers', { code: 'scene.chart-without-numbers', values: name });
  }
  const misread = object.type === 'chart' ? misreadCells.get(table, misreadChartCell, object.chartType) : undefined;
  if (misread) {
    const { other, ...cell } = misread;
    const values = { ...name, ...cell };
    // With a second cell in `other` the finding is about scale, without one about loss.
    if (other === undefined) warn('chart-cell-loss', { code: 'scene.chart-cell-loss', values });
    else warn('chart-cell-scale', { code: 'scene.chart-cell-scale', values: { ...values, other } });
  }
  if (object.type === 'chart' && object.chartType === 'stacked-area') {
    const data = tableChartData(table);
    // Compares the series in the data with those that can be drawn: 12 against 8 warns, equal
    // counts don't.
    const [series, shownSeries] = [data.series.length, areaSeriesShown(data)];
    if (shownSeries < series) {
      warn('area-point-limit', { code: 'scene.area-point-limit', values: { ...name, series, shownSeries } });
    }
  }
  return table;
}

/**
 * `every` is true for an empty list, so a table without any rows of numbers also counts as one
 * without numbers.
 */
const withoutNumbers = (table: RichTextNode): boolean =>
  tableChartData(table).numbers.every((row) => row.every((number) => number === null));
