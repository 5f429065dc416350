/** What show pages may say. They show what others made, so every word is read anew. */
import {
  requireFinite,
  requireFlag,
  requireSlideObjectId,
  requireString,
  requireWholeNumber,
  requireWord,
} from '../requests/argument-checkers.ts';
import { asRecord } from '@velmora/core/base/data/plain-data';
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { VideoChange } from '../../shared/contracts/show-page.ts';
import type { ShowSignal } from '../../shared/show/show-keys.ts';
import { SHOW_KEYS } from '../../shared/show/show-keys.ts';
import type { ShowCommand } from '../../shared/show/show-state.ts';

/**
 * Turns what show pages send into typed signals, commands and video changes. Each reader takes an
 * unknown value, reads it as a record, checks the fields it knows and builds a new object from
 * them, so extra fields go no further. The signal names come from the key tables, so one added
 * there is accepted here too.
 */
const SIGNALS = [
  ...new Set(Object.values(SHOW_KEYS).flatMap((keys) => Array.from(keys.values(), ({ signal }) => signal))),
];

export function showSignal(said: unknown): ShowSignal {
  const { signal, value } = asRecord(said, 'Show signal');
  const name = requireWord(signal, SIGNALS, 'Show signal');
  return { signal: name, ...(value !== undefined && { value: requireString(value, 'Its value') }) };
}

/**
 * These carry nothing but their type and end in the default case of showCommand; a command with
 * data needs its own case.
 */
const PLAIN_COMMANDS = ['next', 'previous', 'go-to-open', 'go-to-close', 'reset-timer'] as const;
const COMMANDS = [...PLAIN_COMMANDS, 'go-to', 'go-to-step', 'notes-size', 'laser', 'link'] as const;

export function showCommand(said: unknown): ShowCommand {
  const command = asRecord(said, 'Show command');
  const type = requireWord(command['type'], COMMANDS, 'Show command');
  switch (type) {
    case 'go-to':
      return { type, slide: requireWholeNumber(command['slide'], 'Slide') };
    case 'go-to-step':
    case 'notes-size':
      // Anything but exactly -1 counts as 1: a missing delta, 0 and -3 all do.
      return { type, delta: command['delta'] === -1 ? -1 : 1 };
    case 'link':
      return { type, target: requireString(command['target'], 'Link') };
    case 'laser': {
      // A laser command without a place goes on as its bare type.
      if (command['at'] === undefined) return { type };
      const { x, y } = asRecord(command['at'], 'Place');
      return { type, at: { x: requireFinite(x, 'Place'), y: requireFinite(y, 'Place') } };
    }
    default:
      return { type };
  }
}

/**
 * A missing loudness stays missing; a given one is held between 0 and 1, so 1.4 becomes 1.
 */
export function videoChange(said: unknown): VideoChange {
  const { objectId, paused, time, loudness } = asRecord(said, 'Video');
  return {
    objectId: requireSlideObjectId(objectId, 'Video'),
    paused: requireFlag(paused, 'Whether it pauses'),
    time: requireFinite(time, 'Its time'),
    ...(loudness !== undefined && { loudness: clamp(requireFinite(loudness, 'How loud it is'), 0, 1) }),
  };
}
