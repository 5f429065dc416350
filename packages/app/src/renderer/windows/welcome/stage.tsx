/** The left half of the welcome screen: a greeting over a drawn picture, or the theme that is looked at. */
import { useLayoutEffect, useRef, useState } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../../shared/contracts/new-presentations.ts';
import type { RecentRow } from '../../../shared/contracts/presentations.ts';
import { ExamplesCheckbox, type ExamplesCheckboxProps } from '../../theme-picker/examples-checkbox.tsx';
import {
  backToLine,
  firstLine,
  greetingLine,
  greetingRuns,
  greetingSourceRows,
  type GreetingLine,
  type GreetingSegment,
} from './greeting.ts';
import { fitGreetingLine, type FittedGreeting } from './greeting-fit.ts';
import { StagePicture } from './pictures/stage-picture.tsx';
import { useWelcomeIntro } from './welcome-intro.ts';

/** @param recents null until they have been read: the line may name one of them */
export function GreetingStage({ recents }: { readonly recents: readonly RecentRow[] | null }) {
  // Null and an empty list differ: null keeps an empty section in place, while an empty list
  // mounts the greeting with latest undefined, which leads to firstLine. Waiting matters because
  // the line is chosen once, on mount.
  return recents ? <GreetedStage latest={recents[0]} /> : <section className="welcome-stage" />;
}

/** The line stays while the screen does, also when its presentation is forgotten. */
function GreetedStage({ latest }: { readonly latest: RecentRow | undefined }) {
  const stage = useRef<HTMLElement>(null);
  // A state initialiser counts only on mount, which is what holds the line still. The object also
  // keeps its identity, so the effects that depend on it don't start over at each render.
  const [line] = useState(() => greetingLine([latest ? backToLine(latest.name) : firstLine()], new Date()));
  // Null until Greeting has measured the headline. Until then the section carries is-waiting and
  // the intro holds off.
  const [fit, setFit] = useState<FittedGreeting | null>(null);
  // Readiness comes with the fit, because only then are the source rows in the page for the
  // intro's selectors to find.
  useWelcomeIntro(stage, line, fit !== null);
  return (
    <section ref={stage} className={fit ? 'welcome-stage' : 'welcome-stage is-waiting'}>
      <StagePicture greeting={line.id} />
      <Greeting line={line} fit={fit} onFit={setFit} />
      {line.id === 'first' && (
        <p className={`welcome-note${fit && fit.starts.size > 2 ? ' is-low' : ''}`}>{text.welcome.lines.firstNote}</p>
      )}
    </section>
  );
}

interface GreetingProps {
  readonly line: GreetingLine;
  readonly fit: FittedGreeting | null;
  readonly onFit: (fit: FittedGreeting) => void;
}

/**
 * Renders the plain line first, since the fitting needs a real heading to measure. The result goes
 * up through onFit and comes back as fit, whose own line then replaces the plain one.
 */
function Greeting({ line, fit, onFit }: GreetingProps) {
  const headline = useRef<HTMLHeadingElement>(null);
  useLayoutEffect(() => {
    // A font load can't be called off. This flag drops a result that arrives after unmounting,
    // when the heading's ref is null, or after the line has changed.
    let gone = false;
    // The computed shorthand carries the size and family that the stylesheet gives this heading.
    // The text goes along to load so that the faces covering its characters are the ones fetched.
    const { font } = getComputedStyle(headline.current!);
    // Measured in its own typeface; without it, in the one that is shown instead.
    void document.fonts
      .load(font, line.markdown)
      .catch(() => undefined)
      .then(() => {
        // The catch before this step turns a failed load into an ordinary result, so the fit is
        // still made and the stage doesn't stay waiting.
        if (!gone) onFit(fitGreetingLine(headline.current!, line));
      });
    return () => {
      gone = true;
    };
  }, [line, onFit]);
  const { markdown } = fit?.line ?? line;
  return (
    <div className={`welcome-greeting${lengthClass(line)}`}>
      <h1 ref={headline} className="welcome-headline">
        {greetingRuns(markdown).map(({ text: words, point, name }, index) => (
          <span key={index} className={point ? 'welcome-point' : name ? 'author-words' : undefined}>
            {words}
          </span>
        ))}
      </h1>
      {fit && <GreetingSource markdown={markdown} fit={fit} />}
    </div>
  );
}

/**
 * Counts the Markdown, marks included: 36 characters get no class, 37 to 56 are long, and 57 or
 * more are longer. The caller passes the unfitted line, so the class can't change once the fit
 * arrives. The leading space lets the result be appended to another class.
 */
function lengthClass({ markdown }: GreetingLine): string {
  const { length } = markdown;
  return length > 56 ? ' is-longer' : length > 36 ? ' is-long' : '';
}

/** The line as its author would write it. Only the first moments of the screen show it. */
function GreetingSource({ markdown, fit }: { readonly markdown: string; readonly fit: FittedGreeting }) {
  return (
    <div className="welcome-source" aria-hidden="true">
      {greetingSourceRows(markdown, fit.starts).map((row, index) => (
        <span key={index} className="welcome-source-row">
          {row.map((segment, place) => sourceSegment(segment, place, fit))}
        </span>
      ))}
    </div>
  );
}

/**
 * A segment is either a mark or text, told apart by the presence of the mark key. A name is
 * isolated in bdi with its measured direction, so that a right-to-left name doesn't reorder the
 * words around it.
 */
function sourceSegment(segment: GreetingSegment, place: number, { nameDirection }: FittedGreeting) {
  if ('mark' in segment) {
    return (
      <b key={place} className="welcome-source-mark">
        {segment.mark}
      </b>
    );
  }
  if (!segment.name) return <span key={place}>{segment.text}</span>;
  return (
    <bdi key={place} className="author-words" dir={nameDirection}>
      {segment.text}
    </bdi>
  );
}

export interface PreviewStageProps {
  readonly theme: NewPresentationTheme | null;
  readonly busy: boolean;
  readonly examples: ExamplesCheckboxProps;
  readonly onCreate: (theme: NewPresentationTheme) => void;
}

/**
 * Without a theme the stage keeps its place but is empty. A theme with no example slides loses the
 * count below its name and makes the checkbox unavailable, yet can still be created from. The
 * button joins the Tab order only with full keyboard access.
 */
export function PreviewStage({ theme, busy, examples, onCreate }: PreviewStageProps) {
  const { create, exampleSlides } = text.themes;
  if (!theme) return <section className="welcome-stage is-previewing" />;
  return (
    <section className="welcome-stage is-previewing">
      <div className="welcome-preview">
        <div className="welcome-preview-frame">
          <img src={theme.preview} alt="" draggable={false} />
        </div>
        <h1 className="welcome-preview-name author-words">{theme.name}</h1>
        {theme.exampleSlides > 0 && <p className="welcome-preview-meta">{exampleSlides(theme.exampleSlides)}</p>}
      </div>
      <div className="welcome-stage-actions">
        <ExamplesCheckbox {...examples} unavailable={theme.exampleSlides === 0} />
        <button
          type="button"
          className="button primary welcome-create"
          disabled={busy}
          tabIndex={examples.fullKeyboardAccess ? 0 : -1}
          data-info-title={create.title}
          data-info={create.info}
          onClick={() => onCreate(theme)}
        >
          {create.label}
        </button>
      </div>
    </section>
  );
}
