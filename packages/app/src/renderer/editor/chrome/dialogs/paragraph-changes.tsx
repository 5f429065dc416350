/** A paragraph with the words that go crossed out, and those that come behind them. */
import type { InlineObject } from '@velmora/core/ai/text-revision/revisable-texts';
import type { TextRange } from '@velmora/core/base/text/lines';
import { presentationFieldText } from '@velmora/core/words/markdown/field-syntax';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import type { ReactNode } from 'react';
import type { RevisedParagraph } from '../../../../shared/contracts/writing-tools.ts';

export interface ParagraphChangesProps {
  readonly paragraph: RevisedParagraph;
  readonly fields: FieldTexts;
}

/**
 * Code is set from left to right; other paragraphs take their direction from their own text.
 */
export function ParagraphChanges({ paragraph, fields }: ParagraphChangesProps) {
  const { code } = paragraph;
  return (
    <p dir={code ? 'ltr' : 'auto'} className={code ? 'is-code' : undefined}>
      {changedWords(paragraph, fields)}
    </p>
  );
}

/**
 * Walks through the old text once. The offsets of edits, objects and code all refer to that text,
 * and new words are only put in between. For "a big cat" with the edit 2 to 5 and the value
 * "small", the pieces are "a ", crossed out "big", inserted "small" and " cat".
 */
function changedWords({ text, objects, inlineCode, edits }: RevisedParagraph, fields: FieldTexts): ReactNode[] {
  // What changes is no longer the code that it was.
  const keptCode = inlineCode.filter((range) => !edits.some((edit) => overlap(edit, range)));
  // Removed words go through this too, so objects among them still show.
  const shown = (start: number, end: number) =>
    stretch({ text, objects, inlineCode: keptCode, fields }, { start, end });
  // The end of the last edit so far. This works only with edits in order, hence the sorted copy
  // below.
  let at = 0;
  const pieces = edits
    .toSorted((a, b) => a.start - b.start)
    .flatMap(({ start, end, value }) => {
      // Has to be taken before `at` moves on, or the text between two edits would be lost.
      const before = shown(at, start);
      at = end;
      const removed = <del key={`del ${start}`}>{shown(start, end)}</del>;
      // A mere deletion yields `false` here, which React leaves out.
      return [...before, removed, value !== '' && <ins key={`ins ${start}`}>{value}</ins>];
    });
  return [...pieces, ...shown(at, text.length)];
}

/**
 * Ends are exclusive, so 2 to 5 and 5 to 8 don't overlap. An insertion at 3 breaks up code from 2
 * to 5, but one at 2 leaves it whole.
 */
const overlap = (a: TextRange, b: TextRange): boolean => a.start < b.end && a.end > b.start;

interface Shown extends Pick<RevisedParagraph, 'text' | 'objects' | 'inlineCode'> {
  readonly fields: FieldTexts;
}

/** Code reads from left to right, whatever stands around it. */
function stretch(shown: Shown, { start, end }: TextRange): ReactNode[] {
  // Code that an edit touches was filtered out before, so no range of code is cut by the edge of a
  // stretch.
  let at = start;
  const pieces = shown.inlineCode
    .filter((range) => range.start >= start && range.end <= end)
    .flatMap((range) => {
      const before = words(shown, { start: at, end: range.start });
      at = range.end;
      return [
        ...before,
        <bdi key={`code ${range.start}`} dir="ltr" className="is-code">
          {words(shown, range)}
        </bdi>,
      ];
    });
  return [...pieces, ...words(shown, { start: at, end })];
}

/** Each object takes one place in the text. */
function words({ text, objects, fields }: Shown, { start, end }: TextRange): ReactNode[] {
  let at = start;
  const pieces = objects
    .filter((object) => object.at >= start && object.at < end)
    .flatMap((object) => {
      const before = text.slice(at, object.at);
      // Steps over the one character that stands for the object, so it doesn't appear next to the
      // object's own text.
      at = object.at + 1;
      return [
        before,
        <span key={`object ${object.at}`} className="text-revision-object">
          {objectText(object, fields)}
        </span>,
      ];
    });
  return [...pieces, text.slice(at, end)];
}

/**
 * A field shows the text made from `fields`; anything else shows what it `kept`.
 */
const objectText = (object: InlineObject, fields: FieldTexts): string =>
  'field' in object ? presentationFieldText(object.field, fields) : object.kept;
