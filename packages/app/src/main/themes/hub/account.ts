/** The author's sign-in, which the hub asks for where something is said in an author's name. */
import { accountCredential, type CredentialStore } from '../../stores/credentials.ts';

export interface HubAccount {
  /** Nothing while nobody is signed in. */
  token(): Promise<string | undefined>;
  /** The hub doesn't know the token any more. Another sign-in meanwhile stays. */
  refused(token: string): Promise<void>;
}

export function hubAccount(credentials: Pick<CredentialStore, 'load' | 'replaceAccount'>): HubAccount {
  const saved = async () => {
    const { velmora: secret = '' } = await credentials.load();
    return { secret, token: accountCredential(secret)?.accessToken };
  };
  return {
    token: async () => (await saved()).token,
    async refused(token) {
      const { secret, token: current } = await saved();
      if (current === token) await credentials.replaceAccount('velmora', secret, null);
    },
  };
}
