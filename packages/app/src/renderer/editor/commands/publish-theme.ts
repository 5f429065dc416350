/** Opens the dialog that offers the presentation's theme to the hub. */
import { runtimeNow } from '../state/editor-page.ts';
import { themePublishingDialog } from '../state/theme-listing.ts';

export function openThemePublishing(): void {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId !== undefined) themePublishingDialog.setState({ sessionId });
}
