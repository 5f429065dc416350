/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import { capitalize } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, measure, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { rescaledSubject } from './words.ts';

/**
 * Supplies the Portuguese sentences for edits that are refused, including changes of parent, moves
 * between sections and comments. editMessages takes the platform's words and returns one function
 * per message id, each turning the details of a refusal into finished text. Small tables like this
 * one translate values from the code into nouns with the right article or verb, while longer
 * messages work out gender and number themselves. The two tables at the end of the module are read
 * when a message is formed, not when the catalogue is built, so their place below the function
 * does no harm.
 */
const CHANGE_NOUNS = { layout: 'layout', theme: 'tema' };

/**
 * The keys must match the English catalogue, which the return type enforces. Take care with the
 * name "words": in "edit.object-beside-kept-words" the parameter of that name is an object's id
 * and hides the platform's words, so platform wording can't be reached from that entry without
 * renaming one of them.
 */
export const editMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // These forms are built into sentences in different ways. verbs.deleted is a stem that receives
  // "a" for "conversa" and "resposta", verbs.Find is followed directly by the pronoun "-a", and
  // verbs.theSettings already includes its article.
  const verbs = platformVerbs(words.mac);
  // Some entries rely on more than their own text. "edit.slide-refused" uses its second argument,
  // word, to turn the nested reason into a sentence of its own. The rescale messages take out
  // value and the limit and hand the remaining fields to rescaledSubject, so a new field there
  // reaches that function as well. "edit.root-only" takes the verb from its table too, because "O
  // Mundo não pode" is singular while "Modelos não podem" is plural.
  return {
    'edit.object-locked': ({ id }) => `O objeto ${id} está bloqueado.`,
    'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
      group
        ? `O objeto ${id} não pode ser alterado no slide ${slide} porque está no grupo ${group}, e o texto do próprio slide, vindo de um layout anterior, tem o id do grupo no arquivo. Esse texto aparece como o objeto ${words}. Altere o objeto ${id} no layout ou no mestre.`
        : `O objeto ${id} não pode ser alterado no slide ${slide} porque o texto do próprio slide, vindo de um layout anterior, tem o mesmo id no arquivo. Esse texto aparece como o objeto ${words}. Altere o objeto ${id} no layout ou no mestre.`,
    'edit.group-locked': ({ id }) => `O grupo ${id} está bloqueado.`,
    'edit.slide-refused': ({ slide, reason }, word) => `O slide ${slide} não pode ser editado. ${word(reason)}`,
    'edit.inherited-words': ({ id, slide }) =>
      `O objeto ${id} no slide ${slide} mostra as palavras do próprio tema. Edite-as no layout ou no mestre.`,
    'edit.layout-words': ({ id, layout }) =>
      `O objeto ${id} em um slide "${layout}" mostra as palavras do próprio tema. Edite-as no layout ou no mestre.`,
    'edit.text-not-owned': ({ id, slide }) =>
      `O texto ${id} não pode ser substituído porque nenhum objeto de texto no slide ${slide} o mostra.`,
    'edit.text-changed': () => `O texto mudou desde que a ocorrência foi encontrada. ${verbs.Find}-a novamente.`,
    'edit.words-changed': () => 'A apresentação mudou. Tente novamente.',
    'edit.fixed-object-flags': ({ type }) =>
      type === 'camera'
        ? 'A câmera não pode ser ocultada nem bloqueada.'
        : 'O Mundo não pode ser ocultado nem bloqueado.',
    'edit.own-object': ({ id }) => `O objeto ${id} pertence ao próprio slide e não tem um layout ao qual voltar.`,
    'edit.mixed-parenting': () =>
      'O VelMora não pode mudar o grupo nem o pai de nenhum objeto em um movimento que misture modelos, luzes, captadores de sombras ou a câmera com outros objetos. Mova os modelos, as luzes, os captadores de sombras e a câmera em um movimento e os outros objetos em outro.',
    'edit.inherited-dissolve': ({ id }) => `O grupo ${id} não pode ser desagrupado porque vem do layout ou do mestre.`,
    'edit.animated-ungroup': ({ id }) => `O grupo ${id} tem animação. Remova a animação antes de desagrupar.`,
    'edit.styled-ungroup': ({ id, looks }) =>
      `O grupo ${id} não pode ser desagrupado enquanto tiver ${list(
        looks.map((look) => GROUP_LOOK_WORDS[look]),
        'disjunction',
      )}.`,
    'edit.remove-fixed': ({ type }) =>
      type === 'camera'
        ? 'Um slide sempre tem a sua câmera. Redefina-a para o layout para desfazer as alterações dela.'
        : 'Um slide sempre tem o seu Mundo. Defina a intensidade dele como 0 para desativá-lo.',
    'edit.all-locked': ({ action, ids }) => {
      // One flag governs the noun, the verb and the participle, so the three can't disagree. An
      // empty list would count as plural and name no object, so ids needs at least one entry.
      const isOne = ids.length === 1;
      const ending = isOne ? 'o' : 'os';
      // Both choices are participle stems, which is why "duplicad" looks cut off. With action
      // "delete" the platform's stem is used, and anything else is treated as duplication. For two
      // ids that gives "duplicados", and for one "duplicado".
      const done = `${action === 'delete' ? verbs.deleted : 'duplicad'}${ending}`;
      // Here the noun phrase opens the sentence and has a capital. The messages below place the
      // same phrase mid-sentence and keep it in lower case.
      return `${isOne ? 'O objeto' : 'Os objetos'} ${list(ids)} ${isOne ? 'está bloqueado e não pode' : 'estão bloqueados e não podem'} ser ${done}.`;
    },
    'edit.copy-fixed': ({ type }) =>
      type === 'camera'
        ? 'A câmera não pode ser copiada. Um slide tem só uma.'
        : 'O Mundo não pode ser copiado. Um slide tem só um.',
    'edit.copy-too-far': ({ action }) =>
      `O VelMora não pode ${action === 'paste' ? 'colar' : 'duplicar'} tão longe do slide.`,
    'edit.reorder-locked': () => 'Objetos bloqueados não podem mudar de ordem entre si.',
    'edit.newer-slides': ({ ids }) =>
      `Esta versão do VelMora não pode copiar ${ids.length === 1 ? 'o slide' : 'os slides'} ${list(ids)}. Atualize o VelMora e tente novamente.`,
    'edit.newer-objects': ({ action, ids }) =>
      `Esta versão do VelMora não pode ${action === 'copy' ? 'copiar' : 'duplicar'} ${ids.length === 1 ? 'o objeto' : 'os objetos'} ${list(ids)}. Atualize o VelMora e tente novamente.`,
    'edit.unread-objects-inherited': ({ change, ids }) => {
      // The number of ids decides the article, the verbs and the pronoun in every branch of this
      // message.
      const isOne = ids.length === 1;
      // The phrase includes its article and begins in lower case, because both sentences below use
      // it after other words.
      const objects = `${isOne ? 'o objeto' : 'os objetos'} ${list(ids)}`;
      // The pronoun refers back to the objects, so one id gives "Corrija-o" and several give
      // "Corrija-os".
      const mend = `Corrija-${isOne ? 'o' : 'os'} em presentation.velc e tente novamente.`;
      // Promotion has to be handled before the noun lookup, since CHANGE_NOUNS has entries for
      // "layout" and "theme" alone. The return also lets the compiler narrow the type of change
      // for the lookup below. In this case the unreadable object sits on another slide that uses
      // the layout, not among the objects being added.
      if (change === 'promotion') {
        return `O VelMora não pode adicionar ${objects} ao layout porque outro slide que o usa tem ${isOne ? 'um objeto com o mesmo id que não pode ser lido' : 'objetos com os mesmos ids que não podem ser lidos'}. ${mend}`;
      }
      // The noun appears twice in the sentence, for the change itself and for the new layout or
      // theme. Both "layout" and "tema" are masculine, so the fixed "o" and "novo" fit; a feminine
      // noun in the table would need other wording.
      const noun = CHANGE_NOUNS[change];
      // With change "theme" and one id, the sentence says that the theme can't change because the
      // object can't be read and "o novo tema tem o mesmo id".
      return `O VelMora não pode mudar o ${noun} porque ${objects} não ${isOne ? 'pode ser lido' : 'podem ser lidos'} e o novo ${noun} tem ${isOne ? 'o mesmo id' : 'os mesmos ids'}. ${mend}`;
    },
    'edit.newer-objects-inherited': ({ change, ids }) => {
      // This message follows the same path as the one for unread objects, but the cause is a newer
      // format, so the remedy is an update instead of a correction in the file.
      const isOne = ids.length === 1;
      const objects = `${isOne ? 'o objeto' : 'os objetos'} ${list(ids)}`;
      // The advice doesn't mention the objects, so unlike its counterpart above it needs no
      // singular and plural.
      const mend = 'Atualize o VelMora e tente novamente.';
      if (change === 'promotion') {
        // Whole clauses are chosen here, because the noun, the article, the slides and the verb
        // all change together. The newer objects are the ones on other slides, while "objects"
        // names those the user wants to promote.
        const because = isOne
          ? 'um objeto com o mesmo id em outro slide que usa o layout é de uma versão mais recente'
          : 'objetos com os mesmos ids em outros slides que usam o layout são de uma versão mais recente';
        return `Esta versão do VelMora não pode adicionar ${objects} ao layout porque ${because}. ${mend}`;
      }
      // Past the promotion branch, change can be just "layout" or "theme", and both have a noun.
      const noun = CHANGE_NOUNS[change];
      // For a layout or theme change the named objects are themselves the newer ones, so they
      // become the subject of the reason. In the promotion branch they are the object of the main
      // clause.
      const because = isOne
        ? `${objects} é de uma versão mais recente e o novo ${noun} tem um objeto com o mesmo id`
        : `${objects} são de uma versão mais recente e o novo ${noun} tem objetos com os mesmos ids`;
      return `Esta versão do VelMora não pode mudar o ${noun} porque ${because}. ${mend}`;
    },
    'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
      // Each part that isn't a slide comes with its article, so the phrases can be joined in one
      // list without further work. The order is fixed and doesn't depend on the order of the
      // changes.
      const others = [
        ...(sections ? ['as seções'] : []),
        ...(comments ? ['os comentários'] : []),
        ...(settings ? [`${verbs.theSettings} da apresentação`] : []),
        ...(frontmatter ? ['o frontmatter'] : []),
      ];
      // A mixed list repeats "o slide" before each number, so that numbers don't run into the
      // other nouns. When slides are all there is, a single noun covers them. Slides 2 and 5 with
      // comments give three phrases, while the same slides alone give "os slides" and then the two
      // numbers. At least one slide or flag must be present.
      const changed =
        others.length > 0
          ? list([...slides.map((slide) => `o slide ${slide}`), ...others])
          : `${slides.length === 1 ? 'o slide' : 'os slides'} ${list(slides)}`;
      // A single entry in the list isn't enough for a singular verb, because sections, comments
      // and settings are plural nouns even when they stand alone. That leaves one slide or the
      // frontmatter. Comments alone have a sum of 1 and still give "foram".
      const isOne = slides.length + others.length === 1 && !sections && !comments && !settings;
      // One masculine noun makes the whole participle masculine, so the feminine needs a list of
      // nothing but feminine nouns. Sections qualify. The settings qualify except on a Mac, where
      // the platform's noun is treated as masculine, so verbs.theSettings and this condition have
      // to change together.
      const isFeminine = slides.length === 0 && !comments && !frontmatter && !(settings && words.mac);
      // Gender and number are combined here. One slide gives "alterado", sections alone give
      // "alteradas", and sections with comments give "alterados".
      const ending = `${isFeminine ? 'a' : 'o'}${isOne ? '' : 's'}`;
      // The joined phrase starts with a lower-case article, so capitalize is applied once the
      // whole list is ready. "a lê" at the end refers to the folder, "a pasta", and doesn't vary
      // with what was changed.
      return `${capitalize(changed)} ${isOne ? 'foi' : 'foram'} alterad${ending} tanto na pasta quanto na apresentação compartilhada. Assim que as alterações da apresentação compartilhada chegarem à pasta, o VelMora a lê novamente.`;
    },
    'edit.no-text': ({ id, slide }) => `O objeto ${id} no slide ${slide} não tem texto.`,
    'edit.placeholder-filled': ({ id, slide }) =>
      `O marcador de posição ${id} no slide ${slide} tem uma imagem ou um vídeo. Remova a imagem ou o vídeo e preencha o marcador de posição com um gráfico ou uma tabela.`,
    'edit.world-position': () => 'O Mundo ilumina de todos os lados e não tem posição.',
    'edit.no-axis-scale': ({ id }) => `O objeto ${id} não pode ser redimensionado ao longo dos seus eixos.`,
    'edit.no-scale': ({ id }) => `O objeto ${id} não pode ser redimensionado.`,
    'edit.web-video-rotation': () => 'Um vídeo da web não pode ser girado.',
    'edit.not-web-video': ({ id }) => `O objeto ${id} não é um vídeo da web.`,
    'edit.not-media': ({ id }) => `O objeto ${id} não é uma imagem, um vídeo nem um objeto de áudio.`,
    'edit.audio-replacement': () =>
      'Um áudio só pode ser substituído por um arquivo de áudio. Uma imagem ou um vídeo não pode ser substituído por áudio.',
    'edit.relink-type': () => 'Um arquivo só pode ser vinculado novamente a um arquivo do mesmo tipo.',
    'edit.id-taken': ({ at, id }) => `"${at}": "${id}" já está em uso.`,
    'edit.slide-exists': ({ slide }) => `O slide "${slide}" já existe.`,
    'edit.rescale-limit': ({ value, maximum, ...subject }) =>
      `${rescaledSubject(subject)} passaria a ser ${measure(value)}, mas não pode ser maior que ${measure(maximum)}.`,
    'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)} ficaria grande demais.`,
    'edit.group-scale-animated': ({ group, id }) =>
      `O grupo ${group} não pode ser redimensionado em escala porque o objeto ${id} muda o estilo de texto ou redefine um tamanho na animação. Mantenha a tecla Shift pressionada e arraste um canto para mudar o tamanho do grupo sem mudar a escala.`,
    'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
      `${rescaledSubject(subject)} passaria a ser ${measure(value)}, mas não pode ser menor que ${measure(minimum)}.`,
    'edit.keyframe-clash': ({ curve, time }) =>
      `Dois quadros principais de "${curve}" cairiam em ${measure(time)} s. Afaste um do outro.`,
    'edit.other-presentation': ({ file, shared }) =>
      `Os arquivos pertencem a outra apresentação. O id dela é "${file}", não "${shared}".`,
    'edit.group-depth': ({ maximum }) => `Um grupo não pode ter mais de ${maximum} níveis.`,
    'edit.group-two': () => 'Para agrupar, são necessários pelo menos dois objetos.',
    'edit.group-siblings': () => 'Para agrupar, os objetos precisam estar no mesmo grupo ou em nenhum grupo.',
    'edit.group-parent-cycle': () => 'Um grupo não pode conter a si mesmo.',
    'edit.group-membership': ({ maximum }) => `Um grupo não pode ter mais de ${maximum} níveis nem conter a si mesmo.`,
    'edit.root-only': ({ type }) => `${ROOT_ONLY_TYPE_WORDS[type]} pertencer a um grupo.`,
    'edit.not-group': ({ id }) => `O objeto ${id} não é um grupo.`,
    'edit.not-table': ({ id }) => `O objeto ${id} não é uma tabela.`,
    'edit.table-track-index': ({ axis, at, last }) =>
      `O índice de ${axis === 'row' ? 'linha' : 'coluna'} ${at} está fora do intervalo. Use um índice de 0 a ${last}.`,
    'edit.table-last-track': ({ axis }) =>
      `Uma tabela precisa de pelo menos uma ${axis === 'row' ? 'linha' : 'coluna'}.`,
    'edit.empty-group': () => 'Um grupo vazio não pode ser movido, redimensionado nem girado.',
    'edit.proportional-group': () => 'Este grupo só pode ser redimensionado proporcionalmente.',
    'edit.insert-fixed': ({ at, type }) =>
      type === 'camera'
        ? `"${at}" não pode ser uma câmera. O mestre tem a única câmera. Um slide a altera em "overrides".`
        : `"${at}" não pode ser um Mundo. O mestre tem o único Mundo. Um slide o altera em "overrides".`,
    'edit.replace-field': () => 'Uma substituição não pode incluir um campo.',
    'edit.unclosed-fence': () =>
      'O VelMora não pode fazer esta alteração porque o texto deixaria um bloco de código aberto.',
    'edit.text-too-long': ({ limit }) =>
      `O VelMora não pode fazer esta alteração. O Markdown do texto de um objeto ou das notas da apresentação de um slide pode ter no máximo ${groupedNumber(limit)} caracteres.`,
    'parent.not-spatial': ({ id }) =>
      `${id} não pode se mover com um objeto 3D porque não é um modelo, uma luz, um captador de sombras nem a câmera.`,
    'parent.invalid-target': ({ id }) => `${id} não é um modelo nem uma luz com que outro objeto possa se mover.`,
    'parent.nodes-need-model': () => 'Só um modelo tem nós com que outro objeto possa se mover.',
    'parent.cycle': ({ id, parent }) => `${id} não pode se mover com ${parent} porque ${parent} se move com ele.`,
    'parent.aim': ({ id, parent, model }) => {
      // When the aiming model is the chosen parent itself, there is no chain to explain. Otherwise
      // this extra sentence shows how the two are linked, since the user picked "parent" and may
      // not expect to read about "model". It begins with a space so that the empty case leaves no
      // gap.
      const between = model === parent ? '' : ` ${parent} se move com ${model}.`;
      // Three objects can be involved: the one being moved, the parent chosen for it, and the
      // model whose aim depends on the moved one. The advice names the model, because removing the
      // aim from the parent wouldn't help when the two differ.
      return `${id} não pode se mover com ${parent} porque ${model} mira em ${id} ou em um objeto que se move com ele.${between} Remova a Mira de ${model} ou escolha outro pai.`;
    },
    'parent.no-size': ({ parent }) =>
      `Nada pode se mover com ${parent} aqui porque ele não tem tamanho. Tente novamente onde ele tiver tamanho.`,
    'parent.too-small': ({ id, parent }) =>
      `${id} não pode entrar em ${parent} porque ${parent} é pequeno demais aqui. Tente novamente onde ${parent} for maior.`,
    'parent.past-range': () =>
      'O VelMora não pode fazer esta alteração. Para manter tudo no lugar, teria que salvar um tamanho ou uma posição que nenhum objeto pode ter.',
    'parent.too-large': ({ id, parent }) =>
      `${id} não pode sair de ${parent} porque ${parent} é grande demais aqui. Tente novamente onde ${parent} for menor.`,
    'parent.rig-unreadable': ({ id }) => `O VelMora não consegue ler os nós do arquivo de modelo de ${id}.`,
    'parent.node-missing': ({ id, node }) => `${id} não tem um nó “${node}”.`,
    'parent.model-arriving': ({ id }) =>
      `O arquivo de modelo de ${id} ainda está sendo baixado. Tente novamente quando o download terminar.`,
    'slides.anchor-section': () => 'O slide vizinho deve estar na seção de destino.',
    'slides.first-section': () =>
      'A primeira seção não pode ser removida sozinha. Remova-a com os slides dela ou use “Remover todas as seções”.',
    'slides.into-section': () => 'Quando uma apresentação tem seções, todo slide deve estar em uma delas.',
    'comment.invalid-text': ({ id, reply }) => {
      // Without an id there is nothing to quote. The space before the quotation mark is part of
      // this piece, so the sentence keeps single spaces in both cases.
      const named = id ? ` "${id}"` : '';
      // A known id calls for the definite article and a missing one for the indefinite, while
      // reply decides the gender. A reply without an id begins with "Uma resposta", and a comment
      // with the id "c7" begins with 'O comentário "c7"'.
      const subject = reply ? `${id ? 'A' : 'Uma'} resposta` : `${id ? 'O' : 'Um'} comentário`;
      // The rest of the sentence holds no word that agrees with the subject in gender, so it
      // serves comments and replies alike.
      return `${subject}${named} não pode estar em branco nem conter caracteres de controle além de quebras de linha e tabulações.`;
    },
    'comment.reopen-to-reply': () => 'Reabra esta conversa para responder.',
    'comment.thread-deleted': () => `Esta conversa foi ${verbs.deleted}a.`,
    'comment.reply-deleted': () => `Esta resposta foi ${verbs.deleted}a.`,
  };
};

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'Objetos de áudio não podem',
  'web-video': 'Vídeos da web não podem',
  model: 'Modelos não podem',
  light: 'Luzes não podem',
  'shadow-catcher': 'Captadores de sombras não podem',
  floor: 'Pisos não podem',
  world: 'O Mundo não pode',
  text: 'O texto 3D não pode',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: 'uma opacidade abaixo de 100%',
  blur: 'um desfoque',
  'blend-mode': 'um modo de fusão diferente de “Passagem direta”',
  wipe: 'uma varredura abaixo de 100%',
  tilt: 'uma inclinação',
  repeater: 'um repetidor',
};
