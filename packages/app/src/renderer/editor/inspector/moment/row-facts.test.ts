/*
 * Drives restedFacts by hand with fake timers: become swaps the facts and tells the listener, then
 * the test checks what now() answers and whether the listener was called. The published session
 * matters, since facts are held back only for the object whose words are being edited.
 */
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test, vi } from 'vitest';
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import { restedFacts, type RowFacts } from './row-facts.ts';

test('a long text is read again once its author rests, and all else at once', () => {
  vi.useFakeTimers();
  const session = { words: { slideId: 'one', objectId: 'text' }, commit: () => true } as unknown as EditorSession;
  const factsOf = (text: string, key = 'text') =>
    ({ key, objects: [{ id: key, type: 'text', text } as unknown as SlideObject] }) as unknown as RowFacts;
  // Five letters 10,000 times make 50,000, well above the 20,000 from which a text counts as long.
  let now = factsOf('Word '.repeat(10_000));
  let tell = () => undefined as void;
  const rested = restedFacts({ now: () => now, subscribe: (listener) => ((tell = listener), () => undefined) });
  const heard = vi.fn();
  const end = rested.subscribe(heard);
  const become = (facts: RowFacts) => {
    now = facts;
    tell();
  };
  try {
    editorSessions.publish(session);
    const before = now;
    become(factsOf(`${'Word '.repeat(10_000)}!`));
    expect(rested.now()).toBe(before);
    expect(heard).not.toHaveBeenCalled();
    vi.runAllTimers();
    expect(heard).toHaveBeenCalledOnce();
    expect(rested.now()).toBe(now);
    // The first is too short to be held back. The second is long but has another key, so it is a
    // new selection and not typing.
    for (const facts of [factsOf('Short'), factsOf('Word '.repeat(10_000), 'other')]) {
      become(facts);
      expect(rested.now()).toBe(facts);
    }
  } finally {
    end();
    editorSessions.publish(null, session);
    vi.useRealTimers();
  }
});
