/*
 * Feeds one view with the decks the host sends.
 */
import { PageConnection } from '../bridge/page-bridge.ts';
import { plainViewContract } from '../shared/contracts/plain-view.ts';
import { PlainView } from './windows/plain-view/plain-view.ts';

const host = new PageConnection().bridge(plainViewContract);
const view = new PlainView();
// Listens before it asks, so a change during the answer isn't missed.
host.plainDeckChanged((deck) => view.show(deck));
void host.plainDeck().then((deck) => view.show(deck));
