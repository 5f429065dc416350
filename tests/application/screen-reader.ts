/** What a screen reader tells somebody who works by keyboard. */
import type { Protocol } from 'devtools-protocol';
import { expect } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import type { TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };

/**
 * Both methods look for the words anywhere in all that is heard at that moment, not only in what
 * is new since the last key.
 */
export function listenerAt(window: TestWindow) {
  return {
    hears: (words: string) => expect.poll(() => heard(window), PATIENTLY).toContain(words),
    /** Presses a key until the words are heard. */
    async pressUntil(key: string, words: string): Promise<void> {
      // Listens before the first press, so words that are already there cost no key. After 30
      // presses without them the expectation fails and tells what was heard last.
      for (let presses = 0; !(await heard(window)).includes(words); presses += 1) {
        expect(presses, `pressing ${key} for "${words}", heard ${await heard(window)}`).toBeLessThan(30);
        await window.press(key);
        await new Promise((wake) => setTimeout(wake, 100));
      }
    },
  };
}

/** What has the keyboard, its entry, open dialogs, and behind "~" what is said by itself; a line each. */
export async function heard(window: TestWindow): Promise<string> {
  const { session } = window.window.page as ChromiumPage;
  const { frameTree } = await session.send('Page.getFrameTree');
  // Takes the main frame and its direct children; frames nested deeper are not heard.
  const frames = [frameTree, ...(frameTree.childFrames ?? [])].map(({ frame }) => frame.id);
  const lines = await Promise.all(
    frames.map(async (frameId) => {
      const { nodes } = await session.send('Accessibility.getFullAXTree', { frameId });
      return spoken(nodes);
    }),
  );
  return lines
    .flat()
    .map((line) => `${line}\n`)
    .join('');
}

function spoken(nodes: readonly Protocol.Accessibility.AXNode[]): string[] {
  // Children are named by id only, and an id without a node in this list is passed over.
  const byId = new Map(nodes.map((node) => [node.nodeId, node]));
  const textOf = ({ role, name, childIds = [] }: Protocol.Accessibility.AXNode): string =>
    role?.value === 'StaticText'
      ? String(name?.value ?? '')
      : childIds
          .flatMap((id) => byId.get(id) ?? [])
          .map(textOf)
          .join('');
  // Empty parts drop out: a button named Save without a value becomes "button Save".
  const told = ({ role, name, value }: Protocol.Accessibility.AXNode) =>
    [role, name, value].flatMap((part) => part?.value || []).join(' ');
  return nodes.flatMap((node) => {
    // Documents and frames can have the focus themselves, and would add lines beside the element
    // that really has it.
    if (node.ignored || /^(RootWebArea|Iframe)$/.test(node.role?.value)) return [];
    const property = (wanted: string) => node.properties?.find(({ name }) => name === wanted)?.value;
    const lines = [];
    // Matches alertdialog as well as dialog. A dialog that has the focus itself is told twice.
    if (String(node.role?.value).endsWith('dialog')) lines.push(told(node));
    if (property('focused')?.value) {
      lines.push(told(node));
      // In a list with an active descendant the focus stays on the list, and the chosen entry is
      // only pointed at. It is found by its DOM node and told behind ">".
      const [entry] = property('activedescendant')?.relatedNodes ?? [];
      const found = nodes.find(({ backendDOMNodeId }) => backendDOMNodeId === entry?.backendDOMNodeId);
      if (entry && found) lines.push(`> ${told(found)}`);
    }
    // The text is gathered from the static texts below, because a live region often has no name of
    // its own.
    if (/polite|assertive/.test(property('live')?.value)) lines.push(`~ ${textOf(node)}`);
    return lines;
  });
}
