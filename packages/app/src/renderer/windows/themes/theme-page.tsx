/** The page of one theme: what it looks like, what it is for, and the button that adds it to those for new presentations. */
import { text } from '@velmora/core/interface/text/current-text';
import { ChevronLeft } from 'lucide';
import { useEffect, useRef } from 'react';
import type { HubThemeView } from '../../../shared/contracts/theme-hub.ts';
import { Icon } from '../../kit/controls/icon.tsx';
import { Refusal } from '../../kit/controls/refusal.tsx';
import { ThemeRating } from './theme-rating.tsx';
import { FactsLine, LoadFailure } from './themes-list.tsx';
import { type ShownThemePage, themeFacts, type ThemesStore } from './themes-store.ts';

export interface ThemePageProps {
  readonly store: ThemesStore;
  readonly page: ShownThemePage;
  /** Whether Tab reaches buttons. */
  readonly tab: number;
  /** Shows where one signs in, if anywhere. */
  readonly onSignIn: (() => void) | undefined;
}

/**
 * A view wins over an error: once the theme is there, a failure appears above its pictures, in
 * ThemeView. Without a view, a null error means that the page is still loading, and any other
 * error takes the whole place and offers to send the same request again.
 */
export function ThemePage({ store, page, tab, onSignIn }: ThemePageProps) {
  const { view, error, request } = page;
  const { back, pageLoading, pageRetry } = text.themesWindow;
  const button = useRef<HTMLButtonElement>(null);
  // The card that was pressed is hidden now. It has the keyboard again when the list comes back.
  useEffect(() => {
    // Has to be read before the next line moves the focus, or it would be the back button itself.
    const before = document.activeElement;
    // The back button is rendered while loading, after a failure and with the theme, so the ref is
    // set here. The effect runs once per mount, so a page that is read again doesn't pull the
    // focus away from where the user is.
    button.current!.focus();
    return () => {
      // The focus is on the body when the focused element was removed with the page. If the user
      // has put it somewhere else meanwhile, it stays there.
      if (document.activeElement === document.body && before instanceof HTMLElement) before.focus();
    };
  }, []);
  return (
    <article className="themes-page">
      <button
        ref={button}
        type="button"
        className="themes-back button"
        tabIndex={tab}
        data-info-title={back.label}
        data-info={back.info}
        onClick={store.closePage}
      >
        <Icon of={ChevronLeft} />
        {back.label}
      </button>
      {view ? (
        <ThemeView store={store} page={page} view={view} tab={tab} onSignIn={onSignIn} />
      ) : error === null ? (
        <p className="themes-status" role="status">
          {pageLoading}
        </p>
      ) : (
        <LoadFailure error={error} retry={pageRetry} tab={tab} onRetry={() => void store.openPage(request)} />
      )}
    </article>
  );
}

/**
 * The main button has two actions for three states. With 'this' it makes a presentation; with
 * 'other' and with null it calls addTheme, which asks for the release in this view, so updating
 * and adding are the same request.
 */
function ThemeView({ store, page, view, tab, onSignIn }: ThemePageProps & { readonly view: HubThemeView }) {
  const { name, description, release, tags } = view;
  const { slides: slidesLabel, tag: tagInfo } = text.themesWindow;
  // A release without slides shows its cover, so there is at least one picture to scroll.
  const pictures = release.slides.length > 0 ? release.slides : [release.cover];
  return (
    <>
      <header className="themes-page-head">
        <div>
          <h2 className="author-words">{name}</h2>
          <FactsLine className="themes-page-line" facts={themeFacts(view)} />
        </div>
        <div className="themes-actions">
          <ThemeAddButton
            view={view}
            adding={page.adding}
            tab={tab}
            onPress={() => void (view.added === 'this' ? store.newPresentation(view) : store.addTheme(view))}
          />
        </div>
      </header>
      {page.error !== null && <Refusal message={page.error} />}
      <div className="themes-slides" role="group" aria-label={slidesLabel} tabIndex={0}>
        {pictures.map(({ url, width, height }, index) => (
          <img key={index} src={url} width={width} height={height} alt="" draggable={false} loading="lazy" />
        ))}
      </div>
      {description !== '' && <p className="themes-description author-words">{description}</p>}
      {tags.length > 0 && (
        <div className="themes-tags">
          {tags.map((tag) => (
            <button
              key={tag}
              type="button"
              className="button"
              tabIndex={tab}
              data-info-title={tag}
              data-info-authored=""
              data-info={tagInfo(tag)}
              onClick={() => {
                // The page lies over the list, so it has to close for the results to be seen. The
                // search then takes the way of typed words: the tag appears in the field at once,
                // and the list is asked 300 ms later, unless the tag is already the current query.
                store.closePage();
                store.search(tag);
              }}
            >
              {tag}
            </button>
          ))}
        </div>
      )}
      <ThemeRating store={store} view={view} tab={tab} onSignIn={onSignIn} />
    </>
  );
}

interface ThemeAddButtonProps {
  readonly view: Pick<HubThemeView, 'added'>;
  /**
   * Disables the button and changes its words while the request runs, so a second press can't
   * start another one.
   */
  readonly adding: boolean;
  readonly tab: number;
  readonly onPress: () => void;
}

/** What is sensible next: to have the theme, its newest release, or a presentation made with it. */
function ThemeAddButton({ view: { added }, adding, tab, onPress }: ThemeAddButtonProps) {
  const words = text.themesWindow;
  // Null can't be a key, so it becomes 'none'. A theme with added null gets the words for adding,
  // 'other' those for updating and 'this' those for a new presentation.
  const { label, info } = { this: words.newPresentation, other: words.update, none: words.add }[added ?? 'none'];
  return (
    <>
      {added === 'this' && <span className="themes-added">{words.added}</span>}
      <button
        type="button"
        className="button primary"
        tabIndex={tab}
        disabled={adding}
        data-info-title={label}
        data-info={info}
        onClick={onPress}
      >
        {adding ? words.adding : label}
      </button>
    </>
  );
}
