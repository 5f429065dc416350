/*
 * Runs the publishing dialog in a browser page against a bridge of stubs, and checks that a typed
 * description survives signing in again. The stubs first report a signed-in author, then answer
 * the publishing with `signed-out`, which leads to the sign-in form; after the code is accepted
 * the listing must return as it was. The services and the session of the dialog have to be set
 * before it is shown, as it reads both while rendering.
 */
import { afterEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { type EditorPage, installEditorPageServices } from '../../state/editor-page.ts';
import { themePublishingDialog } from '../../state/theme-listing.ts';
import { PublishThemeDialog } from './publish-theme.tsx';

let shown: Shown;
afterEach(() => shown.hide());

test('what was typed of a theme stays when its author has to sign in again', async () => {
  const info = { themeId: 't', name: 'Calm', category: 'business', slides: 1, skipped: 0, leftOut: 0, published: null };
  const bridge = {
    offersMakerAccount: () => true,
    themesPublishInfo: async () => ({ ...info, signedIn: true }),
    // The sign-in turns out to be gone only now, when the listing has already been filled in.
    themesPublish: async () => ({ status: 'signed-out' }),
    // Only the action `sign-in` yields an account, so asking for the code leaves the author signed
    // out.
    velmoraAccount: async ({ action }: { action: string }) => ({ account: action === 'sign-in' ? { id: 'a' } : null }),
  };
  const session = { runtime: { settle: async () => undefined, getState: () => ({ snapshot: null }) } };
  installEditorPageServices({ session, bridge } as unknown as EditorPage);
  themePublishingDialog.setState({ sessionId: 's' });
  shown = show(<PublishThemeDialog />);
  // Without the styles of the page, the backdrop lies over the dialog.
  const press = async (name: string) => {
    const button = page.getByRole('button', { name, exact: true });
    await expect.element(button).toBeEnabled();
    (button.element() as HTMLElement).click();
  };
  await page.getByLabelText('Description').fill('For quiet talks.');
  await press('Publish');
  await page.getByLabelText('Email address').fill('ada@example.org');
  await press('Continue with email');
  await page.getByLabelText('Sign-in code').fill('123456');
  await press('Sign in');
  await expect.element(page.getByLabelText('Description')).toHaveValue('For quiet talks.');
});
