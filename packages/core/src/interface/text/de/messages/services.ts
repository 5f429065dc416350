/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { PlatformWords } from '../../platform-words.ts';
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { list, counted } from '../phrases.ts';

/**
 * Gives German text for failures and refusals met outside the slide itself: formatting, opening
 * files in other programs, the connection for agents, image generation, style files and
 * publishing. The caller supplies the platform's words and receives a table of small functions,
 * one for each key. Most need no values and return a fixed sentence, while the others insert a
 * name, an id, a list or a limit. No entry takes a nested reason or depends on another, so any of
 * them can be reworded alone. The usual pattern is the problem first, then the step that gets the
 * user further.
 */
export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'work.too-much': () =>
    'Das dauert zu lange oder braucht zu viel Speicher. Versuche es mit etwas Kleinerem oder Einfacherem.',
  'format-command.unreadable': () => 'Die Präsentation konnte nicht gelesen werden.',
  'format-command.layout-failed': () => 'Die Folien konnten nicht mit ihrem Thema gesetzt werden.',
  'format-command.changed': () => 'Die Präsentation hat sich beim Formatieren geändert. Formatiere sie erneut.',
  'outside.no-program': ({ name }) =>
    `Kein Programm auf ${words.thisComputer} hat „${name}“ geöffnet. Wähle in den Systemeinstellungen eines dafür aus und versuche es erneut.`,
  'agent.endpoint-failed': () => 'VelMora konnte seine Verbindung für Coding-Agenten nicht öffnen. Starte VelMora neu.',
  'output.files-changed': () => 'Eine Datei der Präsentation hat sich beim Lesen geändert. Versuche es erneut.',
  'image-generation.no-prompt': () => 'Füge einen Prompt hinzu.',
  'image-generation.no-style': () => 'Wähle einen Stil, in dem das Bild neu gestaltet werden soll.',
  'image-generation.no-source': () => 'Generiere oder wähle zuerst ein Bild.',
  'image-generation.picture-code': ({ id }) =>
    `VelMora kann das Bild ${id} weder generieren noch neu gestalten, weil es aus Code entsteht.`,
  'image-generation.no-transparency': ({ model, providers }) =>
    `Das Bildmodell „${model}“ kann keinen transparenten Hintergrund erstellen. Wähle ein Bildmodell von ${list(providers, 'disjunction')}. Für das gewählte Bildmodell brauchst du einen Schlüssel des Anbieters.`,
  'image-styles.invalid-file': () =>
    'Das ist keine Stildatei, die VelMora liest. Wähle eine Datei, die aus der Stilbibliothek exportiert wurde.',
  'image-styles.empty-file': () => 'Eine Stildatei braucht mindestens einen Stil.',
  'publication.invalid-request': () => 'Ungültige Veröffentlichungsanfrage.',
  'publication.upload-limit': () => 'Diese Präsentation ist zu groß zum Veröffentlichen. Die Grenze liegt bei 4 GB.',
  'publication.page-limit': () =>
    'Diese Präsentation ist zu groß zum Veröffentlichen. Blende Folien aus oder entferne animierte 3D-Modelle und veröffentliche sie dann.',
  'publication.file-list-limit': () => 'Diese Präsentation hat zu viele Dateien zum Veröffentlichen.',
  'publication.sign-in': () => 'Melde dich bei VelMora an, um zu veröffentlichen.',
  'publication.sign-in-again': () => 'Melde dich erneut bei VelMora an, um zu veröffentlichen.',
  'publication.invalid-account': () => 'Ungültiger VelMora-Account.',
  'publication.verify-email': () => 'Bestätige deine VelMora-E-Mail, um zu veröffentlichen.',
  'publication.account-verification-unavailable': () => 'Der Accountdienst ist nicht verfügbar. Versuche es erneut.',
  'publication.post-required': () => 'Verwende POST für Veröffentlichungsanfragen.',
  'publication.upload-id-used': () => 'Dieser Upload wurde bereits verwendet. Veröffentliche erneut.',
  'publication.upload-unavailable': () => 'Dieser Upload ist nicht mehr verfügbar. Veröffentliche erneut.',
  'publication.upload-expired': () => 'Dieser Upload ist abgelaufen. Veröffentliche erneut.',
  'publication.upload-incomplete': () =>
    'Die Präsentation konnte nicht vollständig hochgeladen werden. Veröffentliche erneut.',
  'publication.edition-refused': () =>
    'Diese Version von VelMora kann diese Präsentation nicht veröffentlichen. Aktualisiere VelMora und veröffentliche erneut.',
  'publication.font-unavailable': ({ family }) =>
    `Der Veröffentlichungsdienst hat die Schrift ${family} noch nicht. Veröffentliche später erneut.`,
  'publication.player-unavailable': () =>
    'Der Veröffentlichungsdienst nimmt keine Präsentationen von dieser Version von VelMora an. Verwende zum Veröffentlichen eine erschienene Version.',
  'publication.unavailable': () => 'Der Veröffentlichungsdienst ist nicht verfügbar. Versuche es erneut.',
  'publication.changed': () =>
    'Die veröffentlichten Präsentationen dieses Accounts haben sich geändert. Wähle „Aktualisieren“ und versuche es erneut.',
  'publication.invalid-presentation': () => 'Ungültige Kennung der Präsentation.',
  'publication.capacity': ({ limit }) =>
    `Dieser Account kann höchstens ${counted(limit, 'Präsentation', 'Präsentationen')} veröffentlichen. Lösche einen Ansichtslink, um eine weitere zu veröffentlichen.`,
});
