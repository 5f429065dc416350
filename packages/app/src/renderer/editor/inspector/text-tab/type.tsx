/** The text style, and the size, weight and case of letters. */
import { propertyKeyName } from '@velmora/core/interface/naming/property-names';
import { textStyleName } from '@velmora/core/interface/naming/text-styles';
import { text } from '@velmora/core/interface/text/current-text';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { FONT_WEIGHTS } from '@velmora/core/values/colors';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { ALargeSmall, MoveHorizontal, MoveVertical, Type } from 'lucide';
import { MenuRow, SelectRow } from '../../../kit/controls/rows.tsx';
import { NONE_OPTION } from '../../../kit/fields/select-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { isAuthored, ownValue } from '../../plans/object-values.ts';
import { type RowFacts, useRowFact } from '../moment/row-facts.ts';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { rowHelp, SelectionChoiceRow, SelectionNumberRow } from '../rows/selection-rows.tsx';
import { useTextKinds } from './text-kinds.ts';
import { useWordFormatting } from './word-formatting.ts';

/**
 * Style and size are there for everything that has words. Line height and tracking share a line
 * for ordinary text; on a path tracking stands alone, without its icon, and tables get neither.
 */
export function TextTopRows() {
  const { rows } = text.inspector.style;
  const { hasTables, isOnPath } = useTextKinds();
  return (
    <>
      <div className="scene-pair">
        <TextStyleMenu />
        <SelectionNumberRow property="fontSize" words={rows.size} icon={ALargeSmall} />
      </div>
      {!hasTables && !isOnPath && (
        <div className="scene-pair">
          <SelectionNumberRow property="lineHeight" words={rows.lineHeight} icon={MoveVertical} />
          <SelectionNumberRow property="tracking" words={rows.tracking} icon={MoveHorizontal} />
        </div>
      )}
      {/* On a path there is one line only. */}
      {!hasTables && isOnPath && <SelectionNumberRow property="tracking" words={rows.tracking} />}
    </>
  );
}

// Text styles

function TextStyleMenu() {
  const { rows, inheritedChoice, overridesTextStyle, overridesTextStyleSelection } = text.inspector.style;
  const { none, mixed } = text.inspector.words;
  // The style that the selection names itself is the value, and the one that holds without it is
  // the fallback. Choosing the fallback resets the property instead of storing its name, so the
  // objects go on inheriting. An entry for no style is offered only while there is no fallback.
  const reading = useProperty<string>('textStyle');
  const edits = useRowEdits('textStyle', reading.ids);
  const { value, fallback } = reading;
  // Both lists come from the same facts, so the offered names and the plus marks belong to the
  // same state of the theme and the selection.
  const { names, overridden } = useRowFact((facts) => ({
    names: Object.keys(facts.style.textStyles),
    overridden: overriddenLabels(facts),
  }));
  // A text may name a style that the theme does not list. It is added at the end so that the menu
  // can still check the current choice: with the styles title and body and a text that names
  // quote, three are offered.
  const offered = value === undefined || names.includes(value) ? names : [...names, value];
  // The plus goes on the current style alone, and before the wording for an inherited choice is
  // put around the label, so that a style can be both inherited and overridden.
  const labelOf = (name: string): string => {
    const label = name === value && overridden.length > 0 ? `${textStyleName(name)} +` : textStyleName(name);
    return name === fallback ? inheritedChoice(label) : label;
  };
  const info = [rowHelp(rows.textStyle, reading)];
  // The help gains a sentence that names the overridden properties, worded for one text or for
  // several by the count of the reading.
  if (overridden.length > 0) {
    info.push((reading.count > 1 ? overridesTextStyleSelection : overridesTextStyle)(overridden));
  }
  return (
    <AnimatedPropertyRow property="textStyle" label={rows.textStyle.label}>
      <MenuRow
        label={rows.textStyle.label}
        info={text.notices.sentences(info)}
        compact={{ icon: Type }}
        className={reading.mixed ? 'muted' : undefined}
        shown={reading.mixed ? mixed : value === undefined ? none : textStyleName(value)}
        mark={overridden.length > 0 && <span className="mark">+</span>}
        items={[
          ...(fallback === undefined ? [{ id: NONE_OPTION, label: none, checked: !value && !reading.mixed }] : []),
          ...offered.map((name) => ({ id: name, label: labelOf(name), checked: name === value })),
        ]}
        onChoose={(id) => void (id === NONE_OPTION || id === fallback ? edits.reset() : edits.set(id))}
      />
    </AnimatedPropertyRow>
  );
}

/** What the selected texts set themselves although their style says it. */
function overriddenLabels({ objects, style, slide }: RowFacts): readonly string[] {
  // Looks at each object against its own style. An object whose style is not found in the theme
  // has nothing to override and adds no labels. The rest add a label for each property that their
  // style sets and that the object also authors.
  const labels = objects.flatMap((object) => {
    const { properties = {} } = ownEntry(style.textStyles, textStyleOf(object)) ?? {};
    // Only the keys of the style are asked about. A property that the object sets but its style
    // does not mention is no override.
    return (Object.keys(properties) as ObjectProperty[])
      .filter((property) => isAuthored(object, property, slide?.provenance))
      .map((property) => propertyKeyName(property, object.type) ?? property);
  });
  // Several texts may override the same property: two that both set their size give one label, not
  // two.
  return [...new Set(labels)];
}

const textStyleOf = (object: SlideObject): string => (ownValue(object, 'textStyle') as string | undefined) ?? '';

// Letters

const WEIGHT_NAMES = [
  'thin',
  'extraLight',
  'light',
  'regular',
  'medium',
  'semibold',
  'bold',
  'extraBold',
  'black',
] as const;

/**
 * Weights and names are paired by their position, so both lists must keep the same order and
 * WEIGHT_NAMES needs an entry for every weight. Being a function, it reads the labels at the time
 * of the call. Values are strings for the menu, and both users turn them back into numbers.
 */
export const weightOptions = () =>
  FONT_WEIGHTS.map((weight, index) => ({ value: String(weight), label: text.textStyle.weights[WEIGHT_NAMES[index]!] }));

/** Of the selected words, or of all. */
export function FontWeightRow() {
  const { weight, wordWeight } = text.inspector.style.rows;
  const { words, session, formatTexts } = useWordFormatting();
  // With no text open the row works on whole objects. A null from the choice is passed on as null
  // and not through Number, which would make it a weight of 0.
  if (!words) {
    return (
      <SelectionChoiceRow
        property="fontWeight"
        words={weight}
        options={weightOptions()}
        onChoose={(value) => formatTexts({ kind: 'weight', weight: value === null ? null : Number(value) })}
      />
    );
  }
  const options = weightOptions();
  const shown = String(words.weight);
  // The words may have a weight that is not offered. It is then put first with its number as the
  // label, so that the menu has an entry for what it shows. Null means that the words differ; it
  // is left out here because String would turn it into an entry called null.
  const strange = words.weight !== null && !options.some(({ value }) => value === shown);
  return (
    <SelectRow<string>
      label={wordWeight.label}
      info={wordWeight.info}
      wordsKept
      mixed={words.weight === null}
      value={shown}
      options={strange ? [{ value: shown, label: shown }, ...options] : options}
      onChange={(value) => session()?.setWordWeight?.(Number(value))}
    />
  );
}

/**
 * The keys of the text record are the stored values and its entries are the labels, so a key added
 * there becomes a choice here, in the same order.
 */
export function CaseRow() {
  const options = Object.entries(text.textStyle.cases).map(([value, label]) => ({ value, label }));
  return <SelectionChoiceRow property="case" words={text.inspector.style.rows.case} options={options} />;
}
