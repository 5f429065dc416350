/** Bold, italic and the like: of the selected words, or of all words of the selected objects. */
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { ownWords } from '@velmora/core/scene/words/plain-text';
import { Bold, Highlighter, type IconNode, Italic, Strikethrough } from 'lucide';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { ToggleGroup } from '../../../kit/controls/segmented-control.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { textFacts, themeWordsReason } from '../../plans/text-facts.ts';
import { useWordsFact } from '../moment/row-facts.ts';
import { useWordFormatting } from './word-formatting.ts';

/**
 * The order of the keys is the order of the buttons. With satisfies the exact keys are kept, so
 * Mark is a union of these names and not just string.
 */
const ICONS = {
  bold: Bold,
  italic: Italic,
  strikethrough: Strikethrough,
  highlight: Highlighter,
} as const satisfies Readonly<Record<string, IconNode>>;
type Mark = keyof typeof ICONS;
const MARKS = Object.keys(ICONS) as readonly Mark[];

export function FormatMarksRow() {
  const { marks } = text.inspector.style.rows;
  const { words, session, formatTexts } = useWordFormatting();
  const { lit, canMark, hasOwnSlant, reason } = useWordsFact(({ objects, style, slide }) => {
    // Runs parallel to the objects, or is empty without a slide. The lookup by index below is
    // sound because hasWords is checked first, and that is false without a slide.
    const facts = slide ? objects.map((object) => textFacts(object, style)) : [];
    const hasWords = (object: SlideObject) => slide !== null && ownWords(object, slide) !== null;
    const reasons = slide ? objects.map((object) => themeWordsReason(object, slide, 'text')) : [];
    // A mark is lit when all objects have it; the length check is needed because every() is true
    // for an empty list. The reason is the theme's if each object has one. Failing that, words
    // that can't be marked get the sentence about code, and objects without words the one about
    // being empty. One object without words is enough for hasOwnSlant.
    return {
      lit: MARKS.filter((mark) => facts.length > 0 && facts.every((each) => each.marks[mark])),
      canMark: objects.some((object, index) => hasWords(object) && facts[index]!.isMarkable),
      hasOwnSlant: !objects.every(hasWords),
      reason: reasons.every((each) => each !== undefined)
        ? reasons[0]
        : objects.some(hasWords)
          ? marks.codeReason
          : marks.emptyReason,
    };
  });
  const button = (mark: Mark) => {
    // Open words are asked alone. What the rest of the object looks like doesn't matter then.
    const isOn = words ? words.formats[mark] === true : lit.includes(mark);
    // An object can be bold itself, and italic as long as it has no words; the others are marks of its words alone.
    const isUsable = words !== null || canMark || mark === 'bold' || (mark === 'italic' && hasOwnSlant);
    // An open session toggles its selection by itself. Whole objects get the wanted state spelled
    // out instead: with one bold object and one plain, isOn is false, so on: true is sent and both
    // end up bold rather than swapping.
    return (
      <IconButton
        key={mark}
        icon={ICONS[mark]}
        label={marks[mark].label}
        info={marks[mark].info}
        data-info-keys={encodeInfoRows(marks[mark].rows)}
        pressed={isOn}
        disabled={!isUsable}
        data-info-reason={isUsable ? undefined : reason}
        onClick={() => void (words ? session()?.toggleFormat(mark) : formatTexts({ kind: 'mark', mark, on: !isOn }))}
      />
    );
  };
  return (
    <div
      className="scene-property-row"
      data-info-title={marks.label}
      data-info={marks.info}
      data-preserve-text-selection=""
    >
      <span>{marks.label}</span>
      <ToggleGroup label={marks.label}>{MARKS.map(button)}</ToggleGroup>
    </div>
  );
}
