/** Asks how a movie is to be, and then tells how far it is. */
import './movie-export.css';
import { Dialog } from '@base-ui/react/dialog';
import { MOVIE_CODECS, type MovieExportOptions, type MovieResolution } from '@velmora/core/automation/movie-options';
import { text } from '@velmora/core/interface/text/current-text';
import { LONGEST_DELAY } from '@velmora/core/objects/motion-defaults';
import { useEffect, useId, useState } from 'react';
import { useStore } from 'zustand';
import type { MovieProgress, ScheduledSlide } from '../../../../shared/contracts/exports.ts';
import { MOVIE_FRAME_RATE } from '../../../../shared/movie/movie-clock.ts';
import { playedMovie } from '../../../../shared/movie/movie-timeline.ts';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { CheckboxRow, RadioRow, SelectRow } from '../../../kit/controls/rows.tsx';
import { SectionMore } from '../../../kit/controls/section.tsx';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { timeWords } from '../../../show-page/presenter-times.ts';
import { cancelMovieExport, closeMovieExport, exportMovie } from '../../commands/movie-export.ts';
import { exportsBridge, useRuntime } from '../../state/editor-page.ts';
import { keepMovieChoices, type MovieChoices, movieChoices, movieExport } from '../../state/movie-export.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { ExportProgressBody } from './export-progress-body.tsx';

/**
 * The `movieExport` store decides what stands in the dialog. Without a `sessionId` it is closed,
 * with one it shows the form, and as soon as there is `progress` the form gives way to
 * `MovieAtWork`. When progress goes back to null with the session still set, a new form is
 * mounted, which shows the store's `failure`.
 */
export function MovieExportDialog() {
  const { sessionId, progress, canceling } = useStore(movieExport);
  const isOpen = sessionId !== null;
  // Closing means two things. Before the export it simply closes; during the export it asks for
  // cancellation and leaves the dialog open, and further attempts do nothing while `canceling`
  // holds.
  const close = () => {
    if (progress === null) closeMovieExport();
    else if (!canceling) cancelMovieExport();
  };
  return (
    <Dialog.Root open={isOpen} disablePointerDismissal onOpenChange={(open) => !open && close()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={isOpen} className="flat-dialog movie-export-dialog">
          {sessionId !== null &&
            (progress ? (
              <MovieAtWork progress={progress} canceling={canceling} />
            ) : (
              <MovieForm key={sessionId} sessionId={sessionId} />
            ))}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

/**
 * The phase is itself the key of the title, so a new phase needs words of the same name in
 * `text.movieExport`. A fraction that isn't given becomes null for the progress body.
 */
function MovieAtWork({ progress, canceling }: { readonly progress: MovieProgress; readonly canceling: boolean }) {
  const { fullKeyboardAccess } = useFullKeyboardAccess(true);
  const words = text.movieExport;
  return (
    <ExportProgressBody
      title={words[progress.phase]}
      description={words.working}
      fraction={progress.fraction ?? null}
      label={words.progress}
      cancelInfo={text.output.cancelInfo}
      canceling={canceling}
      fullKeyboardAccess={fullKeyboardAccess}
    />
  );
}

/**
 * Holds the choices while they are made and derives the rest on each render: whether the range is
 * right, the options for the export and the length of the movie. `options` is undefined whenever
 * something is missing or wrong, and that alone marks the form as incomplete.
 */
function MovieForm({ sessionId }: { readonly sessionId: string }) {
  const words = text.movieExport;
  const failure = useStore(movieExport, (state) => state.failure);
  const presentation = useRuntime(({ snapshot }) => snapshot?.document.presentation);
  // Without a snapshot there are no slides, so the count is 0 and a range of slides can't be
  // right.
  const { selfPlaying, slides = [] } = presentation ?? {};
  // The starting choices are worked out once, on mounting. Slides added later change the check of
  // the range, but not what was already chosen. The form is keyed by session, so another session
  // begins anew.
  const [choices, setChoices] = useState(() => movieChoices(sessionId, selfPlaying, slides.length));
  // Merges into the latest state and not into that of this render, so two changes made in quick
  // succession both hold.
  const change = (next: Partial<MovieChoices>) => setChoices((before) => ({ ...before, ...next }));
  const schedule = useSchedule(sessionId);
  // The two slide numbers count only when a range is asked for; wrong numbers left behind don't
  // matter once all slides are chosen.
  const isRangeWrong = choices.range === 'from' && !isRange(choices, slides.length);
  // A wrong range is ruled out before `optionsOf`, which doesn't check the numbers itself. That
  // also lets the reason below name the range first and a missing delay otherwise.
  const options = isRangeWrong ? undefined : optionsOf(choices);
  // Skipped slides are left out, so a web video that stands only on a skipped slide brings up no
  // note.
  const hasWebVideos = slides.some(({ skipped, objects }) => {
    return !skipped && objects.some(({ type }) => type === 'web-video');
  });
  return (
    <DialogForm
      title={words.title}
      description={words.description}
      confirm={{ ...words.export, info: words.export.info(choices.codec) }}
      cancelInfo={words.cancel.info}
      incomplete={options === undefined}
      incompleteReason={isRangeWrong ? words.slides.rangeError(slides.length) : words.delayError}
      failureWords={shownFailure}
      lastFailure={failure}
      leading={<MovieLength schedule={schedule} options={options} />}
      onConfirm={() => {
        // This has to come before the export: once progress arrives this form is unmounted, and
        // its state is lost with it.
        keepMovieChoices({ sessionId, selfPlaying, choices });
        // The `!` relies on the form not confirming while it is `incomplete`, which is exactly
        // when `options` is undefined.
        return exportMovie(sessionId, options!);
      }}
      onClose={closeMovieExport}
    >
      <div className="dialog-body scene-inspector-stack">
        <SlideRows
          choices={choices}
          change={change}
          problem={isRangeWrong ? words.slides.rangeError(slides.length) : undefined}
        />
        <RadioRow
          label={words.resolution.label}
          info={words.resolution.info}
          infoKeys={words.resolution.rows}
          value={String(choices.resolution)}
          options={[
            { value: '2160', label: words.resolution.uhd },
            { value: '1080', label: words.resolution.fullHd },
            { value: '720', label: words.resolution.hd },
          ]}
          onChange={(lines) => change({ resolution: Number(lines) as MovieResolution })}
        />
        <DelayRow name="slideDelay" value={choices.slideDelay} change={change} />
        <DelayRow name="clickDelay" value={choices.clickDelay} change={change} />
        <p className="movie-note">{words.timingHelp}</p>
        {hasWebVideos && <p className="movie-note">{words.webVideos}</p>}
        <SectionMore title={words.title} label={words.advanced.label} info={words.advanced.info}>
          <FormatRows choices={choices} change={change} />
        </SectionMore>
      </div>
    </DialogForm>
  );
}

interface ChoiceRowsProps {
  readonly choices: MovieChoices;
  /**
   * Takes only what changed, so a row needn't know the other choices.
   */
  readonly change: (next: Partial<MovieChoices>) => void;
}

interface SlideRowsProps extends ChoiceRowsProps {
  /** Why these slides can't be meant. */
  readonly problem: string | undefined;
}

function SlideRows({ choices, change, problem }: SlideRowsProps) {
  // Ties both number fields to the one refusal beside them through `aria-describedby`.
  const note = useId();
  const { label, all, from, first, to, last } = text.movieExport.slides;
  // Builds either field. What isn't a digit is dropped while typing, so "1a2" becomes "12" and
  // "-3" becomes "3". The value stays a string, which lets a field be empty for a moment instead
  // of jumping to 0.
  const number = (name: 'first' | 'last', { label: ariaLabel, info }: typeof first) => (
    <TextField
      inputMode="numeric"
      aria-label={ariaLabel}
      data-info-title={ariaLabel}
      data-info={info}
      aria-describedby={problem && note}
      invalid={problem !== undefined}
      value={choices[name]}
      onChange={(typed) => change({ [name]: typed.replace(/\D/g, '') })}
    />
  );
  return (
    <>
      <RadioRow
        label={label}
        value={choices.range}
        options={[
          { value: 'all', label: all.label, info: all.info },
          { value: 'from', label: from.label, info: from.info },
        ]}
        onChange={(range) => change({ range })}
      />
      {choices.range === 'from' && (
        <div className="scene-property-row">
          <span />
          <div className="movie-slides">
            {number('first', first)}
            <span>{to}</span>
            {number('last', last)}
            {problem && <Refusal id={note} message={problem} />}
          </div>
        </div>
      )}
    </>
  );
}

interface DelayRowProps extends Pick<ChoiceRowsProps, 'change'> {
  readonly name: 'slideDelay' | 'clickDelay';
  /**
   * Null stands for a delay that is missing.
   */
  readonly value: number | null;
}

/**
 * Both delays share this row, and `name` picks the words as well as the choice that is changed. A
 * null value shows the warning here and at the same time makes `optionsOf` return nothing, so the
 * movie can't be exported until a number is there.
 */
function DelayRow({ name, value, change }: DelayRowProps) {
  return (
    <NumberField
      {...text.movieExport[name]}
      {...(value === null && { warning: text.movieExport.delayError })}
      value={value}
      unit="s"
      digits={2}
      step={0.5}
      min={0}
      max={LONGEST_DELAY}
      dragRange={{ min: 0, max: 30 }}
      onCommit={(next) => {
        // A computed key: for `slideDelay` and 1.5 this passes on `{ slideDelay: 1.5 }`.
        change({ [name]: next });
        return true;
      }}
    />
  );
}

function FormatRows({ choices: { codec, transparent }, change }: ChoiceRowsProps) {
  const { format, transparent: words } = text.movieExport;
  // The wish for transparency is kept when another codec is chosen, but the box then shows
  // unchecked with a reason. Going back to `prores4444` brings the check mark back. `optionsOf`
  // applies the same condition, so what is shown and what is exported agree.
  const isTransparent = codec === 'prores4444' && transparent;
  return (
    <>
      <SelectRow
        label={format.label}
        info={format.info}
        infoKeys={format.rows}
        value={codec}
        options={MOVIE_CODECS.map((value) => ({ value, label: format[value] }))}
        onChange={(next) => change({ codec: next })}
      />
      <CheckboxRow
        label={words.label}
        info={words.info}
        {...(codec !== 'prores4444' && { reason: words.reason })}
        checked={isTransparent}
        onChange={(next) => change({ transparent: next })}
      />
    </>
  );
}

/** Nothing while it isn't known. */
function MovieLength({
  schedule,
  options,
}: {
  readonly schedule: readonly ScheduledSlide[];
  readonly options: MovieExportOptions | undefined;
}) {
  // Without a range the limits are 1 and infinity, and each scheduled slide passes. With slides 2
  // to 4 chosen out of 6, the filter keeps 2, 3 and 4, both ends included.
  const { first = 1, last = Infinity } = options?.slides ?? {};
  const slides = schedule.filter(({ number }) => number >= first && number <= last);
  // An empty schedule also covers the time before the answer of `useSchedule` has come.
  if (!options || slides.length === 0) return null;
  const seconds = movieSeconds(slides, options);
  return seconds === undefined ? null : (
    <span className="movie-length">{text.movieExport.length(timeWords(Math.round(seconds)))}</span>
  );
}

/** A movie that is too long is refused when it is asked for. */
function movieSeconds(slides: readonly ScheduledSlide[], options: MovieExportOptions): number | undefined {
  // This runs while rendering, so an error thrown here would take the whole form down. It is
  // caught, and only the length goes missing.
  try {
    const schedule = slides.map((slide) => slide.schedule);
    // The movie is laid out by `playedMovie` with the chosen options, so changing a delay changes
    // the shown length too; frames divided by frames per second gives seconds.
    return playedMovie(schedule, options).frames / MOVIE_FRAME_RATE;
  } catch {
    return undefined;
  }
}

/**
 * Asks for the schedule once for each session and gives an empty list until the answer is there.
 * Edits to the slides don't ask again while the form stays open.
 */
function useSchedule(sessionId: string): readonly ScheduledSlide[] {
  const [schedule, setSchedule] = useState<readonly ScheduledSlide[]>([]);
  useEffect(() => {
    // Cleared when the form goes away or the session changes, so that a late answer can't
    // overwrite the schedule of the session that followed.
    let isWanted = true;
    const take = (next: readonly ScheduledSlide[]) => isWanted && setSchedule(next);
    exportsBridge()
      .movieSchedule({ sessionId })
      .then(take, () => undefined); // the export itself tells what is wrong
    // `void` discards the value of the assignment, as a cleanup function should return nothing.
    return () => void (isWanted = false);
  }, [sessionId]);
  return schedule;
}

/**
 * Both ends are included and count from 1. An empty field becomes 0 and fails the first test. With
 * 5 slides, 2 to 5 and 3 to 3 are right, while 4 to 3 and 1 to 6 are not; with no slides nothing
 * passes.
 */
function isRange({ first, last }: MovieChoices, count: number): boolean {
  const [from, to] = [Number(first), Number(last)];
  return from >= 1 && to >= from && to <= count;
}

/** Nothing while a delay is missing. */
function optionsOf(choices: MovieChoices): MovieExportOptions | undefined {
  // Expects a range that `isRange` has already accepted.
  const { range, first, last, resolution, slideDelay, clickDelay, codec, transparent } = choices;
  // Compared with null on purpose: a delay of 0 is a real choice and must not count as missing.
  if (slideDelay === null || clickDelay === null) return undefined;
  // Choices that don't apply are left out rather than set to undefined or false. From "2" to "4"
  // gives `slides: { first: 2, last: 4 }`, while all slides give no `slides` key, which
  // `MovieLength` reads as no limits.
  return {
    resolution,
    'slide-delay': slideDelay,
    'click-delay': clickDelay,
    ...(range === 'from' && { slides: { first: Number(first), last: Number(last) } }),
    codec,
    ...(codec === 'prores4444' && transparent && { transparentBackground: true }),
  };
}
