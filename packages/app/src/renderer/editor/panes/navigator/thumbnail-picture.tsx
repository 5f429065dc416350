/**
 * A slide in small: a painted picture, which costs the page nothing and shows 3D objects. Until there is one, it is the
 * slide's own markup, scaled, unless that is heavy. Neither follows before the author has rested: typing and dragging
 * have the page to themselves.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { ProjectionSlide } from '../../../../shared/contracts/runtime-snapshot.ts';
import type { SlideSize } from '@velmora/core/themes/records';
import { renderEntryOf } from '../../../session/render-state.ts';
import { SlideSurface } from '../../../slide-surface/materializer.ts';
import { runtimeNow, slidePicturesBridge, useRuntime } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import { SlidePictureWishes } from './slide-picture-wishes.ts';

const REST_MS = 300;
/** Somebody else may never rest. */
const MOST_MS = 2000;

/** Letters. The page would stand still for so much markup after each word that is typed there. */
const MUCH_MARKUP = 500_000;
/** How often a picture is asked for: the host has none while it draws the slides anew, and nothing tells when it has. */
const MOST_TRIES = 5;

/** A photo is decoded whole, however small it is shown: a look through a hundred slides with one would take seconds. */
const isHeavy = ({ open, parts }: ProjectionSlide): boolean =>
  [open, ...parts.map(({ html }) => html)].some((html) => html.includes('<img')) ||
  parts.reduce((sum, { html }) => sum + html.length, 0) > MUCH_MARKUP;

const wishes = new SlidePictureWishes<Uint8Array | null>();

interface DrawnSlide {
  readonly slideId: string;
  readonly section: ProjectionSlide | undefined;
}

export function ThumbnailPicture({ slideId }: { readonly slideId: string }) {
  const section = useRuntime((state) => renderEntryOf(state, slideId)?.section);
  const { width, height } = useRuntime(slideSizeOf);
  const shown = useSlidePicture({ slideId, section });
  if (shown === 'awaited') return null;
  if (shown === 'markup') return <SlideMarkup slideId={slideId} section={section} size={{ width, height }} />;
  return <img className="scene-thumbnail-slide" style={{ width, height }} src={shown.address} alt="" inert />;
}

/** How long to wait with a change, given that others came before it. */
class ChangePace {
  /** Since when an older slide is shown. Nothing was shown before the first. */
  #oldSince: number | null = -Infinity;

  wait(): number {
    this.#oldSince ??= performance.now();
    return Math.max(0, Math.min(REST_MS, this.#oldSince + MOST_MS - performance.now()));
  }

  shown(): void {
    this.#oldSince = null;
  }
}

/** While somebody else edits the slide without a rest, each picture is an old one when it comes. */
class PictureTurns {
  #newest = 0;
  #shown = 0;

  begin(): number {
    this.#newest += 1;
    return this.#newest;
  }

  isNewest(turn: number): boolean {
    return turn === this.#newest;
  }

  /** Whether a newer picture stands there already. */
  isPast(turn: number): boolean {
    if (turn < this.#shown) return true;
    this.#shown = turn;
    return false;
  }
}

// Painted

type SlidePicture = { readonly address: string } | 'markup' | 'awaited';

/** An older picture stays until there is a new one: the markup would be built and laid out anew for that moment. */
function useSlidePicture({ slideId, section }: DrawnSlide): SlidePicture {
  const [pace] = useState(() => new ChangePace());
  const [shown, setShown] = useState<SlidePicture>('awaited');
  const [turns] = useState(() => new PictureTurns());
  const gone = useRef<AbortSignal>(null);
  const isAway = useRuntime(({ snapshot }) => snapshot?.document.persistence.folderMissing === true);
  useEffect(() => {
    const end = new AbortController();
    gone.current = end.signal;
    return () => end.abort();
  }, []);
  useEffect(() => {
    const turn = turns.begin();
    const isNewest = (): boolean => turns.isNewest(turn);
    const put = (next: SlidePicture): void => {
      if (!turns.isPast(turn)) setShown(next);
    };
    const show = async (): Promise<void> => {
      pace.shown();
      if (!section) return put('markup');
      const kept = await slidePicture(slideId, true);
      if (kept) return put(addressOf(kept));
      if (isAway) return put('markup'); // its photos can't be read either, and are painted when they are back
      if (!isHeavy(section)) setShown((last) => (typeof last === 'object' ? last : 'markup'));
      for (let tries = 0; tries < MOST_TRIES && isNewest(); tries += 1) {
        const painted = await wishes.picture(() => slidePicture(slideId), gone.current!);
        if (painted) return put(addressOf(painted));
        if (isNewest() && !isHeavy(section)) put('markup');
        await new Promise((wake) => setTimeout(wake, MOST_MS));
      }
      if (isNewest()) put('markup');
    };
    const wait = setTimeout(() => void show(), pace.wait());
    return () => {
      turns.begin();
      clearTimeout(wait);
    };
  }, [slideId, section, isAway, pace, turns]);
  return shown;
}

async function slidePicture(slideId: string, kept?: true): Promise<Uint8Array | null> {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId === undefined) return null;
  return slidePicturesBridge()
    .slidePicture({ sessionId, slideId, ...(kept && { kept }) })
    .catch(() => null);
}

/** The picture itself is its address: the browser's own address for it takes longer than all else that an edit does here. */
const addressOf = (picture: Uint8Array): SlidePicture => ({ address: `data:image/jpeg;base64,${picture.toBase64()}` });

// Written

/** When the slide changes, only what differs is changed here as well. */
function SlideMarkup({ slideId, section, size: { width, height } }: DrawnSlide & { readonly size: SlideSize }) {
  const host = useRef<HTMLDivElement>(null);
  const surface = useRef<SlideSurface | null>(null);
  const [pace] = useState(() => new ChangePace());

  useLayoutEffect(() => {
    const shown = new SlideSurface(host.current!);
    surface.current = shown;
    return () => {
      surface.current = null;
      shown.close();
    };
  }, []);

  useEffect(() => {
    const show = (): void => {
      pace.shown();
      const fonts = renderEntryOf(runtimeNow(), slideId)?.inputs.projection.fonts ?? [];
      surface.current?.show({ key: slideId, width, height, fonts, written: section });
    };
    if (!surface.current?.dom) {
      show();
      return undefined;
    }
    const wait = setTimeout(show, pace.wait());
    return () => clearTimeout(wait);
  }, [slideId, section, width, height, pace]);

  return <div ref={host} className="scene-thumbnail-slide" style={{ width, height }} inert />;
}
