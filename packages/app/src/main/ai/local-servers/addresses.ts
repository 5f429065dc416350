/** Where programs with models answer: at an address that the author entered, or at their usual one. */
import type { LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import type { AppSettings } from '../../../shared/app-settings.ts';

const USUAL: Readonly<Record<LocalProvider, string>> = {
  ollama: 'http://127.0.0.1:11434',
  lmstudio: 'http://127.0.0.1:1234',
};

export const localAddress = (provider: LocalProvider, settings: Pick<AppSettings, LocalProvider>): string =>
  settings[provider] || USUAL[provider];

/**
 * With a scheme, and without a slash at its end.
 *
 * @returns nothing when it isn't an address
 */
export function enteredAddress(entered: string): string | undefined {
  const address = /^https?:\/\//i.test(entered) ? entered : `http://${entered}`;
  if (!URL.canParse(address)) return undefined;
  const { origin, pathname, username, search, hash } = new URL(address);
  return username || search || hash ? undefined : `${origin}${pathname}`.replace(/\/+$/, '');
}

export function isThisComputer(address: string): boolean {
  const { hostname } = URL.canParse(address) ? new URL(address) : { hostname: '' };
  return hostname === 'localhost' || hostname === '[::1]' || /^127\.\d+\.\d+\.\d+$/.test(hostname);
}
