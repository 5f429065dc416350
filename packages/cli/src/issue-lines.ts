/** Issues as the tool tells them: one line each, for people and for programs that know such lines. */
import type { Issue } from '@velmora/core/issues/issue';
import { locationText } from '@velmora/core/messages/format-message';

/** "slides.md:12:3: error [missing-frontmatter]: What is wrong." */
export function issueLine(issue: Issue): string {
  const place = placeParts(issue).join(', ');
  return `${place && `${place}: `}${issue.severity} [${issue.code}]: ${issue.message}`;
}

function placeParts({ location, at, file, slideId, objectId, objectIds }: Issue): string[] {
  const path = at?.length ? locationText(at) : undefined;
  if (location?.line !== undefined) {
    return [`${location.file}:${location.line}${location.column ? `:${location.column}` : ''}`];
  }
  if (location) return [location.file, ...(path === undefined ? [] : [path])];
  if (file !== undefined) return [file];
  if (path !== undefined) return [path];
  return [
    ...(slideId === undefined ? [] : [`slide ${slideId}`]),
    ...(objectId === undefined ? [] : [`object ${objectId}`]),
    ...(objectIds?.length ? [`objects ${objectIds.join(', ')}`] : []),
  ];
}
