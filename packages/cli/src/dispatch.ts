/** Runs one command and gives its exit status: 0, 2 for a command line that makes no sense, 1 for all other failures. */
import type { AgentIssue } from '@velmora/core/issues/agent-issue';
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { parseCommandLine } from './command-line.ts';
import { COMMANDS } from './command-table.ts';
import type { CommandContext, CommandIo, Failure } from './context.ts';
import { commandHelp, generalHelp, usageLine } from './help.ts';
import { issueLine } from './issue-lines.ts';
import { CLI_VERSION } from './version.ts';

/**
 * Parses the words, runs the matching command and turns whatever happens into printed lines and an
 * exit status. Problems of the command line, failures that a command reports and errors that it
 * throws all go through one reporter, so they look alike. With the json flag, results and failures
 * both go to standard output as a single line; without it, failures go to the error output.
 */
export async function dispatchToolCommand(words: readonly string[], io: CommandIo): Promise<number> {
  const parsed = parseCommandLine(words);
  switch (parsed.kind) {
    case 'problem':
      // For an unknown command there is no name to pass on, so no usage line follows the message.
      return reporter(io, parsed.flags.json, parsed.command)({ code: 'usage', message: parsed.message });
    case 'version':
      io.out(parsed.flags.json ? JSON.stringify({ version: CLI_VERSION }) : CLI_VERSION);
      return 0;
    case 'help': {
      const help =
        parsed.command === undefined ? generalHelp() : commandHelp(parsed.command, io.startApp !== undefined);
      for (const line of help) io.out(line);
      return 0;
    }
    case 'command': {
      const { command, operands, flags } = parsed;
      const fail = reporter(io, flags.json, command);
      const tell: CommandContext['tell'] = (result, lines) => {
        for (const line of flags.json ? [JSON.stringify(result)] : lines) io.out(line);
      };
      try {
        // The parser has already found this name in the table. The await keeps a rejected promise
        // inside this try; returning the promise itself would let it escape.
        return await COMMANDS.get(command)!.act({ operands, flags, io, fail, tell });
      } catch (error) {
        // An error that carries a message for authors is told as "refused", anything else as
        // "internal"; the exit status is 1 for both.
        const isExpected = isAuthorError(error) || authorMessageOf(error) !== undefined;
        return fail({ code: isExpected ? 'refused' : 'internal', message: errorMessage(error) });
      }
    }
  }
}

function reporter(io: CommandIo, json = false, command?: string): CommandContext['fail'] {
  return (failure, lines = [failure.message, ...detailLines(failure)]) => {
    const isUsage = failure.code === 'usage';
    if (json) {
      io.out(JSON.stringify({ error: failure }));
    } else {
      // The usage line is added even when the caller gave its own lines.
      for (const line of [...lines, ...(isUsage && command !== undefined ? [usageLine(command)] : [])]) io.err(line);
    }
    return isUsage ? 2 : 1;
  };
}

/** What helps to go on stands below the message: sentences and issues as they are, anything else by its name. */
function detailLines({ code: _code, message: _message, ...details }: Failure): string[] {
  // A field such as retry: true becomes "retry: true", indented by two spaces. The two special
  // names get their own form only when they hold arrays.
  return Object.entries(details).flatMap(([name, value]) => {
    if (name === 'details' && Array.isArray(value)) return value.map((each) => `  ${each}`);
    if (name === 'issues' && Array.isArray(value)) return value.map((each: AgentIssue) => `  ${issueLine(each)}`);
    return `  ${name}: ${JSON.stringify(value)}`;
  });
}
