/** Windows that publish their presentation under a link. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { type KnownPublications, viewLinkContract, type ViewLinkRequest } from '../../shared/contracts/view-links.ts';
import type { ViewLinkRuns } from '../view-links/runs.ts';
import { isServiceId } from '../view-links/service-client.ts';
import { requestRecord, requireFlag, requireIdText, requireWord, sessionRequest } from './argument-checkers.ts';
import { tellPage } from './page-events.ts';

export function viewLinkHandlers(runs: ViewLinkRuns): HandlersOf<typeof viewLinkContract, Page> {
  return {
    viewLink: {
      validate: [viewLinkRequest],
      handle(page, request) {
        const { sessionId } = request;
        // Progress goes only to the page that asked, with the session id beside it so that the
        // page can tell which presentation it belongs to.
        return runs.run(page, request, (progress) =>
          tellPage(page, viewLinkContract.onViewLinkProgress, { sessionId, progress }),
        );
      },
    },
    viewLinkCancel: {
      validate: [sessionRequest],
      handle: (page, { sessionId }) => runs.cancel(page, sessionId),
    },
  };
}

/**
 * `satisfies` makes a name that is no field of `KnownPublications` fail to compile, while `as
 * const` keeps the exact words.
 */
const KNOWN = ['presentation', 'accountId', 'version'] as const satisfies readonly (keyof KnownPublications)[];

function viewLinkRequest(value: unknown): ViewLinkRequest {
  // The action is read before the record is checked, because it decides which fields are required.
  // The fallback to an empty object lets null and undefined reach the check of the action instead
  // of failing in the destructuring.
  const { action: named } = (value ?? {}) as { readonly action?: unknown };
  const action = requireWord(named, ['status', 'publish', 'unpublish'] as const, 'View link action');
  // A status request needs only the session and the action, unpublishing adds the three known
  // fields, and publishing adds `branding` to those.
  const keys = { status: [], unpublish: KNOWN, publish: [...KNOWN, 'branding'] }[action];
  const record = requestRecord(value, 'View link request', ['sessionId', 'action', ...keys]);
  const session = { sessionId: requireIdText(record.sessionId, 'Session id') };
  if (action === 'status') return { ...session, action };
  const known = { ...session, ...knownPublications(record) };
  if (action === 'unpublish') return { ...known, action };
  return { ...known, action, branding: requireFlag(record.branding, 'Publication branding') };
}

/**
 * Groups of 8, 4, 4, 4 and 12 hexadecimal digits, in lower case only.
 */
const UUID = /^[\da-f]{8}-[\da-f]{4}-[\da-f]{4}-[\da-f]{4}-[\da-f]{12}$/;

/**
 * Checks the values and picks just these three fields out of a larger record. Only `version` may
 * be null; the other two must always be there.
 */
export function knownPublications({
  presentation,
  accountId,
  version,
}: Readonly<Record<string, unknown>>): KnownPublications {
  if (typeof presentation !== 'string' || !UUID.test(presentation)) throw new TypeError('Invalid presentation id');
  if (!isServiceId(accountId)) throw new TypeError('Invalid publisher account');
  if (version !== null && !isServiceId(version)) throw new TypeError('Invalid publication version');
  return { presentation, accountId, version };
}
