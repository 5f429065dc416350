/** Issues as the tool tells them: one line each, for people and for programs that know such lines. */
import type { AgentIssue } from '@velmora/core/issues/agent-issue';
import type { IssueLocation } from '@velmora/core/issues/issue';

/**
 * "slides.md:12:3: error [missing-frontmatter]: What is wrong."
 *
 * @param pathOf the path of a file as whoever reads the line can open it
 */
export function issueLine(issue: AgentIssue, pathOf = ({ file }: IssueLocation) => file): string {
  const place = placeParts(issue, pathOf).join(', ');
  return `${place && `${place}: `}${issue.severity}${issue.code ? ` [${issue.code}]` : ''}: ${issue.message}`;
}

function placeParts(
  { location, path, file, slideId, objectId, objectIds, copies }: AgentIssue,
  pathOf: (location: IssueLocation) => string,
): string[] {
  if (location?.line !== undefined) {
    return [`${pathOf(location)}:${location.line}${location.column ? `:${location.column}` : ''}`];
  }
  if (location) return [pathOf(location), ...(path === undefined ? [] : [path])];
  if (file !== undefined) return [file];
  if (path !== undefined) return [path];
  const original = objectId === undefined ? undefined : copies?.[objectId]?.original;
  return [
    ...(slideId === undefined ? [] : [`slide ${slideId}`]),
    ...(objectId === undefined ? [] : [`object ${objectId}${original === undefined ? '' : `, a copy of ${original}`}`]),
    ...(objectIds?.length ? [`objects ${objectIds.join(', ')}`] : []),
  ];
}
