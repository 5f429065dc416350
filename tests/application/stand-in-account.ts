/** The maker's site on this computer: it sends codes by e-mail, which a test reads, and knows who is signed in. */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';

export interface StandInSite extends AsyncDisposable {
  readonly origin: string;
  /** The codes that were sent, by address. */
  readonly codes: ReadonlyMap<string, string>;
  /** The tokens of those who are signed in. */
  readonly sessions: ReadonlyMap<string, string>;
  /** Answers the next request in place of the site, or keeps it waiting. */
  interfere(answer: { readonly status: number; readonly body?: string } | Promise<unknown>): void;
  forget(): void;
}

export async function startSite(): Promise<StandInSite> {
  const [codes, sessions] = [new Map<string, string>(), new Map<string, string>()];
  // Answers that wait their turn. Each request takes one from the front, so several can be lined
  // up beforehand.
  const instead: Parameters<StandInSite['interfere']>[0][] = [];
  const answerTo = (path: string, { email, otp }: Fields, token: string): readonly [status: number, body: unknown] => {
    switch (path) {
      case '/api/auth/email-otp/send-verification-otp':
        // Numbered by how many addresses have a code: the first address gets 000001, and if it
        // asks again it gets 000002, which takes the place of the old one.
        codes.set(email!, String(codes.size + 1).padStart(6, '0'));
        return [200, { success: true }];
      case '/api/auth/sign-in/email-otp': {
        // The code stays in the map after it has been used, so a test can sign in with it again.
        if (codes.get(email!) !== otp) return [400, { code: 'INVALID_OTP', message: 'Invalid OTP' }];
        const fresh = `token-of_${sessions.size + 1}-${'x'.repeat(20)}`;
        sessions.set(fresh, email!);
        return [200, { token: fresh, user: { email } }];
      }
      case '/api/auth/get-session': {
        const known = sessions.get(token);
        const user = { id: 'user_1', emailVerified: true, email: known, name: 'Ada Example', image: 5 };
        // An unknown token is no error here: the answer is 200 with null in place of a session.
        return [200, known === undefined ? null : { session: {}, user }];
      }
      case '/api/auth/sign-out':
        // Deleting tells whether the token was known, so signing out a second time gives success:
        // false.
        return [200, { success: sessions.delete(token) }];
      default:
        return [404, {}];
    }
  };
  const server = createServer(async (request, response) => {
    const fields = await fieldsOf(request);
    const other = instead.shift();
    // A promise only delays: once it settles, the site answers as usual. An answer of its own ends
    // the request here, so no code is sent and no session changes. The location gives a
    // redirecting status somewhere to lead to.
    if (other instanceof Promise) await other;
    else if (other) return void response.writeHead(other.status, { location: '/' }).end(other.body);
    const token = request.headers.authorization?.replace('Bearer ', '') ?? '';
    const [status, body] = answerTo(request.url!, fields, token);
    response.writeHead(status, { 'content-type': 'application/json' }).end(JSON.stringify(body));
  });
  // Port 0 lets the system choose a free one, so several sites can run side by side. The address
  // is known only once the server listens, which is why the origin is put together afterwards.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    codes,
    sessions,
    interfere: (answer) => void instead.push(answer),
    // Signs everybody out at once, as if the sessions had ended on the site. The codes stay.
    forget: () => sessions.clear(),
    async [Symbol.asyncDispose]() {
      // Closing waits for connections that are still open, and a request that is kept waiting
      // would hold it up, so these are cut first.
      server.closeAllConnections();
      await new Promise((closed) => server.close(closed));
    },
  };
}

type Fields = Readonly<Partial<Record<'email' | 'otp', string>>>;

/**
 * A request without a body gives no fields, because parsing an empty text would throw.
 */
async function fieldsOf(request: IncomingMessage): Promise<Fields> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return chunks.length > 0 ? (JSON.parse(Buffer.concat(chunks).toString()) as Fields) : {};
}
