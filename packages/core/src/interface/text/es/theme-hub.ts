/** The theme hub: browsing its themes and publishing one. */
import { withDecimalSign } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { quote, groupedNumber, counted, pluralWord } from './phrases.ts';

/**
 * Covers two windows: one for finding, adding and rating themes, the other for publishing the
 * theme of an open presentation. The platform's words supply the names of the File menu and the
 * settings, so the paths quoted in the help match what the user sees. Limits, counts and names
 * arrive as arguments.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => ({
  themesWindow: {
    title: 'Temas',
    search: {
      label: 'Buscar temas',
      placeholder: 'Buscar',
      info: 'Buscar temas en la categoría elegida por su nombre, su autor o una palabra que los describa.',
    },
    sort: {
      label: 'Ordenar',
      info: 'El orden de los temas en la lista.',
      names: { installs: 'Más instalados', rating: 'Mejor valorados', new: 'Más recientes' },
    },
    card: (name) => `Abrir la página de ${quote(name)}.`,
    loading: 'Cargando temas…',
    pageLoading: 'Cargando tema…',
    empty: 'Ningún tema coincide.',
    // The fallback applies to null or undefined alone; an empty string would be printed as it is.
    byline: (author) => `de ${author ?? 'Anónimo'}`,
    // Zero takes the plural, so a theme nobody has installed reads “0 instalaciones”.
    installs: (count) => (count === 1 ? '1 instalación' : `${groupedNumber(count)} instalaciones`),
    // Rounds to one decimal first, which also keeps a trailing zero, then swaps the point for the
    // Spanish comma. An average of 4 from 12 ratings gives “★ 4,0 (12)”, and 4.26 shows as 4,3.
    // The swap must come last because toFixed writes a point in every locale.
    rating: (average, count) => `★ ${withDecimalSign(average.toFixed(1), 'es')} (${groupedNumber(count)})`,
    added: 'Añadido',
    back: { label: 'Todos los temas', info: 'Volver a la lista de temas.' },
    add: {
      label: 'Añadir tema',
      info: `Añadir el tema a “${words.standard.file} › Nueva presentación…”.`,
    },
    adding: 'Añadiendo…',
    update: { label: 'Actualizar tema', info: 'Actualizar a esta versión.' },
    newPresentation: {
      label: 'Nueva presentación…',
      info: `Abrir “${words.standard.file} › Nueva presentación…” con este tema seleccionado.`,
    },
    slides: 'Diapositivas de ejemplo',
    tag: (tag) => `Mostrar los temas con la etiqueta ${quote(tag)}.`,
    retry: { label: 'Intentar de nuevo', info: 'Cargar los temas de nuevo.' },
    pageRetry: { label: 'Intentar de nuevo', info: 'Cargar el tema de nuevo.' },
    rate: {
      label: 'Tu valoración',
      // Gives each choice a label of its own, with the singular for one star.
      star: (count) => counted(count, 'estrella', 'estrellas'),
      info: 'Dar al tema estas estrellas.',
      remove: { label: 'Quitar valoración', info: 'Quitar tus estrellas de este tema.' },
      pending: 'VelMora está actualizando tu valoración en el centro de temas.',
      signIn: {
        label: 'Iniciar sesión para valorar…',
        info: `Abrir ${words.standard.settings} para iniciar sesión en VelMora.`,
      },
      signedOut: 'Inicia sesión para valorar temas.',
      own: 'No puedes valorar tu propio tema.',
    },
  },
  publishTheme: {
    title: 'Publicar tema',
    description: 'Cualquiera puede añadir el tema de esta presentación desde el centro de temas.',
    loading: 'Leyendo el tema…',
    // Tells the author that publishing will replace an existing theme's version instead of
    // creating a second theme. The name goes in without quotes, as they are written here.
    updates: (name) => `Al publicar se actualiza tu tema “${name}”.`,
    name: { label: 'Nombre', info: 'El nombre con que aparece el tema.' },
    category: { label: 'Categoría', choose: 'Elegir…', info: 'Dónde aparece el tema.' },
    descriptionField: {
      label: 'Descripción',
      // The limit is passed in and not written into the text, so the hint follows the rule the
      // caller applies. The matching problem text below takes a limit too, and both should get the
      // same one.
      info: (limit) => `Para qué sirve el tema. Hasta ${groupedNumber(limit)} caracteres.`,
    },
    tags: {
      label: 'Etiquetas',
      placeholder: 'trimestral, minimalista',
      // Counts tags, not characters. The commas it mentions are what separates one tag from the
      // next in the field.
      info: (limit) => `Hasta ${groupedNumber(limit)} palabras de búsqueda, separadas por comas.`,
    },
    // The skipped slides are part of the total, as “de ellas” says, so the first argument must
    // include them. With 12 slides of which 2 are skipped it reads “12 diapositivas, 2 de ellas
    // omitidas, con sus imágenes…”.
    example: (slides, skipped) => {
      const left =
        skipped > 0 ? `, ${groupedNumber(skipped)} de ellas ${pluralWord(skipped, 'omitida', 'omitidas')},` : '';
      // The optional clause carries a comma at both ends and sits right against the count. When it
      // is empty, the space before “con” is enough by itself.
      return `Esta presentación pasa a ser el ejemplo del tema: ${counted(slides, 'diapositiva', 'diapositivas')}${left} con sus imágenes y modelos 3D. Las notas y los comentarios siguen siendo privados.`;
    },
    // Has no wording for nothing left out: zero would give a plural sentence about 0 files, so it
    // makes sense just when something is omitted.
    leftOut: (count) =>
      count === 1
        ? 'El ejemplo del tema no incluye 1 archivo de vídeo o audio.'
        : `El ejemplo del tema no incluye ${groupedNumber(count)} archivos de vídeo o audio.`,
    license:
      'Cualquiera puede usar, cambiar y compartir este tema, también con fines comerciales. Al publicarlo, confirmas que puedes compartir todas las imágenes y los modelos 3D que contiene.',
    problems: {
      name: 'Pon un nombre al tema.',
      category: 'Elige una categoría.',
      // Pairs with the description's hint, and words the same limit as an instruction.
      description: (limit) => `Acorta la descripción a ${groupedNumber(limit)} caracteres.`,
      // Concerns the number of tags; the length and characters of a single tag have their own
      // message below, with its range written into the text.
      tagCount: (limit) => `Usa como máximo ${groupedNumber(limit)} etiquetas.`,
      tag: 'Haz que cada etiqueta tenga de 2 a 24 caracteres. Usa solo las letras de la a a la z, cifras, espacios y guiones.',
    },
    publish: { label: 'Publicar', info: 'Mostrar el tema en el centro de temas.' },
    update: { label: 'Publicar actualización', info: 'Publicar una versión nueva.' },
    again: 'Publicar de nuevo',
    checking: 'Comprobando tema… La publicación puede tardar unos minutos.',
    rejected: 'El centro de temas no puede mostrar este tema.',
    publicName: {
      label: 'Nombre público de autor',
      why: 'Los temas muestran quién los ha creado. Este nombre aparece en todos los temas que publicas.',
      info: 'Tu nombre en tus temas.',
      save: { label: 'Publicar', info: 'Guardar el nombre y publicar en el centro de temas.' },
    },
    // For a first publication. It adds where others can find the theme, which the update message
    // leaves out.
    published: (name) => `Se ha publicado “${name}”. Cualquiera puede añadirlo desde el centro de temas.`,
    // For a new version of a theme that was already there, the case announced beforehand by
    // updates.
    updated: (name) => `Se ha publicado una actualización de “${name}”.`,
    view: { label: 'Ver en el centro de temas', info: 'Abrir la página del tema.' },
    done: { info: 'Cerrar.' },
    cancel: { info: 'Cerrar sin publicar.', unanswered: 'Cerrar. Puede que el tema ya esté publicado.' },
    needsPresentation: {
      message: 'Abre la presentación cuyo tema quieres publicar.',
      detail: `Después, elige “${words.standard.file} › Publicar tema…” en su ventana. La presentación pasa a ser el ejemplo del tema.`,
    },
    fromThemes: {
      label: 'Publicar tema…',
      info: 'Publicar en el centro de temas el tema de una presentación abierta.',
    },
  },
});
