/*
 * Checks what the agent's words, the steps of a turn and the answer to a cost print. Each case
 * renders one component through show and compares its markup or its bare text. The handle is kept
 * in one shared variable, which afterEach uses to take the component away, so a new test has to
 * assign it too.
 */
import { afterEach, expect, test } from 'vitest';
import type { AgentCost, AgentTurn } from '../../../../shared/contracts/agent-chat.ts';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { AgentCostAnswer } from './cost-answer.tsx';
import { AgentTurnSteps } from './turn-steps.tsx';
import { AgentWords } from './words.tsx';

let shown: Shown;
afterEach(() => shown.hide());

// Both kinds of marker continue one list, while a blank line starts another that keeps its number.
// Lone asterisks, underscores inside a word and HTML stay plain text.
test.each([
  ['- one\n* two', '<ul><li>one</li><li>two</li></ul>'],
  ['1. one\n2) two\n\n3. three', '<ol start="1"><li>one</li><li>two</li></ol><ol start="3"><li>three</li></ol>'],
  ['### Title', '<p><b>Title</b></p>'],
  ['a **b** `c` *d* _e_\nf', '<p>a <b>b</b> <code>c</code> <em>d</em> <em>e</em><br>f</p>'],
  ['2 * 3 * 4\n\n\nthe_file_name', '<p>2 * 3 * 4</p><p>the_file_name</p>'],
  ['<img src=x>', '<p>&lt;img src=x&gt;</p>'],
])('%j reads as it was meant', (said, html) => {
  shown = show(<AgentWords text={said} />);
  expect(document.querySelector('.agent-words')!.innerHTML).toBe(html);
});

/**
 * With startedAt at 0, endedAt is the duration in milliseconds: 300 is expected as 1 s and 2600 as
 * 3 s.
 */
const turn = (change: Partial<AgentTurn>): AgentTurn =>
  ({ status: 'done', steps: [{ label: 'Read', state: 'done' }], blocks: [], startedAt: 0, ...change }) as AgentTurn;
const cost: AgentCost = { id: 'cost-1', purpose: 'A photo', unit: 'images', amount: 1 };

// Text of neighbouring elements joins without a space, hence '1 action1 s'. A running turn with an
// open cost question must not say that it is working.
test.each<[string, Partial<AgentTurn>, string]>([
  ['a short turn', { endedAt: 300 }, '1 action1 s'],
  ['a longer one', { endedAt: 2600 }, '1 action3 s'],
  ['one that was stopped at once', { status: 'stopped', steps: [] }, 'Stopped.'],
  ['one that thinks', { status: 'running' }, 'ReadWorking…'],
  ['one that waits for its author', { status: 'running', blocks: [{ kind: 'cost', cost }] }, 'Read'],
])('%s tells its steps', (_, change, words) => {
  shown = show(<AgentTurnSteps turn={turn(change)} />);
  expect(shown.element.textContent).toBe(words);
});

test('a question that nobody waits for any more was not allowed', () => {
  shown = show(<AgentCostAnswer cost={cost} waiting={false} onAnswer={() => undefined} />);
  expect(shown.element.textContent).toBe('A photoNot allowed');
});
