/** The windows' answers to seals. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { CellsPlace, FlushResponse, flushContract } from '../../shared/contracts/flush.ts';
import type { WindowSeals } from '../windows/window-seals.ts';
import { requestRecord, requireFlag, requireIdText } from './argument-checkers.ts';

/**
 * An answer is passed on with the id of the page it came from, so the seals can match it by window
 * as well as by its `requestId`.
 */
export function flushHandlers(seals: WindowSeals): HandlersOf<typeof flushContract, Page> {
  return {
    runtimeFlushed: {
      validate: [flushResponse],
      handle: (page, response) => seals.respond(page.id, response),
    },
  };
}

function flushResponse(value: unknown): FlushResponse {
  const keys = ['requestId', 'committed', 'document', 'throughSequence'];
  const record = requestRecord(value, 'Presentation flush response', keys, ['arriving', 'openCell']);
  const { requestId, committed, arriving, document, throughSequence, openCell } = record;
  // Both numbers are checked before the result is built. 0 passes, while -1, 1.5, '3' and 2 ** 53
  // are refused, the last because it is no longer a safe integer.
  if (!isCount(document) || !isCount(throughSequence)) {
    throw new TypeError('Presentation flush document and sequence must be non-negative integers');
  }
  // `arriving` and `openCell` are left out when they were not sent, so false for `arriving` stays
  // different from no word about it.
  return {
    requestId: requireIdText(requestId, 'Request id'),
    committed: requireFlag(committed, 'Flush commitment'),
    ...(arriving !== undefined && { arriving: requireFlag(arriving, 'Flush arrivals') }),
    document,
    throughSequence,
    ...(openCell !== undefined && { openCell: cellsPlace(openCell) }),
  };
}

/**
 * An open cell is named by its slide and its object together; one without the other is refused.
 */
function cellsPlace(value: unknown): CellsPlace {
  const { slideId, objectId } = requestRecord(value, 'Open cell', ['slideId', 'objectId']);
  return { slideId: requireIdText(slideId, 'Slide id'), objectId: requireIdText(objectId, 'Object id') };
}

/**
 * `Number.isSafeInteger` is false for anything that is not a number, so the cast behind it holds.
 */
const isCount = (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0;
