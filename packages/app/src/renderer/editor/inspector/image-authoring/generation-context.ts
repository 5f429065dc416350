/** What the rows that make pictures know of the window. They ask nobody else, so a page without an editor can show them. */
import { useMemo } from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { windowSession, type ImagesBridge, imagesBridge, runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { useEditorSettings } from '../../state/editor-settings.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { fileAddress } from '../media-tab/shown-file.ts';

export interface GenerationContext {
  readonly bridge: ImagesBridge;
  readonly sessionId: string;
  /** The author wants to see what models can do. */
  readonly showAiTools: boolean;
  readonly disabled: boolean;
  /** Tells of every change after which the host may answer otherwise. Rows aren't drawn again for it. */
  readonly onRevision: (changed: () => void) => () => void;
  /** Ends the open field. False: what is typed there can't be written. */
  readonly onPrepareAction: () => boolean;
  /** Settles once the host has everything that the author sees. */
  readonly settled: () => Promise<unknown>;
  readonly onFailure: (error: unknown) => void;
  readonly failureWords: (error: unknown) => string;
  /** The address of a file of the presentation. */
  readonly addressOf: (file: string) => string | null;
}

/** Null in the pages of a theme, whose pictures are finished. */
export function useImageGenerationContext(): GenerationContext | null {
  const sessionId = useRuntime((state) => (isThemeShown(state) ? undefined : state.snapshot?.sessionId));
  const disabled = useRuntime(editingUnavailable);
  const showAiTools = useEditorSettings(({ showAiTools: isShown }) => isShown);
  return useMemo(
    () => (sessionId === undefined ? null : { ...ACTIONS, bridge: imagesBridge(), sessionId, showAiTools, disabled }),
    [sessionId, showAiTools, disabled],
  );
}

const ACTIONS = {
  onRevision: (changed: () => void) =>
    windowSession().runtime.subscribe(({ snapshot }, { snapshot: before }) => {
      const isSame =
        snapshot?.document.revision === before?.document.revision &&
        snapshot?.master?.revision === before?.master?.revision;
      if (!isSame) changed();
    }),
  onPrepareAction: editorSessions.prepareForChange,
  settled: () => windowSession().runtime.settle(),
  onFailure: (error: unknown) => showNotice(shownFailure(error), 'transient', { failure: true }),
  failureWords: shownFailure,
  addressOf: (file: string) => fileAddress(runtimeNow(), { file }),
};
