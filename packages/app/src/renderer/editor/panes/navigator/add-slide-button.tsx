/*
 * Shows a plus button that dispatches the add-slide command without waiting for its outcome, and
 * leaves it to the caller to say when it is disabled.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { Plus } from 'lucide';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { dispatchCommand } from '../../commands/dispatch.ts';

export function AddSlideButton({ disabled }: { readonly disabled: boolean }) {
  return (
    <IconButton
      label={text.layouts.chooser.insert}
      info={text.slideList.addSlide.info}
      icon={Plus}
      disabled={disabled}
      onClick={() => void dispatchCommand('add-slide')}
    />
  );
}
