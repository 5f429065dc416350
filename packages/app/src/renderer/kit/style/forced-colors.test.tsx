/*
 * Has the browser emulate forced colours, renders controls in pairs of off and on, and compares
 * their computed backgrounds. The page's real styles are loaded, because the rules under test live
 * there.
 */
import { expect, onTestFinished, test } from 'vitest';
import { cdp } from 'vitest/browser';
import '../page/page-setup.ts'; // the look of every page
import { show } from '../testing/show.ts';

interface MediaProtocol {
  send(method: 'Emulation.setEmulatedMedia', params: object): Promise<void>;
}

test('with the system’s own colours one still sees what is on and what is chosen', async () => {
  const media = cdp() as unknown as MediaProtocol;
  const force = (value: string) =>
    media.send('Emulation.setEmulatedMedia', { features: [{ name: 'forced-colors', value }] });
  await force('active');
  const shown = show(
    <>
      <input type="checkbox" className="scene-switch" />
      <input type="checkbox" className="scene-switch" defaultChecked />
      <i className="scene-list-row" />
      <i className="scene-list-row is-selected" />
      <i className="scene-segment" />
      <i className="scene-segment is-active" />
    </>,
  );
  // The emulation belongs to the browser's page and would outlast this test, so it is taken back
  // even when an expectation fails.
  onTestFinished(async () => {
    shown.hide();
    await force('none');
  });
  // Without this, ordinary colours could pass the comparison below.
  expect(matchMedia('(forced-colors: active)').matches).toBe(true);
  const grounds = [...shown.element.querySelectorAll('.scene-switch, i')].map(
    (each) => getComputedStyle(each).backgroundColor,
  );
  // Even places hold the plain state, and the next one its counterpart.
  for (const kind of [0, 2, 4]) expect(grounds[kind]).not.toBe(grounds[kind + 1]);
});
