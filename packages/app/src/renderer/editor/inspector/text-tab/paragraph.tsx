/** How paragraphs stand: on which side, in which direction and how far apart. */
import { joinOperations } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import {
  AlignVerticalJustifyCenter,
  AlignVerticalJustifyEnd,
  AlignVerticalJustifyStart,
  ListIndentIncrease,
  TextAlignCenter,
  TextAlignEnd,
  TextAlignJustify,
  TextAlignStart,
  UnfoldVertical,
} from 'lucide';
import { SegmentedControl } from '../../../kit/controls/segmented-control.tsx';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { fallbackValue, isAuthored, shownValue } from '../../plans/object-values.ts';
import { textFacts, themeWordsReason } from '../../plans/text-facts.ts';
import { changesOperation } from '../frame/change-entries.ts';
import { useInspector } from '../frame/context.ts';
import { useRowWarning } from '../frame/issues.ts';
import { type RowFacts, useRowFact, useRowFactsNow, useWordsFact } from '../moment/row-facts.ts';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { SegmentedPropertyRow, SelectionNumberRow } from '../rows/selection-rows.tsx';

export function AlignRow() {
  return (
    <div className="scene-pair">
      <AlignControl />
      <VerticalControl />
    </div>
  );
}

/**
 * The order of the keys is the order of the buttons.
 */
const SIDES = {
  left: TextAlignStart,
  center: TextAlignCenter,
  right: TextAlignEnd,
  justify: TextAlignJustify,
} as const;
type Side = keyof typeof SIDES;

function AlignControl() {
  const { align: words } = text.inspector.style.rows;
  const inspector = useInspector();
  // Gives a function that choose calls on the click, so that the edit works with the facts of that
  // moment and not with those of the last drawing.
  const now = useRowFactsNow();
  // A side is active only if all objects are drawn on it. Tables can't be given justified text
  // here, so that button goes as soon as one is selected, unless something already is justified
  // and the state has to be shown. The theme's reason is asked for the first table alone.
  const { side, justifies, reason, info } = useRowFact((facts) => {
    const sides = new Set(facts.objects.map((object) => drawnSide(object, facts)));
    const tables = facts.objects.filter(({ type }) => type === 'table');
    return {
      side: sides.size === 1 ? [...sides][0] : undefined,
      info: tables.length > 0 ? words.tableInfo : words.info,
      justifies: tables.length === 0 || sides.has('justify'),
      reason: facts.slide && tables[0] && themeWordsReason(tables[0], facts.slide, 'table'),
    };
  });
  // Texts and tables are written in different ways: texts through their align property, tables
  // through an operation of their own. Both are joined, so that one click on a mixed selection is
  // one edit.
  const choose = (chosen: Side) => {
    const facts = now();
    return inspector.onEdit((slide) => {
      const texts = facts.objects.filter(({ type }) => type !== 'table').map(({ id }) => id);
      // Decided for each object by itself: of two selected texts, one may get a value of its own
      // while the other drops its own.
      const value = (_: unknown, object: SlideObject) => alignmentChoice(object, chosen, facts);
      // Can come back without an operation, for example when there is nothing to change, and is
      // then left out of the join.
      const aligned = changesOperation(slide, texts, [{ property: 'align', value }], facts.style);
      // Takes the tables from the slide that the edit is given, and only their ids from the
      // selection.
      const tables = slide.objects.filter(
        ({ id, type }) => type === 'table' && facts.objects.some((each) => each.id === id),
      );
      return joinOperations([
        ...(aligned ? [aligned] : []),
        ...tables.flatMap((table) => {
          // True when the table's own value is the chosen side already, though its columns may be
          // drawn otherwise. With a table set to "left" and columns drawn in the center, choosing
          // "left" sends null rather than "left" once more; choosing "right" sends "right".
          const isOwn = shownValue(table, 'align', facts.style) === chosen;
          // Skips tables that are drawn on the chosen side already. The slide of the edit replaces
          // that of the facts, so the comparison is made with what is about to be changed.
          if (chosen === 'justify' || drawnSide(table, { ...facts, slide }) === chosen) return [];
          return [
            { type: 'setTableAlignment', slideId: slide.id, objectId: table.id, align: isOwn ? null : chosen } as const,
          ];
        }),
      ]);
    });
  };
  // The reason comes from a chain of && and can be null, hence the step to undefined for the
  // attribute and to a boolean for the buttons.
  return (
    <AnimatedPropertyRow property="align" label={words.label}>
      <div data-info-title={words.label} data-info={info} data-info-reason={reason ?? undefined}>
        <SegmentedControl<Side>
          radio
          iconOnly
          label={words.label}
          options={(Object.keys(SIDES) as Side[])
            .filter((each) => each !== 'justify' || justifies)
            .map((each) => ({
              value: each,
              label: words[each],
              icon: SIDES[each],
              active: each === side,
              disabled: Boolean(reason),
            }))}
          onSelect={(chosen) => void choose(chosen)}
        />
      </div>
    </AnimatedPropertyRow>
  );
}

/** Columns of a table can have sides of their own. */
function drawnSide(object: SlideObject, { style, slide }: RowFacts): string {
  const columns = object.type === 'table' && slide ? textFacts(object, style).columns : undefined;
  // Without an answer from the columns the object's own alignment counts. Being strings, the
  // results can be compared in a set and with the names of the sides.
  return columns ?? String(shownValue(object, 'align', style));
}

/** Null gives the alignment back, nothing leaves it. What the text would have anyway isn't written. */
function alignmentChoice(object: SlideObject, chosen: Side, { style, slide }: RowFacts): string | null | undefined {
  const shown = shownValue(object, 'align', style);
  // Compared with what is shown, whether it is the object's own or inherited. A second click on
  // the same side therefore writes nothing.
  if (chosen === shown) return undefined;
  const isGiven = chosen === fallbackValue(object, 'align', style, slide?.provenance);
  // With a fallback of "left" and an authored "center", choosing "left" gives null and choosing
  // "right" gives "right". A side that equals the fallback is still written if the object has no
  // value of its own to give back, since null would then change nothing.
  return isGiven && isAuthored(object, 'align', slide?.provenance) ? null : chosen;
}

function VerticalControl() {
  const { vertical: words } = text.inspector.style.rows;
  // One such text is enough to block the control for the whole selection. The path is checked
  // before the columns, so a text with both names the path. A missing column count is one column.
  const reason = useRowFact(({ objects }) => {
    if (objects.some((object) => object.type === 'text' && object.textPath)) return words.pathReason;
    const hasColumns = objects.some((object) => object.type === 'text' && (object.columnCount ?? 1) > 1);
    return hasColumns ? words.columnsReason : undefined;
  });
  return (
    <SegmentedPropertyRow
      property="verticalAlign"
      words={words}
      reason={reason}
      bare
      iconOnly
      options={[
        { value: 'top', label: words.top, icon: AlignVerticalJustifyStart },
        { value: 'center', label: words.center, icon: AlignVerticalJustifyCenter },
        { value: 'bottom', label: words.bottom, icon: AlignVerticalJustifyEnd },
      ]}
    />
  );
}

/** Only where it matters: somebody set it, or wrote in the other direction. */
export function DirectionRow() {
  const { direction: words } = text.inspector.style.rows;
  const reading = useProperty<'ltr' | 'rtl'>('textDirection');
  const edits = useRowEdits('textDirection', reading.ids);
  const warning = useRowWarning('textDirection');
  // One object is enough, either because it is shown right to left or because its words run that
  // way. An object that shows "ltr" and has no such words doesn't bring up the row.
  const isSet = useWordsFact(
    ({ objects, style, slide }) =>
      slide !== null &&
      objects.some(
        (object) => shownValue(object, 'textDirection', style) === 'rtl' || textFacts(object, style).rightToLeft,
      ),
  );
  // A warning keeps the row in view even if no object needs it, since the row is where the warning
  // is shown.
  if (!isSet && warning === undefined) return null;
  return (
    <SelectRow
      label={words.label}
      info={words.info}
      warning={warning}
      mixed={reading.mixed}
      value={reading.value ?? 'ltr'}
      options={[
        { value: 'ltr', label: words.ltr },
        { value: 'rtl', label: words.rtl },
      ]}
      // Without a layout that says otherwise, left to right is what an object has when it says nothing.
      onChange={(value) => void edits.set(value === 'ltr' && !reading.inherits ? null : value)}
    />
  );
}

export function ParagraphSpacingRows() {
  const { paragraphSpacing, listIndent } = text.inspector.style.rows;
  // One object with a list of either kind brings in the indent, also when the others have none.
  const hasLists = useWordsFact(
    ({ objects, style, slide }) => slide !== null && objects.some((object) => textFacts(object, style).list !== 'none'),
  );
  // Alone, the spacing takes the full width and needs no icon. Beside the list indent it shares a
  // pair, and the icons tell the two apart.
  if (!hasLists) return <SelectionNumberRow property="paragraphSpacing" words={paragraphSpacing} />;
  return (
    <div className="scene-pair">
      <SelectionNumberRow property="paragraphSpacing" words={paragraphSpacing} icon={UnfoldVertical} />
      <SelectionNumberRow property="listIndent" words={listIndent} icon={ListIndentIncrease} />
    </div>
  );
}
