/** Opens the dialog with the link under which the presentation is published. */
import { runtimeNow } from '../state/editor-page.ts';
import { viewLinkDialog } from '../state/view-link.ts';

export function openViewLink(): void {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId !== undefined) viewLinkDialog.setState({ sessionId });
}
