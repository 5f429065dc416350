/** Bold, italic and the like: of the selected words, or of all words of the selected objects. */
import { text } from '@velmora/core/interface/text/current-text';
import { Bold, Highlighter, type IconNode, Italic, Strikethrough } from 'lucide';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { ToggleGroup } from '../../../kit/controls/segmented-control.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { ownWords, textFacts } from '../../plans/text-facts.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useWordFormatting } from './word-formatting.ts';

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
  const { lit, canMark } = useRowFact(({ objects, style, slide }) => {
    const facts = slide ? objects.map((object) => textFacts(object, style, slide)) : [];
    return {
      lit: MARKS.filter((mark) => facts.length > 0 && facts.every((each) => each.marks[mark])),
      canMark: slide !== null && objects.some((object) => ownWords(object, slide) !== null),
    };
  });
  const button = (mark: Mark) => {
    const isOn = words ? words.formats[mark] === true : lit.includes(mark);
    // An object can be bold and italic itself; the others are marks of its words alone.
    const isOfWords = mark === 'strikethrough' || mark === 'highlight';
    return (
      <IconButton
        key={mark}
        icon={ICONS[mark]}
        label={marks[mark].label}
        info={marks[mark].info}
        data-info-keys={encodeInfoRows(marks[mark].rows)}
        pressed={isOn}
        disabled={isOfWords && !words && !canMark}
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
