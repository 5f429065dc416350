/** A sign-in to the maker's account: an e-mail address first, then the code that was sent there. */
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { BridgeOf } from '../../shared/contracts/contract.ts';
import type { MakerAccount, makerAccountContract } from '../../shared/contracts/maker-account.ts';
import { SITE_ADDRESS } from '../../shared/site-addresses.ts';
import type { FailureWords } from '../kit/control-props.ts';

export type AccountHost = BridgeOf<typeof makerAccountContract>;

export interface SignInView {
  readonly email: string;
  readonly code: string;
  readonly codeSent: boolean;
  readonly busy: boolean;
  readonly error: string | null;
  /** Grows whenever the author has something to enter: the field takes the keyboard then. */
  readonly asks: number;
}

export interface SignInController {
  readonly view: StoreApi<SignInView>;
  readonly run: (action: 'send-code' | 'sign-in') => Promise<void>;
  /** Does what the form is at. */
  readonly submit: () => Promise<void>;
  readonly setEmail: (email: string) => void;
  readonly setCode: (code: string) => void;
  readonly changeEmail: () => void;
  readonly stop: () => void;
}

export interface SignInOptions {
  readonly host: Pick<AccountHost, 'velmoraAccount' | 'velmoraAccountCancel'>;
  readonly words: FailureWords;
  readonly onSignedIn: (account: MakerAccount) => unknown;
}

export function createSignIn({ host, words, onSignedIn }: SignInOptions): SignInController {
  const view = createStore<SignInView>(() => ({
    email: '',
    code: '',
    codeSent: false,
    busy: false,
    error: null,
    asks: 0,
  }));
  let isStopped = false;

  const run = async (action: 'send-code' | 'sign-in') => {
    const { busy, email, code } = view.getState();
    if (busy) return;
    isStopped = false;
    view.setState({ busy: true, error: null });
    let isSignedIn = false;
    try {
      // Where there is something to agree to, it stands under the form: whoever goes on has agreed.
      const agreed = SITE_ADDRESS !== '' && ({ terms: true } as const);
      const request = action === 'sign-in' ? { action, email, code, ...agreed } : { action, email };
      const { account } = await host.velmoraAccount(request);
      isSignedIn = account !== null;
      if (account) await onSignedIn(account);
      view.setState({ code: '', codeSent: action === 'send-code' && !account });
    } catch (error) {
      if (!isStopped) view.setState({ error: words(error) });
    } finally {
      view.setState(({ asks }) => ({ busy: false, asks: isSignedIn ? asks : asks + 1 }));
    }
  };
  return {
    view,
    run,
    submit: () => run(view.getState().codeSent ? 'sign-in' : 'send-code'),
    setEmail: (email) => view.setState({ email }),
    setCode: (code) => view.setState({ code }),
    changeEmail: () => view.setState(({ asks }) => ({ codeSent: false, code: '', error: null, asks: asks + 1 })),
    stop() {
      if (!view.getState().busy || isStopped) return;
      isStopped = true;
      host.velmoraAccountCancel().catch(() => undefined); // the sign-in itself tells how it ended
    },
  };
}
