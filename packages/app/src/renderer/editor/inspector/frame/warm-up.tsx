/**
 * Draws the settings of a text that nobody has selected, where nobody sees them, one tab at a step: the browser then has
 * compiled what the first selection needs.
 */
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { runtimeNow } from '../../state/editor-page.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { objectFactsSource, RowFactsContext } from '../moment/row-facts.ts';
import { InspectorContextProvider } from './context-provider.tsx';
import { TAB_BODIES } from './tab-bodies.tsx';

const TABS = ['text', 'style', 'arrange', 'animate'] as const;

export function* warmUpInspector(): Generator<void, void> {
  const root = createRoot(document.createElement('div'));
  try {
    for (const tab of TABS) {
      const sample = activeSlide()?.objects.find(({ type }) => type === 'text');
      if (!sample || isThemeShown(runtimeNow())) return;
      flushSync(() =>
        root.render(
          <RowFactsContext key={tab} value={objectFactsSource(sample.id)}>
            <InspectorContextProvider>{TAB_BODIES[tab]}</InspectorContextProvider>
          </RowFactsContext>,
        ),
      );
      yield;
    }
  } finally {
    root.unmount();
  }
}
