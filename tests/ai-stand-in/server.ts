/**
 * All services with models, on this computer. A test scripts their next answers and reads what they were asked. What a
 * service would refuse is refused here, too: a wrong key, a field that it doesn't know, a conversation out of order.
 * Each service has a file beside this one, and answers below a path of its own.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { ProviderHosts } from '../../packages/app/src/main/ai/providers/provider-hosts.ts';
import { anthropic } from './anthropic.ts';
import { google } from './google.ts';
import { lmstudio } from './lmstudio.ts';
import { type Answer, type Asked, type JsonRecord, type Maker, RESET, type Step } from './maker.ts';
import { meshy } from './meshy.ts';
import { results } from './meshy-results.ts';
import { ollama } from './ollama.ts';
import { openai } from './openai.ts';

const MAKERS = { anthropic, openai, google, ollama, lmstudio, meshy, results } satisfies Readonly<
  Record<string, Maker>
>;
export type Service = keyof typeof MAKERS;

export interface AiStandIn extends AsyncDisposable {
  /** What it was asked, in that order. */
  readonly asked: readonly Asked[];
  readonly hosts: ProviderHosts;
  /** The keys that the services take. */
  readonly keys: Readonly<Record<Service, string>>;
  /** Where a service answers. */
  readonly addressOf: (service: Service) => string;
  /**
   * The answers to the service's next requests that it doesn't refuse, one for each. What the service can answer by
   * itself it does, unless the answer names that path.
   */
  answer(service: Service, ...answers: readonly Answer[]): void;
  stop(): Promise<void>;
}

export async function startAiStandIn(): Promise<AiStandIn> {
  const asked: Asked[] = [];
  const scripted = new Map<string, Answer[]>();
  const answerOf = (request: Asked): Answer => {
    const maker: Maker = MAKERS[request.service as Service];
    const refusal = maker.refusal(request);
    if (refusal) return refusal;
    const answers = scripted.get(request.service) ?? [];
    const named = answers.findIndex(({ to }) => to !== undefined && request.path.startsWith(to));
    const usual = named < 0 ? maker.usual?.(request) : undefined;
    const next = named < 0 ? answers.findIndex(({ to }) => to === undefined) : named;
    const none = { status: 500, body: `No answer is in store for ${request.service}${request.path}` };
    return usual ?? (next < 0 ? none : answers.splice(next, 1)[0]!);
  };
  const server = createServer(async (request, response) => {
    const [, service = '', path = ''] = /^\/([^/]+)(.*)$/.exec(request.url ?? '') ?? [];
    if (!Object.hasOwn(MAKERS, service)) return void response.writeHead(404).end();
    const { method = '', headers } = request;
    const left = new Promise<void>((settle) => response.on('close', () => response.writableFinished || settle()));
    const bytes = await readBytes(request).catch(() => Buffer.alloc(0));
    const known = { service, method, path, headers, body: recordIn(bytes), bytes, left };
    asked.push(known);
    await send(response, answerOf(known)).catch(() => response.destroy());
  });
  server.keepAliveTimeout = 500;
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const addressOf = (service: string) => `${origin}/${service}`;
  const stop = () =>
    new Promise<void>((closed) => {
      server.close(() => closed());
      server.closeAllConnections();
    });
  return {
    asked,
    keys: Object.fromEntries(
      Object.entries<Maker>(MAKERS).map(([name, { key = '' }]) => [name, key]),
    ) as AiStandIn['keys'],
    addressOf,
    hosts: {
      anthropic: addressOf('anthropic'),
      openai: addressOf('openai'),
      google: addressOf('google'),
      meshy: addressOf('meshy'),
    },
    answer: (service, ...answers) => void scripted.set(service, [...(scripted.get(service) ?? []), ...answers]),
    stop,
    [Symbol.asyncDispose]: stop,
  };
}

async function readBytes(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks);
}

function recordIn(bytes: Buffer): JsonRecord {
  try {
    return JSON.parse(bytes.toString()) as JsonRecord;
  } catch {
    return {};
  }
}

async function send(response: ServerResponse, { status = 200, headers = {}, body }: Answer): Promise<void> {
  const isJson = typeof body === 'object' && !isSteps(body);
  const steps = isSteps(body) ? body : [isJson ? JSON.stringify(body) : (body as string)];
  const type = isJson ? 'application/json' : isSteps(body) ? 'text/event-stream' : 'text/html';
  const left = new Promise<void>((settle) => response.on('close', settle));
  for (const step of steps) {
    if (response.destroyed) return;
    if (step === RESET) return void response.socket?.resetAndDestroy();
    if (step instanceof Promise) await Promise.race([step, left]);
    else {
      if (!response.headersSent) response.writeHead(status, { 'content-type': type, ...headers });
      if (step.length > 0) await new Promise<void>((sent) => response.write(step, () => sent()));
    }
  }
  response.end();
}

const isSteps = (body: Answer['body']): body is readonly Step[] => Array.isArray(body);
