/*
 * Runs field sessions against a real EditorSessions registry, with a stub host that records edit
 * owners and cancelled edits. `target` and `accepts` are read at each call, so a test can change
 * them in the middle of an edit.
 */
import { beforeEach, expect, test } from 'vitest';
import { EditorSessions } from '../editor-sessions.ts';
import { createFieldSession } from './field-session.ts';

let sessions: EditorSessions;
let target: object;
let commits: boolean[];
let owners: string[];
let cancelled: string[];
let accepts: boolean;

beforeEach(() => {
  sessions = new EditorSessions();
  [target, commits, owners, cancelled, accepts] = [{}, [], [], [], true];
});

const newSession = () =>
  createFieldSession({
    host: () => ({
      editTarget: () => target,
      documentUndo: () => undefined,
      cancelEdit: (id) => void cancelled.push(id),
      withEditOwner(id, run) {
        owners.push(id);
        return run();
      },
    }),
    onEditorSessionChange: sessions.publish,
    cancelDraft: () => undefined,
    commitDraft(final) {
      commits.push(final);
      return accepts;
    },
    flushDraft: () => true,
    dirty: () => true,
  });

test('a field that the page committed goes on with the same edit', () => {
  const session = newSession();
  session.begin();
  expect(sessions.prepareForChange()).toBe(true);
  expect([session.active, sessions.session]).toEqual([false, null]);
  // The page's commit left the field retained with its record, so beginning again keeps the owner
  // id. The final commit drops the record, and the next edit gets a new id.
  session.begin();
  session.commit();
  expect(commits).toEqual([false, true]);
  expect(new Set(owners).size).toBe(1);

  session.begin();
  session.commit();
  expect(new Set(owners).size).toBe(2);
});

test('what was typed for another selection is never written', () => {
  const session = newSession();
  session.begin();
  // Targets are compared by identity, so another empty object is enough to make the edit stray.
  target = {};
  expect(session.strayed).toBe(true);
  expect(session.commit()).toBe(true);
  expect([commits, session.active]).toEqual([[], false]);
});

test('a field that can not be written holds the page until it is left', () => {
  const [first, second] = [newSession(), newSession()];
  accepts = false;
  first.begin();
  expect(second.begin()).toBe(false);
  expect(sessions.prepareForChange()).toBe(false);
  // Blur tries to write once more, then discards the text, which withdraws the session and frees
  // the registry.
  first.blur();
  expect(sessions.session).toBe(null);
  expect(second.begin()).toBe(true);
});

test('cancelling takes back all that the edit wrote', () => {
  const session = newSession();
  session.begin();
  // The flush marks the edit as having written, and only then does cancelling reach the host. The
  // second edit writes nothing, so the count stays 1.
  sessions.session?.flush();
  session.cancel();
  expect(cancelled).toEqual([owners[0]]);
  session.begin();
  session.cancel();
  expect(cancelled.length).toBe(1);
});
