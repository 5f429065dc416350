/** The built application as a process of its own: its commands, its one instance and its end. */
import { execFileSync, spawn, spawnSync, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { cp, mkdtemp, readdir, readFile, rm, symlink } from 'node:fs/promises';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { Client } from '@modelcontextprotocol/client';
import { StdioClientTransport } from '@modelcontextprotocol/client/stdio';
import { expect, onTestFinished, test } from 'vitest';

/**
 * These tests run the built application, so a build has to be there before them, and changed
 * sources count only after the next one.
 */
const launch = resolve(import.meta.dirname, '../../.build/host/launch.cjs');
/** For one command of `velc`, in milliseconds. */
const PATIENCE = 40_000;
const launcher = resolve(import.meta.dirname, '../../native/velc/launcher');

test('a command process answers and ends with its status', () => {
  const run = (...words: string[]) => spawnSync(process.execPath, [launch, ...words], { encoding: 'utf8' });
  expect(run('--velc-command', '--', '--version')).toMatchObject({ status: 0, stdout: '1.0.1\n' });
  // A single word before the flag is enough for a refusal with status 2, and the sentence goes to
  // the error output.
  expect(run('talk', '--velc-command', '--')).toMatchObject({
    status: 2,
    stderr: 'velc: the app runs a command only as the velc launcher starts it\n',
  });
  // Asked for JSON, a refusal comes as an object on the standard output, where a program that
  // reads the answer looks for it.
  const refused = run('--velc-command', '--json');
  expect(JSON.parse(refused.stdout).error.code).toBe('internal');
});

test('a build that names no state folder stops with a sentence', () => {
  // Takes the one variable out of a copy of the environment, since whoever runs the tests may have
  // set it. The process's own environment stays as it is.
  const { VELMORA_STATE_DIR: _state, ...env } = process.env;
  const { status, stderr } = spawnSync(process.execPath, [launch], { encoding: 'utf8', env });
  expect(status).toBe(1);
  expect(stderr).toContain('This process names no state folder');
});

// Starts a host, starts a second one beside it with the same state folder, and then kills the
// first without giving it a chance to clean up.
test('a second start has the first one open its presentation, and ends; a host that is killed leaves no browser behind', async () => {
  const state = await mkdtemp(join(tmpdir(), 'velmora-process-'));
  // Vitest runs these callbacks in reverse order, so the host that is started later is killed
  // before its folders go. The retries help when a dying process still has a hand on a file.
  onTestFinished(() => rm(state, { recursive: true, force: true, maxRetries: 5 }));
  const place = await mkdtemp(join(tmpdir(), 'velmora-process-talks-'));
  onTestFinished(() => rm(place, { recursive: true, force: true, maxRetries: 5 }));
  for (const name of ['First', 'Second']) await cp(resolve('fixtures/gallery'), join(place, name), { recursive: true });
  const first = await startedHost(state, join(place, 'First'));
  // The second start runs in the folder of the talks and names its presentation only as "Second".
  // The first one runs elsewhere, so the name has to be understood from where the second was
  // started.
  const start = { env: headless(state), encoding: 'utf8', cwd: place } as const;
  const second = spawnSync(process.execPath, [launch, 'Second'], start);
  expect(second).toMatchObject({ status: 0, stdout: 'VelMora is running already and shows its window.\n' });
  // The list of recent presentations tells from outside what the first instance has opened. While
  // the file is missing or empty there is no match, and a set made from null is simply empty, so
  // the poll goes on.
  const opened = async () =>
    (await readFile(join(state, 'recent-presentations.json'), 'utf8').catch(() => '')).match(/First|Second/g);
  await expect.poll(async () => new Set(await opened()), { timeout: 20_000 }).toEqual(new Set(['First', 'Second']));

  // Makes sure that there are processes to count, or the zero at the end would prove nothing.
  expect(browsersOf(state)).not.toBe(0);
  first.kill('SIGKILL');
  const end = Date.now() + 5000;
  // SIGKILL can't be handled, so the browser has to notice by itself that its host is gone. It
  // gets up to five seconds for that, looked at every 50 ms.
  while (browsersOf(state) > 0 && Date.now() < end) await wait(50);
  expect(browsersOf(state)).toBe(0);
});

test('Ctrl+C ends the application also while it waits for another instance', async () => {
  const state = await mkdtemp(join(tmpdir(), 'velmora-process-'));
  onTestFinished(() => rm(state, { recursive: true }));
  // Stands in for an instance that takes the connection and says nothing, so the host goes on
  // waiting for an answer.
  const silent = createServer().listen(join(state, 'instance.sock'));
  onTestFinished(() => void silent.close());
  const host = spawn(process.execPath, [launch], { env: headless(state), stdio: 'ignore' });
  // Only with the connection is the host known to be waiting; an earlier signal would meet it in
  // some other phase of its start.
  await once(silent, 'connection');
  host.kill('SIGINT');
  // Code 0 without a signal means that the host ended by itself; one that the signal had struck
  // down would give null and the signal's name.
  expect(await once(host, 'exit')).toEqual([0, null]);
});

test('velc starts the application, works with presentations in it, and finds it again after it was killed', async () => {
  const state = await mkdtemp(join(tmpdir(), 'velmora-process-'));
  onTestFinished(() => rm(state, { recursive: true, force: true, maxRetries: 5 }));
  const place = await mkdtemp(join(tmpdir(), 'velmora-process-talks-'));
  onTestFinished(() => rm(place, { recursive: true, force: true, maxRetries: 5 }));
  // Registered after the folders, so it runs before they are removed. The application that the
  // launcher starts isn't a child of this test, so it has to be looked up and ended explicitly.
  onTestFinished(() => end(state, 'SIGKILL'));
  const link = join(place, 'velc');
  // The commands go through a symbolic link in another folder, so they also cover a launcher that
  // isn't called by its real path.
  await symlink(launcher, link);
  const velc = (command: string, request: object, ...flags: string[]) => {
    const words = [command, JSON.stringify(request), ...flags, '--json'];
    const { status, stdout } = spawnSync(link, words, {
      encoding: 'utf8',
      cwd: place,
      env: headless(state),
      timeout: PATIENCE,
    });
    // Puts the exit status beside the fields of the answer, so one expectation can cover both.
    // Output that isn't JSON, as after a timeout, throws here and fails the test.
    return { status, ...JSON.parse(stdout) };
  };

  const presentation = join(place, 'Talk');
  expect(velc('presentations_create', { presentation })).toMatchObject({ status: 0, theme: 'basic' });
  // Creating a presentation only writes files as long as the application isn't running; opening it
  // is what starts the application.
  expect(hostOf(state)).toBeUndefined();
  expect(velc('presentations_open', { presentation })).toEqual({ status: 0, presentation, window: 'opened' });
  expect(velc('presentations_open', { presentation })).toMatchObject({ window: 'focused' });
  // The expression looks behind for the marker and matches only what follows: "slide: intro" gives
  // "intro". The first slide is the one taken.
  const [slideId] = /(?<=slide: )[a-z0-9-]+/.exec(await readFile(join(presentation, 'slides.md'), 'utf8'))!;
  expect(velc('slides_render', { slideId, longestEdge: 320 }, '--output', 'slide.png')).toMatchObject({
    width: 320,
    outputFiles: [join(place, 'slide.png')],
  });
  // In a PNG the width stands in the four bytes from 16 on, after 8 bytes of signature and 8 of
  // length and name of the first chunk. The slide is wider than high, so its longest edge is its
  // width.
  expect((await readFile(join(place, 'slide.png'))).readUInt32BE(16)).toBe(320);
  // The file is there from the render before, and a command doesn't write over it.
  expect(velc('slides_render', { slideId }, '--output', 'slide.png')).toMatchObject({ error: { code: 'refused' } });
  expect(velc('slides_render', { slideId, click: 0 }, '--output', 'first.png')).toMatchObject({ click: 0, time: 0 });
  // This slide has no step that waits for a click: 0, its beginning, can be drawn, but 1 is
  // refused. The measurement below agrees, as its one wait has no step before or after it.
  expect(velc('slides_render', { slideId, click: 1 })).toMatchObject({ error: { code: 'refused' } });
  const waits = [{ afterClickStepId: null, beforeClickStepId: null, slideTime: 0, motion: 'still', unmeasured: [] }];
  expect(velc('slides_measure_contrast', { slideId, waits: true })).toMatchObject({ slideId, waits });
  const moment = { stepId: null, time: 0 };
  expect(velc('slides_sample', { slideId, moment })).toMatchObject({ moment, values: { 'title.opacity': 1 } });
  // A client may settle the version of the protocol in either of two ways. Both go through the
  // same calls and have to find the same tools.
  for (const mode of ['auto', 'legacy'] as const) {
    const client = new Client({ name: 'test', version: '1' }, { versionNegotiation: { mode } });
    const env = headless(state) as Record<string, string>;
    await client.connect(new StdioClientTransport({ command: link, args: ['mcp'], env }));
    expect((await client.listTools()).tools.map(({ name }) => name)).toContain('files_edit');
    const edits = [{ slideId, file: 'md', old: 'not there', new: '' }];
    // An edit whose old text isn't found comes back as a result marked as an error, so the
    // connection stays usable for the call after it.
    expect(await client.callTool({ name: 'files_edit', arguments: { edits } })).toMatchObject({ isError: true });
    const shown = await client.callTool({ name: 'slides_render', arguments: { slideId, longestEdge: 64 } });
    expect(shown.content).toMatchObject([{ type: 'text' }, { type: 'image', mimeType: 'image/png' }]);
    await client.close();
  }
  // With the application running, a new presentation is opened there as well, unlike the first one
  // above. From now on two are open, and a request that names neither has no single one to mean.
  expect(velc('presentations_create', { presentation: join(place, 'Other') })).toMatchObject({ status: 0 });
  const several = { message: expect.stringContaining('Several presentations are open') }; // nobody sees which is in front
  expect(velc('files_read', {})).toMatchObject({ error: several });

  await end(state, 'SIGKILL');
  // The killed application left its traces in the state folder, and the command must get an answer
  // in spite of them. The presentation is no longer open after that, so closing it finds no
  // target.
  expect(velc('capabilities', {})).toMatchObject({ app: { version: '1.0.1' } });
  expect(velc('presentations_close', { presentation })).toMatchObject({ error: { code: 'unknown-target' } });
  // Unlike the kill, this signal lets the application tidy up, so nothing whose name begins with
  // "agent" may stay in the state folder.
  await end(state, 'SIGTERM');
  expect((await readdir(state)).filter((name) => name.startsWith('agent'))).toEqual([]);
});

test('whoever has the last window closed is answered before the application ends', async () => {
  const state = await mkdtemp(join(tmpdir(), 'velmora-process-'));
  onTestFinished(() => rm(state, { recursive: true, force: true, maxRetries: 5 }));
  const presentation = await mkdtemp(join(tmpdir(), 'velmora-process-talk-'));
  onTestFinished(() => rm(presentation, { recursive: true, force: true, maxRetries: 5 }));
  await cp(resolve('fixtures/gallery'), presentation, { recursive: true });
  const host = await startedHost(state, presentation);
  // Listens before the command is sent, as the exit may follow right upon the answer.
  const ended = once(host, 'exit');
  const { stdout } = spawnSync(launcher, ['presentations_close', JSON.stringify({ presentation })], {
    encoding: 'utf8',
    env: headless(state),
    timeout: PATIENCE,
  });
  expect(JSON.parse(stdout)).toEqual({ presentation });
  expect(await ended).toEqual([0, null]);
});

/** The application that the tool started, which is no child of anybody. */
function hostOf(state: string): number | undefined {
  // A list of all processes can be long, so up to 64 MiB of output are taken.
  const list = execFileSync('ps', ['-eo', 'pid,stat,args'], { encoding: 'utf8', maxBuffer: 1 << 26 });
  const line = list.split('\n').find((each) => each.includes(`--velc-start --user-data-dir=${state}`));
  // A process that has ended but hasn't been collected is listed with state Z and counts as gone:
  // "412 Z" gives undefined, "412 Sl" gives 412, since the parsing stops at the blank.
  return line === undefined || /^\s*\d+ Z/.test(line) ? undefined : Number.parseInt(line, 10);
}

async function end(state: string, signal: 'SIGKILL' | 'SIGTERM'): Promise<void> {
  const host = hostOf(state);
  // Without a running application no signal is sent and the poll succeeds at once, so this can
  // also serve as cleanup after a test that ended it already.
  if (host !== undefined) process.kill(host, signal);
  await expect.poll(() => hostOf(state), { timeout: 10_000 }).toBeUndefined();
}

async function startedHost(state: string, ...words: readonly string[]): Promise<ChildProcess> {
  const host = spawn(process.execPath, [launch, ...words], {
    env: headless(state),
    stdio: ['ignore', 'ignore', 'pipe'],
  });
  onTestFinished(() => void host.kill('SIGKILL'));
  // Reads the error output until the host reports its start. The loop also ends when the output
  // does, so a host that failed early is returned too and shows itself in what the test does next.
  for await (const text of host.stderr) if (String(text).includes('[start]')) break;
  return host;
}

/**
 * The empty display variables come after the inherited ones and so win over them: the host finds
 * no screen, even on a computer that has one.
 */
function headless(state: string): NodeJS.ProcessEnv {
  return { ...process.env, DISPLAY: '', WAYLAND_DISPLAY: '', VELMORA_STATE_DIR: state };
}

function browsersOf(state: string): number {
  const list = execFileSync('ps', ['-eo', 'stat,args'], { encoding: 'utf8', maxBuffer: 1 << 26 });
  // Counts the processes that have the state folder on their command line. The host gets that
  // folder through its environment and isn't among them. The state comes first on each line here,
  // so a leading Z marks those that have already ended.
  return list.split('\n').filter((line) => line.includes(state) && !line.startsWith('Z')).length;
}
