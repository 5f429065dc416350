/**
 * Where the services with models answer. One record, handed down from the start of the application: nothing that an
 * author or another program can set leads to other hosts, since those would be sent the author's keys.
 */

/** With scheme, without a slash at the end. */
export interface ProviderHosts {
  readonly anthropic: string;
  readonly openai: string;
  readonly google: string;
  readonly meshy: string;
}

export const PROVIDER_HOSTS: ProviderHosts = {
  anthropic: 'https://api.anthropic.com',
  openai: 'https://api.openai.com',
  google: 'https://generativelanguage.googleapis.com',
  meshy: 'https://api.meshy.ai',
};
