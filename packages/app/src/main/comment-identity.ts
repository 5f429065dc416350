/**
 * Under which name the author writes comments. In a folder that a cloud drive shares, it is the author's account there;
 * elsewhere a name of this computer, which nobody is asked for.
 */
import { randomUUID } from 'node:crypto';
import { userInfo } from 'node:os';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import type { CommentAuthor, CommentIdentity } from '../shared/contracts/comment-identity.ts';
import type { StoredSettings } from './stores/stored-settings.ts';

export interface CommentAccounts {
  /** The cloud drives' signed-in accounts, by provider. */
  readonly drives: ReadonlyMap<DriveProvider, { readonly id: string; readonly name: string }>;
  readonly maker: { readonly name: string } | null;
}

const ID_PREFIXES = { dropbox: 'dropbox:', onedrive: 'microsoft:' } as const;
export type DriveProvider = keyof typeof ID_PREFIXES;

/** The room tells whose shared folder holds the presentation. */
export async function commentIdentityOf(
  local: CommentAuthor,
  { drives, maker }: CommentAccounts,
  room: { provider(): Promise<DriveProvider | null> },
): Promise<CommentIdentity> {
  const authors = new Map(
    [...drives].map(([provider, { id, name }]): [DriveProvider, CommentAuthor] => [
      provider,
      { id: ID_PREFIXES[provider] + id, name: oneLineName(name) || local.name },
    ]),
  );
  const ownAuthorIds = [local.id, ...[...authors.values()].map(({ id }) => id)];
  const provider = authors.size > 0 ? await room.provider() : null;
  const shared = provider === null ? undefined : authors.get(provider);
  const name = (maker && oneLineName(maker.name)) || local.name;
  return { author: shared ?? { id: local.id, name }, ownAuthorIds };
}

/** Of whoever comments in the presentation at the root; null while there is none. */
export async function commentIdentityIn(
  root: string | null,
  { storedSettings, drives, account }: CommentServices,
): Promise<CommentIdentity> {
  const [authors, name] = await Promise.all([drives.authors(), account.authorName()]);
  const accounts = { drives: authors, maker: name === null ? null : { name } };
  const provider = async () => (root === null ? null : drives.sharing(root));
  return commentIdentityOf(localCommentAuthor(storedSettings), accounts, { provider });
}

export interface CommentServices {
  readonly storedSettings: StoredSettings;
  readonly drives: CommentDrives;
  /** With the maker. */
  readonly account: { readonly authorName: () => Promise<string | null> };
}

export interface CommentDrives {
  readonly authors: () => Promise<CommentAccounts['drives']>;
  readonly sharing: (root: string) => Promise<DriveProvider | null>;
}

const AUTHOR_KEY = 'comments.local-author';

/** The author of this computer: an id made once, and the name that the system has for its user. */
function localCommentAuthor(settings: StoredSettings): CommentAuthor {
  const kept = settings.all()[AUTHOR_KEY];
  const uuid = isLowercaseCanonicalUuid(kept) ? kept : randomUUID();
  if (uuid !== kept) settings.remember(AUTHOR_KEY, uuid);
  return { id: `local:${uuid}`, name: oneLineName(userInfo().username) || 'Author' };
}
