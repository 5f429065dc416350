/** How timeline, canvas and commands lead the author to a setting: they can't import the inspector. */
import { createStore } from 'zustand/vanilla';
import { useStore } from 'zustand';
import { setEditorUi } from './editor-ui-store.ts';

/** A row that is asked for. Each time it is another record, so that a section that was closed since opens again. */
export interface RevealedParameter {
  readonly objectId: string;
  /** As animation names it: `tilt.x`. */
  readonly parameter: string;
}

const revealed = createStore<{ readonly target: RevealedParameter | null }>(() => ({ target: null }));

export function showInspectorTab(tab: string): void {
  setEditorUi({ inspectorVisible: true, inspectorMode: 'selection', inspectorTab: tab });
}

/** Of an object that is selected. The inspector knows which tab has the row. */
export function revealParameterRow(objectId: string, parameter: string): void {
  setEditorUi({ inspectorVisible: true, inspectorMode: 'selection' });
  revealed.setState({ target: { objectId, parameter } });
}

export const useRevealedParameter = (): RevealedParameter | null => useStore(revealed, ({ target }) => target);

/** Once the row is in sight: a tab that is opened later doesn't lead there again. */
export const finishReveal = (): void => revealed.setState({ target: null });

/** For the `reveal` of a section: something new when one of its rows is asked for. */
export function useRevealed(objectIds: readonly string[], parameters: readonly string[]): RevealedParameter | null {
  return useStore(revealed, ({ target }) =>
    target && objectIds.includes(target.objectId) && parameters.includes(target.parameter) ? target : null,
  );
}
