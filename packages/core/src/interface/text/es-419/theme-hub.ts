/** The theme hub: browsing its themes and publishing one. */
import { withDecimalSign } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { quote, groupedNumber, counted, pluralWord } from './phrases.ts';

/**
 * Builds the Latin American Spanish strings for the window that lists the hub's themes and for the
 * dialog that publishes one. It is a function of words, from which it takes shared names such as
 * the File menu and the settings instead of spelling them out here. Fixed texts are plain strings,
 * while texts that depend on a name, a count or a limit are functions that return finished wording
 * and keep no state. A caller only has to pass the values in the order that each function
 * declares.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => ({
  themesWindow: {
    title: 'Plantillas',
    search: {
      label: 'Buscar plantillas',
      placeholder: 'Buscar',
      info: 'Buscar plantillas en la categoría elegida por su nombre, su autor o una palabra que las describa.',
    },
    sort: {
      label: 'Ordenar',
      info: 'El orden de las plantillas en la lista.',
      names: { installs: 'Más instaladas', rating: 'Mejor calificadas', new: 'Más recientes' },
    },
    // The name goes through quote, so the template adds no quotation marks of its own. Texts with
    // literal marks, such as published below, insert the name directly.
    card: (name) => `Abrir la página de ${quote(name)}.`,
    loading: 'Cargando plantillas…',
    pageLoading: 'Cargando plantilla…',
    empty: 'Ninguna plantilla coincide.',
    // Only null and undefined become “Anónimo”, because ?? does not replace an empty string: an
    // author of '' would leave “de ” with nothing after it.
    byline: (author) => `de ${author ?? 'Anónimo'}`,
    // One has its own text because the noun changes; zero and larger counts take the plural.
    installs: (count) => (count === 1 ? '1 instalación' : `${groupedNumber(count)} instalaciones`),
    // toFixed rounds to one decimal and writes a point whatever the locale, so its result goes
    // through withDecimalSign with es-419. Before that step 4 is “4.0” and 4.56 is “4.6”.
    rating: (average, count) => `★ ${withDecimalSign(average.toFixed(1), 'es-419')} (${groupedNumber(count)})`,
    added: 'Agregada',
    back: { label: 'Todas las plantillas', info: 'Volver a la lista de plantillas.' },
    add: {
      label: 'Agregar plantilla',
      info: `Agregar la plantilla a “${words.standard.file} › Nueva presentación…”.`,
    },
    adding: 'Agregando…',
    update: { label: 'Actualizar plantilla', info: 'Actualizar a esta versión.' },
    newPresentation: {
      label: 'Nueva presentación…',
      info: `Abrir “${words.standard.file} › Nueva presentación…” con esta plantilla seleccionada.`,
    },
    slides: 'Diapositivas de ejemplo',
    tag: (tag) => `Mostrar las plantillas con la etiqueta ${quote(tag)}.`,
    retry: { label: 'Volver a intentar', info: 'Cargar las plantillas de nuevo.' },
    pageRetry: { label: 'Volver a intentar', info: 'Cargar la plantilla de nuevo.' },
    rate: {
      label: 'Tu calificación',
      // Both noun forms are handed over so that counted can choose: 1 takes “estrella”, 3 takes
      // “estrellas”.
      star: (count) => counted(count, 'estrella', 'estrellas'),
      info: 'Dar a la plantilla estas estrellas.',
      remove: { label: 'Quitar calificación', info: 'Quitar tus estrellas de esta plantilla.' },
      pending: 'VelMora está actualizando tu calificación en el centro de plantillas.',
      signIn: {
        label: 'Iniciar sesión para calificar…',
        info: `Abrir ${words.standard.settings} para iniciar sesión en VelMora.`,
      },
      signedOut: 'Inicia sesión para calificar plantillas.',
      own: 'No puedes calificar tu propia plantilla.',
    },
  },
  publishTheme: {
    title: 'Publicar plantilla',
    description: 'Cualquiera puede agregar la plantilla de esta presentación desde el centro de plantillas.',
    loading: 'Leyendo la plantilla…',
    updates: (name) => `Al publicar se actualiza tu plantilla “${name}”.`,
    name: { label: 'Nombre', info: 'El nombre con que aparece la plantilla.' },
    category: { label: 'Categoría', choose: 'Elegir…', info: 'Dónde aparece la plantilla.' },
    descriptionField: {
      label: 'Descripción',
      // The limit is an argument here and in problems.description, so both must be given the same
      // figure or the hint and the complaint will disagree.
      info: (limit) => `Para qué sirve la plantilla. Hasta ${groupedNumber(limit)} caracteres.`,
    },
    tags: {
      label: 'Etiquetas',
      placeholder: 'trimestral, minimalista',
      info: (limit) => `Hasta ${groupedNumber(limit)} palabras de búsqueda, separadas por comas.`,
    },
    // With 12 slides of which 2 are skipped, the middle reads “12 diapositivas, 2 de ellas
    // omitidas, con sus imágenes”.
    example: (slides, skipped) => {
      // This piece brings both its opening and its closing comma, so nothing stray remains when
      // skipped is 0 and it is empty. pluralWord supplies just the participle; the number is
      // written separately.
      const left =
        skipped > 0 ? `, ${groupedNumber(skipped)} de ellas ${pluralWord(skipped, 'omitida', 'omitidas')},` : '';
      return `Esta presentación pasa a ser el ejemplo de la plantilla: ${counted(slides, 'diapositiva', 'diapositivas')}${left} con sus imágenes y modelos 3D. Las notas y los comentarios siguen siendo privados.`;
    },
    // Meant for a count of at least one: there is no wording for nothing left out, and 0 would
    // fall into the plural branch.
    leftOut: (count) =>
      count === 1
        ? 'El ejemplo de la plantilla no incluye 1 archivo de video o audio.'
        : `El ejemplo de la plantilla no incluye ${groupedNumber(count)} archivos de video o audio.`,
    license:
      'Cualquiera puede usar, cambiar y compartir esta plantilla, también con fines comerciales. Al publicarla, confirmas que puedes compartir todas las imágenes y los modelos 3D que contiene.',
    problems: {
      name: 'Pon un nombre a la plantilla.',
      category: 'Elige una categoría.',
      description: (limit) => `Acorta la descripción a ${groupedNumber(limit)} caracteres.`,
      // The number of tags is passed in, but the next message fixes the tag length of 2 to 24 in
      // its text, so that sentence must be edited by hand if the rule changes.
      tagCount: (limit) => `Usa como máximo ${groupedNumber(limit)} etiquetas.`,
      tag: 'Haz que cada etiqueta tenga de 2 a 24 caracteres. Usa solo las letras de la a a la z, cifras, espacios y guiones.',
    },
    publish: { label: 'Publicar', info: 'Mostrar la plantilla en el centro de plantillas.' },
    update: { label: 'Publicar actualización', info: 'Publicar una versión nueva.' },
    again: 'Publicar de nuevo',
    checking: 'Verificando plantilla… La publicación puede tardar unos minutos.',
    rejected: 'El centro de plantillas no puede mostrar esta plantilla.',
    publicName: {
      label: 'Nombre público de autor',
      why: 'Las plantillas muestran quién las creó. Este nombre aparece en todas las plantillas que publicas.',
      info: 'Tu nombre en tus plantillas.',
      save: { label: 'Publicar', info: 'Guardar el nombre y publicar en el centro de plantillas.' },
    },
    published: (name) => `Se publicó “${name}”. Cualquiera puede agregarla desde el centro de plantillas.`,
    updated: (name) => `Se publicó una actualización de “${name}”.`,
    view: { label: 'Ver en el centro de plantillas', info: 'Abrir la página de la plantilla.' },
    done: { info: 'Cerrar.' },
    cancel: { info: 'Cerrar sin publicar.', unanswered: 'Cerrar. Puede que la plantilla ya esté publicada.' },
    needsPresentation: {
      message: 'Abre la presentación cuya plantilla quieres publicar.',
      detail: `Después, elige “${words.standard.file} › Publicar plantilla…” en su ventana. La presentación pasa a ser el ejemplo de la plantilla.`,
    },
    fromThemes: {
      label: 'Publicar plantilla…',
      info: 'Publicar en el centro de plantillas la plantilla de una presentación abierta.',
    },
  },
});
