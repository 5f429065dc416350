/** An author gives coding agents the skill, in the settings. */
import { access, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('the settings install the skill where an agent finds it', async () => {
  const home = await mkdtemp(join(tmpdir(), 'velmora-home-'));
  // HOME is replaced before the application starts and restored only after it has stopped, so the
  // skill goes into the temporary folder and not into the real home.
  vi.stubEnv('HOME', home);
  const application = await startApplication({ state: join(home, 'state') });
  onTestFinished(async () => {
    await application.stop();
    vi.unstubAllEnvs();
    await rm(home, { recursive: true, force: true, maxRetries: 5 });
  });
  await application.windows()[0]!.press('Control+,');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const window = application.windows()[1]!;
  await window.click('Coding agents');
  await window.shows('Claude Code');
  await window.click('section:last-of-type button');
  // access resolves without a value, so it is turned into true here. Until the file exists it
  // rejects, which the poll below turns into false in order to try again.
  const installed = () => access(join(home, '.claude/skills/velmora/SKILL.md')).then(() => true);
  await expect.poll(() => installed().catch(() => false), PATIENTLY).toBe(true);
  // The button must also change its offer, now that the skill is there.
  await window.shows('Remove');
});
