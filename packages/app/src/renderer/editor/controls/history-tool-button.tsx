/** Undo or redo as a button. It says what it would do, or why it can't. */
import { commandMenuLabel } from '@velmora/core/interface/commands/command-catalogue';
import { text } from '@velmora/core/interface/text/current-text';
import { Redo2, Undo2 } from 'lucide';
import type { HistoryDirection } from '../../../shared/history-step-names.ts';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { readOnlyReason } from '../canvas/pointer/read-only-reason.ts';
import { useRuntime } from '../state/editor-page.ts';
import { dispatchCommand } from '../commands/dispatch.ts';
import { isStepHeld } from '../commands/menu-state/history-states.ts';
import { useMenuState } from '../commands/menu-state/menu-state.ts';

export function HistoryToolButtons() {
  const { historyTools } = text.canvas;
  return (
    <div className="scene-history-tools" role="group" aria-label={historyTools.label}>
      <HistoryToolButton command="undo" />
      <HistoryToolButton command="redo" />
    </div>
  );
}

/**
 * Label and availability come from the menu state, the same source the menu label is built from.
 * All that hinders the step is gathered into one `reason`, which both explains the button and
 * blocks it.
 */
function HistoryToolButton({ command }: { readonly command: HistoryDirection }) {
  const words = text.canvas.historyTools[command];
  const label = useMenuState((state) => commandMenuLabel(command, state));
  const can = useMenuState((state) => (command === 'undo' ? state.canUndo : state.canRedo));
  const isHeld = useRuntime((state) => isStepHeld(command, state));
  // A dialog that takes the history itself doesn't count as freezing it.
  const isFrozen = useMenuState((state) => state.frozen && !state.dialogTakesHistory);
  const paused = useRuntime((state) => state.inputPausedReason ?? readOnlyReason(state));
  // The first hindrance wins. A frozen state is named even if there is a step to undo; being held
  // by the theme matters just when there is none to take.
  const reason =
    paused ?? (isFrozen ? text.heldBySurface : can ? undefined : isHeld ? text.folderEditing.themeHeld : words.nothing);
  // Preventing the mouse press keeps the focus where it is, for instance in a field being edited.
  return (
    <IconButton
      label={label}
      icon={command === 'undo' ? Undo2 : Redo2}
      info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      data-info-reason={reason}
      aria-disabled={reason === undefined ? undefined : true}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => {
        // `aria-disabled` leaves the button focusable, so its reason can be reached, but doesn't
        // stop clicks. This check does.
        if (reason === undefined) void dispatchCommand(command);
      }}
    />
  );
}
