/**
 * The application in a process of its own, for tests that kill it. It is told what happens in its window by messages:
 * commands of the browser's protocol.
 */
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { startApplication } from './start-application.ts';

export interface WindowCommand {
  readonly method: 'Input.dispatchMouseEvent' | 'Input.insertText' | 'Runtime.evaluate' | 'Page.captureScreenshot';
  readonly params: object;
}

const [state = '', folder = ''] = process.argv.slice(2);
const application = await startApplication({ state, opens: folder });
const { session } = application.windows()[0]!.window.page as ChromiumPage;
process.on('message', ({ method, params }: WindowCommand) => {
  void session.send(method, params as never).then((answer) => process.send!(answer ?? {}));
});
process.send!({});
