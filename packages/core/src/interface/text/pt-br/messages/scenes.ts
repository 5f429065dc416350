/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import { quotedId } from '../../../../messages/any-message.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { counted, groupedNumber, measure, list } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { placeWords, tableSubject, SHOW_STOP_SENTENCE } from './words.ts';

/**
 * Builds the Portuguese wording for these keys as one object of functions. A caller picks an entry
 * by key and passes that message's values. Entries that wrap another message also take `word`,
 * which turns the nested `reason` into a sentence to append. Nouns, verbs and pronouns are chosen
 * in code because Portuguese agrees in gender and number, so longer entries build fragments first
 * and join them in a final template. The `Pick` return type ties the keys to the English
 * catalogue, so a key added there has to be worded here before this type-checks.
 */
export const sceneMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Resolved once per catalogue and captured by the entries, so another platform needs a new call
  // to `sceneMessages`. Here it supplies the opening verb of the table advice in
  // `scene.table-cell-limit`; the other entries use fixed verbs such as "Remova".
  const verbs = platformVerbs(words.mac);
  return {
    'scene.model-file': ({ id }) => `O modelo ${id} não tem um arquivo de modelo.`,
    'scene.audio-file': ({ id }) => `O objeto de áudio ${id} não tem um arquivo de áudio.`,
    'scene.web-video-url': ({ id }) => `O vídeo da web ${id} não tem um URL.`,
    'scene.missing-text': ({ id, type }) => {
      // The article has to match the noun's gender, so article and noun are chosen together. A
      // type other than table or shape is worded as a text object. With type "shape" and id "box"
      // the result is "A forma box não tem texto."
      const object = type === 'table' ? 'A tabela' : type === 'shape' ? 'A forma' : 'O objeto de texto';
      return `${object} ${id} não tem texto.`;
    },
    'scene.text-style-undeclared': ({ style }) => `O mestre não tem o estilo de texto "${style}".`,
    'scene.field-unknown': ({ name }) => `O campo "${name}" não existe e é mostrado como está escrito.`,
    'scene.field-unresolved': ({ name }) => `O campo "${name}" não tem valor e é mostrado como está escrito.`,
    'scene.markdown-table': ({ id }) =>
      `Em ${id}, o VelMora mostra uma tabela Markdown como texto sem formatação. Mova as linhas para uma tabela.`,
    'scene.markdown-task-list': ({ id }) =>
      `Em ${id}, o VelMora mostra uma caixa de lista de tarefas, como "[ ]", como texto sem formatação. Remova cada caixa.`,
    'scene.markdown-math': ({ id }) =>
      `Em ${id}, o VelMora mostra a matemática entre sinais $ como texto sem formatação. Remova os sinais $ e mova a matemática para uma fórmula LaTeX.`,
    'scene.extra-table-lengths': ({ count, tracks }) =>
      tracks === 'columns'
        ? `A tabela tem ${counted(count, 'coluna', 'colunas')}. As larguras de coluna a mais são ignoradas.`
        : `A tabela tem ${counted(count, 'linha', 'linhas')}. As alturas mínimas de linha a mais são ignoradas.`,
    'scene.color-needs-svg': ({ id }) => `A imagem ${id} não é um desenho SVG. A cor dela não se aplica.`,
    'scene.role-undeclared': ({ role }) => `O esquema não tem a função de cor "${role}".`,
    'scene.literal-color-role': ({ value, role }) =>
      `"${value}" é a cor "${role}" do esquema. Use "${role}" se a cor deve mudar com o tema.`,
    'scene.literal-own-text-size': ({ style, size }) =>
      `O estilo de texto "${style}" já define o tamanho da fonte do texto como ${size}. Remova "font-size" para que o tamanho mude com o tema.`,
    'scene.3d-parent': ({ id, parent, kind }) =>
      `${id} não pode se mover com ${parent}. Só um modelo ou uma luz ${placeWords(kind)} pode ser o pai de outro objeto.`,
    'scene.3d-parent-cycle': ({ id, parent }) =>
      `${id} e o pai dele, ${parent}, formam um ciclo. ${id} se move sozinho.`,
    'scene.aim-cycle': ({ id, target }) => `O modelo ${id} não pode mirar em ${target}. ${target} se move com ele.`,
    'scene.aim-target': ({ id, target, kind }) =>
      `O modelo ${id} só pode mirar em um modelo, em uma luz ou na câmera ${placeWords(kind)}, não em ${target}.`,
    'scene.aim-node': ({ id, node }) =>
      `O modelo ${id} não tem um nó “${node}”. A Mira definida para esse nó não tem efeito.`,
    'scene.aim-target-node': ({ target, node, id }) =>
      `${target} não tem um nó “${node}”. O modelo ${id} mira em ${target} como um todo.`,
    'scene.position-target': ({ target, kind }) =>
      `A câmera só pode seguir um modelo ou uma luz ${placeWords(kind)}, não ${target}.`,
    'scene.position-target-node': ({ target, node }) =>
      `${target} não tem um nó “${node}”. A câmera segue ${target} como um todo.`,
    'scene.parent-node': ({ parent, node, id }) =>
      `${parent} não tem um nó “${node}”. ${id} se move com ${parent} como um todo.`,
    'scene.override-uninherited': ({ id, kind }) =>
      `${id} não é um objeto herdado ${placeWords(kind)}. A alteração dele é mantida, mas ignorada.`,
    'scene.removal-kept': ({ id, kept }) =>
      `${id} é ${kept === 'camera' ? 'a câmera' : 'o Mundo'} do mestre e não pode ser ${kept === 'camera' ? 'removida' : 'removido'}. A alteração é mantida, mas ignorada.`,
    'scene.override-glb': ({ id }) => `A alteração de arquivo de ${id} é ignorada porque não é um GLB.`,
    'scene.override-audio': ({ id }) => `A alteração de arquivo de ${id} é ignorada porque não é um áudio compatível.`,
    'scene.override-media': ({ id }) =>
      `A alteração de arquivo de ${id} é ignorada porque não é uma imagem nem um vídeo compatível.`,
    'scene.override-not-media': ({ id }) => `${id} não é um objeto de mídia. A alteração de arquivo dele é ignorada.`,
    'scene.override-fill-type': ({ id }) =>
      `${id} não é um marcador de posição de imagem, vídeo, gráfico ou tabela. A alteração de tipo dele é ignorada.`,
    'scene.override-web-video': ({ id }) =>
      `A alteração de "url" de ${id} é ignorada porque não é um vídeo da web compatível.`,
    'scene.override-not-web-video': ({ id }) => `${id} não é um vídeo da web. A alteração de "url" dele é ignorada.`,
    'scene.override-with-url': ({ key, id }) => `"${key}" no vídeo da web ${id} é ignorado. Altere-o junto com "url".`,
    'scene.override-property': ({ key, type, id }) => `"${key}" é ignorado porque ${type} ${id} não tem essa chave.`,
    'scene.override-invalid': ({ key, id, reason }, word) => `"${key}" em ${id} é inválido e ignorado. ${word(reason)}`,
    'scene.retype-failed': ({ id, type, reason }, word) =>
      `Não foi possível transformar ${id} em ${RETYPE_TARGET_WORDS[type]}. ${word(reason)}`,
    'scene.in-object': ({ id, reason }, word) => `Objeto ${id}: ${word(reason)}`,
    'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
      // Continues after "tem" in the returned sentence, so it starts with a bare number. The total
      // is the product of the full size, not of the shown part: 50 rows by 30 columns reports 1500
      // cells, whatever `shownRows` and `shownColumns` are.
      const cells = `${groupedNumber(rows * columns)} células, mas pode ter no máximo ${groupedNumber(maximum)}`;
      // Keeps the article at the front because the next step may put a "d" before it, giving "da
      // primeira linha" or "das primeiras 20 linhas". One row drops the number and turns singular.
      const firstRows = shownRows === 1 ? 'a primeira linha' : `as primeiras ${groupedNumber(shownRows)} linhas`;
      // Cut columns are tested first, since that sentence has to name both limits. With 12 of 30
      // columns and 1 row shown it reads "Só as primeiras 12 colunas da primeira linha aparecem."
      // When the columns fit, the rows alone are named, and the verb follows them: "aparece" for
      // one row, "aparecem" for more.
      const shown =
        shownColumns < columns
          ? `Só as primeiras ${groupedNumber(shownColumns)} colunas d${firstRows} aparecem.`
          : `Só ${firstRows} ${shownRows === 1 ? 'aparece' : 'aparecem'}.`;
      // `table` holds the values left after the counts were taken out, including `type`. A chart
      // gets the fixed verb "Remova"; a table gets the platform's verb, capitalised because it
      // opens the sentence.
      const advice =
        table.type === 'chart'
          ? 'Remova linhas ou colunas para mostrar o gráfico inteiro.'
          : `${verbs.Delete} linhas ou colunas para mostrar a tabela inteira.`;
      // `tableSubject` receives just the leftover values, so it names the object without seeing
      // the counts. "tem" suits a subject of either gender, which lets one template serve charts
      // and tables.
      return `${tableSubject(table)} tem ${cells}. ${shown} ${advice}`;
    },
    'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
      `${tableSubject({ ...chart, type: 'chart' })} mostra só as primeiras ${groupedNumber(shownSeries)} de ${groupedNumber(series)} séries porque elas cruzam o zero em pontos demais. Remova colunas para mostrar o gráfico inteiro.`,
    'scene.chart-cell-no-value': ({ words: written, row, column, others, example, ...chart }) => {
      // The `words` value is renamed `written` so that it does not shadow the platform `words` of
      // the enclosing function. `type: 'chart'` comes after the spread, so it wins over a type in
      // the values and the subject is worded as a chart. Row and column are printed as received,
      // so the caller decides where counting starts.
      const cell = `${tableSubject({ ...chart, type: 'chart' })} não pode usar "${written}" na linha ${row}, coluna ${column}, como número.`;
      // Carries its own leading space, so leaving it out later leaves no double space. For zero
      // others this still builds a plural sentence, which the final template discards.
      const alike =
        others === 1
          ? ' Outra célula tem o mesmo problema.'
          : ` Outras ${groupedNumber(others)} células têm o mesmo problema.`;
      // An `example` shows the reader a number form to copy. Without one the advice is about
      // Markdown source, where 1500.3 has a point before the decimals and no separator in the
      // thousands, unlike the usual Portuguese 1.500,3.
      const advice = example
        ? `Digite o número novamente, como ${example}.`
        : 'No Markdown, escreva os números com um ponto para os decimais e nada entre os milhares, como em 1500.3.';
      // With `others` at 0 the result is the cell sentence, one space and the advice. With 3, the
      // sentence about three more cells goes between them, bringing its own space.
      return `${cell}${others > 0 ? alike : ''} ${advice}`;
    },
    'scene.chart-cell-scale': ({ words: written, row, column, other, ...chart }) =>
      `${tableSubject({ ...chart, type: 'chart' })} desenha "${written}", na linha ${row}, coluna ${column}, na mesma escala que "${other}". Escreva todos os números da mesma forma e na mesma unidade.`,
    'scene.chart-without-numbers': (chart) =>
      `${tableSubject({ ...chart, type: 'chart' })} não tem números. Escreva-os nos dados do gráfico.`,
    'scene.chart-cell-loss': ({ words: written, row, column, ...chart }) =>
      `${tableSubject({ ...chart, type: 'chart' })} não tem fatia para "${written}" na linha ${row}, coluna ${column}, porque uma fatia não pode mostrar uma perda. Escolha outro tipo de gráfico para mostrá-la.`,
    'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
      // Read again in the closing advice, so the subject and the remedy name the same effect. An
      // effect other than "blur" is worded as a shadow.
      const isBlur = effect === 'blur';
      // Starts in lower case because it follows "Neste tamanho de slide,". A missing id falls back
      // to the background wording even when `place` is not "background", which avoids printing an
      // undefined id. Both possible nouns, "desfoque" and "tamanho", are masculine, so the
      // "definido" that follows fits either.
      const thing = `${isBlur ? 'o desfoque' : 'o tamanho da sombra'} ${place === 'background' || !id ? 'da imagem de fundo' : `do objeto ${id}`}`;
      // A starting value gets its own phrase. Otherwise the step is added just when `place` is
      // "step" and a step was given: value 80 at step 2 gives "está definido como 80 no passo 2",
      // while other places stop after the value.
      const setting =
        place === 'start'
          ? `tem um valor inicial de ${measure(value)}`
          : `está definido como ${measure(value)}${place === 'step' && step ? ` no passo ${step}` : ''}`;
      // States both the set value and the smaller one drawn. The opening ties the limit to the
      // slide's size, which is why enlarging the slide is offered as the second remedy.
      return `Neste tamanho de slide, ${thing} ${setting}, mas é desenhado com ${measure(maximum)}. Diminua ${isBlur ? 'o desfoque' : 'a sombra'} ou aumente o slide.`;
    },
    'scene.not-on-slide': ({ id }) => `${id} não é um objeto deste slide.`,
    'scene.object-count-limit': ({ limit }) =>
      `Um slide tem espaço para ${limit} objetos de repetidores e gráficos. Esta alteração precisaria de mais.`,
    'scene.object-count-left-out': ({ id, limit }) =>
      `O objeto ${id} não faz cópias porque um slide só tem espaço para ${limit} objetos de repetidores e gráficos. Faça menos cópias neste slide.`,
    'scene.own-collision': ({ id }) =>
      `O objeto "${id}" do slide não é desenhado porque um objeto herdado tem o mesmo id.`,
    'scene.text-mask': ({ id }) =>
      `A forma ${id} não pode ser uma máscara porque tem texto. Uma máscara é um caminho ou uma forma sem texto.`,
    'scene.root-mask': ({ id }) =>
      `${id} não recorta nada porque não está em um grupo. Uma máscara recorta os objetos que vêm depois dela no grupo.`,
    'scene.text-block-missing': ({ id, slide }) =>
      `O arquivo .md não tem palavras para ${id} no slide ${slide}. O objeto não mostra nenhuma palavra.`,
    'scene.text-block-theme': ({ id, slide }) =>
      `O bloco de texto ${id} no slide ${slide} indica um objeto que mostra as palavras do próprio tema. Edite-as no layout ou no mestre.`,
    'scene.text-block-unbound': ({ id, slide, placeholders }) => {
      // Complete on its own, because it is the whole message when the layout offers no
      // placeholders.
      const ignored = `O bloco de texto "${id}" não indica nenhum objeto de texto no slide ${slide}. O bloco é mantido, mas ignorado.`;
      // Without this return the next template would announce the layout's placeholders and then
      // list none.
      if (placeholders.length === 0) return ignored;
      // Noun, article and verb change together: "O marcador … é" for one placeholder, "Os
      // marcadores … são" for several.
      return `${ignored} ${placeholders.length === 1 ? 'O marcador de posição do layout é' : 'Os marcadores de posição do layout são'} ${list(placeholders)}.`;
    },
    'scene.text-in-default-box': ({ id, layout, placeholders }) => {
      // Both branches open with "Mova-as", whose "as" stands for "As palavras" in the returned
      // sentence, so the subject there has to stay feminine plural. Placeholders are joined as
      // alternatives because the words go under one of them. With none to offer, the advice is to
      // make a new id and a text object that uses it.
      const advice =
        placeholders.length > 0
          ? `Mova-as para baixo do marcador de posição vazio ${list(placeholders, 'disjunction')}.`
          : 'Mova-as para baixo de um novo id e adicione um objeto de texto com esse id à parte velc do slide.';
      // The same `id` appears twice on purpose: it heads the words in the text, and it is also the
      // placeholder id that the layout lacks.
      return `As palavras de "${id}" aparecem na caixa de texto padrão do mestre porque o layout "${layout}" não tem um marcador de posição de texto "${id}". ${advice}`;
    },
    'scene.group-order': () => 'Os objetos de um grupo foram reunidos na ordem do fundo para a frente.',
    'scene.group-root': ({ id, reason, depth }) => {
      // Each fragment starts with a verb so it can follow "O objeto" and the id. `depth` is
      // printed just for the "depth" reason: 8 gives "está dentro de mais de 8 grupos". A reason
      // other than "depth" or "cycle" falls through to the invalid-parent wording, so a new reason
      // needs its own branch here.
      const because =
        reason === 'depth'
          ? `está dentro de mais de ${depth} grupos`
          : reason === 'cycle'
            ? 'está em grupos que contêm uns aos outros'
            : 'tem um pai inválido';
      // The outcome is the same for the three causes: the object ends up outside the groups.
      return `O objeto ${id} ${because}. O VelMora o coloca fora de todos os grupos.`;
    },
    'scene.order-unknown': ({ id, kind }) =>
      `"${id}" em "objects" é ignorado porque não é um objeto ${placeWords(kind)}.`,
    'scene.line-plane': ({ id, target, tilted }) => {
      // `tilted` says which side leans with its group, and its values are the keys here, so a new
      // value needs an entry. "ela" and "dela" mean the line, "dele" the target. For target "box"
      // and "line", the cause reads "ela se inclina com o grupo dela e box não".
      const because = {
        target: `${target} se inclina com o grupo dele e a linha não`,
        line: `ela se inclina com o grupo dela e ${target} não`,
        both: `a linha e ${target} se inclinam com grupos diferentes`,
      };
      // The causes follow "porque" in mid-sentence, which is why they start in lower case and
      // carry no full stop.
      return `A linha ${id} não é desenhada porque ${because[tilted]}.`;
    },
    'scene.line-target': ({ id, target, kind }) =>
      `A linha ${id} não é desenhada porque não pode se prender a ${target} ${placeWords(kind)}.`,
    'scene.link-inactive': ({ reason }, word) => `${word(reason)} O link é mantido, mas fica inativo.`,
    'scene.link-slide-unknown': ({ slide }) =>
      `O slide "${slide}" não está nesta apresentação. O link é mantido, mas fica inativo.`,
    'scene.text-motion': ({ id, property }) =>
      `O objeto ${id} não tem texto. Só um objeto de texto ou uma forma com texto pode ter "${property}".`,
    'scene.path-delivery': ({ id }) =>
      `O texto ${id} corre em uma só linha sobre um caminho. A “Sequência” dele não pode ser “Por parágrafo”.`,
    'scene.path-extrusion': ({ id }) =>
      `O VelMora não pode construir o texto ${id} em 3D porque o texto está em um caminho.`,
    'scene.picture-out-of-date': ({ id }) =>
      `A renderização da imagem ${id} está desatualizada. Renderize-a no VelMora.`,
    'scene.picture-not-rendered': ({ id }) =>
      `A imagem ${id} tem código, mas não foi renderizada. Renderize-a no VelMora.`,
    'scene.picture-code-prompt-key': ({ id, key }) =>
      `A imagem ${id} não pode usar "${key}" porque é feita a partir de código.`,
    'scene.picture-fingerprint-alone': ({ id }) => `A imagem ${id} não pode usar "built-from" porque não tem código.`,
    'scene.picture-code-backslash': ({ id, commands }) => {
      // Noun and verb are chosen as a pair, so both follow the number of commands. `commands`
      // needs at least one entry, because the template below prints the first one as its example.
      const [characters, meant] =
        commands.length === 1 ? ['um caractere de controle', 'se queria'] : ['caracteres de controle', 'se queriam'];
      // In JSON a single backslash before f, as in \frac, is read as a form feed, so the command
      // is lost. In this template `\\` prints one backslash, so a command that arrives as \frac
      // appears as \\frac, the doubled spelling the advice asks for. Dropping one of the two would
      // escape the dollar sign and print the placeholder as text.
      return `O código da imagem ${id} tem ${characters} onde ${meant} ${list(commands.map(quotedId))}, porque uma só barra invertida antes de b, f, n, r ou t cria um caractere de controle em JSON. Escreva cada barra invertida do código duas vezes, como em "\\${commands[0]}".`;
    },
    'scene.loops-misaligned': ({ ids }) =>
      `${SHOW_STOP_SENTENCE} Os loops de ${list(ids)} não se alinham. Altere o “Início do loop” de um dos passos.`,
    'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
      // Used twice below, so the objects the camera follows and those whose clip scale should
      // change are listed alike.
      const followed = list(ids);
      // Counts the followed objects, not `others`. It decides between "dele" and "deles", while "o
      // loop" or "os loops" depends separately on `others`.
      const isOne = ids.length === 1;
      // `others` defaults to an empty list, which means the trouble is the Action's own duration
      // and not a clash with another loop. Two ids and one other, "c", give "As Ações deles não se
      // alinham com o loop de c."; one id and no others gives the singular duration sentence.
      const actions =
        others.length === 0
          ? isOne
            ? 'A Ação dele tem uma duração que a apresentação não pode repetir em loop.'
            : 'As Ações deles têm durações que a apresentação não pode repetir em loop.'
          : `${isOne ? 'A Ação dele não se alinha' : 'As Ações deles não se alinham'} com ${others.length === 1 ? 'o loop' : 'os loops'} de ${list(others)}.`;
      // The shared `SHOW_STOP_SENTENCE` opens four loop and camera messages here and is followed
      // by a space and a new sentence, so it has to stay a complete sentence.
      return `${SHOW_STOP_SENTENCE} A câmera segue ${followed}. ${actions} Altere a “Escala do clipe” de ${followed}.`;
    },
    'scene.travel-in-loop': ({ ids }) => {
      // Besides the verb and noun, the end changes from "o modelo" to "cada modelo", so that with
      // several ids each distance is matched to its own model.
      const action =
        ids.length === 1
          ? 'reproduz uma Ação cuja velocidade acompanha a distância que o modelo percorre'
          : 'reproduzem Ações cuja velocidade acompanha a distância que cada modelo percorre';
      // The ids are listed twice with different joins. The first names them together as the
      // subject; the second is a disjunction, because a step needs the change when its loop moves
      // even one of them.
      return `${SHOW_STOP_SENTENCE} ${list(ids)} ${action}. Limpe o “Início do loop” de cada passo cujo loop move ${list(ids, 'disjunction')}.`;
    },
    'scene.camera-spring-unsettled': () =>
      `${SHOW_STOP_SENTENCE} A mola da câmera é lenta demais para se estabilizar. Reduza a “Resposta” da mola.`,
    'layout.slide-gone': () => 'O slide não está mais na apresentação.',
    'layout.own-background': () =>
      'Um slide com fundo próprio não pode se tornar um layout. Um layout usa o fundo do tema.',
    'layout.contrast': ({ id, ratio, required }) =>
      `O texto em ${id} tem contraste de ${measure(ratio)}:1 e precisa de ${measure(required)}:1.`,
    'layout.enlarged': ({ id, scale, poster }) =>
      `${poster ? 'O pôster de' : 'A imagem'} ${id} é ${poster ? 'mostrado' : 'mostrada'} com ${measure(scale)}× a resolução original.`,
    'layout.alt-text': ({ id, type }) =>
      `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? 'O modelo 3D'} ${id} precisa de texto alternativo.`,
    'layout.values-without-room': ({ id }) =>
      `Alguns valores em ${id} não têm espaço. Aumente o gráfico ou diminua o texto dele.`,
    'layout.rows-without-room': ({ id }) =>
      `${id} tem linhas demais e cobre o texto abaixo. Remova linhas ou divida a tabela em dois slides.`,
    'layout.right-to-left-path': ({ id }) =>
      `Em um link de visualização, o Safari e todos os navegadores no iPhone e no iPad mostram as letras da direita para a esquerda de ${id} fora de ordem porque o texto segue um caminho.`,
    'layout.text-direction': ({ id, direction }) =>
      direction === 'rtl'
        ? `O texto em ${id} é escrito da direita para a esquerda, mas o "text-direction" dele é "ltr". Defina-o como "rtl".`
        : `O texto em ${id} é escrito da esquerda para a direita, mas o "text-direction" dele é "rtl". Defina-o como "ltr".`,
    'link.destination': () => 'Um link precisa de um destino sem espaços nem caracteres de controle.',
    'link.slide-id': () => 'Um link para um slide precisa do id de um slide, como "intro".',
    'link.webpage': () =>
      'Um link para uma página da web precisa de um URL completo que comece com http:// ou https://.',
    'link.contact': () => 'Um link de e-mail ou telefone precisa de um destino.',
    'link.protocol': () => 'Os destinos compatíveis são http, https, mailto, tel e slide.',
    'link.scheme': () =>
      'Um link precisa de "slide:" e o id de um slide, como "slide:intro", ou de um URL completo, como "https://example.com".',
    'link.url': () => 'O destino do link não é um URL válido.',
    'repeater.shape-text': ({ id }) => `Um repetidor não pode copiar a forma ${id} porque ela tem texto.`,
    'repeater.type': ({ type, id }) =>
      `Um repetidor não pode copiar ${type} ${id}. Ele só copia caminhos, formas, ícones, imagens, grupos e gráficos.`,
    'repeater.line-outside': ({ id, target }) =>
      `${id} está preso a ${target}, fora do grupo. Uma linha em um grupo repetido só pode se prender a objetos dentro dele.`,
    'repeater.member': ({ id, type }) => {
      // Ends on the subject of the sentence finished below: "Um grupo repetido" or "Ele". A shape
      // is allowed in a repeated group, so its complaint is about the text it holds; for other
      // types the type itself is the problem, and the group has already been named.
      const problem =
        type === 'shape'
          ? `A forma ${id} tem texto. Um grupo repetido`
          : `Um grupo repetido não pode conter ${type} ${id}. Ele`;
      // Says "formas sem texto" so the list agrees with the shape branch above. A change in what a
      // repeated group may hold has to be made in this list too.
      return `${problem} só pode conter caminhos, formas sem texto, ícones, imagens, linhas, grupos e gráficos.`;
    },
  };
};

/**
 * Bare nouns without an article, because they follow "transformar … em". The lookup has no
 * fallback, so a new target type needs an entry or the message would print "undefined". Being a
 * `const` below its user, it can be read once the module has finished loading, which holds as long
 * as no message is worded during loading.
 */
const RETYPE_TARGET_WORDS = { image: 'imagem', video: 'vídeo', chart: 'gráfico', table: 'tabela' };

/**
 * These open a sentence, so they carry a capital and their article, unlike the bare nouns above.
 * The keys are open strings because a type may have no entry here; `layout.alt-text` then falls
 * back to "O modelo 3D". A new type that needs alternative text has to be added, or it will be
 * called a 3D model.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: 'A imagem',
  video: 'O vídeo',
  icon: 'O ícone',
  chart: 'O gráfico',
};
