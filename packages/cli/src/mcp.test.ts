/*
 * Runs the MCP command in this process and talks to it with a real client, while a small socket
 * server answers in place of the application. Messages of the client go into a stream that the
 * command reads, and the lines it prints go back to the client. Whatever reaches the socket is
 * collected in asked, so the tests can tell what was answered without the application. A session
 * lasts until its input ends, after which the exit status can be awaited. The last test needs no
 * session and looks at the lists of tools alone.
 */
import { createServer } from 'node:net';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { PassThrough } from 'node:stream';
import { Client, type Transport } from '@modelcontextprotocol/client';
import { Ajv } from 'ajv';
import { ENVELOPE_MAX_BYTES } from '@velmora/core/automation/envelope';
import { expect, onTestFinished, test, vi } from 'vitest';
import { dispatchToolCommand } from './dispatch.ts';
import { mcpToolList } from './mcp.ts';

/**
 * The image is the part that must leave the JSON text and become content of its own; the other
 * four fields stay in the text.
 */
const PICTURE = { slideId: 'first', click: 0, width: 4, height: 2, image: { mimeType: 'image/png', data: 'AAAA' } };

/** `velc mcp` and a client of it, with something that answers in the place of the application. */
async function session(mode: 'auto' | 'legacy') {
  // One temporary folder holds the socket and serves as working, bundled and state folder, so a
  // session touches nothing else.
  const place = await mkdtemp(join(tmpdir(), 'velc-mcp-'));
  onTestFinished(() => rm(place, { recursive: true, force: true }));
  const asked: unknown[] = [];
  const application = createServer((socket) => {
    socket.on('data', (line) => {
      const { id, method, params, presentation } = JSON.parse(String(line));
      // The presentation is noted beside the params, since it travels outside them.
      asked.push({ method, params, presentation });
      // Neither answers nor closes the socket, so this call stays open until the client gives up.
      if (params.slideId === 'slow') return;
      const outcome =
        method === 'slides.render'
          ? { result: PICTURE }
          : { error: { code: 'unknown-target', message: 'Nothing there.' } };
      socket.end(`${JSON.stringify({ id, ...outcome })}\n`);
    });
  }).listen(join(place, 'app.sock'));
  onTestFinished(() => void application.close());

  const input = new PassThrough();
  const transport: Transport = {
    start: async () => undefined,
    send: async (message) => void input.write(`${JSON.stringify(message)}\n`),
    close: async () => void input.end(),
  };
  // Not awaited here: it settles only after the input has ended.
  const ended = dispatchToolCommand(['mcp', '--endpoint', join(place, 'app.sock')], {
    out: (line) => transport.onmessage?.(JSON.parse(line)),
    // Error output lands in the same list, so a test that expects exact requests also fails on an
    // unexpected complaint.
    err: (line) => asked.push(line),
    cwd: place,
    input,
    bundledRoot: place,
    systemFolderOf: () => undefined,
    stateDirectory: place,
  });
  const client = new Client({ name: 'test', version: '1' }, { versionNegotiation: { mode } });
  await client.connect(transport);
  return { client, asked, ended, end: () => input.end() };
}

test.each(['auto', 'legacy'] as const)(
  'an agent lists the tools, is refused, goes on and gets a picture (%s)',
  async (mode) => {
    const { client, asked, ended, end } = await session(mode);
    const { tools } = await client.listTools();
    expect(tools.map(({ name }) => name)).toContain('slides_render');
    expect(client.getInstructions()).toContain('presentations_create');

    const refused = await client.callTool({ name: 'slides_render' });
    expect(refused).toMatchObject({ isError: true });
    // The text of the content is JSON already and is turned into JSON once more, so the quote
    // before slideId has three backslashes by now.
    expect(JSON.stringify(refused.content)).toContain('needs \\\\\\"slideId');
    // The refusal came from checking the arguments, before the application was asked.
    expect(asked).toEqual([]);

    const presentation = '/talk';
    const shown = await client.callTool({ name: 'slides_render', arguments: { slideId: 'first', presentation } });
    expect(shown.content).toEqual([
      { type: 'text', text: '{"slideId":"first","click":0,"width":4,"height":2}' },
      { type: 'image', mimeType: 'image/png', data: 'AAAA' },
    ]);
    // One entry, although two calls were made. The presentation was given as an argument but is no
    // longer among the params.
    expect(asked).toEqual([{ method: 'slides.render', params: { slideId: 'first' }, presentation }]);

    const failed = await client.callTool({ name: 'presentations_close', arguments: { presentation } });
    expect(failed).toMatchObject({
      isError: true,
      content: [{ text: '{"code":"unknown-target","message":"Nothing there."}' }],
    });
    end();
    expect(await ended).toBe(0);
  },
);

test('a client hears of a call that takes long, and is answered when a message is too long', async () => {
  // Fakes only the intervals that the progress runs on; timeouts and the socket stay real, so
  // polling still works. It must come before the call that starts such an interval.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const { client, asked, ended, end } = await session('auto');
  const told: number[] = [];
  const slow = { name: 'slides_render', arguments: { slideId: 'slow', presentation: '/talk' } };
  const patience = new AbortController();
  const onprogress = ({ progress }: { readonly progress: number }) => told.push(progress);
  const call = client.callTool(slow, { onprogress, signal: patience.signal }).catch(() => 'given up');
  // Once the request has arrived, the interval is running and the clock may be moved. Ten seconds
  // then hold two ticks of five, told as 5 and 10.
  await expect.poll(() => asked).toHaveLength(1);
  vi.advanceTimersByTime(10_000);
  await expect.poll(() => told).toEqual([5, 10]);

  // The words alone fill the limit, so the message around them is sure to pass it. The refusal
  // carries its id, which is why this very call rejects, and the next request is served as usual.
  const long = { name: 'files_edit', arguments: { words: 'a'.repeat(ENVELOPE_MAX_BYTES) } };
  await expect(client.callTool(long)).rejects.toThrow('exceeds');
  expect((await client.listTools()).tools).not.toEqual([]);
  patience.abort();
  expect(await call).toBe('given up');
  end();
  expect(await ended).toBe(0);
});

test('older clients are told of tools what their revision knows', () => {
  const [plain] = mcpToolList(['capabilities'], 'plain');
  // The exact list of keys also proves that neither title nor annotations slip in.
  expect(Object.keys(plain!)).toEqual(['name', 'description', 'inputSchema']);
  const [hinted] = mcpToolList(['capabilities'], 'hinted');
  expect(hinted).not.toHaveProperty('title');
  expect(hinted!.annotations).toMatchObject({ title: 'Tell what VelMora serves', readOnlyHint: true });
  // Compiling throws on a schema that isn't valid. Methods without a schema for their result are
  // skipped.
  for (const { outputSchema } of mcpToolList(undefined, 'full'))
    if (outputSchema) new Ajv().compile(outputSchema as object);
});
