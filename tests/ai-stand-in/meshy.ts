/**
 * Meshy's tasks. Each is pending when it was posted, at work when it is looked at for the first time, and done after
 * that, unless the test answers otherwise.
 */
import type { Answer, JsonRecord, Maker } from './maker.ts';

const KEY = 'msy_StandIn0a1b2c3d4e5f';

/** What each kind of task costs. */
const TASKS: Readonly<Record<string, number>> = {
  '/openapi/v2/text-to-3d': 20,
  '/openapi/v1/text-to-image': 9,
  '/openapi/v1/image-to-3d': 30,
  '/openapi/v1/rigging': 5,
  '/openapi/v1/animations': 3,
};

const error = (status: number, message: string): Answer => ({ status, body: { message } });

const placeOf = (path: string) => {
  const kind = Object.keys(TASKS).find(
    (each) => path === each || path.startsWith(`${each}/`) || path.startsWith(`${each}?`),
  );
  return { kind, id: kind === undefined ? '' : path.slice(kind.length + 1) };
};

/** How often each task was looked at. */
const looks = new Map<string, number>();
let posted = 0;

export const meshy: Maker = {
  key: KEY,
  refusal({ method, path, headers }) {
    if (headers.authorization !== `Bearer ${KEY}`) return error(401, 'Invalid API key');
    if (path === '/openapi/v1/balance' || path.startsWith('/openapi/v1/animations/library')) return null;
    const { kind, id } = placeOf(path);
    if (kind === undefined) return error(404, 'Not found');
    if (method === 'POST' || id === '' || path.includes('?')) return null;
    if (!looks.has(id)) return error(404, 'Task not found');
    return method === 'DELETE' && looks.get(id)! > 0 ? error(400, 'The task has started') : null;
  },
  usual({ method, path }) {
    if (path === '/openapi/v1/balance') return { body: { balance: 1000 } };
    const { kind, id } = placeOf(path);
    if (kind === undefined || id === '' || path.includes('?')) {
      if (method !== 'POST' || kind === undefined) return null;
      const task = `task-${(posted += 1)}`;
      looks.set(task, 0);
      return { status: 202, body: { result: task } };
    }
    if (method === 'DELETE') return { body: {} };
    const count = looks.get(id)! + 1;
    looks.set(id, count);
    return { body: taskRecord(id, count > 1, TASKS[kind]!) };
  },
};

const taskRecord = (id: string, isDone: boolean, credits: number): JsonRecord => ({
  id,
  status: isDone ? 'SUCCEEDED' : 'IN_PROGRESS',
  progress: isDone ? 100 : 40,
  consumed_credits: isDone ? credits : 0,
  created_at: Date.now(),
  expires_at: Date.now() + 3 * 24 * 3_600_000,
  task_error: { message: '' },
});
