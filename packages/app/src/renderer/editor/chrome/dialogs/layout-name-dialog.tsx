/** Asks what the layout is to be called that a slide becomes. */
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { saveSlideAsLayout } from '../../commands/layouts.ts';
import { layoutDialogs } from '../../state/layout-dialogs.ts';
import { NameDialog } from './name-dialog.tsx';

/**
 * Turns the saving entry of layoutDialogs into a request for NameDialog, and sets the entry to
 * null when that dialog closes.
 */
export function LayoutNameDialog() {
  const saving = useStore(layoutDialogs, (state) => state.saving);
  const { title, description, confirm } = text.layoutName.dialog;
  // Stays null while nothing is being saved, and NameDialog gets that null in place of a request.
  const request = saving && {
    title,
    description,
    confirm: confirm.label,
    initialName: text.layoutName.fromSlide,
    onConfirm: (name: string) => saveSlideAsLayout(saving.slideId, name),
  };
  return <NameDialog request={request} onClose={() => layoutDialogs.setState({ saving: null })} />;
}
