/**
 * Where other programs reach the application: a socket in its state folder. A record beside it says where, or why there is
 * none. Without an endpoint the author works on all the same.
 */
import { chmod } from 'node:fs/promises';
import { createServer, type Socket } from 'node:net';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import {
  agentEndpointAddress,
  prepareEndpointFolder,
  removeEndpointRecord,
  removeEndpointSocket,
  writeEndpointRecord,
} from '@velmora/storage/files/agent-endpoint';
import { type AnswerLine, serveEnvelopeConnection } from './connection.ts';

export interface AgentEndpoint {
  readonly socketPath: string;
  /** Settles when the endpoint listens, or has said why it can't. */
  readonly opened: Promise<void>;
  /** When a program was connected last, in milliseconds since 1970. */
  readonly lastUse: () => number;
  /** Ends all requests, and leaves nothing behind. */
  close(): Promise<void>;
}

export interface EndpointOptions {
  readonly stateFolder: string;
  readonly answerLine: AnswerLine;
  readonly failed?: () => void;
}

export function openAgentEndpoint({ stateFolder, answerLine, failed }: EndpointOptions): AgentEndpoint {
  const socketPath = agentEndpointAddress(stateFolder);
  const open = new Set<Socket>();
  let lastUse = performance.now();
  const server = createServer((socket) => {
    serveEnvelopeConnection(answerLine, open, socket);
    socket.on('close', () => (lastUse = performance.now()));
  });
  const listen = async () => {
    await removeEndpointRecord(stateFolder);
    await prepareEndpointFolder(socketPath);
    await new Promise<void>((settle, fail) => {
      server.once('error', fail);
      server.listen(socketPath, () => {
        server.off('error', fail);
        server.on('error', (error) => log(`endpoint error: ${error.message}`));
        settle();
      });
    });
    if (process.platform !== 'win32') await chmod(socketPath, 0o600);
    await writeEndpointRecord(stateFolder, { endpoint: socketPath });
  };
  const opened = listen().catch(async (error: unknown) => {
    const reason = errorMessage(error);
    log(`endpoint could not open: ${reason}`);
    server.close();
    failed?.();
    await writeEndpointRecord(stateFolder, { failed: reason }).catch((failure: unknown) => {
      log(`could not record why: ${errorMessage(failure)}`);
    });
  });
  return {
    socketPath,
    opened,
    lastUse: () => (open.size > 0 ? performance.now() : lastUse),
    close: async () => {
      await opened;
      await removeEndpointRecord(stateFolder).catch(() => undefined);
      for (const socket of open) socket.destroy();
      server.close();
      await removeEndpointSocket(socketPath).catch(() => undefined);
    },
  };
}

function log(line: string): void {
  process.stderr.write(`[agent] ${line}\n`);
}
