/** What the latest releases brought. */
import './whats-new.css';
import { text } from '@velmora/core/interface/text/current-text';
import { schemeAddress } from '@velmora/shell/addresses';
import { useState } from 'react';
import { releaseNotesPage, SITE_ADDRESS } from '../../../shared/site-addresses.ts';
import { useEscapeClosesWindow } from '../../kit/page/escape-closes-window.ts';
import { pageHost } from '../../kit/page/page-host.ts';
import { RELEASES, type Release } from './releases.ts';

interface WhatsNewProps {
  readonly openLink: (address: string) => Promise<void>;
}

/**
 * The version serves as React's key for a release, so no two entries of RELEASES may share one.
 * The link to all releases appears only when there is a site address.
 */
export function WhatsNewPage({ openLink }: WhatsNewProps) {
  const { title, allReleases, thanks } = text.whatsNew;
  useEscapeClosesWindow();
  return (
    <main className="whats-new">
      <h1>{title}</h1>
      <div className="whats-new-releases">
        {RELEASES.map((release) => (
          <ReleaseNotes key={release.version} {...release} />
        ))}
      </div>
      <footer>
        {SITE_ADDRESS !== '' && (
          <button type="button" className="text-link" onClick={() => void openLink(releaseNotesPage())}>
            {allReleases}
          </button>
        )}
        <button type="button" className="button primary" autoFocus onClick={() => pageHost().closeWindow()}>
          {thanks}
        </button>
      </footer>
    </main>
  );
}

/**
 * Changes are keyed by their text, so a release names each text at most once. A release without
 * changes shows the words of `none` instead.
 */
function ReleaseNotes({ version, media, changes }: Release) {
  // Renamed because `version` and `changes` already name the props here.
  const { version: versionWords, kinds, changes: told, none } = text.whatsNew;
  return (
    <section>
      <h2>{versionWords(version)}</h2>
      {media !== undefined && <ReleaseMedia version={version} file={media} />}
      {changes.length === 0 && <p>{none}</p>}
      <dl>
        {changes.map((change) => (
          <div key={change.text}>
            <dt>{kinds[change.kind]}</dt>
            <dd>{told[change.text]}</dd>
          </div>
        ))}
      </dl>
    </section>
  );
}

/** Who isn't connected reads the words alone. */
function ReleaseMedia({ version, file }: { readonly version: string; readonly file: string }) {
  // Each picture or video keeps its own flag, so one that fails to load leaves those of other
  // releases standing.
  const [isMissing, setIsMissing] = useState(false);
  const { banner, video } = text.whatsNew;
  // Both elements get the same address and error handler: version `1.0.1` with file `tour.mp4`
  // asks for `1.0.1/tour.mp4`.
  const shared = {
    src: schemeAddress('vq-release', 'media', `${version}/${file}`),
    onError: () => setIsMissing(true),
  };
  if (isMissing) return null;
  // Only a lower-case ending decides: `tour.webm` becomes a video, while `tour.png` or
  // `tour.mp4.png` becomes a picture.
  return /\.(?:mp4|webm)$/.test(file) ? (
    <video {...shared} controls aria-label={video(version)} />
  ) : (
    <img {...shared} alt={banner(version)} />
  );
}
