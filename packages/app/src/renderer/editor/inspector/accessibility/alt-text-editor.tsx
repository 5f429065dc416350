/** Describes an object to those who can't see it, or says that there is nothing to describe. */
import { text } from '@velmora/core/interface/text/current-text';
import type { RefCallback } from 'react';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { useInspector } from '../frame/context.ts';

interface AltTextEditorProps {
  readonly objectId: string;
  /**
   * Only picks the hint under which the description is asked for. FindingEntry passes it on by
   * spreading the finding.
   */
  readonly chart?: true;
  readonly field: RefCallback<HTMLTextAreaElement>;
}

/**
 * The field and the box start out blank because this is shown only for a missing-alt finding.
 * Typed text is trimmed first, so spaces alone count as empty, and an empty text is accepted
 * without an update. Either update goes to this one object, whatever else the inspector shows.
 */
export function AltTextEditor({ objectId, chart, field }: AltTextEditorProps) {
  const { onUpdate } = useInspector();
  const { description, decorative } = text.accessibility;
  return (
    <>
      <TextRow
        ref={field}
        label={description.label}
        lines
        placeholder={description.placeholder}
        info={chart ? description.chartInfo : description.info}
        value=""
        clean={(typed) => typed.trim()}
        onCommit={(typed) => typed === '' || onUpdate([objectId], [{ property: 'alt', value: typed }])}
      />
      <CheckboxRow
        label={decorative.label}
        info={decorative.info}
        checked={false}
        onChange={() => void onUpdate([objectId], [{ property: 'decorative', value: true }])}
      />
    </>
  );
}
