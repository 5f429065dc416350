/** What an administrator allows, in a file that only one can write: it lies beside the installed application. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { unlessMissingSync } from '@velmora/storage/files/missing-files';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';

const FILE = 'policy.json';

const policyOf = (allows: (name: string) => boolean): OrganizationPolicy => ({
  publishing: allows('publishing'),
  dropboxSignIn: allows('dropboxSignIn'),
  oneDriveSignIn: allows('oneDriveSignIn'),
  cloudAi: allows('cloudAi'),
});

/** Without a file everything is allowed; one that can't be read was meant to forbid something. */
export function readOrganizationPolicy(resourcesFolder: string): OrganizationPolicy {
  try {
    const text = unlessMissingSync(() => readFileSync(join(resourcesFolder, FILE), 'utf8'));
    if (text === undefined) return policyOf(() => true);
    const policy: unknown = JSON.parse(text);
    if (!isRecord(policy)) throw new TypeError(`${FILE} must hold a record`);
    return policyOf((name) => policy[name] === undefined || policy[name] === true);
  } catch (error) {
    reportUnexpectedError(error);
    return policyOf(() => false);
  }
}
