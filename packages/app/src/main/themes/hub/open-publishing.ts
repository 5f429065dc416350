/** From the window of themes an author publishes one, too: it is the theme of a presentation, whose window takes over. */
import { randomUUID } from 'node:crypto';
import { text } from '@velmora/core/interface/text/current-text';
import type { Page } from '@velmora/shell/desktop-shell';
import type { OrganizationPolicy } from '../../../shared/contracts/settings.ts';
import type { AuthorQuestions } from '../../windows/author-questions.ts';
import type { EditorWindows } from '../../windows/editor-windows.ts';
import type { OpenPresentations } from '../../windows/open-presentations.ts';

export interface PublishingWindows {
  readonly editors: EditorWindows;
  readonly presentations: Pick<OpenPresentations, 'rootIn'>;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
  readonly policy: Pick<OrganizationPolicy, 'publishing'>;
}

/**
 * Ends in one of three ways: a message that publishing is turned off, a message that a
 * presentation is needed, or the publish command in an editor window.
 */
export async function openPublishingWindow(
  { editors, presentations, questions, policy }: PublishingWindows,
  page: Page,
): Promise<void> {
  const { needsPresentation } = text.publishTheme;
  const tell = (words: { readonly message: string; readonly detail?: string }) =>
    questions.ask(page, { type: 'info', ...words, buttons: [text.appWindow.ok] });
  if (!policy.publishing) {
    await tell({ message: text.webPublication.turnedOff });
    return;
  }
  // The window that authorEditor() gives stands first, so it is preferred when several windows
  // have a presentation. The others follow in the order of the records.
  const windows = [editors.authorEditor(), ...editors.records.values()].filter((record) => record !== undefined);
  // A root of null means that the window has no presentation whose theme could be published.
  const editor = windows.find(({ id }) => presentations.rootIn(id) !== null);
  if (!editor) {
    await tell(needsPresentation);
    return;
  }
  // Each call gets an activationId of its own, so that two requests to publish can be told apart.
  const command = { command: 'publish-theme', activationId: randomUUID() } as const;
  await editors.open({ requestedId: editor.id, command, reveal: true });
}
