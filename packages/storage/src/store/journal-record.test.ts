/*
 * Pins down which journals `readJournal` accepts and which recovery paths `resolveRecoveryPath`
 * resolves. One valid journal serves as the base, and each refused case lays a single change over
 * it, so that the expected message belongs to the rule that was broken. Small helpers put such a
 * change into one target and leave the other targets valid.
 */
import { expect, test } from 'vitest';
import { readJournal, resolveRecoveryPath } from './journal-record.ts';
import { PresentationStoreError, type PresentationStorePaths } from './types.ts';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';
/**
 * 64 hexadecimal digits, the length of a SHA-256 value. They are letters because digits would stay
 * the same in `toUpperCase` and the case below would test nothing.
 */
const [A, B] = ['a'.repeat(64), 'b'.repeat(64)];
/**
 * A touched target has two different hashes and keeps its new and old bytes directly in the folder
 * named after the transaction.
 */
const changed = (path: string, artifact: string) => ({
  path,
  touched: true,
  oldSha256: A,
  newSha256: B,
  stage: `save-${ID}/${artifact}.new`,
  backup: `save-${ID}/${artifact}.old`,
  oldMode: 0o644,
});
/**
 * The capital P is accepted: this target is part of the journal that the first test reads without
 * an error.
 */
const JSON_TARGET = changed('Presentation.velc', 'presentation');
/**
 * Untouched means equal hashes and no recovery files. The mode 0 still counts as permission bits,
 * unlike null.
 */
const UNTOUCHED = {
  path: 'slides.md',
  touched: false,
  oldSha256: A,
  newSha256: A,
  stage: null,
  backup: null,
  oldMode: 0,
};
/**
 * A deletion has no new bytes, hence neither new hash nor stage, but the backup stays.
 */
const DELETED = { ...changed('themes/calm/a.json', 'theme-0'), newSha256: null, stage: null };
const TARGETS = { json: JSON_TARGET, markdown: UNTOUCHED, themes: [DELETED] };
const JOURNAL = {
  velmora: '1.0',
  type: 'save-journal',
  transaction: ID,
  root: '/talks/one',
  rootVolume: '1',
  rootIno: '2',
  rootBorn: '0',
  pid: 7,
  ownerBorn: 1_700_000_000_000,
  endpoint: '/state/owner-0f8fad5b',
  ownerId: ID,
  targets: TARGETS,
};

test('a journal is read as it was written', () => {
  // The version and the type are checked and then dropped, so the result is compared with the
  // remaining fields.
  const { velmora: _, type: __, ...fields } = JOURNAL;
  expect(readJournal(JSON.stringify(JOURNAL))).toEqual(fields);
});

/**
 * The change is spread last and wins over the valid field of the same name.
 */
const json = (change: object) => ({ targets: { ...TARGETS, json: { ...JSON_TARGET, ...change } } });
const markdown = (change: object) => ({ targets: { ...TARGETS, markdown: { ...UNTOUCHED, ...change } } });
const themes = (...list: readonly unknown[]) => ({ targets: { ...TARGETS, themes: list } });
const HASHES = "hashes must be lowercase SHA-256 values, the old one or a theme's new one null";

// The texts may be fragments, since `toThrow` looks for them anywhere in the message. Numbers sit
// close to their limits: 0o1000 is 512, one more than the highest permission bits, 0o777.
test.each<[object, string]>([
  [{ velmora: '1.1' }, 'a newer VelMora wrote the journal'],
  [{ velmora: '2.0' }, 'a newer VelMora wrote the journal'],
  [{ type: 'other' }, 'unsupported journal format'],
  [{ extra: 1 }, 'journal must have exactly these keys'],
  [{ transaction: ID.toUpperCase() }, 'journal transaction must be a canonical lowercase UUID'],
  [{ root: 'talks' }, 'journal root must be an absolute path'],
  [{ rootIno: 2 }, 'journal root identity must be decimal strings'],
  [{ pid: 0 }, 'journal pid must be a positive integer'],
  [{ ownerBorn: 1.5 }, 'journal ownerBorn must be a positive integer'],
  [{ endpoint: 'owner' }, 'journal endpoint must be an absolute path or named pipe'],
  [{ ownerId: null }, 'journal ownerId must be a canonical lowercase UUID'],
  [{ targets: { json: JSON_TARGET } }, 'journal targets must have exactly these keys'],
  [themes(), 'journal themes must list theme targets'],
  [themes({ ...DELETED, path: 'themes/../../b/c.json' }), 'is not the path of a theme JSON file'],
  [themes(DELETED, DELETED), 'journal themes must name each theme JSON file once'],
  [markdown({ path: 'notes.md' }), 'markdown target path must name slides.md'],
  [json({ path: '../presentation.velc' }), 'json target path must name presentation.velc'],
  [json({ touched: 1 }), 'json touched must be boolean'],
  [json({ newSha256: null, stage: null }), `json ${HASHES}`],
  [json({ oldSha256: A.toUpperCase() }), `json ${HASHES}`],
  [json({ oldMode: null }), 'json old mode must be permission bits where the member stood before, else null'],
  [json({ oldMode: 0o1000 }), 'json old mode must be permission bits where the member stood before, else null'],
  [json({ stage: `save-${ID}/deeper/presentation.new` }), 'json recovery paths do not match the transaction'],
  [markdown({ newSha256: B }), 'markdown untouched record must have equal hashes and null paths'],
])('a journal with %j is refused', (change, message) => {
  // The spread is shallow: a change with `targets` replaces them as a whole, which is how a
  // journal with `json` alone comes about.
  expect(() => readJournal(JSON.stringify({ ...JOURNAL, ...change }))).toThrow(message);
});

test('recovery reads only files of its own transaction', () => {
  // The cast allows a single field; the workspace is the folder that the resolved paths start
  // from.
  const paths = { workspace: '/state/one' } as PresentationStorePaths;
  const resolved = (path: string) => resolveRecoveryPath(paths, { transaction: ID }, path);
  expect(resolved(`save-${ID}/slides.old`)).toBe(`/state/one/save-${ID}/slides.old`);
  // In turn: no transaction folder, a level too deep, a step upwards, a backslash as a second
  // separator, and an absolute path.
  for (const path of ['slides.old', `save-${ID}/a/b`, `save-${ID}/../b`, `save-${ID}/a\\b`, `/save-${ID}/a`]) {
    expect(() => resolved(path)).toThrow(PresentationStoreError);
  }
});
