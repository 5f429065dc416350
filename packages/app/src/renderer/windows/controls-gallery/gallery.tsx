/** Every control of the kit in every state, to look at and to work by keyboard alone. */
import './gallery.css';
import { useEffect, useRef, useState } from 'react';
import { CheckboxRow, SwitchRow } from '../../kit/controls/rows.tsx';
import { SegmentedControl } from '../../kit/controls/segmented-control.tsx';
import { usePressHandling } from '../../kit/focus/press-handling.ts';
import { describeAtFirst } from '../../kit/help/described.ts';
import { InfoViewFooter } from '../../kit/help/info-view.tsx';
import { useInfoView } from '../../kit/stored/info-view-state.ts';
import { ColorsPanel } from './colors-panel.tsx';
import { DialogsPanel } from './dialogs-panel.tsx';
import { InspectorPanel } from './inspector-panel.tsx';
import { StatesPanel } from './states-panel.tsx';

/**
 * These are values of the CSS property color-scheme and go to the page unchanged. “light dark”
 * accepts both, which leaves the choice to the system.
 */
type Scheme = 'light dark' | 'light' | 'dark';

/**
 * Holds the knobs at the side and hands them to the panels. Disabled reaches the inspector and the
 * colours, the width the inspector alone; the dialogs and the states take neither.
 */
export function ControlsGallery() {
  const [disabled, setDisabled] = useState(false);
  const [wide, setWide] = useState(false);
  const [scheme, setScheme] = useState<Scheme>('light dark');
  const infoView = useInfoView();
  const presses = usePressHandling();
  // Limits the search for a first description to the panels, so that help on the knobs at the side
  // isn't picked.
  const stage = useRef<HTMLElement>(null);
  // Runs once after mounting, as the empty list says. The element is looked up inside the
  // function, when the stage is already in the ref.
  useEffect(() => describeAtFirst(() => stage.current?.querySelector('[data-info]')), []);
  // Set on the root element, which lies outside what this component renders, so it takes an
  // effect. It runs after the first render and again when the scheme changes.
  useEffect(() => {
    document.documentElement.style.colorScheme = scheme;
  }, [scheme]);
  return (
    <div className="controls-gallery" {...presses}>
      <aside className="controls-gallery-side">
        <div className="controls-gallery-knobs">
          <h1>Controls</h1>
          <SegmentedControl
            radio
            label="Colors"
            options={[
              { value: 'light dark', label: 'System', active: scheme === 'light dark' },
              { value: 'light', label: 'Light', active: scheme === 'light' },
              { value: 'dark', label: 'Dark', active: scheme === 'dark' },
            ]}
            onSelect={setScheme}
          />
          <SwitchRow label="Disabled" checked={disabled} onChange={setDisabled} />
          <CheckboxRow label="Widest inspector" checked={wide} onChange={setWide} />
        </div>
        <InfoViewFooter open={infoView.open} onToggle={infoView.toggle} />
      </aside>
      <main ref={stage} className="controls-gallery-stage">
        <InspectorPanel disabled={disabled} wide={wide} />
        <div className="controls-gallery-column">
          <ColorsPanel disabled={disabled} />
          <DialogsPanel />
        </div>
        <StatesPanel />
      </main>
    </div>
  );
}
