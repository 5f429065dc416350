/** What the application shows until a presentation is open: its name, its version and that the host answers. */
import { Suspense, use } from 'react';
import type { ApplicationFacts } from '../../shared/contracts/application.ts';

export function StartWindow({ facts }: { readonly facts: Promise<ApplicationFacts> }) {
  return (
    <Suspense>
      <Facts facts={facts} />
    </Suspense>
  );
}

function Facts({ facts }: { readonly facts: Promise<ApplicationFacts> }) {
  const { name, version, host } = use(facts);
  return (
    <main className="start">
      <h1>{name}</h1>
      <p>
        {version} · {host}
      </p>
    </main>
  );
}
