/** The text styles of the master: one is chosen, and its letters, lines and paragraphs are set below. */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { textStyleName } from '@velmora/core/interface/naming/text-styles';
import { text } from '@velmora/core/interface/text/current-text';
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import { propertyOfSourceKey } from '@velmora/core/objects/catalogue/object-properties';
import { PARAGRAPH_SPACING_PER_FONT_SIZE } from '@velmora/core/objects/catalogue/type';
import { isFontRole } from '@velmora/core/themes/fonts';
import { RENDER_FONT_ROLES } from '@velmora/core/values/colors';
import { useState } from 'react';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import { CheckboxRow, SelectRow } from '../../../kit/controls/rows.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { numberText } from '../../../kit/fields/number-text.ts';
import { NONE_OPTION } from '../../../kit/fields/select-field.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { useColors } from '../rows/paint.tsx';
import { rowBounds, rowUnit } from '../rows/row-units.ts';
import { previewSlide } from '../slide-tab/slide-edits.ts';
import { weightOptions } from '../text-tab/type.tsx';
import { editTheme, numberIn, type TextStyleView, useMaster } from './theme-facts.ts';

/**
 * The first entry is taken off by TextStyleRows and shown above the ratios; the others follow
 * below them. Moving font-size from the front would change that layout.
 */
const LENGTHS = ['font-size', 'paragraph-spacing', 'list-indent', 'padding-top', 'padding-bottom'] as const;
const RATIOS = ['line-height', 'tracking'] as const;

export function TextStyleRows() {
  const styles = useMaster(({ textStyles }) => textStyles) ?? [];
  const [chosen, choose] = useState<string | null>(null);
  // The choice is kept by name, not as the style itself, so edits show up at once. Before a
  // choice, or when the chosen name is gone, the first style is used.
  const style = styles.find(({ name }) => name === chosen) ?? styles[0];
  if (!style) return <p className="muted">{text.master.textStyles.empty}</p>;
  // Size is split off here so that the rows read size, line height, tracking, and then the
  // remaining lengths.
  const [size, ...lengths] = LENGTHS;
  return (
    <>
      <SelectRow
        label={text.inspector.style.rows.textStyle.label}
        value={style.name}
        options={styles.map(({ name }) => ({ value: name, label: textStyleName(name) }))}
        onChange={choose}
      />
      <ChoiceRows key={style.name} style={style} />
      <TextStyleLengthRow style={style} property={size} />
      {RATIOS.map((property) => (
        <TextStyleRatioRow key={`${style.name} ${property}`} style={style} property={property} />
      ))}
      {lengths.map((property) => (
        <TextStyleLengthRow key={`${style.name} ${property}`} style={style} property={property} />
      ))}
    </>
  );
}

/**
 * Writes under the source key, such as 'font-size', with null for a property that is not set. The
 * coalesce key names style and property, so following changes of one field merge without
 * swallowing those of its neighbours.
 */
const set = ({ name }: TextStyleView, property: string, value: unknown) =>
  editTheme({ type: 'setTextStyleProperty', name, property, value }, `style:${name}.${property}`);

/** Null ends the trying. */
function preview({ name }: TextStyleView, key: string, value: unknown): void {
  // The preview wants the property that belongs to the source key, while set sends the key itself.
  // The assertion holds only for keys the catalogue knows, so a key added to LENGTHS or RATIOS
  // must exist there too.
  previewSlide('textStyle', value === null ? null : { name, property: propertyOfSourceKey(key)!, value });
}

// Numbers

interface StyleRowProps<Property extends string> {
  readonly style: TextStyleView;
  readonly property: Property;
}

function TextStyleRatioRow({ style, property }: StyleRowProps<(typeof RATIOS)[number]>) {
  const words = text.master.textStyles;
  const own = propertyOfSourceKey(property)!;
  // The span goes to dragRange under another name, and the rest of the unit is spread into the
  // field as it is.
  const { span, ...unit } = rowUnit(own);
  // Null means the style says nothing here: the field is then shown as not authored, with the
  // words for not set in place of a number.
  const value = numberIn(style.properties, property);
  return (
    <NumberField
      label={words.properties[property]}
      info={property === 'tracking' ? words.trackingInfo : words.lineHeightInfo}
      value={value}
      authored={value !== null}
      resetValue={null}
      placeholder={words.notSet}
      {...unit}
      {...rowBounds(own, ['text'])}
      dragRange={span}
      onPreview={(tried) => preview(style, property, tried)}
      onCommit={(next) => set(style, property, next)}
    />
  );
}

function TextStyleLengthRow({ style, property }: StyleRowProps<(typeof LENGTHS)[number]>) {
  const words = text.master.textStyles;
  const own = propertyOfSourceKey(property)!;
  const value = numberIn(style.properties, property);
  // The size letters have by default at the present scale, needed when the style sets none of its
  // own.
  const usualSize = useRowFact((facts) => descriptorDefault('text', 'fontSize', facts.style.defaultScale) as number);
  // The style's own size wins over the usual one. It feeds the placeholder for paragraph spacing:
  // were the factor 0.5, a size of 40 would show 20 there. For other properties spacing is false,
  // and the field falls back to the words for not set.
  const fontSize = numberIn(style.properties, 'font-size') ?? usualSize;
  // Paragraphs stand apart by the size of their letters, as long as nobody says otherwise.
  const spacing = property === 'paragraph-spacing' && numberText(fontSize * PARAGRAPH_SPACING_PER_FONT_SIZE, 2);
  return (
    <NumberField
      label={words.properties[property]}
      info={words.lengthInfo[property]}
      value={value}
      authored={value !== null}
      resetValue={null}
      placeholder={spacing || words.notSet}
      unit="px"
      digits={2}
      step={1}
      {...rowBounds(own, ['text'])}
      onPreview={(tried) => preview(style, property, tried)}
      onCommit={(next) => set(style, property, next)}
    />
  );
}

// Choices

function ChoiceRows({ style }: { readonly style: TextStyleView }) {
  const words = text.master.textStyles;
  const colors = useColors();
  // Select rows compare strings, so a stored weight of 700 is read as '700'. A missing entry
  // becomes NONE_OPTION, which matches the option notSet.
  const own = (key: string): string => String(ownEntry(style.properties, key) ?? NONE_OPTION);
  const notSet = { value: NONE_OPTION, label: words.notSet };
  const family = own('font-family');
  const roles = RENDER_FONT_ROLES.map((role) => ({ value: role as string, label: text.master.fonts.roles[role] }));
  // A family given by its own name is none of the roles. It gets an extra option below, since the
  // select would otherwise have no entry for its present value.
  const isOther = family !== NONE_OPTION && !isFontRole(family);
  // Builds the handler of one select row. NONE_OPTION is written as null; other values pass
  // through read first, which for the weight is Number and turns '700' back into 700.
  const choose =
    (property: string, read: (value: string) => unknown = (value) => value) =>
    (value: string) =>
      void set(style, property, value === NONE_OPTION ? null : read(value));
  const alignments = (['left', 'center', 'right', 'justify'] as const).map((value) => ({
    value: value as string,
    label: words.align[value],
  }));
  const cases = Object.entries(text.textStyle.cases).map(([value, label]) => ({ value, label }));
  // Read without own, because the colour row takes an empty string for no colour, not NONE_OPTION.
  // A value that is not a string is shown as unset.
  const color = ownEntry(style.properties, 'color');
  return (
    <>
      <SelectRow
        label={words.font.label}
        info={words.font.info}
        value={family}
        options={[notSet, ...roles, ...(isOther ? [{ value: family, label: family }] : [])]}
        onChange={choose('font-family')}
      />
      <SelectRow
        label={words.weight.label}
        info={words.weight.info}
        value={own('font-weight')}
        options={[notSet, ...weightOptions()]}
        onChange={choose('font-weight', Number)}
      />
      <CheckboxRow
        {...words.italic}
        checked={own('font-style') === 'italic'}
        onChange={(italic) => void set(style, 'font-style', italic ? 'italic' : null)}
      />
      <SelectRow
        label={words.align.label}
        info={words.align.info}
        value={own('align')}
        options={[notSet, ...alignments]}
        onChange={choose('align')}
      />
      <SelectRow
        label={words.case.label}
        info={words.case.info}
        value={own('case')}
        options={[notSet, ...cases]}
        onChange={choose('case')}
      />
      <BulletRow style={style} level={0} />
      <BulletRow style={style} level={1} />
      <ColorRow
        {...colors}
        label={words.color.label}
        info={words.color.info}
        value={typeof color === 'string' ? color : ''}
        allowDefault
        defaultLabel={words.notSet}
        onPreview={(tried) => preview(style, 'color', tried || null)}
        onCommit={(next) => void set(style, 'color', next || null)}
      />
    </>
  );
}

/** Deeper levels have the last bullet of the list. */
function BulletRow({ style, level }: { readonly style: TextStyleView; readonly level: 0 | 1 }) {
  const { label, subLabel, info, subInfo, default: usual } = text.master.textStyles.bullet;
  const given = ownEntry(style.properties, 'bullet-styles');
  // Anything but a list counts as no bullets of its own.
  const own = Array.isArray(given) ? (given as readonly string[]) : [];
  const defaults = descriptorDefault('text', 'bulletStyles', 1) as readonly string[];
  // A level beyond the list takes its last bullet: with one entry, level 1 shows entry 0. With an
  // empty list the index is -1, which gives undefined and so the usual bullet.
  const shown = own[Math.min(level, own.length - 1)];
  const choose = (chosen: string) => {
    // Writes out a bullet for as many levels as there are defaults, so that changing one level
    // leaves the others as they look. With own bullets a and b and three defaults, next starts as
    // a, b, b; choosing c for level 0 makes it c, b, b. Without own bullets the defaults fill in.
    const next = defaults.map((bullet, each) => own[Math.min(each, own.length - 1)] ?? bullet);
    // The usual bullet is stored as its actual value, because the list cannot leave a gap for one
    // level.
    next[level] = chosen === NONE_OPTION ? defaults[level]! : chosen;
    // A list equal to the defaults is written as null, so the style goes back to having no bullets
    // of its own.
    void set(style, 'bullet-styles', sameData(next, defaults) ? null : next);
  };
  // A bullet that equals the default is shown as the usual one, as the options leave out the
  // default under its own name.
  return (
    <SelectRow
      label={level === 0 ? label : subLabel}
      info={level === 0 ? info : subInfo}
      value={shown === undefined || shown === defaults[level] ? NONE_OPTION : shown}
      options={[
        { value: NONE_OPTION, label: usual },
        ...Object.entries(text.textStyle.bullets).flatMap(([value, name]) =>
          value === defaults[level] ? [] : [{ value, label: name }],
        ),
      ]}
      onChange={choose}
    />
  );
}
