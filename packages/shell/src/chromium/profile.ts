/**
 * The folder in which a browser keeps its caches. Nothing of the author's is in it, and Chromium must neither remember
 * nor offer anything from it.
 */
import { mkdir, readlink, rm, writeFile } from 'node:fs/promises';
import { hostname } from 'node:os';
import { join } from 'node:path';

/** No words that were typed once, no names and addresses, no question whether to save a password. */
const PREFERENCES = {
  autofill: { profile_enabled: false, credit_card_enabled: false },
  credentials_enable_service: false,
  translate: { enabled: false },
};

export async function prepareProfile(folder: string): Promise<void> {
  await mkdir(join(folder, 'Default'), { recursive: true, mode: 0o700 });
  // The browser may have written its own already, or the disk may be full: it starts all the same.
  await Promise.allSettled([
    writeFile(join(folder, 'Default', 'Preferences'), JSON.stringify(PREFERENCES), { flag: 'wx' }),
    dropForeignLock(join(folder, 'SingletonLock')),
  ]);
}

/**
 * A browser that lost its power leaves a lock with its computer's name. When the computer has got another name since,
 * the next browser would ask whether the profile is in use elsewhere.
 */
async function dropForeignLock(lock: string): Promise<void> {
  const owner = await readlink(lock).catch(() => undefined); // `NAME-PROCESS`
  if (owner !== undefined && owner.slice(0, owner.lastIndexOf('-')) !== hostname()) await rm(lock, { force: true });
}
