/** The themes that were found. The next ones come when the end of the list is in view. */
import { text } from '@velmora/core/interface/text/current-text';
import { useEffect, useRef } from 'react';
import { useStore } from 'zustand';
import type { HubThemeCard } from '../../../shared/contracts/theme-hub.ts';
import { themeFacts, type ThemesStore } from './themes-store.ts';

export interface ThemesListProps {
  readonly store: ThemesStore;
  /** Whether Tab reaches buttons. */
  readonly tab: number;
}

/**
 * While a page is open the list is hidden and not unmounted. The cards keep their elements, which
 * ThemePage needs to give the focus back to the one that was pressed.
 */
export function ThemesList({ store, tab }: ThemesListProps) {
  // An error goes before loading, and loading before the words for an empty list. Cards already
  // found stay above a failure, but retrying calls listHubThemes without a cursor, which clears
  // them and starts from the beginning.
  const { themes, loading, error } = useStore(store, ({ catalog }) => catalog);
  const installed = useStore(store, (state) => state.installed);
  // Selects a boolean, so changes within an open page, such as its view arriving, don't render the
  // list again.
  const isCovered = useStore(store, ({ page }) => page !== null);
  const { title, retry, loading: loadingWords, empty } = text.themesWindow;
  return (
    <section className="themes-list" aria-label={title} aria-busy={loading} hidden={isCovered}>
      <div className="themes-grid">
        {themes.map((theme) => (
          <ThemeCard
            key={theme.id}
            theme={theme}
            isAdded={installed.has(theme.id)}
            tab={tab}
            onOpen={() => void store.openPage({ hubThemeId: theme.id, releaseId: null })}
          />
        ))}
      </div>
      {error !== null ? (
        <LoadFailure error={error} retry={retry} tab={tab} onRetry={() => void store.listHubThemes()} />
      ) : loading ? (
        <p className="themes-status" role="status">
          {loadingWords}
        </p>
      ) : (
        themes.length === 0 && <p className="themes-status">{empty}</p>
      )}
      <ListEnd store={store} />
    </section>
  );
}

interface ThemeCardProps {
  readonly theme: HubThemeCard;
  readonly isAdded: boolean;
  readonly tab: number;
  readonly onOpen: () => void;
}

/**
 * The cover's width and height let the browser keep room for it before the lazy image has loaded,
 * so a card doesn't jump when it does.
 */
function ThemeCard({ theme, isAdded, tab, onOpen }: ThemeCardProps) {
  const { name, cover } = theme;
  const { card, added } = text.themesWindow;
  return (
    <button
      type="button"
      className="themes-card"
      tabIndex={tab}
      data-info-title={name}
      data-info-authored=""
      data-info={card(name)}
      onClick={onOpen}
    >
      <span className="themes-card-cover">
        <img src={cover.url} width={cover.width} height={cover.height} alt="" draggable={false} loading="lazy" />
      </span>
      <span className="themes-card-name">
        <span className="author-words">{name}</span>
        {isAdded && <span className="themes-added">{added}</span>}
      </span>
      <FactsLine className="themes-card-line" facts={themeFacts(theme)} />
    </button>
  );
}

/**
 * Each fact is its own key, so the facts of one line have to differ from each other.
 */
export function FactsLine({ className, facts }: { readonly className: string; readonly facts: readonly string[] }) {
  return (
    <span className={`${className} line-parts`}>
      {facts.map((fact) => (
        <span key={fact}>{fact}</span>
      ))}
    </span>
  );
}

export interface LoadFailureProps {
  readonly error: string;
  /**
   * Given by the caller, since the list and the page of a theme have different words for trying
   * again.
   */
  readonly retry: { readonly label: string; readonly info: string };
  readonly tab: number;
  readonly onRetry: () => void;
}

export function LoadFailure({ error, retry, tab, onRetry }: LoadFailureProps) {
  return (
    <div className="themes-status">
      <p role="alert">{error}</p>
      <button
        type="button"
        className="button"
        tabIndex={tab}
        data-info-title={retry.label}
        data-info={retry.info}
        onClick={onRetry}
      >
        {retry.label}
      </button>
    </div>
  );
}

/** Seen again after each listing, since an end that stays in view tells nothing by itself. */
function ListEnd({ store }: { readonly store: ThemesStore }) {
  const end = useRef<HTMLDivElement>(null);
  // Null means that there is nothing to ask for now: a listing runs, the last one failed, a page
  // covers the list, or the list is complete. Leaving out the error would ask a failing hub again
  // and again while the end is in view.
  const next = useStore(store, ({ catalog, page }) =>
    catalog.loading || catalog.error !== null || page ? null : catalog.next,
  );
  // A new observer reports at once whether its target is in view. So when the cursor goes from '2'
  // to null while loading and then to '4', the effect runs anew, and an end that never left the
  // view still asks for the themes after '4'.
  useEffect(() => {
    if (next === null) return undefined;
    const observer = new IntersectionObserver((entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) void store.listHubThemes(next);
    });
    observer.observe(end.current!);
    // Without this the old observer would go on asking with a cursor that has been used.
    return () => observer.disconnect();
  }, [store, next]);
  return <div ref={end} className="themes-end" aria-hidden="true" />;
}
