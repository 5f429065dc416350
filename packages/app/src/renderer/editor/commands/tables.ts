/**
 * Rows and columns beside a cell: the one that was clicked, or the one with the caret, which goes on in what it got. A
 * table that is selected as a whole gets new ones at its ends.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { showNotice } from '../../session/notices.ts';
import { type TableAxis, type TableCell, trackOperation, type TrackSide } from '../plans/table-tracks.ts';
import { cellInMind } from '../state/cell-in-mind.ts';
import { selectionNow } from '../state/selection.ts';
import { requestTextEdit, textEditRequests } from '../state/text-edit-requests.ts';
import { trackIds } from '../state/table-tracks.ts';
import type { CommandHandler } from './command-request.ts';
import { editSelection } from './objects.ts';

/** @param side where the new one comes; without it the row or column goes */
export const changeTracks =
  (axis: TableAxis, side?: TrackSide): CommandHandler =>
  (request) => {
    const { activeSlideId: slideId, objectIds: [objectId] = [] } = selectionNow() ?? {};
    if (!slideId || objectId === undefined) return undefined;
    const place = { slideId, objectId };
    const written = request.cell ? undefined : editorSessions.session?.tableCell?.();
    const cell = request.cell ?? written;
    const tracks = trackIds(place, axis);
    const meant = tracks[cell ? cell[axis] : side === 'before' ? 0 : tracks.length - 1];
    const change = () =>
      editSelection(() => {
        // Others may have put rows before it, or taken it out.
        const index = trackIds(place, axis).indexOf(meant ?? '');
        if (index >= 0) return trackOperation(place, axis, index, side);
        showNotice(text.notices.tableTrackUnavailable);
        return null;
      }, request);
    if (written && !side) return change(); // the editor stays open
    const known = new Set(tracks);
    /** Where its author goes on: in what came, or in what follows what went. */
    const next = (): TableCell => {
      const now = trackIds(place, axis);
      const added = now.findIndex((id) => !known.has(id));
      const from = cell ?? { row: 0, column: 0 };
      return { ...from, [axis]: added < 0 ? Math.max(0, Math.min(from[axis], now.length - 1)) : added };
    };
    return textEditRequests.afterwards(() =>
      textEditRequests.prepare(async (preparation) => {
        await change();
        const { canceled, input } = preparation;
        const there = next();
        if (side) cellInMind.keepNew(place, there);
        else cellInMind.keepInstead(place, there);
        if (canceled || (!written && input.text === '')) return;
        requestTextEdit(place, { focus: { kind: 'cell', ...there }, input });
      }),
    );
  };
