/** Runs one command and gives its exit status: 0, 2 for a command line that makes no sense, 1 for all other failures. */
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { parseCommandLine } from './command-line.ts';
import { COMMANDS, type CommandName } from './command-table.ts';
import type { CommandContext, CommandIo, Failure } from './context.ts';
import { commandHelp, generalHelp, usageLine } from './help.ts';
import { CLI_VERSION } from './version.ts';

export async function dispatchToolCommand(words: readonly string[], io: CommandIo): Promise<number> {
  const parsed = parseCommandLine(words);
  switch (parsed.kind) {
    case 'problem':
      return reporter(io, parsed.flags.json, parsed.command)({ code: 'usage', message: parsed.message });
    case 'version':
      io.out(parsed.flags.json ? JSON.stringify({ version: CLI_VERSION }) : CLI_VERSION);
      return 0;
    case 'help':
      for (const line of parsed.command ? commandHelp(parsed.command) : generalHelp()) io.out(line);
      return 0;
    case 'command': {
      const { command, operands, flags } = parsed;
      const fail = reporter(io, flags.json, command);
      const tell: CommandContext['tell'] = (result, lines) => {
        for (const line of flags.json ? [JSON.stringify(result)] : lines) io.out(line);
      };
      try {
        return await COMMANDS[command].act({ operands, flags, io, fail, tell });
      } catch (error) {
        const isExpected = isAuthorError(error) || authorMessageOf(error) !== undefined;
        return fail({ code: isExpected ? 'refused' : 'internal', message: errorMessage(error) });
      }
    }
  }
}

function reporter(io: CommandIo, json: boolean, command?: CommandName): (failure: Failure) => number {
  return (failure) => {
    const { code, message, details = [] } = failure;
    if (json) {
      io.out(JSON.stringify({ error: failure }));
    } else {
      const usage = code === 'usage' && command ? [usageLine(command)] : [];
      for (const line of [message, ...details.map((each) => `  ${each}`), ...usage]) io.err(line);
    }
    return code === 'usage' ? 2 : 1;
  };
}
