/**
 * The application of one of several people who share a folder, in a process of its own. Their Dropbox is made up: it
 * has whatever lies in the folder, and knows everybody by name. See `host-process.ts` for the rest.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { dropboxContentHash } from '../../packages/app/src/main/collaboration/cloud-drives/dropbox.ts';
import { SyncAccount } from '../../packages/app/src/main/collaboration/cloud-drives/sync-account.ts';

const { MEMBER: name = '', DRIVE: drive = '' } = process.env;

SyncAccount.prototype.account = async () => ({ id: name, kind: 'personal', name, email: `${name}@example.org` });
SyncAccount.prototype.accessToken = async () => name;

globalThis.fetch = async (address, request) => {
  if (String(address).endsWith('/get_current_account')) {
    return Response.json({ account_id: name, root_info: { root_namespace_id: '1' } });
  }
  const { path } = JSON.parse(String(request?.body)) as { readonly path: string };
  const bytes = await readFile(join(drive, path));
  return Response.json({ '.tag': 'file', id: `id:${path}`, content_hash: dropboxContentHash(bytes) });
};

await import('./host-process.ts');
