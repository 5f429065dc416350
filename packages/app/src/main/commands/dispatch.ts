/**
 * The one road of commands. Whether an author chose an entry of a menu, pressed a key or used the palette: the host runs
 * what is its own, and everything else goes to the window that it is for, which is opened first when there is none.
 */
import { randomUUID } from 'node:crypto';
import type { ActivatedCommand } from '../../shared/contracts/window-commands.ts';
import type { AppWorkQueue } from '../start/work-queue.ts';
import type { EditorWindows, OpenWindowOptions } from '../windows/editor-windows.ts';
import type { GivenCommand, HostCommands } from './host-commands.ts';

export interface DispatchHost {
  readonly editors: Pick<EditorWindows, 'count' | 'open' | 'send'>;
  readonly queue: Pick<AppWorkQueue<OpenWindowOptions>, 'openInitialWindow'>;
  readonly commands: HostCommands;
  /** The words on the clipboard, as the window may read them. */
  readonly clipboardText: (window: number | null) => Promise<string>;
  readonly log: (tag: string, error: unknown) => void;
}

/** @param target another window than the one that the command came from */
export type Dispatch = (given: GivenCommand, window: number | null, target?: number | null) => void;

export function appCommandDispatcher(host: DispatchHost): Dispatch {
  /** Deliveries that wait behind a paste, which must read the clipboard first. */
  let chain: Promise<void> | undefined;

  const deliver = async (command: ActivatedCommand, window: number | null): Promise<void> => {
    const options: OpenWindowOptions = {
      command,
      ...(window === null ? { reveal: true } : { requestedId: window }),
    };
    if (host.editors.count === 0 && host.queue.openInitialWindow(options)) return;
    await host.editors.open(options);
  };

  return (given, window, target = null) => {
    const { command, activationId = randomUUID(), themeKey } = given;
    const own = host.commands[command];
    if (own) {
      own(given, window).catch((error: unknown) => host.log(command, error));
      return;
    }
    const record: ActivatedCommand = { command, activationId, ...(themeKey !== undefined && { themeKey }) };
    if (target !== null) {
      host.editors.send(target, record);
      return;
    }
    const isPaste = command === 'paste-and-match-style';
    if (!isPaste && !chain) {
      deliver(record, window).catch((error: unknown) => host.log('app-command', error));
      return;
    }
    const link = (chain ?? Promise.resolve())
      .then(async () => {
        const words = isPaste ? { plainText: await host.clipboardText(window) } : {};
        await deliver({ ...record, ...words }, window);
      })
      .catch((error: unknown) => host.log('app-command', error))
      .finally(() => {
        if (chain === link) chain = undefined;
      });
    chain = link;
  };
}
