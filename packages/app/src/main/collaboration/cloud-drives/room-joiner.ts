/** From a folder to the room of its presentation: the first cloud drive that shares the folder names the room. */
import { type JoinResult, joinRelayRoom, RelayRefusal, type RoomJoiner } from '../relay-room.ts';
import type { RoomProvider } from './room-provider.ts';

/** @param relay the relay's address */
export function cloudRoomJoiner(providers: readonly RoomProvider[], relay: string): RoomJoiner {
  return {
    covers: (folder) => coveringProvider(providers, folder),
    async join(folder, handlers, signal, place) {
      const provider = providers.find((each) => each.provider === place.provider);
      const file = place.file ?? (await provider?.locate(folder, signal)) ?? null;
      if (!provider || file === null || signal.aborted) return { kind: 'none' };
      try {
        const connection = await joinRelayRoom(provider, relay, file, handlers);
        if (!connection) return { kind: 'refused' };
        if (!signal.aborted) return { kind: 'joined', connection, provider: provider.provider, file };
        connection.close();
        return { kind: 'none' };
      } catch (error) {
        return failedJoin(error);
      }
    },
  };
}

/** The first service that shares the folder. One that fails doesn't. */
export async function coveringProvider(
  providers: readonly RoomProvider[],
  folder: string,
): Promise<RoomProvider['provider'] | null> {
  for (const each of providers) {
    if (await each.covers(folder).catch(() => false)) return each.provider;
  }
  return null;
}

function failedJoin(error: unknown): JoinResult {
  const refusal = error instanceof RelayRefusal ? error.refusal : null;
  if (refusal === 'protocol') return { kind: 'protocol' };
  return { kind: refusal === null ? 'failed' : 'refused' };
}
