/*
 * Runs the whole setup with a host that answers little, and notes in one list when the page is
 * shown, reported as listening and removed. What the host says of policy and language is checked
 * by its effects, and one style value shows that the brand's style is there.
 */
import { expect, test, vi } from 'vitest';
import { installOrganizationPolicy, organizationPolicyNow } from '../stored/organization-policy.ts';
import { keptSetting } from '../stored/stored-settings.ts';
import { noHost } from './page-host.ts';
import { setUpPage } from './page-setup.ts';

test('a page hears of changes while it still waits for its language, and listens once it shows', async () => {
  const order: string[] = [];
  let change: Parameters<typeof noHost.onStoredSettingChanged>[0] = () => undefined;
  const error = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const remove = await setUpPage(
    {
      ...noHost,
      storedSettings: () => ({ key: 'old' }),
      onStoredSettingChanged(listener) {
        change = listener;
        return () => order.push('removed');
      },
      organizationPolicy: () => ({ ...noHost.organizationPolicy(), cloudAi: false }),
      interfaceLanguage() {
        // Runs once the setup waits for its language. Had the store begun to listen only after
        // that wait, 'old' would be shown.
        queueMicrotask(() => change({ key: 'key', value: 'new' }));
        // Not a language the interface speaks: one error is logged and the page shows in 'en'.
        return 'tlh';
      },
      windowListening: () => order.push('listening'),
    },
    () => order.push(`shown in ${document.documentElement.lang}, ${keptSetting('key')}`),
  );
  expect([organizationPolicyNow().cloudAi, error.mock.calls.length]).toEqual([false, 1]);
  expect(getComputedStyle(document.documentElement).getPropertyValue('--brand-snap-damping-ratio')).toBe('0.755');
  remove();
  expect(order).toEqual(['shown in en, new', 'listening', 'removed']);
  error.mockRestore();
  installOrganizationPolicy(noHost); // other tests use this page, too
});
