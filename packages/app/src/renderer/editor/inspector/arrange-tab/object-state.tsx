/** Whether objects are locked and hidden. It can always be changed, also where nothing else can. */
import { text } from '@velmora/core/interface/text/current-text';
import { Eye, EyeOff, type IconNode, Lock, LockOpen } from 'lucide';
import { useSyncExternalStore } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { readOnlyReason } from '../../canvas/pointer/read-only-reason.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { toggleHiddenOperation } from '../../plans/visibility.ts';
import { drawnSlideNow, followSeenSlide } from '../../state/animation/seen-now.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { selectionNow } from '../../state/selection.ts';
import { shownLayoutOf, useThemeShown } from '../../state/theme-editing.ts';
import { lockReasonOf } from '../frame/lockable.tsx';
import { useBaseReason } from '../moment/base-only.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { useCommandEnabled } from '../rows/command-buttons.tsx';

/**
 * Shows a lock button and a hide button for the selected objects. A press only dispatches a
 * command for the 'objects' surface; label, icon and pressed mark change once the new state is
 * read back. The two states arrive by different ways: locked comes from the menu state, hidden
 * from the slide as drawn at the playhead. Each button is disabled by its own command, but both
 * give the same reason.
 */
export function ObjectStateRow() {
  const words = text.inspector.arrange;
  const isThemeShown = useThemeShown();
  const isLayout = useRuntime(shownLayoutOf) !== null;
  const isLocked = useMenuState((state) => state.objectSelectionAllLocked);
  // React asks isSelectionHidden again after each notification and compares the answers. A plain
  // boolean keeps that cheap: moving the playhead renders the row again only when the answer
  // flips.
  const isHidden = useSyncExternalStore(followSeenSlide, isSelectionHidden);
  const [canLock, canHide] = [useCommandEnabled('toggle-object-lock'), useCommandEnabled('toggle-object-hidden')];
  // Read into a variable first: written on the right of the ?? below, this hook would be skipped
  // whenever the other reason exists, and React needs the same hooks in every render.
  const ofSelection = useRowFact(lockReasonOf);
  // The reason from readOnlyReason wins, and that of the selection is given only where there is
  // none.
  const reason = useRuntime(readOnlyReason) ?? ofSelection;
  return (
    <RowGroup>
      <div className="scene-pair" role="group" aria-label={words.objectState}>
        <StateButton
          label={isLocked ? words.unlock : words.lock}
          info={isThemeShown ? text.layers.lock.themeInfo(isLayout ? 'layout' : 'master') : text.layers.lock.info}
          icon={isLocked ? Lock : LockOpen}
          pressed={isLocked}
          disabled={!canLock}
          reason={reason}
          onPress={() => void dispatchCommand('toggle-object-lock', { surface: 'objects' })}
        />
        <StateButton
          label={isHidden ? words.show : words.hide}
          info={useBaseReason(words.hiddenInfo) ?? text.layers.visibility.info}
          icon={isHidden ? EyeOff : Eye}
          pressed={isHidden}
          disabled={!canHide}
          reason={reason}
          onPress={() => void dispatchCommand('toggle-object-hidden', { surface: 'objects' })}
        />
      </div>
    </RowGroup>
  );
}

/** As it is at the playhead, which moves without a change of the menus. */
function isSelectionHidden(): boolean {
  const slide = drawnSlideNow();
  // The operation is built just to read its hidden flag and then dropped, so nothing changes here.
  // Without a slide the answer is false, and the button offers to hide.
  return slide !== null && toggleHiddenOperation(slide, selectionNow()?.objectIds ?? []).hidden;
}

interface StateButtonProps {
  readonly label: string;
  readonly info: string;
  readonly icon: IconNode;
  readonly pressed: boolean;
  /**
   * Comes from whether the command is enabled, not from the reason, so a button can be disabled
   * without one.
   */
  readonly disabled: boolean;
  /** Why it is. */
  readonly reason: string | undefined;
  readonly onPress: () => void;
}

/**
 * The reason is passed on only while the button is disabled. The row hands both buttons the same
 * text, and an enabled one would otherwise carry an explanation that doesn't apply to it.
 */
function StateButton({ label, info, icon, pressed, disabled, reason, onPress }: StateButtonProps) {
  return (
    <button
      type="button"
      className="button"
      aria-pressed={pressed}
      disabled={disabled}
      data-info-title={label}
      data-info={info}
      data-info-reason={disabled ? reason : undefined}
      onClick={onPress}
    >
      <Icon of={icon} />
      {label}
    </button>
  );
}
