/** Pictures whose files were cut off, as by a download that broke off: half of each would be in every output. */
import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import type { Issue } from '@velmora/core/issues/issue';
import { isCutOff } from '@velmora/core/media/pictures/cut-off';
import { issueMessage } from '@velmora/core/messages/author-message';
import type { ResourceRecord } from '@velmora/core/render/files';
import type { CompositeRender } from '@velmora/core/render/join';

/** The same with an issue on each slide that shows such a picture. */
export async function withCutOffPictures<Joined extends CompositeRender>(joined: Joined): Promise<Joined> {
  if (joined.status === 'refused') return joined;
  const issues: Issue[] = [];
  for (const record of joined.dependencies.records) if (await isHalf(record)) issues.push(...issuesOf(record));
  if (issues.length === 0) return joined;
  return { ...joined, readiness: { ...joined.readiness, issues: [...joined.readiness.issues, ...issues] } };
}

/** By what is known of the files: they are read whole for this, and exported again and again. */
const known = new BoundedCache<string, Promise<boolean>>(10_000);

async function isHalf({ kind, status, absolutePath, fingerprint, reference }: ResourceRecord): Promise<boolean> {
  if (kind !== 'image' || status !== 'available' || absolutePath === undefined || reference.scope === 'cache')
    return false;
  const read = () => readFile(absolutePath).then(isCutOff, () => false); // whoever draws it tells why it can't be read
  return known.get(`${absolutePath}\0${fingerprint}`, read);
}

function issuesOf({ occurrences, reference: { path, scope } }: ResourceRecord): Issue[] {
  const message = issueMessage({ code: 'file.incomplete', values: { file: basename(path) } });
  return occurrences.flatMap((use): Issue[] => {
    if (use.source !== 'scene') return [];
    const { source: _, ...target } = use;
    const about = {
      severity: 'warning',
      source: 'file',
      code: 'invalid-media',
      disposition: 'show-presentation',
    } as const;
    return [{ ...about, ...message, ...target, file: path, fileScope: scope }];
  });
}
