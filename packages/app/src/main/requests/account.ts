/** Windows that sign in to the maker's account, and show whose it is. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type {
  AccountAnswer,
  AccountRequest,
  makerAccountContract,
  ViewLinksRequest,
} from '../../shared/contracts/maker-account.ts';
import type { AccountSession } from '../account/account-session.ts';
import type { ViewLinkRuns } from '../view-links/runs.ts';
import { requestRecord, requireWord } from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';
import { knownPublications } from './view-links.ts';

export interface AccountRequestServices {
  readonly account: AccountSession;
  readonly openOutside: (address: string) => Promise<unknown>;
  readonly viewLinks: Pick<ViewLinkRuns, 'list'>;
}

/**
 * Each account request gets an abort controller of its own, kept under its page, so that a cancel
 * and the page's own signal both reach `run` through one signal. The view links go past this and
 * take no part in canceling.
 */
export function accountHandlers({
  account,
  openOutside,
  viewLinks,
}: AccountRequestServices): HandlersOf<typeof makerAccountContract, Page> {
  // Holds a page only while it has a request underway: the last one to settle removes the entry.
  const running = new Map<Page, Set<AbortController>>();

  // The profile answers with what `refresh` gives. The other actions fall through to the status at
  // the end, which is read after the action, so the page sees its outcome.
  const run = async (request: AccountRequest, signal: AbortSignal): Promise<AccountAnswer> => {
    switch (request.action) {
      case 'profile':
        return { account: await account.refresh(signal) };
      case 'send-code':
        await account.sendCode(request.email, signal);
        break;
      case 'sign-in':
        // The agreement is optional in the request but a plain yes or no here: left out, it
        // becomes false.
        await account.signIn({ ...request, terms: request.terms === true }, signal);
        break;
      case 'sign-out':
        await account.signOut(); // it goes on when its window closes
        break;
      case 'manage':
        await openOutside(await account.managementPage());
        break;
      case 'status':
    }
    return { account: await account.status() };
  };
  // Aborts without removing anything, since each request takes its own controller out once it
  // settles. Signing out and opening the management page get no signal, so they run on.
  const cancel = (page: Page): void => {
    for (const each of running.get(page) ?? []) each.abort(new AuthorError(text.accounts.signInCanceled));
  };
  return {
    velmoraAccount: {
      validate: [accountRequest],
      async handle(page, request) {
        const own = new AbortController();
        const gone = pageSignal(page);
        const leave = () => own.abort(new AuthorError(text.accounts.signInCanceled));
        gone.addEventListener('abort', leave);
        const others = running.get(page) ?? new Set();
        running.set(page, others.add(own));
        try {
          // The `await` matters: without it `finally` would run at once, and a cancel would no
          // longer find the controller of a request still underway.
          return await run(request, own.signal);
        } finally {
          gone.removeEventListener('abort', leave);
          others.delete(own);
          if (others.size === 0) running.delete(page);
        }
      },
    },
    velmoraAccountCancel: { handle: cancel },
    viewLinks: { validate: [viewLinksRequest], handle: (page, request) => viewLinks.list(page, request) },
  };
}

/**
 * The keys each action needs beside `action`. The names also serve as the list of known actions.
 */
const KEYS: Readonly<Record<AccountRequest['action'], readonly string[]>> = {
  status: [],
  profile: [],
  manage: [],
  'sign-out': [],
  'send-code': ['email'],
  'sign-in': ['email', 'code'],
};

/**
 * The action is read before the record is checked, because it decides which keys are allowed. A
 * missing value is refused as an unknown action.
 */
export function accountRequest(value: unknown): AccountRequest {
  const { action: named } = (value ?? {}) as { readonly action?: unknown };
  const action = requireWord(named, Object.keys(KEYS) as AccountRequest['action'][], 'Account action');
  const optional = action === 'sign-in' ? ['terms'] : [];
  const { email, code, terms } = requestRecord(value, 'Account request', ['action', ...KEYS[action]], optional);
  if (action === 'send-code') return { action, email: checkedEmail(email) };
  if (action !== 'sign-in') return { action };
  // An explicit false is refused too: without agreement the key is left out.
  if (terms !== undefined && terms !== true) throw new TypeError('Invalid terms agreement');
  const request = { action, email: checkedEmail(email), code: checkedCode(code) };
  return terms === true ? { ...request, terms } : request;
}

/** As long as an address may be that mail reaches. */
const LONGEST_EMAIL = 254;

/**
 * The length counts before trimming, so spaces around the address add to it.
 */
function checkedEmail(value: unknown): string {
  const email = typeof value === 'string' && value.length <= LONGEST_EMAIL ? value.trim().toLowerCase() : '';
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) throw new AuthorError(text.accounts.invalidEmail);
  return email;
}

/**
 * The code stays a text, so "012345" keeps its zero; the number 123456 is refused.
 */
function checkedCode(value: unknown): string {
  if (typeof value !== 'string' || !/^[0-9]{6}$/.test(value)) throw new AuthorError(text.accounts.enterCode);
  return value;
}

function viewLinksRequest(value: unknown): ViewLinksRequest {
  const { action: named } = (value ?? {}) as { readonly action?: unknown };
  const action = requireWord(named, ['list', 'delete'] as const, 'View links action');
  if (action === 'list') {
    // Called only to refuse extra keys.
    requestRecord(value, 'View links request', ['action']);
    return { action };
  }
  const record = requestRecord(value, 'View links request', ['action', 'accountId', 'version', 'presentation']);
  return { action, ...knownPublications(record) };
}
