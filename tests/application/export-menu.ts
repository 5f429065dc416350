import { expect } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import type { TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };

/** In the order of the menu. */
const ENTRIES = ['PDF…', 'PNGs…', 'PowerPoint…', 'Movie…'] as const;

/** File, Export to, and one of its entries, by keys. */
export async function chooseExport(window: TestWindow, entry: (typeof ENTRIES)[number], title: string): Promise<void> {
  await window.press('F10');
  await asks(window, 'File');
  await window.press('ArrowDown');
  await asks(window, 'Export to');
  await window.press('t');
  await asks(window, entry);
  for (let row = 0; row < ENTRIES.indexOf(entry); row += 1) await window.press('ArrowDown');
  await window.press('Enter');
  await asks(window, title);
}

/** Chooses an entry of the open menu by the letter that is underlined in it. */
export async function chooseEntry(window: TestWindow, words: string): Promise<void> {
  await asks(window, words);
  const { session } = window.window.page as ChromiumPage;
  const { root } = await session.send('DOM.getDocument', { depth: -1, pierce: true });
  const letters = nodesIn(root).flatMap((node) => {
    return wordsIn(node) === words ? nodesIn(node).filter(({ nodeName }) => nodeName === 'U') : [];
  });
  await window.press(wordsIn(letters[0]!).toLowerCase());
}

/** Menus and questions stand in a closed part of the page, which scripts can't read. */
export async function asks(window: TestWindow, words: string): Promise<void> {
  const { session } = window.window.page as ChromiumPage;
  const all = async () => wordsIn((await session.send('DOM.getDocument', { depth: -1, pierce: true })).root);
  await expect.poll(all, PATIENTLY).toContain(words);
}

interface PageNode {
  readonly nodeName: string;
  readonly nodeValue: string;
  readonly children?: readonly PageNode[];
  readonly shadowRoots?: readonly PageNode[];
  readonly contentDocument?: PageNode;
}

const partsOf = ({ children = [], shadowRoots = [], contentDocument }: PageNode): readonly PageNode[] => [
  ...shadowRoots,
  ...(contentDocument ? [contentDocument] : []),
  ...children,
];

const nodesIn = (node: PageNode): PageNode[] => [node, ...partsOf(node).flatMap(nodesIn)];

function wordsIn(node: PageNode): string {
  return node.nodeName === 'STYLE' ? '' : node.nodeValue + partsOf(node).map(wordsIn).join('');
}
