import { cp, readdir, readFile, rename } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbRecord, withGlbRecord } from '@velmora/core/media/models/glb-record';
import { glbRig } from '@velmora/core/media/models/model-rig';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages, Page } from '@velmora/shell/desktop-shell';
import { afterAll, expect, onTestFinished } from 'vitest';
import { type Answer, RESET } from '../../../../../../tests/ai-stand-in/maker.ts';
import { startAiStandIn } from '../../../../../../tests/ai-stand-in/server.ts';
import { test } from '../../../../../../tests/scratch-folder.ts';
import type { LibraryAction, ModelSheetStep } from '../../../shared/contracts/model-sheet.ts';
import { packed } from '../../../shared/model-pictures.ts';
import { agentMeshyMethods } from '../../automation/handlers/meshy-models.ts';
import { pageSignal } from '../../requests/page-events.ts';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { cleanUpModel } from '../../workers/model-worker/clean-up/clean-up-model.ts';
import type { ModelMender } from './keep-model.ts';
import { isInThisNetwork } from './result-files.ts';
import { ModelSheetRuns } from './sheet-runs.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

const TO_PICTURE = '/openapi/v1/text-to-image';
const TO_MODEL = '/openapi/v1/image-to-3d';
const posts = (path: string) => standIn.asked.filter((asked) => asked.method === 'POST' && asked.path === path);
const PICTURE: ModelSheetStep = { step: 'picture', prompt: 'A lime tree!', character: false };
/**
 * The picture's id follows from the name and is part of what is posted. Two calls with one name
 * are thus the same request, which can take up a task that was left.
 */
const model = (name: string): ModelSheetStep => ({ step: 'model', name, character: false, imageId: `of-${name}` });

const mender: ModelMender = {
  // The clean-up runs right here. Its second argument answers what it asks for by name: null for
  // 'repack', an empty list for the rest.
  cleanUp: (made) => cleanUpModel(made, async (name) => packed(name === 'repack' ? null : [])),
  marked: async (glb, record) => withGlbRecord(glb, record),
};

async function openedTalk(
  home: string,
  { host = standIn.hosts.meshy, ...given }: Partial<ModelMender & { host: string }> = {},
) {
  const talk = join(home, 'talk');
  await cp(GALLERY, talk, { recursive: true });
  // The runtime changes when a test closes and reopens its talk. The runs, `run` and `stop` look
  // it up here at each call, so one runs object goes on with the new one.
  const shown: { runtime?: PresentationRuntime } = {};
  const open = async () => (shown.runtime = await openQuietly(talk));
  // Forgetting the runtime leaves the runs without an open session, and lets this be called again
  // after a test that has closed the talk itself.
  const close = async () => {
    await shown.runtime?.close({ discard: false });
    delete shown.runtime;
  };
  onTestFinished(close);
  const runs = new ModelSheetRuns({
    runtimes: { sessions: () => (shown.runtime ? [shown.runtime] : []) },
    models: { requireMeshyKey: async () => standIn.keys.meshy },
    host,
    hiddenPages: {} as HiddenPages,
    mender: { ...mender, ...given },
    documents: () => join(home, 'Documents'),
  });
  await open();
  /** A page that the test can take away. */
  const window = () => {
    const listeners: (() => void)[] = [];
    const page = {
      isDestroyed: false,
      on: (_: string, listener: () => void) => (listeners.push(listener), () => undefined),
    };
    return { page: page as unknown as Page, leaves: () => listeners.forEach((listener) => listener()) };
  };
  const run = (step: ModelSheetStep, { page } = window()) => runs.run(pageSignal(page), shown.runtime!, step, {});
  // `asked` collects the credits that the question names. When it stays empty, nobody was asked,
  // so only calls that expect a question pass an answer.
  const stop = (answer?: boolean) => {
    const asked: number[] = [];
    const outcome = runs.stop(shown.runtime!, async (credits) => {
      asked.push(credits);
      return answer!;
    });
    return outcome.then((each) => ({ outcome: each, asked }));
  };
  return { talk, runs, run, stop, open, close, window, shown };
}

test('a description becomes a picture, a model, a rigged one, and one with more Actions', async ({ folder }) => {
  const { talk, runs, run } = await openedTalk(folder);
  const preview = await run(PICTURE);
  if (!('imageId' in preview)) throw new Error('No picture');
  expect(preview.image.mimeType).toBe('image/jpeg');
  // The author's '!' gives way to a full stop before more words follow, while the preview below
  // keeps the prompt as typed.
  expect(posts(TO_PICTURE).at(-1)!.body.prompt).toMatch(/^A lime tree\. \S/);
  // The picture counts as unsaved work until a model has been built from it.
  expect(runs.hasUnsavedWork).toBe(true);
  expect(await run({ step: 'begun' })).toMatchObject({ preview: { imageId: preview.imageId, prompt: 'A lime tree!' } });

  const { imageId } = preview;
  const built = await run({ step: 'model', name: 'Lime tree', character: true, imageId });
  expect(built).toMatchObject({ file: 'media/Lime tree.glb' });
  expect(runs.hasUnsavedWork).toBe(false);
  expect(posts(TO_MODEL).at(-1)!.body).toMatchObject({ input_task_id: imageId, pose_mode: 't-pose' });
  const record = async (file: string) => glbRecord(readGlb(await readFile(join(talk, file))));
  // The task's id is read from the file itself, and rigging has to post the same one.
  const { model: task } = await record('media/Lime tree.glb');

  await expect(run({ step: 'animate', file: 'media/Lime tree.glb', actions: [64] })).rejects.toThrow('hasn’t rigged');
  await run({ step: 'rig', file: 'media/Lime tree.glb' });
  expect(posts('/openapi/v1/rigging').at(-1)!.body).toEqual({ input_task_id: task, height_meters: 1.7 });
  const rigged = 'media/Lime tree-rigged.glb';
  expect(await record(rigged)).toMatchObject({ model: task, rig: expect.stringMatching(/^task-/) });

  // The name of the rigged file is taken, so the new one gets '-2', and the rigged one keeps its
  // three Actions.
  const animated = 'media/Lime tree-rigged-2.glb';
  expect(await run({ step: 'animate', file: rigged, actions: [210] })).toMatchObject({ file: animated });
  const actions = async (file: string) => Object.keys(glbRig(readGlb(await readFile(join(talk, file)))).actions);
  expect(await actions(rigged)).toEqual(['Armature|clip', 'Walk', 'Run']);
  expect(await actions(animated)).toEqual(['Armature|clip', 'Walk', 'Run', 'Robot Dance']);
});

test('programs have the same steps, with a name, a height and Actions that repeat', async ({ folder }) => {
  const { talk, runs, shown } = await openedTalk(folder);
  const methods = agentMeshyMethods({ modelRuns: runs });
  let paid = 0;
  const follower = { stepped: () => undefined, paying: () => void (paid += 1) };
  const context = { runtime: shown.runtime!, window: 1, signal: undefined, follower };
  const ada = { name: 'Ada', type: 'character', file: 'media/window.jpg' } as const;
  // The picture is missing, which has to come out before anything is paid for.
  await expect(methods['models.generate']({ ...ada, file: 'media/none.jpg' }, context)).rejects.toThrow();
  expect(paid).toBe(0);
  expect(
    await methods['models.generate']({ name: 'Ada', type: 'character', imageId: 'task-of-ada' }, context),
  ).toMatchObject({
    file: 'media/Ada.glb',
    credits: 30,
  });
  const rig = { file: 'media/Ada.glb', heightMeters: 1.2, name: 'Ada moves' };
  expect(await methods['models.rig'](rig, context)).toMatchObject({ file: 'media/Ada moves.glb', credits: 5 });
  expect(posts('/openapi/v1/rigging').at(-1)!.body).toMatchObject({ height_meters: 1.2 });
  const { actions } = (await methods['models.libraryActions.list']({}, context)) as { actions: LibraryAction[] };
  const { id } = actions.find(({ name }) => name === 'Robot Dance')!;
  const dance = { file: 'media/Ada moves.glb', actions: [{ id, loop: 'repeat' as const }], name: 'Ada dances' };
  expect(await methods['models.animate'](dance, context)).toMatchObject({ file: 'media/Ada dances.glb' });
  // One payment each for the model, the rig and the animation. The failed call and the list of
  // Actions add none.
  expect(paid).toBe(3);
  const rigOf = async (name: string) => glbRig(readGlb(await readFile(join(talk, 'media', name))));
  expect((await rigOf('Ada dances.glb')).actions['Robot Dance']!.loop).toBe(true);
}, 60_000);

test('what waits is refunded without a question, what has begun is stopped or goes on', async ({ folder }) => {
  const { run, stop, talk } = await openedTalk(folder);
  // The slash at the end makes this an answer to a look at a task, not to the post that creates
  // it.
  const state = (status: string): Answer => ({ to: `${TO_MODEL}/`, body: { status, progress: 20 } });
  const looks = () => standIn.asked.filter(({ path }) => path.startsWith(`${TO_MODEL}/`)).length;
  const asked = (count: number) => expect.poll(looks).toBeGreaterThan(count);

  let before = looks();
  // Two answers, as the client looks once before the stop and again when the stop wakes it from
  // its pause. Because the second look still says PENDING, it deletes the task, which is refunded
  // without a question.
  standIn.answer('meshy', state('PENDING'), state('PENDING'));
  const pending = run(model('Pending'));
  await asked(before);
  expect(await stop()).toEqual({ outcome: 'stopped', asked: [] });
  expect(await pending).toEqual({ step: 'model', canceled: true, credits: 0 });

  before = looks();
  standIn.answer('meshy', state('IN_PROGRESS'), state('IN_PROGRESS'));
  const begun = run(model('Begun'));
  await asked(before);
  // The task has begun, so its 30 credits are at stake and the question is asked. After a no, the
  // run follows the task to its end.
  expect(await stop(false)).toEqual({ outcome: 'continued', asked: [30] });
  expect(await begun).toMatchObject({ file: 'media/Begun.glb' });
  expect(await stop()).toEqual({ outcome: 'done', asked: [] });

  before = looks();
  standIn.answer('meshy', state('IN_PROGRESS'), state('IN_PROGRESS'));
  const given = run(model('Given up'));
  await asked(before);
  expect(await stop(true)).toEqual({ outcome: 'stopped', asked: [30] });
  expect(await given).toEqual({ step: 'model', canceled: true, credits: 30 });
  expect((await readdir(join(talk, 'media'))).filter((name) => /Pending|Given/.test(name))).toEqual([]);
});

test('a task is posted once, whatever happens to the answer', async ({ folder }) => {
  const { run } = await openedTalk(folder);
  const before = posts(TO_MODEL).length;
  /** Meshy takes the task, and the connection breaks before it says so. */
  const headers = { authorization: `Bearer ${standIn.keys.meshy}`, 'content-type': 'application/json' };
  // Stands for the task whose answer gets lost. It is posted just before the run's own request and
  // still counts as made since, because CLOCK_ROOM lets a task be up to two seconds older.
  await fetch(`${standIn.hosts.meshy}${TO_MODEL}`, { method: 'POST', headers, body: '{}' });
  standIn.answer('meshy', { to: TO_MODEL, body: [RESET] });
  expect(await run(model('Found'))).toMatchObject({ file: 'media/Found.glb' });
  // One post by hand and one that broke: the run took up the listed task and posted nothing more.
  expect(posts(TO_MODEL)).toHaveLength(before + 2);

  // What came is no model: the next try fetches it again.
  standIn.answer('results', { to: '/tree.glb', body: '<html>' });
  // The failure leaves the task open, so the second call takes it up and only downloads again.
  // Both calls together make one post.
  await expect(run(model('Broken'))).rejects.toThrow(text.ai.meshy.downloadFailed);
  expect(await run(model('Broken'))).toMatchObject({ file: 'media/Broken.glb' });
  expect(posts(TO_MODEL)).toHaveLength(before + 3);

  // It never took this one.
  standIn.answer('meshy', { to: TO_MODEL, body: [RESET] });
  // The list shows no task that is both new and unknown here, neither at once nor after a pause of
  // three seconds, so the request counts as never received.
  await expect(run(model('Never'))).rejects.toThrow(text.ai.meshy.unreachable);

  const rig: ModelSheetStep = { step: 'rig', file: 'media/Found.glb' };
  // Rigging isn't among the kinds that are looked up in Meshy's lists. Whether the task was taken
  // stays open, hence the other sentence.
  standIn.answer('meshy', { to: '/openapi/v1/rigging', body: [RESET] });
  await expect(run(rig)).rejects.toThrow(text.ai.meshy.notAnswering);
});

// After each of these answers the client neither searches for a lost task nor posts again, even
// after 503, unlike other server failures. In the sentences, the full stop that ends Meshy's
// message is dropped, and a word that looks like a key becomes '…'.
test.for([
  [{ status: 401, body: { message: 'Bad key' } }, text.ai.meshy.keyRejected],
  [{ status: 402, body: { message: 'Need 9.' } }, text.ai.meshy.tooFewCredits('Need 9')],
  [{ status: 422, body: { message: 'No msy_StandIn0a1b2c3d4e5f' } }, text.ai.meshy.failed(422, 'No …')],
  [{ status: 429, body: {} }, text.ai.meshy.tasksRunning],
  [{ status: 503, body: {} }, text.ai.meshy.notAnswering],
] as const)('a refused task says why: %j', async ([answer, sentence], { folder }) => {
  const { run, runs } = await openedTalk(folder);
  const before = posts(TO_PICTURE).length;
  standIn.answer('meshy', { to: TO_PICTURE, ...answer });
  await expect(run(PICTURE)).rejects.toThrow(sentence);
  expect(posts(TO_PICTURE)).toHaveLength(before + 1);
  expect(runs.hasUnsavedWork).toBe(false);
});

test('a service that can’t be reached has cost nothing', async ({ folder }) => {
  const gone = await startAiStandIn();
  // Its address is left over with nothing listening there. A refused connection can't have
  // delivered the request, so no lost task is looked for.
  await gone.stop();
  const { run, runs } = await openedTalk(folder, { host: gone.hosts.meshy });
  await expect(run(PICTURE)).rejects.toThrow('Trying again costs no credits.');
  expect(runs.hasUnsavedWork).toBe(false);
});

test('a task that fails says why, and can be paid for anew', async ({ folder }) => {
  const { run, runs } = await openedTalk(folder);
  const ended = (status: string, error: object): Answer => ({
    to: `${TO_PICTURE}/`,
    body: { status, task_error: { message: 'Odd.', ...error } },
  });
  // The type outranks the code: beside 'server_error', 'moderation_blocked' still reads as a
  // failure worth another try, and only alone as a refusal. Each round posts the same request,
  // which starts a new task because the failed one is forgotten.
  for (const [answer, sentence] of [
    [ended('FAILED', { type: 'server_error' }), 'Meshy couldn’t finish: Odd. Try again.'],
    [ended('FAILED', { type: 'server_error', code: 'moderation_blocked' }), 'Meshy couldn’t finish: Odd. Try again.'],
    [ended('FAILED', { code: 'moderation_blocked' }), 'Meshy refused the request: Odd.'],
    [ended('EXPIRED', {}), 'Meshy’s work expired: Odd. Try again.'],
  ] as const) {
    standIn.answer('meshy', answer);
    await expect(run(PICTURE)).rejects.toThrow(sentence);
    expect(runs.hasUnsavedWork).toBe(false);
  }
});

test('a model outlives its window, and whoever asks again gets the same one', async ({ folder }) => {
  const { talk, run, runs, open, close, window, shown } = await openedTalk(folder);
  const before = posts(TO_MODEL).length;
  const first = window();
  const made = run(model('Late'), first);
  await expect.poll(() => posts(TO_MODEL).length).toBe(before + 1);
  first.leaves();
  await close();
  await open();
  const told: string[] = [];
  shown.runtime!.notices.tell = (sentence) => void told.push(sentence);
  expect(await run({ step: 'begun' })).toEqual({ step: 'begun', running: model('Late') });
  // The second call joins the run that outlived its window: both get the same result from one
  // post.
  expect(await run(model('Late'))).toEqual(await made);
  expect(posts(TO_MODEL)).toHaveLength(before + 1);

  // Its folder is another one by now: the model goes among the documents.
  const gone = run(model('Lost')).catch((error: Error) => error.message);
  await expect.poll(() => posts(TO_MODEL).length).toBe(before + 2);
  await close();
  // The talk is closed and its old path leads nowhere. The paid model is kept all the same, and
  // the run fails with a sentence that names the file.
  await rename(talk, join(folder, 'moved'));
  await runs.finished();
  expect(await gone).toBe(text.modelSheet.kept('Lost.glb'));
  expect(await readdir(join(folder, 'Documents'))).toEqual(['Lost.glb']);
});

test('a model that can’t be mended is saved as it came', async ({ folder }) => {
  const { talk, run } = await openedTalk(folder, { cleanUp: () => Promise.reject(new AuthorError('It’s too much.')) });
  const saved = await run(model('Raw'));
  expect(saved).toMatchObject({
    file: 'media/Raw.glb',
    changes: [expect.stringMatching(/as Meshy made it.*: It’s too much\.$/)],
  });
  // Only the clean-up fails. The record is still written into the raw model, so its task can be
  // found later.
  expect(glbRecord(readGlb(await readFile(join(talk, 'media/Raw.glb'))))).toHaveProperty('model');
});

test('results are never fetched from this network', () => {
  const addresses = [
    '127.0.0.1',
    '10.1.2.3',
    '169.254.169.254',
    '::1',
    '::ffff:192.168.1.1',
    'fd00::1',
    '8.8.8.8',
    '2606:4700::1',
  ];
  expect(addresses.map(isInThisNetwork)).toEqual([true, true, true, true, true, true, false, false]);
});
