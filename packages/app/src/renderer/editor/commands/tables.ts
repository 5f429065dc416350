/**
 * Rows and columns beside a cell: the one that was clicked, or the one with the caret, which goes on in what it got. A
 * table that is selected as a whole gets new ones at its ends.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { showNotice } from '../../session/notices.ts';
import { type TableAxis, trackOperation, type TrackSide } from '../plans/table-tracks.ts';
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
    if (!written || !side) return change();
    return textEditRequests.prepare(async ({ input }) => {
      await change();
      const known = new Set(tracks);
      const added = trackIds(place, axis).findIndex((id) => !known.has(id));
      const next = added < 0 ? written : { ...written, [axis]: added };
      requestTextEdit(place, { focus: { kind: 'cell', ...next }, input });
    });
  };
