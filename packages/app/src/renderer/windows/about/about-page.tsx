/** The name of the application and its version, in the light of the welcome screen. */
import './about.css';
import { text } from '@velmora/core/interface/text/current-text';
import { useEscapeClosesWindow } from '../../kit/page/escape-closes-window.ts';

export function AboutPage({ version }: { readonly version: string }) {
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
        <p className="about-version">{text.appWindow.about.version(version)}</p>
      </div>
    </main>
  );
}
