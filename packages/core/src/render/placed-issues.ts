/** Where an issue stands, as issues say it. */
import { IN_PRESENTATION_FILE, placedSource } from '../issues/issue-places.ts';
import type { Issue } from '../issues/issue.ts';
import type { FilePlace } from '../presentation/file/places.ts';

/**
 * Without a place only the fallback source is given. The location is added just for places outside
 * the presentation file, so its absence means that file.
 */
export function placed(
  place: FilePlace | undefined,
  otherwise: Issue['source'],
): Pick<Issue, 'source' | 'at' | 'location'> {
  if (!place) return { source: otherwise };
  const { at, location } = place;
  const isElsewhere = location !== IN_PRESENTATION_FILE;
  return { source: placedSource(location, otherwise), at, ...(isElsewhere && { location }) };
}
