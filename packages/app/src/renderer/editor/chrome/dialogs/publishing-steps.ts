/** How a theme gets to the hub: its author may first have to sign in there, or to choose a name that everybody sees. */
import { text } from '@velmora/core/interface/text/current-text';
import { useCallback, useEffect, useState } from 'react';
import type { HubPublishAnswer, HubPublishInfo } from '../../../../shared/contracts/theme-publishing.ts';
import { createSignIn } from '../../../account/sign-in-controller.ts';
import { publishingBridge, windowSession } from '../../state/editor-page.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { listingTags, offeredListing, type TypedListing } from '../../state/theme-listing.ts';

/**
 * Where the dialog stands. 'loading' is only the start: nothing sets it again, so a later `read`
 * goes from the current step straight to 'listing' or 'sign-in'.
 */
type PublishingStep = 'loading' | 'listing' | 'sign-in' | 'public-name' | 'published';

type PublishedTheme = Extract<HubPublishAnswer, { readonly status: 'published' }>;

interface Refusal {
  readonly words: string;
  readonly items?: readonly string[];
}

export type PublishingSteps = ReturnType<typeof usePublishingSteps>;

/**
 * Keeps the state of one publishing attempt. `read` finds out where the author stands, `publish`
 * sends the theme, and `take` turns the hub's answer into the next step or a refusal. `setBusy`
 * belongs to the caller and is true for as long as `publish` runs.
 */
export function usePublishingSteps(sessionId: string, setBusy: (busy: boolean) => void) {
  const host = publishingBridge();
  const [step, setStep] = useState<PublishingStep>('loading');
  const [info, setInfo] = useState<HubPublishInfo | null>(null);
  // Null until the author edits something. Till then `listing` follows what `info` offers;
  // afterwards a new `info` no longer overwrites the typed entries, so they outlast a sign-in
  // halfway through.
  const [typed, setTyped] = useState<TypedListing | null>(null);
  const listing = typed ?? offeredListing(info);
  const [publicName, setPublicName] = useState('');
  const [hubThemeId, setHubThemeId] = useState<string | null>(null);
  const [isUnanswered, setUnanswered] = useState(false);
  const [published, setPublished] = useState<PublishedTheme | null>(null);
  const [refusal, setRefusal] = useState<Refusal | null>(null);

  // Depends on `host`, so `publishingBridge()` has to return the same object on each render; a new
  // one would make a new `read` and start the effect below again after every answer. On failure
  // only the refusal is set, and the step stays as it was.
  const read = useCallback(() => {
    const know = (next: HubPublishInfo) => {
      setInfo(next);
      setStep(next.signedIn ? 'listing' : 'sign-in');
      setHubThemeId(next.published?.hubThemeId ?? null);
    };
    return host.themesPublishInfo({ sessionId }).then(know, (error) => setRefusal({ words: shownFailure(error) }));
  }, [host, sessionId]);
  useEffect(() => void read(), [read]);
  const [signIn] = useState(() => createSignIn({ host, words: shownFailure, onSignedIn: read }));

  const take = (answer: HubPublishAnswer): void => {
    const { publish } = text.hubThemes;
    // Stands before the switch so that any other answer clears the mark again. The next `publish`
    // sends it as `retry`. An error that is thrown never gets here and leaves it unchanged.
    setUnanswered(answer.status === 'unanswered');
    switch (answer.status) {
      case 'published':
        setPublished(answer);
        return setStep('published');
      case 'signed-out':
        return setStep('sign-in');
      case 'name-required':
        return setStep('public-name');
      case 'already-published':
        // From here on the dialog counts as an update, and the next `publish` sends this id along.
        setHubThemeId(answer.hubThemeId);
        return setRefusal({ words: publish.alreadyPublished });
      case 'rejected':
        return setRefusal({ words: text.publishTheme.rejected, items: answer.reasons });
      case 'refused':
        return setRefusal({ words: answer.message, ...(answer.problems && { items: answer.problems }) });
      case 'unanswered':
        return setRefusal({ words: publish.unanswered });
    }
  };
  const publish = async (): Promise<void> => {
    setBusy(true);
    setRefusal(null);
    try {
      // The name goes first, and the theme follows in the same call. The step changes between the
      // two: if the theme then fails, another try doesn't send the name again, while a name that
      // fails leaves its step open.
      if (step === 'public-name') {
        await host.themesPublicName(publicName.trim());
        setStep('listing');
      }
      await windowSession().runtime.settle();
      const { name, category, description } = listing;
      const listed = { name: name.trim(), category, description: description.trim(), tags: listingTags(listing) };
      // Needs `info`, so `publish` may be called only after `read` has succeeded once.
      take(await host.themesPublish({ sessionId, themeId: info!.themeId, ...listed, hubThemeId, retry: isUnanswered }));
    } catch (error) {
      setRefusal({ words: shownFailure(error) });
    } finally {
      setBusy(false);
    }
  };

  return {
    step,
    info,
    listing,
    setListing: setTyped,
    publicName,
    setPublicName,
    signIn,
    /** The hub has the theme already. */
    isUpdate: hubThemeId !== null,
    /** Nobody knows whether the hub took it. */
    isUnanswered,
    published,
    refusal,
    publish,
  };
}
