/**
 * Whether a colleague has changed a file, whom no room tells of: Undo takes back nothing that he did.
 *
 * In a folder that several computers share, his window's saves are marked. The client of a cloud drive loses the mark, but
 * brings the file whole from elsewhere. A program on this computer writes into the file that stands there, or beside it.
 */
import type { PresentView } from '@velmora/storage/store/types';

export interface Arrival {
  /** A cloud drive brings files into the folder. */
  readonly isDelivered: boolean;
  /** A draft has just taken a file's place: some program had written it beside that. */
  readonly isDrafted: boolean;
}

export function isOfColleague(
  { isSaved = false, making }: Pick<PresentView, 'isSaved' | 'making'>,
  { isDelivered, isDrafted }: Arrival,
): boolean {
  if (isSaved || !isDelivered) return isSaved;
  return making === 'copied' || (making === 'new' && !isDrafted);
}
