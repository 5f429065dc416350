/** What the application shows until a presentation is open: its name, its version and that the host answers. */
import type { ApplicationFacts } from '../../shared/contracts/application.ts';

export function StartWindow({ name, version, host }: ApplicationFacts) {
  return (
    <main className="start">
      <h1>{name}</h1>
      <p>
        {version} · {host}
      </p>
    </main>
  );
}
