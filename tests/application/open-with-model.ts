/** The gallery in an application whose AI tools ask a stand-in, with a model chosen and its key in the environment. */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, vi } from 'vitest';
import { AppSettingsStore } from '../../packages/app/src/main/stores/app-settings.ts';
import type { AppSettings } from '../../packages/app/src/shared/app-settings.ts';
import { APP_SETTINGS_FILE, stateFolder } from '../../packages/storage/src/files/state-folder.ts';
import { startAiStandIn } from '../ai-stand-in/server.ts';
import { openGallery, type OpenGalleryOptions } from './open-gallery.ts';

export async function openWithModel(ai: AppSettings['ai'], prepare?: OpenGalleryOptions['prepare']) {
  const { standIn, state } = await chooseModels(ai);
  const opened = await openGallery({ state, providerHosts: standIn.hosts, prepare });
  await opened.painted();
  /** By its name in the palette. */
  const run = async (command: string) => {
    const { window } = opened;
    await window.press('Control+/');
    await expect.poll(() => window.text('.command-palette'), { timeout: 20_000 }).not.toBe('');
    await window.type(command);
    const chosen = () => window.text('.command-palette [aria-selected=true]');
    await expect.poll(chosen, { timeout: 20_000 }).toContain(command);
    await window.press('Enter');
  };
  return { ...opened, standIn, state, run };
}

/** A stand-in for all services, and the state folder of an application that asks it. */
export async function chooseModels(ai: AppSettings['ai']) {
  const standIn = await startAiStandIn();
  const state = await mkdtemp(join(tmpdir(), 'velmora-models-'));
  onTestFinished(async () => {
    vi.unstubAllEnvs();
    await standIn.stop();
    await rm(state, { recursive: true, force: true });
  });
  vi.stubEnv('OPENAI_API_KEY', standIn.keys.openai);
  await new AppSettingsStore(stateFolder(state, APP_SETTINGS_FILE)).update((settings) => ({
    ...settings,
    showAiTools: true,
    ai,
  }));
  return { standIn, state };
}
