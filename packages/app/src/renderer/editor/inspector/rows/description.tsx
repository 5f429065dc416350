/** What screen readers say of an object. */
import { text } from '@velmora/core/interface/text/current-text';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import { pictureCodeDescription } from '@velmora/core/objects/paint/code-pictures';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { ownValue } from '../../plans/object-values.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { useRowEdits } from './row-edits.ts';
import { Drawn, SelectionSwitchRow } from './selection-rows.tsx';

/**
 * The decorative switch can serve several objects at once, but a description belongs to one. With
 * two objects selected, the text row is therefore left out and the switch stays.
 */
export function DescriptionRows() {
  const isOne = useRowFact(({ objects }) => objects.length === 1);
  return (
    <>
      <Drawn by="decorative">
        <SelectionSwitchRow property="decorative" words={text.inspector.media.decorative} box />
      </Drawn>
      {isOne && (
        <Drawn by="alt">
          <AltTextRow />
        </Drawn>
      )}
    </>
  );
}

function AltTextRow() {
  const { altText, decorative } = text.inspector.media;
  const { placeholder, info, chartInfo } = text.accessibility.description;
  // Collects what the row needs from the first object in a single reading. Without an object, or
  // for a type that doesn't draw 'alt', it answers NOT_SHOWN instead of a record with empty
  // values. The code description is looked up for images alone and serves as the placeholder, so
  // it is displayed without being stored as alt text.
  const { id, alt, isDecorative, isChart, code } = useRowFact(({ objects: [object] }) => {
    if (!object || !draws(object.type, 'alt')) return NOT_SHOWN;
    return {
      id: object.id,
      alt: (ownValue(object, 'alt') as string | undefined) ?? '',
      isDecorative: ownValue(object, 'decorative') === true,
      isChart: object.type === 'chart',
      code: object.type === 'image' ? pictureCodeDescription(object) : undefined,
    };
  });
  const edits = useRowEdits('alt', [id]);
  // The key remounts the row when another object is selected, so half-typed words can't carry over
  // to it. Typed text is trimmed, and an empty result clears the property rather than storing an
  // empty string.
  return (
    <TextRow
      key={id}
      label={altText}
      lines
      placeholder={code ?? placeholder}
      info={isChart ? chartInfo : info}
      reason={isDecorative ? decorative.altReason : undefined}
      value={alt}
      clean={(typed) => typed.trim()}
      onCommit={(typed) => (typed === '' ? edits.clear() : edits.set(typed))}
    />
  );
}
