/** Buttons that run a command. They are there when it can run at all, and can be pressed when it applies. */
import { commandEnabled } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { IconNode } from 'lucide';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';

export interface CommandButtonProps {
  readonly command: AppCommandId;
  readonly icon: IconNode;
  readonly info?: string;
  /** It could run, and would do nothing. */
  readonly idle?: boolean;
  /** Why it can't be pressed, when it can't. */
  readonly reason?: string | undefined;
}

/** Whether it applies. A dialog that stands before the buttons holds them up anyway, and they needn't flicker for it. */
export const useCommandEnabled = (command: AppCommandId): boolean =>
  useMenuState((state) => commandEnabled(command, { ...state, frozen: false }));

export function CommandButton({ command, icon, info, idle = false, reason }: CommandButtonProps) {
  const isEnabled = useCommandEnabled(command) && !idle;
  if (!offersCommand(command)) return null;
  const { label } = text.commands[command];
  return (
    <IconButton
      label={label}
      icon={icon}
      info={info}
      disabled={!isEnabled}
      data-info-reason={isEnabled ? undefined : reason}
      onClick={() => void dispatchCommand(command, { surface: 'objects' })}
    />
  );
}
