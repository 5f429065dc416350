/** What the latest releases brought. */
import './whats-new.css';
import { text } from '@velmora/core/interface/text/current-text';
import { useEscapeClosesWindow } from '../../kit/page/escape-closes-window.ts';
import { pageHost } from '../../kit/page/page-host.ts';
import { RELEASES, type Release } from './releases.ts';

export function WhatsNewPage() {
  const { title, thanks } = text.whatsNew;
  useEscapeClosesWindow();
  return (
    <main className="whats-new">
      <h1>{title}</h1>
      <div className="whats-new-releases">
        {RELEASES.map((release) => (
          <ReleaseNotes key={release.version} {...release} />
        ))}
      </div>
      <button type="button" className="button primary" autoFocus onClick={() => pageHost().closeWindow()}>
        {thanks}
      </button>
    </main>
  );
}

function ReleaseNotes({ version, changes }: Release) {
  const { version: versionWords, kinds, none } = text.whatsNew;
  return (
    <section>
      <h2>{versionWords(version)}</h2>
      {changes.length === 0 && <p>{none}</p>}
      <dl>
        {changes.map((change) => (
          <div key={change.text}>
            <dt>{kinds[change.kind]}</dt>
            <dd>{change.text}</dd>
          </div>
        ))}
      </dl>
    </section>
  );
}
