/** What a command is told when it runs. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { Point } from '@velmora/core/objects/records/property-values';
import { deepActiveElement } from '../../kit/focus/elements.ts';
import { focusKind } from '../../kit/focus/focus-kind.ts';
import type { TableCell } from '../plans/table-tracks.ts';

export interface CommandRequest {
  readonly command: AppCommandId;
  /** Whether what the command was chosen for is still there. Commands ask again after each wait. */
  readonly holds: () => boolean;
  /** Where it was chosen: from the canvas and for its objects. */
  readonly surface?: 'objects' | undefined;
  /** A letter was pressed for it, perhaps by mistake. */
  readonly byLetter?: true | undefined;
  /** A place on the slide, such as the one to paste at. */
  readonly at?: Point | undefined;
  /** The cell of the selected table that was clicked. */
  readonly cell?: TableCell | undefined;
  /** The words to paste. */
  readonly plainText?: string | undefined;
  /** What else the command needs, such as the layout that slides change to. */
  readonly words?: Readonly<Record<string, unknown>> | undefined;
}

export type CommandHandler = (request: CommandRequest) => unknown;

/** The list that has the keyboard, such as `slides`. Null for a command that was chosen for objects of the canvas. */
export const listMeant = ({ surface }: CommandRequest): string | null =>
  surface === 'objects' ? null : focusKind(deepActiveElement()).scope;
