/**
 * The display on which windows show. Without one the application runs all the same, and serves other programs. An author who
 * starts it on a display later has it come there.
 */
import { resolve } from 'node:path';
import type { LaunchRecord } from '@velmora/shell/desktop-shell';

type Environment = Readonly<Record<string, string | undefined>>;

/** What a process must know to show windows, and to reach the other programs of its author's session. */
const VARIABLES = [
  'DISPLAY',
  'WAYLAND_DISPLAY',
  'XAUTHORITY',
  'XDG_RUNTIME_DIR',
  'XDG_SESSION_TYPE',
  'XDG_CURRENT_DESKTOP',
  'DBUS_SESSION_BUS_ADDRESS',
];

/** A launch as another start hands it over. */
export interface LaunchOnDisplay extends LaunchRecord {
  readonly display?: Environment;
}

export function launchRecord(words: readonly string[], environment: Environment): LaunchOnDisplay {
  const display = Object.fromEntries(Object.entries(environment).filter(([name]) => VARIABLES.includes(name)));
  return { arguments: words, folder: process.cwd(), display };
}

export function hasDisplay(environment: Environment, platform = process.platform): boolean {
  return platform !== 'linux' || Boolean(environment.DISPLAY || environment.WAYLAND_DISPLAY);
}

/** What the launch names, for a process that starts in another folder. */
export function namedPlaces({ arguments: words, folder }: LaunchRecord): readonly string[] {
  const named = words.filter((word) => !word.startsWith('-'));
  return named.map((word) => (/^[a-z]{2,}:/i.test(word) ? word : resolve(folder, word)));
}
