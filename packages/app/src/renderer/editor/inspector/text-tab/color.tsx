/** The colour of all words, or that of the words that are selected in an open text. */
import { isHexColor } from '@velmora/core/base/colors/colors';
import { colorRoleName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { hasSchemeLinks } from '@velmora/core/objects/paint/run-style';
import type { ColorChoice } from '../../../kit/color/color-props.ts';
import { ColorButton } from '../../../kit/color/color-button.tsx';
import { chosenColor, colorChoice, paintOf } from '../../../kit/color/color-choice.ts';
import { DEFAULT_OPTION } from '../../../kit/fields/select-field.tsx';
import type { WordColors } from '../../../rich-text-editor/formatting/word-colors.ts';
import { SelectionColorRow, SelectionPaintRow, useColors } from '../rows/paint.tsx';
import { useProperty } from '../rows/row-edits.ts';
import { useTextKinds } from './text-kinds.ts';
import { useWordFormatting } from './word-formatting.ts';

/**
 * One table in the selection is enough for the plain colour row. Otherwise the paint row is drawn,
 * which can also carry a control for the words selected in an open editor. Both rows write through
 * the same formatTexts call and share the preview.
 */
export function TextColorRow() {
  const { color: words } = text.inspector.style.rows;
  const { words: open, formatTexts, previewColor } = useWordFormatting();
  const { hasTables } = useTextKinds();
  const write = (color: string | null) => formatTexts({ kind: 'color', color });
  if (hasTables) return <SelectionColorRow property="color" words={words} onChoose={write} onPreview={previewColor} />;
  // Where no editor is open, or its words can have no colour of their own, the control is left out
  // and the row acts on whole objects alone.
  return (
    <SelectionPaintRow
      property="color"
      words={words}
      onColor={write}
      onPreview={previewColor}
      colorControl={open?.color && <WordColorRow colors={open.color} />}
    />
  );
}

/** The role whose colour links have in words of this one. */
function linkRole(textColor: unknown): string {
  // Anything but a string, and each colour for which the scheme's links hold, leads to the link
  // role.
  if (typeof textColor !== 'string' || hasSchemeLinks(textColor)) return 'link';
  // A hex colour has no role of its own to name, so the text role stands for it. Any other string
  // is taken as a role already and is returned unchanged.
  return isHexColor(textColor) ? 'text' : textColor;
}

/** Words without a colour of their own have that of their object, and links that of the scheme. */
function WordColorRow({ colors: { drawn, own, linked } }: { readonly colors: WordColors }) {
  const words = text.inspector.style.rows.wordColor;
  const { session } = useWordFormatting();
  const colors = useColors();
  const { value: ofObject } = useProperty('color');
  // The swatch of the default option shows the object's colour. It stays empty when that isn't a
  // string, as there is then no single colour to draw.
  const paint = typeof ofObject === 'string' ? paintOf(ofObject, colors.colorValues) : null;
  // Two entries are enough to know that colours differ, so the rest are ignored. An empty list
  // leaves null here, which ends in the default option below.
  const [only = null, another] = drawn;
  // Judged by the words' own colours, not the drawn ones: words that merely show the colour of
  // their box are to appear as the default option, not as a colour somebody chose.
  const isPlain = own.every((color) => color === null);
  // Mixed comes first: words without a colour of their own that are nevertheless drawn in two
  // colours show as mixed, not as default.
  const value: ColorChoice =
    another !== undefined
      ? { type: 'mixed' }
      : isPlain || only === null
        ? { type: 'special', id: DEFAULT_OPTION }
        : colorChoice(only);
  const reason = linked ? words.linked(colorRoleName(linkRole(ofObject))) : undefined;
  // Preview and commit go to the open session, not through formatTexts, so they touch the selected
  // words alone. A choice that yields no colour is sent as null. Without a session, or with one
  // that lacks the method, the calls do nothing.
  return (
    <div className={linked ? 'scene-property-row is-disabled' : 'scene-property-row'} data-preserve-text-selection="">
      <span>{words.label}</span>
      <ColorButton
        {...colors}
        label={words.label}
        info={words.info}
        reason={reason}
        value={value}
        specials={[{ id: DEFAULT_OPTION, label: words.boxColor, paint }]}
        onPreview={(choice) => session()?.previewWordColor?.(choice && (chosenColor(choice) ?? null))}
        onClosed={() => session()?.focus?.()}
        onCommit={(choice) => session()?.setWordColor?.(chosenColor(choice) ?? null)}
      />
    </div>
  );
}
