/*
 * Mounts one thumbnail on a minimal store and a bridge that answers from a short list, then waits
 * until the markup has given way to an image.
 */
import { afterEach, expect, test } from 'vitest';
import { createStore } from 'zustand';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { type EditorPage, installEditorPageServices } from '../../state/editor-page.ts';
import { ThumbnailPicture } from './thumbnail-picture.tsx';

let shown: Shown;
afterEach(() => shown.hide());

test('a slide in small becomes a picture also when the host had none at first, being busy with the other slides', async () => {
  const slide = { slideId: 'one', open: '<section>', parts: [{ html: '<p>One</p>' }], issues: [] };
  const surfaceRender = {
    ordinal: 1,
    master: { size: { width: 160, height: 90 } },
    projection: { slides: [slide], fonts: [] },
  };
  // With folderMissing unset the thumbnail goes on to wish for a picture; were it true, it would
  // stop at the markup.
  const runtime = createStore(() => ({
    snapshot: { sessionId: 's', document: { persistence: {} } },
    surfaceRender,
    earlyRender: null,
  }));
  // The first null answers the question for a kept picture, the second the first wish. The byte
  // comes with the retry 2000 ms later, hence the long timeout of the poll.
  const answers = [null, null, Uint8Array.of(1)];
  const bridge = { slidePicture: async () => answers.shift() };
  installEditorPageServices({ session: { runtime }, bridge } as unknown as EditorPage);
  shown = show(<ThumbnailPicture slideId="one" />);
  const pictures = () => document.querySelectorAll('img.scene-thumbnail-slide').length;
  await expect.poll(pictures, { timeout: 10_000 }).toBe(1);
});
