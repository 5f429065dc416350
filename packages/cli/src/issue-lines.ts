/** Issues as the tool tells them: one line each, for people and for programs that know such lines. */
import type { AgentIssue } from '@velmora/core/issues/agent-issue';

/** "slides.md:12:3: error [missing-frontmatter]: What is wrong." */
export function issueLine(issue: AgentIssue): string {
  const place = placeParts(issue).join(', ');
  return `${place && `${place}: `}${issue.severity}${issue.code ? ` [${issue.code}]` : ''}: ${issue.message}`;
}

function placeParts({ location, path, file, slideId, objectId, objectIds, copies }: AgentIssue): string[] {
  if (location?.line !== undefined) {
    return [`${location.file}:${location.line}${location.column ? `:${location.column}` : ''}`];
  }
  if (location) return [location.file, ...(path === undefined ? [] : [path])];
  if (file !== undefined) return [file];
  if (path !== undefined) return [path];
  const original = objectId === undefined ? undefined : copies?.[objectId]?.original;
  return [
    ...(slideId === undefined ? [] : [`slide ${slideId}`]),
    ...(objectId === undefined ? [] : [`object ${objectId}${original === undefined ? '' : `, a copy of ${original}`}`]),
    ...(objectIds?.length ? [`objects ${objectIds.join(', ')}`] : []),
  ];
}
