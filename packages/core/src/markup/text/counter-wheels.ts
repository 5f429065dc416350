/**
 * The words of a counter that rolls. Each digit is a wheel: a strip with the digit and the next one, moved up by how
 * far it has rolled.
 */
import { clamp } from '../../base/numbers/rounding.ts';
import type { CounterWheel } from '../../scene/node-types.ts';
import { element, svgNumber, type Markup, type MarkupElement } from '../write.ts';

/**
 * Blanks stand directly in the paragraph, and the figures between them are gathered into runs, so
 * "12 kg" gives a run of two digits, the blank, then a run of two marks.
 */
export function counterWheels(words: string, wheels: readonly CounterWheel[]): MarkupElement {
  const characters = figures(words, wheels);
  const markup: Markup[] = [];
  let run: Markup[] = [];
  // Does nothing for an empty run, so blanks in a row or at either end leave no empty spans. It
  // has to be called once more after the loop, or the last run would be lost.
  const endRun = () => {
    if (run.length > 0) markup.push(element('span', { class: 'vq-wheel-run' }, ...run));
    run = [];
  };
  for (const figure of characters) {
    if (/\s/.test(figure.character)) {
      endRun();
      // A blank has an opacity only between two digits, as in "1 000", and then needs an element
      // that can fade.
      markup.push(figure.opacity === undefined ? figure.character : mark(figure));
    } else run.push(figure.isDigit ? digitMarkup(figure) : mark(figure));
  }
  endRun();
  return element('p', {}, ...markup);
}

interface Figure {
  readonly character: string;
  readonly isDigit: boolean;
  readonly wheel?: CounterWheel | undefined;
  /** Of a mark between two digits: it fades with the digit before it. */
  readonly opacity?: number | undefined;
}

function figures(words: string, wheels: readonly CounterWheel[]): Figure[] {
  const characters = Array.from(words);
  // The empty string stands in for places before the first character and after the last, so
  // neither counts as a digit.
  const isDigitAt = (index: number) => /^[0-9]$/.test(characters[index] ?? '');
  let digits = 0;
  return characters.map((character, index) => {
    // Wheels belong to digits by order, not by place in the words: marks use none up.
    if (isDigitAt(index)) return { character, isDigit: true, wheel: wheels[digits++] };
    const isBetween = isDigitAt(index - 1) && isDigitAt(index + 1);
    // The count has already moved past the digit before: at the comma of "1,234" it is 1, so the
    // comma takes the opacity of wheel 0.
    return { character, isDigit: false, opacity: isBetween ? wheels[digits - 1]?.opacity : undefined };
  });
}

function mark({ character, opacity }: Figure): MarkupElement {
  return element('span', { class: 'vq-figure-mark', style: { opacity } }, character);
}

function digitMarkup({ character, wheel }: Figure): Markup {
  // A digit beyond the last wheel stays plain text.
  if (!wheel) return character;
  const { position, opacity } = wheel;
  // The wheel's position decides which digit shows, not the character in the words. At 3.25 the
  // digit is 3 and the strip, 3 above 4, moves up by 0.25em; at 9.5 the next digit is 0. A whole
  // position needs no strip.
  const digit = clamp(Math.floor(position), 0, 9);
  const rolled = position - Math.floor(position);
  const strip =
    rolled > 0
      ? [
          element('span', { class: 'vq-wheel-rest' }, String(digit)),
          element(
            'span',
            { class: 'vq-wheel-strip', style: { transform: `translateY(-${svgNumber(rolled)}em)` } },
            String(digit),
            element('br', {}),
            String((digit + 1) % 10),
          ),
        ]
      : [String(digit)];
  return element('span', { class: 'vq-wheel', style: { opacity } }, ...strip);
}
