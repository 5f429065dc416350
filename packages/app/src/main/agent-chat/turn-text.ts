/** An earlier turn as the model reads it again: what was said, what was changed, and what became of that. */
import { withoutValueMarks } from '@velmora/core/interface/text/phrases';
import type { AgentBlock, AgentChange, AgentCost, AgentTurn } from '../../shared/contracts/agent-chat.ts';

/**
 * Blocks come first in their order, then at most one sentence on undoing, then how the turn ended.
 * Conditions that don't hold and blocks with blank text give falsy values, which the filter drops
 * so that they leave no empty paragraph.
 */
export function chatTurnText({ blocks, undo, partlyUndone, status, error }: AgentTurn): string {
  const ending = {
    stopped: 'The author stopped this answer.',
    failed: error ? `This answer failed: ${withoutValueMarks(error)}` : 'This answer ended early.',
  };
  const paragraphs = [
    ...blocks.map(blockText),
    undo === 'undone' && 'The author then undid these changes.',
    undo !== 'undone' && partlyUndone && 'The author then undid some of these changes.',
    (status === 'stopped' || status === 'failed') && ending[status],
  ].filter(Boolean);
  // A finished turn without blocks and without an undo ends up here.
  return paragraphs.length > 0 ? paragraphs.join('\n\n') : 'There was no answer.';
}

function blockText(block: AgentBlock): string {
  if (block.kind === 'text') return block.text.trim();
  return block.kind === 'change' ? changeText(block.change) : costText(block.cost);
}

function changeText({ lines }: AgentChange): string {
  const said = lines.map((line) => {
    // JSON escapes quotation marks and line breaks inside a label, so its words can't close it.
    // Labels A and B become "A", "B".
    const labels = line.objects.map(({ label }) => JSON.stringify(label)).join(', '); // words of the presentation
    return labels === '' ? line.said : `${line.said} (${labels})`;
  });
  return `Applied: ${said.join('; ')}.`;
}

/**
 * Whatever the answer is other than 'allowed' reads as not allowed.
 */
function costText({ purpose, unit, amount, answer }: AgentCost): string {
  const asked = `Asked to spend ${amount} ${unit} on this: ${purpose}.`;
  return `${asked} The author ${answer === 'allowed' ? 'allowed it' : 'didn’t allow it'}.`;
}
