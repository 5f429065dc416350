/*
 * Plays random rounds of edits, undo, redo and merges from outside against one slide, and so
 * checks the history as a whole rather than single steps. After each round the presentation is
 * written out and read in again, so a state that can't be saved ends the run at the round that led
 * to it. Once the rounds are over, everything is undone back to the starting state and then
 * redone, and each redo has to give the state that undo passed on its way.
 */
import { EMPTY_SELECTION } from '@velmora/core/edits/selection';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { array, assert, constantFrom, nat, property, record } from 'fast-check';
import { expect, test } from 'vitest';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { openPresentation } from '../edits/edits-fixture.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { SessionHistory } from './session-history.ts';

const frame = { x: 0, y: 0, width: 10, height: 10 };
const box = { id: 'box', type: 'shape', frame };

/**
 * Somebody edits, undoes and redoes while another program changes the same slide. Its change is a step like any other,
 * so undoing everything leads back to the beginning, through states that can all be saved.
 */
test('with a second writer, undo leads back to the beginning and redo to the end', () => {
  const turn = record({
    kind: constantFrom(
      'type',
      'erase',
      'move',
      'delete',
      'insert',
      'undo',
      'redo',
      'their-words',
      'their-box',
      'their-undo',
    ),
    value: nat(9),
  });
  assert(
    property(array(turn, { minLength: 3, maxLength: 14 }), (turns) => {
      const { handles, read, run } = openPresentation({ one: { objects: [box] } }, { one: { title: 'Words' } });
      const host = { doc: handles.doc, session: 'session', document: read, selection: () => EMPTY_SELECTION };
      const history = new SessionHistory(host);
      // Gives the written presentation as one string, by which states are compared. Only issues
      // with the severity `error` fail here; lesser ones pass.
      const said = () => {
        const pair = writePresentationPair(read());
        const { issues } = readCompositePresentation({ root: '/deck', ...pair });
        expect(issues.filter(({ severity }) => severity === 'error')).toEqual([]);
        return JSON.stringify(pair);
      };
      const first = read();
      const start = said();
      // Goes past `history.record`, so the origin alone tells the history that this is a step of
      // another program. For `their-undo` the file is the whole presentation as it was at the
      // start.
      const theirs = (file: typeof first) =>
        planExternalMerge(handles, read(), file, { overlaps: 'file-wins', origin: ORIGINS.outside }).commit();
      for (const { kind, value } of turns) {
        const slide = read().slides[0]!;
        const edited = (work: () => void) => {
          try {
            history.record({ name: kind }, work);
          } catch (error) {
            // Random rounds also ask for edits that are refused, out of range or without effect.
            // These leave the run going, while any other error ends it.
            const isRefused = error instanceof PresentationOperationRefusedError || error instanceof RangeError;
            if (!isRefused && !(error instanceof PresentationNoChangeError)) throw error;
          }
        };
        if (kind === 'type' || kind === 'erase') {
          const registry = elementRegistry(handles.doc, 'one');
          const words = registry.words(registry.text.get('title')!);
          // The place is 1 to 3: with a `value` of 5, typing inserts `a5` at 3, and erasing takes
          // two characters from there.
          const change = () =>
            kind === 'type' ? words.insert(1 + (value % 3), `a${value}`) : words.delete(1 + (value % 3), 2);
          edited(() => handles.doc.transact(change, ORIGINS.historyMirror));
        } else if (kind === 'move' && 'box' in slide.objects) {
          const transforms = [{ objectId: 'box', frame: { ...frame, x: value + 1 } }];
          edited(() => run({ type: 'transformObjects', slideId: 'one', transforms }));
        } else if (kind === 'delete' && 'box' in slide.objects) {
          edited(() => run({ type: 'deleteObjects', slideId: 'one', objectIds: ['box'] }));
        } else if (kind === 'insert') {
          edited(() => run({ type: 'insertObject', slideId: 'one', object: { type: 'shape', frame } }));
        } else if (kind === 'undo' || kind === 'redo') history.turn(kind);
        else if (kind === 'their-words') {
          theirs({ ...read(), slides: [{ ...slide, text: { title: `${slide.text.title} t${value}` } }] });
        } else if (kind === 'their-box') {
          // Takes the box away if it is there, and otherwise puts it back with the frame it had at
          // the start, wherever it was moved since.
          const { box: own, ...others } = slide.objects;
          theirs({
            ...read(),
            slides: [{ ...slide, objects: own ? others : { ...others, box: first.slides[0]!.objects.box! } }],
          });
        } else if (kind === 'their-undo') theirs(first);
        said();
      }
      const states = [said()];
      while (history.state.canUndo) {
        history.turn('undo');
        states.push(said());
      }
      expect(states.at(-1)).toBe(start);
      // `states` runs from the end to the beginning. With C, B, A in it, the reversed list without
      // its first entry is B, C: what the first and the second redo must lead to.
      for (const expected of states.toReversed().slice(1)) {
        history.turn('redo');
        expect(said()).toBe(expected);
      }
    }),
    {
      numRuns: Number(process.env.UNDO_RUNS ?? 60),
      seed: Number(process.env.UNDO_SEED ?? 1),
    },
  );
}, 120_000);
