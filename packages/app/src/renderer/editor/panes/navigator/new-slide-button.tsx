/*
 * Draws the new-slide command as an icon button: its label and help come from the command's texts,
 * a press dispatches it, and the caller decides when it is disabled.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { Plus } from 'lucide';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { dispatchCommand } from '../../commands/dispatch.ts';

export function NewSlideButton({ disabled }: { readonly disabled: boolean }) {
  const { label, detail } = text.commands['new-slide'];
  return (
    <IconButton
      label={label}
      info={detail}
      icon={Plus}
      disabled={disabled}
      onClick={() => void dispatchCommand('new-slide')}
    />
  );
}
