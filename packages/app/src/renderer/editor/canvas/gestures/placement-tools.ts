/** What the tools of the shape library draw. */
import type { LineObject } from '@velmora/core/objects/records/object-record';
import type { PlacementTool } from '../../state/editor-ui-store.ts';

/**
 * The keys are the line tools: `LineTool` and `isLineTool` both follow from them, so a new line
 * tool needs only an entry here.
 */
const CONNECTIONS = { line: 'straight', 'curved-line': 'curved', 'bent-line': 'elbow' } as const;
export type LineTool = keyof typeof CONNECTIONS;

export function isLineTool(tool: PlacementTool): tool is LineTool {
  // A tool can also be an object, which is never a line.
  return typeof tool === 'string' && Object.hasOwn(CONNECTIONS, tool);
}

export function connectionOf(tool: LineTool): NonNullable<LineObject['connection']> {
  return CONNECTIONS[tool];
}
