/**
 * Meshy's tasks. Each is pending when it was posted, at work when it is looked at for the first time, and done after
 * that, unless the test answers otherwise. What they make lies on another host, see `meshy-results.ts`.
 */
import { type Answer, type Asked, type JsonRecord, type Maker, unknownKey } from './maker.ts';

const KEY = 'msy_StandIn0a1b2c3d4e5f';

interface Kind {
  readonly credits: number;
  readonly fields: readonly string[];
  /** What a task has when it is done. @param file gives the address of a result */
  readonly made: (file: (name: string) => string) => JsonRecord;
}

const KINDS: Readonly<Record<string, Kind>> = {
  '/openapi/v1/text-to-image': {
    credits: 9,
    fields: ['ai_model', 'prompt', 'pose_mode'],
    made: (file) => ({ image_urls: [file('front.jpg')] }),
  },
  '/openapi/v1/image-to-3d': {
    credits: 30,
    fields: [
      'image_url',
      'input_task_id',
      'ai_model',
      'topology',
      'should_remesh',
      'target_polycount',
      'should_texture',
      'enable_pbr',
      'pose_mode',
    ],
    made: (file) => ({ model_urls: { glb: file('tree.glb') } }),
  },
  '/openapi/v1/rigging': {
    credits: 5,
    fields: ['input_task_id', 'model_url', 'height_meters'],
    made: (file) => ({
      result: {
        rigged_character_glb_url: file('rigged.glb'),
        basic_animations: { walking_glb_url: file('walking.glb'), running_glb_url: file('running.glb') },
      },
    }),
  },
  '/openapi/v1/animations': {
    credits: 3,
    fields: ['rig_task_id', 'action_ids'],
    made: (file) => ({ result: { animation_glb_url: file('animated.glb') } }),
  },
};

const LIBRARY = [
  { action_id: 0, name: 'Idle', category: 'Daily Actions' },
  { action_id: 28, name: 'Big Wave Hello', category: 'Daily Actions' },
  { action_id: 64, name: 'Bow', category: 'Daily Actions' },
  { action_id: 92, name: 'Jump', category: 'Body Movements' },
  { action_id: 121, name: 'Cheer', category: 'Daily Actions' },
  { action_id: 210, name: 'Robot Dance', category: 'Dancing' },
];

interface Task {
  readonly kind: string;
  readonly created: number;
  looks: number;
}

const tasks = new Map<string, Task>();
let posted = 0;

const error = (status: number, message: string): Answer => ({ status, body: { message } });

function placeOf(path: string): { readonly kind: string | undefined; readonly id: string } {
  const [place = ''] = path.split('?');
  const kind = Object.keys(KINDS).find((each) => place === each || place.startsWith(`${each}/`));
  return { kind, id: kind === undefined ? '' : place.slice(kind.length + 1) };
}

export const meshy: Maker = {
  key: KEY,
  refusal({ method, path, headers, body }) {
    if (headers.authorization !== `Bearer ${KEY}`) return error(401, `Invalid API key ${headers.authorization}`);
    if (path === '/openapi/v1/balance' || path === '/openapi/v1/animations/library') return null;
    const { kind, id } = placeOf(path);
    if (kind === undefined) return error(404, 'Not found');
    if (method === 'POST') {
      const unknown = unknownKey(body, KINDS[kind]!.fields);
      return unknown === undefined ? null : error(400, `Unknown field ${unknown}`);
    }
    if (id === '') return null;
    const task = tasks.get(id);
    if (!task) return error(404, 'Task not found');
    return method === 'DELETE' && task.looks > 0 ? error(400, 'The task has started') : null;
  },
  usual(asked) {
    const { method, path } = asked;
    if (path === '/openapi/v1/balance') return { body: { balance: 212 } };
    if (path === '/openapi/v1/animations/library') return { body: JSON.stringify(LIBRARY) };
    const { kind, id } = placeOf(path);
    if (kind === undefined) return null;
    if (method === 'POST') {
      const made = `task-${(posted += 1)}`;
      tasks.set(made, { kind, created: Date.now(), looks: 0 });
      return { status: 202, body: { result: made } };
    }
    if (id === '') return { body: JSON.stringify(listed(asked, kind)) };
    const task = tasks.get(id)!;
    if (method === 'DELETE') {
      tasks.delete(id);
      return { body: {} };
    }
    task.looks += 1;
    return { body: taskRecord(asked, id, task) };
  },
};

const listed = (asked: Asked, kind: string): readonly JsonRecord[] =>
  Array.from(tasks)
    .filter(([, task]) => task.kind === kind)
    .toReversed()
    .map(([id, task]) => taskRecord(asked, id, task));

function taskRecord({ headers }: Asked, id: string, { kind, created, looks }: Task): JsonRecord {
  const isDone = looks > 1;
  const { port } = new URL(`http://${headers.host}`);
  const { credits, made } = KINDS[kind]!;
  return {
    id,
    status: isDone ? 'SUCCEEDED' : looks > 0 ? 'IN_PROGRESS' : 'PENDING',
    progress: isDone ? 100 : looks * 40,
    consumed_credits: isDone ? credits : 0,
    created_at: created,
    expires_at: created + 3 * 24 * 3_600_000,
    task_error: { message: '' },
    ...(isDone && made((name) => `http://localhost:${port}/results/${name}`)),
  };
}
