/** Whether objects are locked and hidden. It can always be changed, also where nothing else can. */
import { text } from '@velmora/core/interface/text/current-text';
import { Eye, EyeOff, type IconNode, Lock, LockOpen } from 'lucide';
import { Icon } from '../../../kit/controls/icon.tsx';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { shownLayoutOf, useThemeShown } from '../../state/theme-editing.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { useCommandEnabled } from '../rows/command-buttons.tsx';

export function ObjectStateRow() {
  const words = text.inspector.arrange;
  const isThemeShown = useThemeShown();
  const isLayout = useRuntime(shownLayoutOf) !== null;
  const isLocked = useMenuState((state) => state.objectSelectionAllLocked);
  const isHidden = useMenuState((state) => state.objectSelectionHidden);
  const [canLock, canHide] = [useCommandEnabled('toggle-object-lock'), useCommandEnabled('toggle-object-hidden')];
  return (
    <RowGroup>
      <div className="scene-pair" role="group" aria-label={words.objectState}>
        <StateButton
          label={isLocked ? words.unlock : words.lock}
          info={isThemeShown ? text.layers.lock.themeInfo(isLayout ? 'layout' : 'master') : text.layers.lock.info}
          icon={isLocked ? Lock : LockOpen}
          pressed={isLocked}
          disabled={!canLock}
          onPress={() => void dispatchCommand('toggle-object-lock', { surface: 'objects' })}
        />
        <StateButton
          label={isHidden ? words.show : words.hide}
          info={text.layers.visibility.info}
          icon={isHidden ? EyeOff : Eye}
          pressed={isHidden}
          disabled={!canHide}
          onPress={() => void dispatchCommand('toggle-object-hidden', { surface: 'objects' })}
        />
      </div>
    </RowGroup>
  );
}

interface StateButtonProps {
  readonly label: string;
  readonly info: string;
  readonly icon: IconNode;
  readonly pressed: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

function StateButton({ label, info, icon, pressed, disabled, onPress }: StateButtonProps) {
  return (
    <button
      type="button"
      className="button"
      aria-pressed={pressed}
      disabled={disabled}
      data-info-title={label}
      data-info={info}
      onClick={onPress}
    >
      <Icon of={icon} />
      {label}
    </button>
  );
}
