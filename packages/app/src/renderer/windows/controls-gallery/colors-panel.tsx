/** Colours, fills and gradients, with an editor of the gallery's own around them: it holds swatches. */
import { useMemo, useState } from 'react';
import type { Fill, Gradient } from '@velmora/core/objects/records/property-values';
import { ColorRow } from '../../kit/color/color-row.tsx';
import { FillProperty, TextFillProperty } from '../../kit/color/fill-rows.tsx';
import { InspectorSection } from '../../kit/controls/section.tsx';
import { EditorHostContext, noEditor, type EditorHost } from '../../kit/editor-host.ts';

/**
 * The keys are the names of the roles, and values further down refer to them: the fill's accent
 * stands for #2E8B57 here. Renaming a key means renaming it there too.
 */
const COLORS = {
  background: '#FFC93C',
  text: '#0D3B2E',
  muted: '#5D7C70',
  accent: '#2E8B57',
  sand: '#E9DFC4',
  sky: '#1D5FA8',
};
/**
 * Spread into the colour and fill rows, so that they share one list of roles and the same values.
 */
const SCHEME = { roles: Object.keys(COLORS), colorValues: COLORS };

export function ColorsPanel({ disabled }: { readonly disabled: boolean }) {
  const [swatches, setSwatches] = useState<readonly string[]>(['#D95B3A', '#F59A3C', '#8EC9E8']);
  const [color, setColor] = useState('');
  // Eight digits: the accent's #2E8B57 followed by 80 for alpha, which is 128 of 255, about half
  // opaque.
  const [custom, setCustom] = useState('#2E8B5780');
  // Null is no fill. A commit brings either null, which clears it, or a function of the current
  // fill; when that function gives nothing, the current fill stays.
  const [fill, setFill] = useState<Fill | null>({ type: 'solid', color: 'accent' });
  // One state for two kinds of value: a string is a flat colour, an object a gradient. The row
  // gets the kind in use and an empty string or null for the other. Here the middle stop stands at
  // 0.6, and the outer two leave their position out.
  const [words, setWords] = useState<Gradient | string>({
    type: 'linear',
    angle: 90,
    stops: [{ color: 'accent' }, { color: 'background', position: 0.6 }, { color: 'sky' }],
  });
  // Everything but the swatches comes from noEditor. The memo keeps the same object until the
  // swatches change, so a commit of a colour or fill doesn't give the context's readers a new
  // value.
  const host = useMemo<EditorHost>(
    () => ({ ...noEditor, swatches: { colors: swatches, change: setSwatches } }),
    [swatches],
  );
  return (
    <EditorHostContext value={host}>
      <fieldset className="controls-gallery-panel scene-inspector" disabled={disabled}>
        <InspectorSection title="Colors">
          <ColorRow {...SCHEME} label="Color" value={color} defaultValue="text" onCommit={setColor} />
          <ColorRow {...SCHEME} label="Tint" value={custom} allowDefault onCommit={setCustom} />
          <ColorRow {...SCHEME} label="Border" value="sky" mixed onCommit={setColor} />
        </InspectorSection>
        <InspectorSection title="Fill">
          <FillProperty
            {...SCHEME}
            fill={fill}
            defaultColor="accent"
            allowClear
            allowNone
            onCommit={(change) => setFill((current) => (change ? (change(current) ?? current) : null))}
          />
        </InspectorSection>
        <InspectorSection title="Words">
          <TextFillProperty
            {...SCHEME}
            color={typeof words === 'string' ? words : ''}
            fill={typeof words === 'string' ? null : words}
            onColor={setWords}
            onFill={(change) => setWords((current) => change(typeof current === 'string' ? null : current) ?? current)}
          />
        </InspectorSection>
      </fieldset>
    </EditorHostContext>
  );
}
