/**
 * Reading and writing the files of a presentation.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { groupedNumber, counted, quotedList, expectedValues } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { textBlockWords } from './words.ts';

/**
 * These nouns carry no article because file.media-type puts them straight after "um arquivo de",
 * so the type "image" gives "um arquivo de imagem compatível". That message falls back to the raw
 * type when ownEntry finds nothing here, which means a new media type still yields a sentence,
 * only with the untranslated type in it. The Record<string, string> type will not point out a type
 * that lacks a noun.
 */
const MEDIA_KIND_NOUNS: Readonly<Record<string, string>> = { image: 'imagem', video: 'vídeo', audio: 'áudio' };

/**
 * Each entry holds the two pieces of a sentence that depend on grammatical gender, kept together
 * so they can't disagree: "Esta apresentação" is feminine and needs "abri-la", while the other
 * nouns are masculine and need "abri-lo". The subject is capitalised because both messages that
 * use it put it at the start of a sentence. The keys are matched against the message's kind as
 * written, so 'styles file' and 'theme package' must keep their space.
 */
const NEWER_FILES: Readonly<Record<string, { readonly subject: string; readonly open: string }>> = {
  presentation: { subject: 'Esta apresentação', open: 'abri-la' },
  layout: { subject: 'Este layout', open: 'abri-lo' },
  master: { subject: 'Este mestre', open: 'abri-lo' },
  'styles file': { subject: 'Este arquivo de estilos', open: 'abri-lo' },
  'theme package': { subject: 'Este pacote de tema', open: 'abri-lo' },
};

/**
 * Gives the wording for file.newer-minor-content, which uses only the subject, and
 * file.newer-format, which uses both pieces. A kind with no entry in the table gets the generic
 * "Este arquivo" with "abri-lo", so the callers can read the result without checking for
 * undefined. For example, "layout" gives "Este layout", while an unlisted kind such as "outline"
 * gives "Este arquivo". The fallback pronoun is masculine to agree with "arquivo".
 */
function newerFile(kind: string) {
  return ownEntry(NEWER_FILES, kind) ?? { subject: 'Este arquivo', open: 'abri-lo' };
}

/**
 * Takes the platform's wording once and returns a table of functions, one per message id, that
 * build their sentence only when called. The return type is tied to the keys of the English
 * messages, so an id missing here, or one that English doesn't have, is a type error.
 * TRANSITION_KEY_WORDS and FILE_KIND_WORDS are constants declared further down. That works because
 * they are read inside the message functions and not while the table is built; a message that uses
 * them can't run before the module has finished loading.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // The verbs are chosen once per call and shared by the messages through the closure, so a table
  // built for one platform keeps that platform's wording. file.marker-unsupported uses the
  // capitalised Delete because the verb opens a sentence there. The other platform-dependent text
  // is words.thisComputer in file.unsupported-drive, where the template writes a bare "n" directly
  // before it. That forms the contraction of "em", as in "n" plus "este computador" giving "neste
  // computador", so the phrase must start with a word that contracts this way.
  const verbs = platformVerbs(words.mac);
  // Messages that wrap another message receive a second argument, word, which turns a nested
  // reason into text. file.in-file puts the file name and a colon before it, file.in-field does
  // the same with a quoted field but drops the prefix when at is empty, and file.reasons joins
  // several with spaces, giving an empty string for an empty list. The nested text brings its own
  // punctuation, so the wrappers add no final period. In file.light-type the parameter named words
  // hides the outer platform words, so platform wording can't be reached there under that name.
  return {
    'file.read-only': ({ file }) => `${file} é somente leitura. Permita a gravação e tente novamente.`,
    'file.changed-while-copied': ({ file }) => `“${file}” mudou enquanto era copiado. Tente novamente.`,
    'file.file-location': ({ file }) => `"${file}" deve ser um arquivo da pasta media ou generated da apresentação.`,
    'file.type': () => '"type" deve ser "presentation".',
    'file.slide-map': () => '"slides" deve ser um registro com cada slide sob o próprio id.',
    'file.slide-id': ({ id }) => `Para identificar um slide, "${id}" deve ser um id, como "title-card".`,
    'file.layout-key': ({ at }) => `"${at}.layout" deve ser uma chave de layout.`,
    'file.comments-object': () => '"comments" deve ser um registro.',
    'file.steps-array': ({ at }) => `"${at}" deve ser uma lista de passos.`,
    'file.object-id': ({ id }) => `Para identificar um objeto, "${id}" deve ser um id, como "title-card".`,
    'file.override-type': ({ at }) =>
      `"${at}" altera um objeto herdado e não pode dar um tipo a ele. Coloque os novos objetos em "objects".`,
    'file.override-fill': ({ at }) =>
      `"${at}" não pode ter "file" e "type" ao mesmo tempo. Remova "type" para mostrar o arquivo, ou "file" para mostrar um gráfico ou uma tabela.`,
    'file.override-fill-type': ({ at }) =>
      `Em "${at}", "type" deve ser "chart" ou "table". Para mostrar uma imagem ou um vídeo, remova "type" e use "file".`,
    'file.objects-array': ({ at }) => `"${at}" deve ser uma lista de objetos, do fundo para a frente.`,
    'file.uninherited-order-id': ({ at, id }) => `"${at}" menciona "${id}", mas nenhum objeto é herdado aqui.`,
    'file.object-entry': ({ at }) => `"${at}" deve ser o registro de um objeto ou o id de um objeto herdado.`,
    'file.object-repeated': ({ id, at }) => `O objeto "${id}" aparece mais de uma vez em "${at}".`,
    'file.object-owned-and-overridden': ({ id }) =>
      `O objeto "${id}" aparece tanto em "overrides" quanto em "objects".`,
    'file.inherited-change': () => 'As alterações de um objeto herdado ficam em "overrides".',
    'file.own-camera': () =>
      'Um slide não pode ter "type": "camera". Nos "overrides" do slide, altere a câmera do mestre.',
    'file.own-world': () =>
      'Um slide não pode ter "type": "world". Nos "overrides" do slide, altere o Mundo do mestre.',
    'file.generation-in-theme': ({ id }) =>
      `O objeto ${id} registra como a imagem dele foi feita. Um tema só pode ter a imagem pronta.`,
    'file.text-model-in-theme': ({ id }) =>
      `O objeto ${id} tem um modelo 3D do texto dele. Só o texto de um slide pode ter um.`,
    'file.placeholder-boolean': ({ at }) => `"${at}.placeholder" deve ser true ou false.`,
    'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout" deve ser uma chave de layout.`,
    'file.theme-path': ({ at }) =>
      `"${at}" deve ser o caminho de um arquivo da pasta do tema que não esteja oculto, não seja manifest.json e não esteja nas pastas previews ou example.`,
    'file.master-placeholder': ({ id }) =>
      `O objeto ${id} é um marcador de posição. Só um layout pode ter marcadores de posição.`,
    'file.placeholder-type': ({ id }) =>
      `O objeto ${id} é um marcador de posição. O tipo dele deve ser texto, imagem, vídeo, gráfico ou tabela.`,
    'file.placeholder-single-file': ({ at }) =>
      `"${at}.file" é a amostra de um marcador de posição. Deve ser um só arquivo.`,
    'file.id-mismatch': () => 'O valor de "id" no frontmatter do arquivo .md é diferente do valor no arquivo .velc.',
    'file.slide-marker-repeated': ({ id }) => `O arquivo .md tem mais de uma marca para o slide "${id}".`,
    'file.slide-missing': ({ id }) =>
      `O arquivo .md tem uma marca para o slide "${id}", mas esse slide não está no arquivo .velc.`,
    'file.slide-marker-missing': ({ id }) =>
      `O arquivo .velc tem o slide "${id}", mas o arquivo .md não tem uma marca para ele.`,
    'file.notes-repeated': ({ id }) => `O arquivo .md tem mais de um bloco de notas para o slide "${id}".`,
    'file.text-block-repeated': ({ object, slide }) =>
      `O arquivo .md tem mais de um bloco <!-- text: ${object} --> para o slide "${slide}".`,
    'file.paragraph-id-repeated': ({ name, id }) =>
      `Um parágrafo do bloco de texto "${name}" repete o id "${id}" de um parágrafo anterior. Ele é lido como um parágrafo novo.`,
    'file.paragraph-id-misspelled': ({ comment, name }) =>
      `"${comment}" no bloco de texto "${name}" é lido como uma nota, não como um id de parágrafo. O id de um parágrafo fica no fim da última linha dele, como em <!-- id: k3x9a2 -->. Um id começa com uma letra minúscula e continua com letras minúsculas e dígitos, separados por hifens simples.`,
    'file.paragraph-id-later': ({ id, name }) =>
      `O id "${id}" no bloco de texto "${name}" está em um parágrafo posterior de um item de lista. Nenhum passo pode mencioná-lo ali. O id de um item de lista fica no fim do primeiro parágrafo dele.`,
    'file.span-key-unknown': ({ block, name, key }) =>
      `Um trecho do ${textBlockWords(block, name)} tem "${key}". O VelMora ignora essa chave porque um trecho só pode ter "color", "font-weight" e "font-style".`,
    'file.span-value-invalid': ({ block, name, key, value }) =>
      `Um trecho do ${textBlockWords(block, name)} tem "${key}" definido como "${value}". O VelMora ignora esse valor porque ${spanRule(key)}`,
    'file.span-key-repeated': ({ block, name, key }) =>
      `Um trecho do ${textBlockWords(block, name)} tem "${key}" mais de uma vez. O VelMora ignora todas as ocorrências depois da primeira.`,
    'file.media-type': ({ at, type, file }) =>
      `"${at}" deve ser um arquivo de ${ownEntry(MEDIA_KIND_NOUNS, type) ?? type} compatível, não "${file}".`,
    'file.media-file': ({ file }) => `O arquivo "${file}" não é uma imagem, um vídeo, um arquivo de áudio nem um GLB.`,
    'file.media-required': ({ type }) => `O tipo de objeto ${type} precisa de um arquivo.`,
    'file.key-drawn-without': ({ key, object }) => {
      // The key that is absent decides the whole sentence, including the kind of object it names,
      // so the object's type is not passed in. An icon called "star" gives: O ícone "star" não
      // mostra nenhum símbolo porque não tem "icon". Unlike file.media-required, which says a file
      // is needed, these sentences describe what is drawn in spite of the gap.
      if (key === 'icon') return `O ícone "${object}" não mostra nenhum símbolo porque não tem "icon".`;
      // A missing "file" is worded for a video only. If this message were raised for another
      // object that takes a file, such as an image, the sentence would still call it "O vídeo", so
      // that case would need its own branch and some way to tell the two apart.
      if (key === 'file') return `O vídeo "${object}" mostra uma imagem vazia porque não tem "file".`;
      // This is reached for every key other than "icon" and "file", and it names "shape-type" as
      // fixed text instead of inserting the key. A further key therefore needs its own test above
      // this line; without one it would be reported as a shape lacking "shape-type", and the
      // compiler would not object.
      return `A forma "${object}" é um retângulo porque não tem "shape-type".`;
    },
    'file.model-file-required': () => 'Um modelo precisa de um arquivo GLB.',
    'file.model-file-type': ({ file }) => `O arquivo de um modelo deve ser um GLB, não "${file}".`,
    'file.web-video-url': ({ at }) => `"${at}" deve ser o URL de um vídeo do YouTube ou do Vimeo.`,
    'file.object-type': () =>
      'O tipo do objeto deve ser "text", "table", "image", "video", "audio", "web-video", "shape", "path", "icon", "line", "group", "chart", "camera", "model", "light", "shadow-catcher", "floor" ou "world".',
    'file.camera-elsewhere': ({ id }) => `O id de uma câmera deve ser "camera", não "${id}".`,
    'file.camera-id-taken': ({ type }) => `Só a câmera pode ter o id "camera", não um objeto do tipo ${type}.`,
    'file.world-elsewhere': ({ id }) => `O id do Mundo deve ser "world", não "${id}".`,
    'file.world-id-taken': ({ type }) => `Só o Mundo pode ter o id "world", não um objeto do tipo ${type}.`,
    'file.parent-id': () => '"parent" deve ser o id de um objeto.',
    'file.3d-position': () => 'Um modelo, uma luz ou um captador de sombras precisa de "position": { x, y, z }.',
    'file.floor-parent': () => 'Um piso não pode ter um pai.',
    'file.floor-position': ({ at }) => `"${at}": um piso só se move para cima e para baixo, ao longo de "y".`,
    'file.light-key': ({ at, key, type }) =>
      at ? `"${at}.${key}" não é uma chave para luzes ${type}.` : `"${key}" não é uma chave para luzes ${type}.`,
    'file.shape-key': ({ at, key, kind }) =>
      at ? `"${at}.${key}" não é uma chave para formas ${kind}.` : `"${key}" não é uma chave para formas ${kind}.`,
    'file.object-key': ({ at, key, type }) =>
      at ? `"${at}.${key}" não é uma chave para objetos ${type}.` : `"${key}" não é uma chave para objetos ${type}.`,
    'file.frame-height-auto-size': ({ at }) =>
      `"${at}" não pode ter uma altura. "auto-size" aumenta a altura da caixa para caber o texto, a menos que a caixa tenha um "text-path".`,
    'file.frame-width-auto-size': ({ at }) =>
      `"${at}" não pode ter uma largura. "auto-size" aumenta a largura da caixa para caber o texto, a menos que a caixa tenha um "text-path" ou um "column-count" de 2 ou mais.`,
    'file.frame-height-table': ({ at }) =>
      `"${at}" não pode ter uma altura. As linhas de uma tabela definem a altura dela.`,
    'file.frame-width-table': ({ at }) =>
      `"${at}" não pode ter uma largura. As colunas de uma tabela definem a largura dela.`,
    'file.light-intensity': ({ at, type }) =>
      `${at ? `"${at}": uma` : 'Uma'} luz ${type} precisa de "intensity" em watts.`,
    'file.3d-parent': () => '"parent" deve ser o id de um modelo ou de uma luz.',
    'file.parent-node-without-parent': () => '"parent-node" precisa de "parent". Ele nomeia um nó do pai.',
    'file.boolean': ({ at }) => `"${at}" deve ser true ou false.`,
    'file.frontmatter-missing': () => 'O arquivo .md deve começar com o frontmatter YAML.',
    'file.frontmatter-unclosed': () => 'O frontmatter do arquivo .md não tem a linha --- de fechamento.',
    'file.frontmatter-too-long': ({ limit }) =>
      `O frontmatter do arquivo .md pode ter no máximo ${groupedNumber(limit)} caracteres.`,
    'file.frontmatter-fence-spaces': () =>
      'O frontmatter do arquivo .md tem uma linha --- que termina com espaços ou tabulações. Remova-os.',
    'file.frontmatter-carriage-returns': () =>
      'O frontmatter do arquivo .md tem uma linha que termina só com um retorno de carro. Salve o arquivo com finais de linha LF ou CRLF.',
    'file.section-heading': ({ id }) => `A seção "${id}" precisa de uma linha de título sob a marca dela, como # Nome.`,
    'file.section-heading-comment': ({ id, line }) =>
      `A seção "${id}" tem um comentário na linha de título. Remova-o de "${line}".`,
    'file.section-repeated': ({ id }) => `A seção "${id}" aparece mais de uma vez.`,
    'file.marker-outside-slide': () =>
      'Uma marca de texto ou de notas não está sob uma marca de slide. Mova-a para o slide a que pertence.',
    'file.slide-outside-section': ({ id }) =>
      `O slide "${id}" vem antes da primeira seção. Quando há seções, todo slide deve estar em uma delas.`,
    'file.frontmatter-one-line': ({ key }) => `"${key}" no frontmatter do arquivo .md deve ficar em uma só linha.`,
    'file.frontmatter-twice': ({ key }) => `"${key}" aparece mais de uma vez no frontmatter do arquivo .md.`,
    'file.frontmatter-escape': ({ key }) =>
      `"${key}" no frontmatter do arquivo .md tem uma sequência de escape YAML inválida.`,
    'file.frontmatter-form': ({ key }) =>
      `"${key}" no frontmatter do arquivo .md deve ser escrito como "${key}: value".`,
    'file.frontmatter-plain': ({ key, quoted }) => `"${key}" precisa do valor entre aspas, como em ${quoted}.`,
    'file.format-version': ({ at, readable }) => `"${at}" deve ser uma versão entre aspas, como "${readable}".`,
    'file.newer-minor-content': ({ kind }) =>
      `${newerFile(kind).subject} usa recursos de uma versão mais recente do VelMora. Eles são mantidos como estão.`,
    'file.rounded-number': () =>
      'Alguns números desta apresentação têm mais de seis casas decimais. O VelMora os arredonda para seis.',
    'file.respelled-markdown': ({ written, rewritten }) =>
      `O VelMora escreve ${JSON.stringify(written)} como ${JSON.stringify(rewritten)} na parte que devolve. Copie dessa parte o "old" da próxima edição. Se um sinal de pontuação deve aparecer como ele mesmo, coloque uma barra invertida antes.`,
    'file.respelled-chart-number': ({ written, rewritten }) =>
      `O VelMora escreve ${JSON.stringify(written)} como ${JSON.stringify(rewritten)} na parte que devolve. Copie dessa parte o "old" da próxima edição. Nos números de um gráfico, a vírgula agrupa os dígitos e o ponto marca os decimais.`,
    'file.issue-count-limit': ({ count }) => `O VelMora deixa de fora mais ${counted(count, 'problema', 'problemas')}.`,
    'file.uuid': ({ at }) => `"${at}" deve ser um UUID em minúsculas.`,
    'file.theme-key': ({ at }) =>
      `"${at}" deve ser uma chave de tema, como "basic". A chave de um tema é o nome da pasta dele na pasta themes da apresentação.`,
    'file.scheme-name': ({ at }) => `"${at}" deve ser o nome de um esquema.`,
    'file.file-path': ({ at }) => `"${at}" deve ser o caminho de um arquivo na pasta da apresentação ou do tema.`,
    'file.marker-id': ({ marker, id }) => `Em uma marca ${marker}, "${id}" deve ser um id, como "title-card".`,
    'file.marker-line-break': ({ marker }) => `A marca ${marker} deve terminar com uma quebra de linha.`,
    'file.marker-unsupported': ({ line }) =>
      `O VelMora não consegue ler "${line}" porque uma marca no arquivo .md não precisa de marca de fechamento. ${verbs.Delete} a marca de fechamento.`,
    'file.marker-invalid': ({ line }) =>
      `O VelMora não consegue ler "${line}" porque uma marca ocupa uma linha própria e é escrita em minúsculas em uma das formas <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro --> ou <!-- notes -->. Corrija a marca.`,
    'file.code-block-unclosed': () =>
      'Todas as marcas depois desta linha fazem parte do código porque o bloco de código que começa aqui não está fechado. Feche-o antes da próxima marca.',
    'file.block-too-long': ({ limit }) =>
      `O bloco que começa aqui pode ter no máximo ${groupedNumber(limit)} caracteres.`,
    'file.merge-conflict': () =>
      'Um conflito de mesclagem começa aqui. Mantenha as linhas que quiser e remova as linhas <<<<<<<, ======= e >>>>>>>.',
    'file.words-before-slide': () =>
      'O texto antes da primeira marca de slide não faz parte de nenhum slide. Mova-o para baixo da marca de texto ou de notas de um slide.',
    'file.words-outside-slide': () =>
      'O texto fora de um bloco de slide não faz parte de nenhum slide. Mova-o para baixo da marca de texto ou de notas de um slide.',
    'file.text-outside-blocks': ({ id }) => `O slide "${id}" tem texto fora das marcas de texto e de notas.`,
    'file.record-keys': ({ at, unknown, missing }) => {
      // Collects at most two sentence fragments, unknown keys first and missing keys second. An
      // empty list spreads an empty array, so it leaves no blank fragment behind for the join
      // below to trip over. The noun phrase follows the count: one unknown key gives "a chave
      // desconhecida", two or more give "as chaves desconhecidas". Each fragment starts with its
      // own verb, "tem" or "não tem", which lets either one stand alone after the quoted field.
      const problems = [
        ...(unknown.length > 0
          ? [
              `tem ${unknown.length === 1 ? 'a chave desconhecida' : 'as chaves desconhecidas'} ${quotedKeyList(unknown)}`,
            ]
          : []),
        ...(missing.length > 0 ? [`não tem ${quotedKeyList(missing)}`] : []),
      ];
      // With one fragment the join adds nothing; with two it places " e " between them. One
      // unknown key and one missing key read as "tem a chave desconhecida … e não tem …" after the
      // quoted path. The message expects at least one of the two lists to have an entry, since
      // with both empty nothing but the path and a period would remain.
      return `"${at}" ${problems.join(' e ')}.`;
    },
    'file.in-field': ({ at, reason }, word) => `${at ? `"${at}": ` : ''}${word(reason)}`,
    'file.in-file': ({ file, reason }, word) => `${file}: ${word(reason)}`,
    'file.newer-format': ({ kind, declared, readable }) => {
      // Both pieces come from the same lookup, so the subject that opens the message and the
      // pronoun that closes it agree in gender. Destructuring directly relies on newerFile
      // returning an object for any kind, including one that its table doesn't list.
      const { subject, open } = newerFile(kind);
      // With kind "presentation", declared "3" and readable "2", the result is: Esta apresentação
      // usa o formato "3". Esta versão do VelMora lê o formato 2. Atualize o VelMora para abri-la.
      // Only the declared value is put in quotes. This message asks for an update before the file
      // can be opened, whereas file.newer-minor-content tells the reader that the newer features
      // are kept as they are.
      return `${subject} usa o formato "${declared}". Esta versão do VelMora lê o formato ${readable}. Atualize o VelMora para ${open}.`;
    },
    'file.incomplete': ({ file }) => `Não foi possível ler ${file} porque está vazio ou incompleto.`,
    'file.waiting-icloud': ({ file }) => `Aguardando o iCloud baixar ${file}…`,
    'file.not-downloaded': ({ file }) => `${file} não foi baixado. Tente novamente quando tiver sido.`,
    'file.read-failed': ({ file }) => `Não foi possível ler ${file}.`,
    'file.not-utf8': ({ file }) => `${file} não é um texto UTF-8. Salve-o como UTF-8.`,
    'file.pair-read-failed': ({ file }) => `Não foi possível ler ${file} ou o arquivo .md dele.`,
    'file.pair-unreadable': () => 'Não foi possível ler os arquivos da apresentação.',
    'file.pair-changed': () => 'Os arquivos da apresentação mudaram durante a verificação. Verifique-os novamente.',
    'file.presentation-missing': ({ folder }) => `Aguardando presentation.velc em “${folder}”…`,
    'file.pair-file-missing': ({ folder, file }) => `“${folder}” não tem “${file}”.`,
    'file.presentation-renamed': ({ file, name }) => `Renomeie “${file}” para “${name}”.`,
    'file.duplicates': ({ files, name }) =>
      `A pasta tem ${quotedList(files)}. Mantenha um deles e dê a ele o nome “${name}”.`,
    'file.saved-version': ({ presentation }) =>
      `O VelMora só abre versões salvas a partir da apresentação delas. Abra “${presentation}” e escolha uma versão no Histórico de versões.`,
    'file.nested-presentation': ({ presentation, outer }) =>
      `O VelMora não pode abrir “${presentation}” enquanto estiver dentro de “${outer}”. Mova a pasta “${presentation}” para fora de “${outer}” e abra-a.`,
    'file.folder-missing': ({ folder }) => `Não foi possível encontrar “${folder}”.`,
    'file.inside-presentation': ({ presentation }) =>
      `O VelMora não pode criar uma apresentação dentro de “${presentation}”. Escolha uma pasta fora dela.`,
    'file.name-too-long': ({ name }) =>
      `“${name}” é longo demais para o nome de uma pasta. Escolha um nome mais curto.`,
    'file.location-not-folder': ({ location }) => `O local da apresentação não é uma pasta: ${location}`,
    'file.exists-in': ({ name, folder }) => `Já existe um arquivo ou uma pasta com o nome “${name}” em ${folder}.`,
    'file.unsupported-drive': ({ format }) =>
      `O VelMora não pode criar apresentações em unidades ${format}. Escolha uma pasta n${words.thisComputer}.`,
    'file.unavailable': ({ state, kind, path, reason }, word) =>
      `${FILE_KIND_WORDS[kind]} “${path}” ${state === 'missing' ? 'não foi encontrado' : 'não pode ser lido'}.${reason ? ` ${word(reason)}` : ''}`,
    'file.linked': ({ path }) =>
      `O VelMora não consegue ler “${path}” porque é um link. Substitua o link por uma cópia do original.`,
    'file.spelled-otherwise': ({ kind, path, listed }) =>
      `${FILE_KIND_WORDS[kind]} “${path}” se chama “${listed}” no disco. Ele não é encontrado em sistemas que diferenciam maiúsculas e acentos. Faça os dois nomes coincidirem.`,
    'file.model-too-large': ({ model }) => `O modelo 3D “${model}” é grande demais para ser mostrado.`,
    'file.model-extension': ({ model, extension }) =>
      `O modelo 3D “${model}” não pode ser mostrado porque usa a extensão glTF ${extension}. Exporte o modelo sem ela.`,
    'file.model-version': ({ model }) => `O modelo 3D “${model}” não é um arquivo glTF 2. Exporte-o como glTF 2.`,
    'file.fill-spelling': ({ at }) => `"${at}" deve ser uma cor, "none" ou um degradê cujas paradas indiquem as cores.`,
    'file.property-required': ({ at }) => `"${at}" é obrigatório.`,
    'file.property-unknown': ({ at }) => `"${at}" não é uma chave de objeto.`,
    'file.motion-seed': ({ at }) => `"${at}.seed" só se aplica quando "${at}.order" é "random".`,
    'file.motion-delivery': ({ at }) => `"${at}.delivery" só se aplica quando "${at}.based-on" é "paragraph".`,
    'file.transition-delay': ({ at }) => `"${at}.delay" só se aplica quando "${at}.start" é "automatically".`,
    'file.motion-delivered': ({ at, key }) => `"${at}.${key}" não se aplica quando "${at}.delivery" é "by-paragraph".`,
    'file.background-record': ({ at }) => `"${at}" deve ser um registro de fundo.`,
    'file.background-key': ({ at }) => `"${at}" não é uma chave de fundo.`,
    'file.background-null': ({ at, key }) => `"${at}.${key}" não pode ser null.`,
    'file.background-image': ({ at }) =>
      `"${at}.image.file" deve ser um arquivo da pasta media ou generated da apresentação.`,
    'file.background-generation-in-theme': ({ at }) =>
      `"${at}" registra como a imagem de fundo foi feita. Um tema só pode ter a imagem pronta.`,
    'file.background-type': ({ at, file }) => `"${at}" deve ser um arquivo de imagem compatível, não "${file}".`,
    'file.soundtrack-type': ({ at, file }) => `"${at}" deve ser um arquivo de áudio compatível, não "${file}".`,
    'file.light-type': ({ at, words }) => `"${at}.light-type" deve ser ${expectedValues.oneOf(words.map(quotedId))}.`,
    'file.rotation-mode': ({ at }) => `"${at}.rotation-mode" deve ser "quaternion" ou ficar de fora.`,
    'file.transition-key': ({ at, key }) => `"${at}.${key}" só está disponível para ${TRANSITION_KEY_WORDS[key]}.`,
    'file.constraint-list': ({ at }) => `"${at}" deve ser uma lista de restrições.`,
    'file.constraint-repeated': ({ at, id }) => `"${at}": "${id}" já é o id de outra restrição.`,
    'file.spelled': ({ at, spelling }) => `"${at}" deve ser escrito "${spelling}".`,
    'file.parameter-spelled': ({ at, parameter, spelling }) =>
      `"${at}": "${parameter}" deve ser escrito "${spelling}".`,
    'file.curve-name': ({ at, name }) =>
      `"${at}": "${name}" deve indicar um objeto e um parâmetro, como "card.opacity".`,
    'file.repeat-loop': ({ at }) =>
      `"${at}" não pode ser "ping-pong". Este loop só é reproduzido para a frente. Use "repeat".`,
    'file.trim-end': ({ at }) => `"${at}.end" deve vir depois do início.`,
    'file.object-name-text': () => 'O nome do objeto deve ser texto ou null.',
    'file.stable-id': ({ at }) => `"${at}" deve ser um id, como "title-card".`,
    'file.line-bend': ({ limit }) => `"bend" deve ser um número dentro de ±${limit}.`,
    'file.quaternion': ({ at }) => `"${at}" no modo de quaternion deve ser { w, x, y, z }.`,
    'file.quaternion-zero': ({ at }) =>
      `"${at}" não pode ter "w", "x", "y" e "z" todos em 0. Para nenhuma rotação, defina "w" como 1.`,
    'file.euler-w': ({ at }) =>
      `"${at}.w" é só para o modo de quaternion. Remova-o ou defina "rotation-mode" como "quaternion".`,
    'file.reasons': ({ reasons }, word) => reasons.map(word).join(' '),
    'file.array': ({ at }) => `"${at}" deve ser uma lista.`,
    'file.collaborator-value': ({ key }) =>
      `Um colaborador definiu "${key}" com um valor que o VelMora não consegue ler. O valor não é salvo.`,
  };
};

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: 'uma transição que é reproduzida',
  interpolation: 'carry-over e scroll',
  match: 'carry-over',
  direction: 'push, scroll, move-in, reveal e wipe',
  color: 'fade-through-color',
};

/**
 * Openings for file.unavailable and file.spelled-otherwise, which place the quoted path right
 * after them: "font" with the path "a.ttf" and the state "missing" gives O arquivo de fonte
 * “a.ttf” não foi encontrado. That is why 'poster-frame' ends in "de", leaving the path to
 * complete the phrase. Each phrase is masculine, because the messages go on with "encontrado",
 * "lido" and "Ele"; a feminine phrase would break that agreement. There is no fallback as there is
 * in newerFile, so a kind without an entry would print as "undefined".
 */
const FILE_KIND_WORDS = {
  image: 'O arquivo de imagem',
  video: 'O arquivo de vídeo',
  audio: 'O arquivo de áudio',
  poster: 'O pôster',
  'poster-frame': 'O quadro do pôster de',
  font: 'O arquivo de fonte',
  model: 'O modelo 3D',
};

/**
 * Supplies the end of file.span-value-invalid, whose template stops after "porque " and adds no
 * period. Each result must therefore read on from "porque", starting with the quoted key, and
 * bring its own final punctuation. Being a function declaration, it is hoisted and can be called
 * from the table above. It only words the rule: changing a string here doesn't change which values
 * are accepted.
 */
function spanRule(key: string): string {
  // For the key "color" the full message ends: O VelMora ignora esse valor porque "color" deve ser
  // uma função de cor ou uma cor hexadecimal. The comparison is exact, so a key in another
  // spelling would fall through to the "font-style" text at the end.
  if (key === 'color') return '"color" deve ser uma função de cor ou uma cor hexadecimal.';
  // The stated rule has two parts, a step and a range with both ends included: 100, 400 and 900
  // satisfy it, 450 misses the step, and 1000 is a multiple of 100 but lies outside the range. The
  // text has to name both parts to explain either kind of refusal.
  if (key === 'font-weight') return '"font-weight" deve ser um múltiplo de 100, de 100 a 900.';
  // Any key other than the two tested above ends up here, so this line relies on "font-style"
  // being the only one left. The three keys are the same ones that file.span-key-unknown lists as
  // allowed on a span. Allowing a fourth would mean adding a branch here as well as extending that
  // list, or its invalid values would be explained with the "font-style" rule. The second sentence
  // points to asterisks because "normal" is the sole value the rule names, which leaves italics to
  // the Markdown text itself.
  return '"font-style" deve ser "normal". As palavras em itálico ficam entre asteriscos.';
}
