/** The name of the application and its version, in the light of the welcome screen. */
import './about.css';
import { useState } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import { useEscapeClosesWindow } from '../../kit/page/escape-closes-window.ts';
import { failureSentence } from '../../session/failure-sentences.ts';

export interface AboutPageProps {
  readonly version: string;
  /**
   * May reject; the page then shows the failure as a sentence.
   */
  readonly openNotices: () => Promise<void>;
}

/**
 * A click on the notices button starts openNotices without waiting for it. A rejection passes
 * through failureSentence into the state, and the next render shows it under the version.
 */
export function AboutPage({ version, openNotices }: AboutPageProps) {
  // The words for the version are renamed because the prop already holds the name version here.
  const { notices, noticesInfo, version: versionWords } = text.appWindow.about;
  // Null while nothing has failed. The paragraph with the alert role is then left out, so it
  // enters the page together with its sentence.
  const [failure, setFailure] = useState<string | null>(null);
  useEscapeClosesWindow();
  return (
    <main className="about">
      <svg className="about-light" viewBox="0 0 420 300" preserveAspectRatio="none" aria-hidden="true">
        <path className="about-moonlight" d="M420 40V300H60Z" />
      </svg>
      <div className="about-name">
        <svg className="about-sign" viewBox="0 0 64 64" aria-hidden="true">
          <path d="M44.6 43.9A18 18 0 1 1 50 32" />
          <circle cx="32" cy="32" r="4.5" />
        </svg>
        <h1 className="about-wordmark">VelMora</h1>
        <p className="about-version">{versionWords(version)}</p>
        {failure !== null && (
          <p className="about-version" role="alert">
            {failure}
          </p>
        )}
      </div>
      <button
        type="button"
        className="button about-notices"
        data-info-title={notices}
        data-info={noticesInfo}
        onClick={() => void openNotices().catch((error: unknown) => setFailure(failureSentence(error)))}
      >
        {notices}
      </button>
    </main>
  );
}
