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

function wordsIn({ nodeName, nodeValue, children = [], shadowRoots = [], contentDocument }: PageNode): string {
  if (nodeName === 'STYLE') return '';
  return nodeValue + [...shadowRoots, ...(contentDocument ? [contentDocument] : []), ...children].map(wordsIn).join('');
}
