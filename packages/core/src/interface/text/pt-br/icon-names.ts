/** The names of icons and their categories. */
import type { Section } from '../english.ts';

/**
 * Gives the Portuguese names for the categories of icons and for the icons themselves. The
 * categories are a small object written out in place, while the icon names stand in one long text
 * with a line for each icon and are turned into a lookup table on first use. The table is then
 * kept for the section that this call returned, and a second call would build its own. New icons
 * are added as lines of that text: the key, one space, then the name, which may contain further
 * spaces.
 */
export const iconNamesText: Section<'iconLibrary'> = () => {
  // Holds the table once it has been built and is undefined until then. It lives in this call and
  // not in the module, so callers that want to parse the text once should keep the returned
  // section and not call the function again. Readonly binds only the type checker: the object is
  // not frozen, and a change to it would be seen by everyone who reads names from this section.
  let names: Readonly<Record<string, string>> | undefined;
  // Returning this object does not yet read WRITTEN_NAMES, which is a const declared further down.
  // That is why the function can be defined above it: the text is needed only when names is read,
  // and by then the module has normally finished loading. Copying iconLibrary with a spread, or
  // serializing it, reads the getter and so builds the table at that moment.
  return {
    iconLibrary: {
      categories: {
        accessibility: 'Acessibilidade',
        account: 'Conta',
        animals: 'Animais',
        arrows: 'Setas',
        buildings: 'Edifícios',
        charts: 'Gráficos',
        communication: 'Comunicação',
        connectivity: 'Conectividade',
        cursors: 'Cursores',
        design: 'Design',
        development: 'Desenvolvimento',
        devices: 'Dispositivos',
        emoji: 'Emoji',
        files: 'Arquivos',
        finance: 'Finanças',
        'food-beverage': 'Comida e bebida',
        gaming: 'Jogos',
        home: 'Casa',
        layout: 'Layout',
        mail: 'E-mail',
        math: 'Matemática',
        medical: 'Saúde',
        multimedia: 'Multimídia',
        nature: 'Natureza',
        navigation: 'Navegação',
        notifications: 'Notificações',
        people: 'Pessoas',
        photography: 'Fotografia',
        science: 'Ciência',
        seasons: 'Estações do ano',
        security: 'Segurança',
        shapes: 'Formas',
        shopping: 'Compras',
        social: 'Social',
        sports: 'Esportes',
        sustainability: 'Sustentabilidade',
        text: 'Texto',
        time: 'Data e hora',
        tools: 'Ferramentas',
        transportation: 'Transporte',
        travel: 'Viagem',
        weather: 'Clima',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // The ??= builds the table on the first read and returns the same object afterwards. The
        // trim drops the line breaks at both ends of the text, which would otherwise become
        // entries with an empty key. Each line is cut at its first space only: the group in the
        // pattern keeps the rest, so “clock-1 Relógio à 1 hora” gives “clock-1” and “Relógio à 1
        // hora”, and the limit of 2 drops the empty piece after it. Splitting on a plain space
        // would keep just “Relógio”. A line without a space gets an undefined name, and a repeated
        // key keeps its last name.
        return (names ??= Object.fromEntries(
          WRITTEN_NAMES.trim()
            .split('\n')
            .map((line) => line.split(/ (.*)/, 2)),
        ));
      },
    },
  };
};

/** A line for each icon: what the icon set calls it, then its name. */
const WRITTEN_NAMES = `
a-arrow-down Letra A com seta para baixo
a-arrow-up Letra A com seta para cima
a-large-small A grande e a pequeno
accessibility Acessibilidade
activity Atividade
ad Anúncio
air-vent Saída de ar
airplay AirPlay
alarm-clock Despertador
alarm-clock-check Despertador com marca de seleção
alarm-clock-minus Despertador com sinal de menos
alarm-clock-off Despertador riscado
alarm-clock-plus Despertador com sinal de mais
alarm-smoke Detector de fumaça
align-center-horizontal Alinhar centros verticais
align-center-vertical Alinhar centros horizontais
align-end-horizontal Alinhar bordas inferiores
align-end-vertical Alinhar bordas direitas
align-horizontal-distribute-center Distribuir centros horizontais
align-horizontal-distribute-end Distribuir bordas direitas
align-horizontal-distribute-start Distribuir bordas esquerdas
align-horizontal-justify-center Juntar no centro
align-horizontal-justify-end Juntar à direita
align-horizontal-justify-start Juntar à esquerda
align-horizontal-space-around Espaço igual à esquerda e à direita
align-horizontal-space-between Distribuir horizontalmente
align-start-horizontal Alinhar bordas superiores
align-start-vertical Alinhar bordas esquerdas
align-vertical-distribute-center Distribuir centros verticais
align-vertical-distribute-end Distribuir bordas inferiores
align-vertical-distribute-start Distribuir bordas superiores
align-vertical-justify-center Juntar no meio
align-vertical-justify-end Juntar embaixo
align-vertical-justify-start Juntar em cima
align-vertical-space-around Espaço igual acima e abaixo
align-vertical-space-between Distribuir verticalmente
ambulance Ambulância
ampersand E comercial
ampersands Dois E comerciais
amphora Ânfora
anchor Âncora
angle Ângulo
antenna Antena
anvil Bigorna
aperture Diafragma
app-window Janela de aplicativo
app-window-mac Janela de aplicativo do Mac
apple Maçã
archive Arquivo morto
archive-restore Restaurar do arquivo morto
archive-x Arquivo morto com X
armchair Poltrona
arrow-big-down Seta grande para baixo
arrow-big-down-dash Seta grande para baixo com traço
arrow-big-left Seta grande para a esquerda
arrow-big-left-dash Seta grande para a esquerda com traço
arrow-big-right Seta grande para a direita
arrow-big-right-dash Seta grande para a direita com traço
arrow-big-up Seta grande para cima
arrow-big-up-dash Seta grande para cima com traço
arrow-down Seta para baixo
arrow-down-0-1 Seta para baixo de 0 a 1
arrow-down-1-0 Seta para baixo de 1 a 0
arrow-down-a-z Seta para baixo de A a Z
arrow-down-from-line Seta para baixo a partir de linha
arrow-down-left Seta para baixo e para a esquerda
arrow-down-narrow-wide Seta para baixo com barras crescentes
arrow-down-right Seta para baixo e para a direita
arrow-down-to-dot Seta para baixo até um ponto
arrow-down-to-line Seta para baixo até uma linha
arrow-down-up Setas para baixo e para cima
arrow-down-wide-narrow Seta para baixo com barras decrescentes
arrow-down-z-a Seta para baixo de Z a A
arrow-left Seta para a esquerda
arrow-left-from-line Seta para a esquerda a partir de linha
arrow-left-right Setas para a esquerda e para a direita
arrow-left-to-line Seta para a esquerda até uma linha
arrow-right Seta para a direita
arrow-right-from-line Seta para a direita a partir de linha
arrow-right-left Setas para a direita e para a esquerda
arrow-right-to-line Seta para a direita até uma linha
arrow-up Seta para cima
arrow-up-0-1 Seta para cima de 0 a 1
arrow-up-1-0 Seta para cima de 1 a 0
arrow-up-a-z Seta para cima de A a Z
arrow-up-down Setas para cima e para baixo
arrow-up-from-dot Seta para cima a partir de ponto
arrow-up-from-line Seta para cima a partir de linha
arrow-up-left Seta para cima e para a esquerda
arrow-up-narrow-wide Seta para cima com barras crescentes
arrow-up-right Seta para cima e para a direita
arrow-up-to-line Seta para cima até uma linha
arrow-up-wide-narrow Seta para cima com barras decrescentes
arrow-up-z-a Seta para cima de Z a A
arrows-up-from-line Setas para cima a partir de linha
asterisk Asterisco
astroid Astroide
at-sign Arroba
atom Átomo
audio-lines Linhas de áudio
audio-lines-off Linhas de áudio riscadas
audio-lines-x Linhas de áudio com X
audio-waveform Forma de onda de áudio
award Prêmio
axe Machado
axis-3d Eixo 3D
baby Bebê
backpack Mochila
badge Selo
badge-alert Selo com alerta
badge-cent Selo com centavo
badge-check Selo com marca de seleção
badge-dollar-sign Selo com cifrão
badge-euro Selo com euro
badge-indian-rupee Selo com rupia indiana
badge-info Selo com informação
badge-japanese-yen Selo com iene japonês
badge-minus Selo com sinal de menos
badge-percent Selo com porcentagem
badge-plus Selo com sinal de mais
badge-pound-sterling Selo com libra esterlina
badge-question-mark Selo com interrogação
badge-russian-ruble Selo com rublo russo
badge-swiss-franc Selo com franco suíço
badge-turkish-lira Selo com lira turca
badge-x Selo com X
baggage-claim Retirada de bagagem
balloon Balão
ban Proibido
banana Banana
bandage Curativo
banknote Cédula
banknote-arrow-down Cédula com seta para baixo
banknote-arrow-up Cédula com seta para cima
banknote-check Cédula com marca de seleção
banknote-x Cédula com X
barcode Código de barras
barrel Barril
baseline Linha de base
bath Banheira
battery Bateria
battery-charging Bateria carregando
battery-full Bateria cheia
battery-low Bateria baixa
battery-medium Bateria média
battery-plus Bateria com sinal de mais
battery-warning Bateria com aviso
beaker Béquer
bean Feijão
bean-off Sem feijão
bed Cama
bed-double Cama de casal
bed-single Cama de solteiro
beef Carne bovina
beef-off Sem carne bovina
beer Cerveja
beer-off Sem cerveja
bell Sino
bell-check Sino com marca de seleção
bell-dot Sino com ponto
bell-electric Campainha elétrica
bell-minus Sino com sinal de menos
bell-off Sino riscado
bell-plus Sino com sinal de mais
bell-ring Sino tocando
between-horizontal-end Divisa entre linhas pela direita
between-horizontal-start Divisa entre linhas pela esquerda
between-vertical-end Divisa entre colunas por baixo
between-vertical-start Divisa entre colunas por cima
biceps-flexed Bíceps flexionado
bike Bicicleta
binary Binário
binoculars Binóculo
biohazard Risco biológico
bird Pássaro
birdhouse Casa de passarinho
bitcoin Bitcoin
blend Mistura
blender Liquidificador
blinds Persiana
blocks Blocos
bluetooth Bluetooth
bluetooth-connected Bluetooth conectado
bluetooth-off Bluetooth riscado
bluetooth-searching Bluetooth procurando
bold Negrito
bolt Parafuso
bomb Bomba
bone Osso
bone-fracture Osso fraturado
book Livro
book-a Livro com letra A
book-alert Livro com alerta
book-audio Livro com áudio
book-bookmark Livro com marcador
book-check Livro com marca de seleção
book-copy Cópia de livro
book-dashed Livro tracejado
book-down Livro com seta para baixo
book-headphones Livro com fones de ouvido
book-heart Livro com coração
book-image Livro com imagem
book-key Livro com chave
book-lock Livro com cadeado
book-minus Livro com sinal de menos
book-open Livro aberto
book-open-check Livro aberto com marca de seleção
book-open-text Livro aberto com texto
book-plus Livro com sinal de mais
book-search Livro com lupa
book-text Livro com texto
book-type Livro com letra T
book-up Livro com seta para cima
book-up-2 Livro com seta para cima 2
book-user Livro com usuário
book-x Livro com X
bookmark Marcador
bookmark-check Marcador com marca de seleção
bookmark-minus Marcador com sinal de menos
bookmark-off Marcador riscado
bookmark-plus Marcador com sinal de mais
bookmark-x Marcador com X
boom-box Rádio portátil
bot Robô
bot-message-square Robô em balão de mensagem
bot-off Robô riscado
bottle-wine Garrafa de vinho
bow-arrow Arco e flecha
box Caixa
boxes Caixas
braces Chaves tipográficas
brackets Colchetes
brain Cérebro
brain-circuit Cérebro com circuito
brain-cog Cérebro com engrenagem
brick-wall Parede de tijolos
brick-wall-fire Firewall
brick-wall-shield Parede de tijolos com escudo
bridge Ponte
briefcase Maleta
briefcase-business Maleta de trabalho
briefcase-conveyor-belt Maleta em esteira
briefcase-medical Maleta médica
bring-to-front Trazer para a frente
broccoli Brócolis
broom Vassoura
broom-sparkles Vassoura com brilhos
brush Pincel de maquiagem
brush-cleaning Escova de limpeza
bubbles Bolhas
bug Inseto
bug-off Sem insetos
bug-play Inseto com símbolo de reproduzir
building Prédio
building-complex Conjunto de prédios
building-complex-plus Conjunto de prédios com sinal de mais
bus Ônibus
bus-front Ônibus de frente
cable Cabo
cable-car Teleférico
cake Bolo
cake-slice Fatia de bolo
calculator Calculadora
calendar Calendário
calendar-1 Calendário no dia 1
calendar-arrow-down Calendário com seta para baixo
calendar-arrow-up Calendário com seta para cima
calendar-check Calendário com marca de seleção
calendar-check-2 Calendário com marca de seleção 2
calendar-chevrons-right Calendário com divisas para a direita
calendar-clock Calendário com relógio
calendar-cog Calendário com engrenagem
calendar-days Calendário com dias
calendar-fold Calendário com dobra
calendar-heart Calendário com coração
calendar-minus Calendário com sinal de menos
calendar-minus-2 Calendário com sinal de menos 2
calendar-off Calendário riscado
calendar-plus Calendário com sinal de mais
calendar-plus-2 Calendário com sinal de mais 2
calendar-range Calendário com intervalo
calendar-search Calendário com lupa
calendar-sync Calendário com sincronização
calendar-x Calendário com X
calendar-x-2 Calendário com X 2
calendars Calendários
camera Câmera
camera-off Câmera riscada
can Lata
can-soda Lata de refrigerante
candy Bala
candy-cane Bengala doce
candy-off Sem balas
cannabis Cannabis
cannabis-off Sem cannabis
captions Legendas
captions-off Legendas riscadas
car Carro
car-battery Bateria de carro
car-front Carro de frente
car-taxi-front Táxi de frente
caravan Trailer de viagem
card-sim Cartão SIM
carrot Cenoura
carton Caixa de leite
carton-off Sem laticínios
case-lower Minúsculas
case-sensitive Diferenciar maiúsculas
case-upper Maiúsculas
cassette-tape Fita cassete
cast Transmitir
castle Castelo
cat Gato
cctv Câmera de segurança
cctv-off Câmera de segurança riscada
chart-area Gráfico de áreas
chart-bar Gráfico de barras
chart-bar-big Gráfico de barras grandes
chart-bar-decreasing Gráfico de barras decrescentes
chart-bar-increasing Gráfico de barras crescentes
chart-bar-stacked Gráfico de barras empilhadas
chart-candlestick Gráfico de velas
chart-column Gráfico de colunas
chart-column-big Gráfico de colunas grandes
chart-column-decreasing Gráfico de colunas decrescentes
chart-column-increasing Gráfico de colunas crescentes
chart-column-stacked Gráfico de colunas empilhadas
chart-gantt Gráfico de Gantt
chart-line Gráfico de linhas
chart-network Gráfico de rede
chart-no-axes-column Gráfico de colunas sem eixos
chart-no-axes-column-decreasing Gráfico de colunas decrescentes sem eixos
chart-no-axes-column-increasing Gráfico de colunas crescentes sem eixos
chart-no-axes-combined Gráfico combinado sem eixos
chart-no-axes-gantt Gráfico de Gantt sem eixos
chart-pie Gráfico de pizza
chart-scatter Gráfico de dispersão
chart-spline Gráfico de curva
check Marca de seleção
check-check Marca de seleção dupla
check-line Marca de seleção com linha
chef-hat Chapéu de chef
cherry Cereja
chess-bishop Bispo de xadrez
chess-king Rei de xadrez
chess-knight Cavalo de xadrez
chess-pawn Peão de xadrez
chess-queen Rainha de xadrez
chess-rook Torre de xadrez
chevron-down Divisa para baixo
chevron-first Divisa para o primeiro
chevron-last Divisa para o último
chevron-left Divisa para a esquerda
chevron-right Divisa para a direita
chevron-up Divisa para cima
chevrons-down Divisas para baixo
chevrons-down-up Divisas para baixo e para cima
chevrons-left Divisas para a esquerda
chevrons-left-right Divisas para a esquerda e para a direita
chevrons-left-right-ellipsis Divisas para os lados com reticências
chevrons-right Divisas para a direita
chevrons-right-left Divisas para a direita e para a esquerda
chevrons-up Divisas para cima
chevrons-up-down Divisas para cima e para baixo
church Igreja
cigarette Cigarro
cigarette-off Proibido fumar
circle Círculo
circle-alert Círculo com alerta
circle-arrow-down Círculo com seta para baixo
circle-arrow-left Círculo com seta para a esquerda
circle-arrow-out-down-left Círculo com seta saindo para baixo e para a esquerda
circle-arrow-out-down-right Círculo com seta saindo para baixo e para a direita
circle-arrow-out-up-left Círculo com seta saindo para cima e para a esquerda
circle-arrow-out-up-right Círculo com seta saindo para cima e para a direita
circle-arrow-right Círculo com seta para a direita
circle-arrow-up Círculo com seta para cima
circle-check Círculo com marca de seleção
circle-check-big Círculo com marca de seleção grande
circle-chevron-down Círculo com divisa para baixo
circle-chevron-left Círculo com divisa para a esquerda
circle-chevron-right Círculo com divisa para a direita
circle-chevron-up Círculo com divisa para cima
circle-dashed Círculo tracejado
circle-dashed-check Círculo tracejado com marca de seleção
circle-divide Círculo com sinal de divisão
circle-dollar-sign Círculo com cifrão
circle-dot Círculo com ponto
circle-dot-dashed Círculo tracejado com ponto
circle-ellipsis Círculo com reticências
circle-equal Círculo com sinal de igual
circle-euro Círculo com euro
circle-fading-arrow-up Círculo esmaecido com seta para cima
circle-fading-plus Círculo esmaecido com sinal de mais
circle-gauge Círculo com medidor
circle-minus Círculo com sinal de menos
circle-off Círculo riscado
circle-parking Círculo de estacionamento
circle-parking-off Placa redonda de proibido estacionar
circle-pause Círculo com símbolo de pausa
circle-percent Círculo com porcentagem
circle-pile Pilha de círculos
circle-play Círculo com símbolo de reproduzir
circle-plus Círculo com sinal de mais
circle-pound-sterling Círculo com libra esterlina
circle-power Círculo com símbolo de ligar
circle-question-mark Círculo com interrogação
circle-slash Círculo com barra
circle-slash-2 Círculo com barra 2
circle-small Círculo pequeno
circle-star Círculo com estrela
circle-stop Círculo com símbolo de parar
circle-user Círculo com usuário
circle-user-round Círculo com usuário redondo
circle-x Círculo com X
circuit-board Placa de circuito
citrus Fruta cítrica
clapperboard Claquete
clef-alto Clave de dó
clef-bass Clave de fá
clef-treble Clave de sol
clipboard Prancheta
clipboard-check Prancheta com marca de seleção
clipboard-clock Prancheta com relógio
clipboard-copy Prancheta com copiar
clipboard-list Prancheta com lista
clipboard-minus Prancheta com sinal de menos
clipboard-paste Prancheta com colar
clipboard-pen Prancheta com caneta
clipboard-pen-line Prancheta com caneta e linha
clipboard-plus Prancheta com sinal de mais
clipboard-type Prancheta com letra T
clipboard-x Prancheta com X
clock Relógio
clock-1 Relógio à 1 hora
clock-10 Relógio às 10 horas
clock-11 Relógio às 11 horas
clock-12 Relógio às 12 horas
clock-2 Relógio às 2 horas
clock-3 Relógio às 3 horas
clock-4 Relógio às 4 horas
clock-5 Relógio às 5 horas
clock-6 Relógio às 6 horas
clock-7 Relógio às 7 horas
clock-8 Relógio às 8 horas
clock-9 Relógio às 9 horas
clock-alert Relógio com alerta
clock-arrow-down Relógio com seta para baixo
clock-arrow-left Relógio com seta para a esquerda
clock-arrow-right Relógio com seta para a direita
clock-arrow-up Relógio com seta para cima
clock-check Relógio com marca de seleção
clock-fading Relógio esmaecido
clock-plus Relógio com sinal de mais
closed-caption Legenda oculta
cloud Nuvem
cloud-alert Nuvem com alerta
cloud-backup Nuvem com backup
cloud-check Nuvem com marca de seleção
cloud-cog Nuvem com engrenagem
cloud-download Nuvem com seta de download
cloud-drizzle Nuvem com garoa
cloud-fog Nuvem com neblina
cloud-hail Nuvem com granizo
cloud-lightning Nuvem com relâmpago
cloud-moon Nuvem com lua
cloud-moon-rain Nuvem com lua e chuva
cloud-off Nuvem riscada
cloud-rain Nuvem com chuva
cloud-rain-wind Nuvem com chuva e vento
cloud-snow Nuvem com neve
cloud-sun Nuvem com sol
cloud-sun-rain Nuvem com sol e chuva
cloud-sync Nuvem com sincronização
cloud-upload Nuvem com seta de envio
cloudy Nublado
clover Trevo
club Naipe de paus
code Código
code-xml Código XML
coffee Café
cog Engrenagem
coins Moedas
columns-2 Duas colunas
columns-3 Três colunas
columns-3-cog Três colunas com engrenagem
columns-4 Quatro colunas
combine Combinar
command Tecla Command
compass Bússola
component Componente
computer Computador
concierge-bell Sino de recepção
cone Cone
construction Obras
contact Contato
contact-round Contato redondo
container Contêiner
contrast Contraste
cookie Biscoito
cooking-pot Panela
copy Copiar
copy-check Copiar com marca de seleção
copy-minus Copiar com sinal de menos
copy-plus Copiar com sinal de mais
copy-slash Copiar com barra
copy-x Copiar com X
copyleft Copyleft
copyright Copyright
corner-down-left Curva para baixo e para a esquerda
corner-down-right Curva para baixo e para a direita
corner-left-down Curva para a esquerda e para baixo
corner-left-up Curva para a esquerda e para cima
corner-right-down Curva para a direita e para baixo
corner-right-up Curva para a direita e para cima
corner-up-left Curva para cima e para a esquerda
corner-up-right Curva para cima e para a direita
cpu CPU
creative-commons Creative Commons
credit-card Cartão de crédito
credit-card-check Cartão de crédito com marca de seleção
credit-card-minus Cartão de crédito com sinal de menos
credit-card-plus Cartão de crédito com sinal de mais
credit-card-reader Leitor de cartão de crédito
credit-card-x Cartão de crédito com X
croissant Croissant
crop Recortar
cross Cruz
crosshair Mira
crown Coroa
cuboid Paralelepípedo
cup-soda Copo de refrigerante
currency Moeda
cylinder Cilindro
dam Barragem
database Banco de dados
database-arrow-down Banco de dados com seta para baixo
database-arrow-up Banco de dados com seta para cima
database-backup Backup do banco de dados
database-check Banco de dados com marca de seleção
database-minus Banco de dados com sinal de menos
database-plus Banco de dados com sinal de mais
database-search Banco de dados com lupa
database-x Banco de dados com X
database-zap Banco de dados com raio
decimals-arrow-left Menos casas decimais
decimals-arrow-right Mais casas decimais
delete Tecla Backspace
dessert Sobremesa
diameter Diâmetro
diamond Losango
diamond-minus Losango com sinal de menos
diamond-percent Losango com porcentagem
diamond-plus Losango com sinal de mais
dice-1 Dado com 1
dice-2 Dado com 2
dice-3 Dado com 3
dice-4 Dado com 4
dice-5 Dado com 5
dice-6 Dado com 6
dices Dados
diff Diferenças
disc Disco
disc-2 Disco 2
disc-3 Disco 3
disc-album Álbum de discos
divide Divisão
dna DNA
dna-off Sem transgênicos
dock Dock
dog Cachorro
dollar-sign Cifrão
dome Cúpula
donut Rosquinha
door-closed Porta fechada
door-closed-locked Porta trancada
door-open Porta aberta
door-stairwell Porta da escada
dot Ponto
download Baixar
drafting-compass Compasso
drama Máscaras de teatro
drill Furadeira
drone Drone
droplet Gota
droplet-off Gota riscada
droplets Gotas
drum Tambor
drumstick Coxa de frango
dumbbell Haltere
ear Orelha
ear-off Orelha riscada
earth Terra
earth-lock Terra com cadeado
eclipse Eclipse
egg Ovo
egg-fried Ovo frito
egg-off Sem ovos
eject Ejetar
ellipse Elipse
ellipsis Reticências
ellipsis-vertical Reticências verticais
engine Motor
equal Igual
equal-approximately Aproximadamente igual
equal-approximately-not Não aproximadamente igual
equal-not Diferente
eraser Borracha
ethernet-port Porta Ethernet
euro Euro
ev-charger Carregador de carro elétrico
expand Expandir
external-link Link externo
eye Olho
eye-closed Olho fechado
eye-dashed Olho tracejado
eye-off Olho riscado
face-angry Rosto zangado
face-expressionless Rosto sem expressão
face-grinning Rosto sorridente
face-neutral Rosto neutro
face-slightly-frowning Rosto levemente triste
face-slightly-smiling Rosto levemente sorridente
face-slightly-smiling-plus Rosto levemente sorridente com sinal de mais
factory Fábrica
fan Ventilador
fast-forward Avançar rápido
feather Pena
fence Cerca
ferris-wheel Roda-gigante
file Arquivo
file-archive Arquivo compactado
file-axis-3d Arquivo com eixo 3D
file-badge Arquivo com selo
file-box Arquivo com caixa
file-braces Arquivo com chaves tipográficas
file-braces-corner Arquivo com chaves tipográficas no canto
file-chart-column Arquivo com gráfico de colunas
file-chart-column-increasing Arquivo com gráfico de colunas crescentes
file-chart-line Arquivo com gráfico de linhas
file-chart-pie Arquivo com gráfico de pizza
file-check Arquivo com marca de seleção
file-check-corner Arquivo com marca de seleção no canto
file-clock Arquivo com relógio
file-code Arquivo com código
file-code-corner Arquivo com código no canto
file-cog Arquivo com engrenagem
file-diff Arquivo com diferenças
file-digit Arquivo com algarismos
file-down Arquivo com seta para baixo
file-exclamation-point Arquivo com exclamação
file-headphone Arquivo com fones de ouvido
file-heart Arquivo com coração
file-image Arquivo com imagem
file-input Entrada de arquivo
file-key Arquivo com chave
file-lock Arquivo com cadeado
file-minus Arquivo com sinal de menos
file-minus-corner Arquivo com sinal de menos no canto
file-music Arquivo com música
file-output Saída de arquivo
file-pen Arquivo com caneta
file-pen-line Arquivo com caneta e linha
file-play Arquivo com símbolo de reproduzir
file-plus Arquivo com sinal de mais
file-plus-corner Arquivo com sinal de mais no canto
file-question-mark Arquivo com interrogação
file-scan Arquivo com leitura
file-search Arquivo com lupa
file-search-corner Arquivo com lupa no canto
file-signal Arquivo com sinal
file-sliders Arquivo com controles deslizantes
file-spreadsheet Planilha
file-stack Pilha de arquivos
file-symlink Arquivo com link simbólico
file-terminal Arquivo com terminal
file-text Arquivo com texto
file-type Arquivo com letra T
file-type-corner Arquivo com letra T no canto
file-up Arquivo com seta para cima
file-user Arquivo com usuário
file-video-camera Arquivo com câmera de vídeo
file-volume Arquivo com volume
file-x Arquivo com X
file-x-corner Arquivo com X no canto
files Arquivos
film Filme
fingerprint-pattern Impressão digital
fire-extinguisher Extintor de incêndio
fish Peixe
fish-off Sem peixe
fish-symbol Símbolo de peixe
fishing-hook Anzol
fishing-rod Vara de pesca
flag Bandeira
flag-off Bandeira riscada
flag-triangle-left Bandeira triangular para a esquerda
flag-triangle-right Bandeira triangular para a direita
flame Chama
flame-kindling Fogueira
flashlight Lanterna
flashlight-off Lanterna riscada
flask-conical Frasco cônico
flask-conical-off Frasco cônico riscado
flask-round Frasco redondo
flower Flor
flower-2 Flor 2
focus Foco
fold-horizontal Dobrar na horizontal
fold-vertical Dobrar na vertical
folder Pasta
folder-archive Pasta compactada
folder-bookmark Pasta com marcador
folder-check Pasta com marca de seleção
folder-clock Pasta com relógio
folder-closed Pasta fechada
folder-code Pasta com código
folder-cog Pasta com engrenagem
folder-dot Pasta com ponto
folder-down Pasta com seta para baixo
folder-git Pasta do Git
folder-git-2 Pasta do Git 2
folder-heart Pasta com coração
folder-input Entrada de pasta
folder-kanban Pasta com kanban
folder-key Pasta com chave
folder-lock Pasta com cadeado
folder-minus Pasta com sinal de menos
folder-open Pasta aberta
folder-open-dot Pasta aberta com ponto
folder-output Saída de pasta
folder-pen Pasta com caneta
folder-plus Pasta com sinal de mais
folder-root Pasta raiz
folder-search Pasta com lupa
folder-search-2 Pasta com lupa 2
folder-symlink Pasta com link simbólico
folder-sync Pasta com sincronização
folder-tree Árvore de pastas
folder-up Pasta com seta para cima
folder-x Pasta com X
folders Pastas
footprints Pegadas
forklift Empilhadeira
form Formulário
forward Encaminhar
frame Moldura
fuel Combustível
fullscreen Tela cheia
funnel Funil
funnel-plus Funil com sinal de mais
funnel-x Funil com X
galaxy Galáxia
gallery-horizontal Galeria horizontal
gallery-horizontal-end Fim da galeria horizontal
gallery-thumbnails Galeria com miniaturas
gallery-vertical Galeria vertical
gallery-vertical-end Fim da galeria vertical
gamepad Controle de jogo
gamepad-2 Controle de jogo 2
gamepad-directional Controle direcional
gap-horizontal Espaço horizontal
gap-vertical Espaço vertical
gauge Medidor
gavel Martelo de juiz
gem Pedra preciosa
georgian-lari Lari georgiano
germ Germe
germ-off Sem germes
ghost Fantasma
gift Presente
git-branch Ramificação do Git
git-branch-minus Ramificação do Git com sinal de menos
git-branch-plus Ramificação do Git com sinal de mais
git-commit-horizontal Commit do Git na horizontal
git-commit-vertical Commit do Git na vertical
git-compare Comparação do Git
git-compare-arrows Comparação do Git com setas
git-fork Fork do Git
git-graph Grafo do Git
git-merge Mesclagem do Git
git-merge-conflict Conflito de mesclagem do Git
git-pull-request Pull request do Git
git-pull-request-arrow Pull request do Git com seta
git-pull-request-closed Pull request do Git fechado
git-pull-request-create Criar pull request do Git
git-pull-request-create-arrow Criar pull request do Git com seta
git-pull-request-draft Rascunho de pull request do Git
glass-water Copo de água
glasses Óculos
globe Globo
globe-check Globo com marca de seleção
globe-code Globo com código
globe-lock Globo com cadeado
globe-off Globo riscado
globe-x Globo com X
goal Gol
gpu GPU
graduation-cap Capelo
grape Uva
grid-2x2 Grade 2 × 2
grid-2x2-check Grade 2 × 2 com marca de seleção
grid-2x2-plus Grade 2 × 2 com sinal de mais
grid-2x2-x Grade 2 × 2 com X
grid-3x2 Grade 3 × 2
grid-3x3 Grade 3 × 3
grip Alça
grip-horizontal Alça horizontal
grip-vertical Alça vertical
group Agrupar
guitar Guitarra
ham Presunto
hamburger Hambúrguer
hammer Martelo
hand Mão
hand-coins Mão com moedas
hand-fist Punho
hand-grab Mão agarrando
hand-heart Mão com coração
hand-helping Mão amiga
hand-metal Sinal dos chifres
hand-platter Mão com bandeja
handbag Bolsa
handshake Aperto de mãos
hard-drive Disco rígido
hard-drive-download Baixar para o disco rígido
hard-drive-upload Enviar do disco rígido
hard-hat Capacete de obra
hash Cerquilha
hat-glasses Chapéu e óculos
haze Névoa
hd HD
hdmi-port Porta HDMI
heading Título
heading-1 Título 1
heading-2 Título 2
heading-3 Título 3
heading-4 Título 4
heading-5 Título 5
heading-6 Título 6
headphone-off Fones de ouvido riscados
headphones Fones de ouvido
headset Fones com microfone
heart Coração
heart-crack Coração partido
heart-handshake Coração com aperto de mãos
heart-minus Coração com sinal de menos
heart-off Coração riscado
heart-plus Coração com sinal de mais
heart-pulse Coração com pulsação
heart-x Coração com X
heater Aquecedor
helicopter Helicóptero
hexagon Hexágono
highlighter Marca-texto
hop Lúpulo
hop-off Sem lúpulo
hospital Hospital
hotel Hotel
hourglass Ampulheta
hourglass-cog Ampulheta com engrenagem
house Casa
house-heart Casa com coração
house-plug Casa com tomada
house-plus Casa com sinal de mais
house-wifi Casa com Wi-Fi
houses Casas
ice-cream-bowl Taça de sorvete
ice-cream-cone Casquinha de sorvete
id-card Carteira de identidade
id-card-lanyard Crachá com cordão
image Imagem
image-down Imagem com seta para baixo
image-minus Imagem com sinal de menos
image-off Imagem riscada
image-play Imagem com símbolo de reproduzir
image-plus Imagem com sinal de mais
image-up Imagem com seta para cima
image-upscale Ampliar imagem
images Imagens
import Importar
inbox Caixa de entrada
indian-rupee Rupia indiana
infinity Infinito
info Informações
inspection-panel Painel de inspeção
italic Itálico
iteration-ccw Iteração anti-horária
iteration-cw Iteração horária
iv-bag Bolsa de soro
japanese-yen Iene japonês
joystick Joystick
kanban Kanban
kayak Caiaque
key Chave
key-round Chave redonda
key-square Chave quadrada
keyboard Teclado
keyboard-music Teclado musical
keyboard-off Teclado riscado
lamp Luminária
lamp-ceiling Luminária de teto
lamp-desk Luminária de mesa
lamp-floor Luminária de chão
lamp-wall-down Arandela para baixo
lamp-wall-up Arandela para cima
land-plot Lote de terra
landmark Ponto turístico
languages Idiomas
laptop Notebook
laptop-minimal Notebook simples
laptop-minimal-check Notebook simples com marca de seleção
lasso Laço
lasso-select Seleção com laço
layer-arrow-down Camada com seta para baixo
layer-arrow-up Camada com seta para cima
layers Camadas
layers-2 Camadas 2
layers-arrow-down Camadas com seta para baixo
layers-arrow-up Camadas com seta para cima
layers-minus Camadas com sinal de menos
layers-plus Camadas com sinal de mais
layout-arrow-down Layout com seta para baixo
layout-arrow-right Layout com seta para a direita
layout-dashboard Layout de painel de controle
layout-freeform Layout livre
layout-grid Layout em grade
layout-list Layout em lista
layout-panel-left Layout com painel à esquerda
layout-panel-top Layout com painel em cima
layout-template Modelo de layout
leaf Folha
leafy-green Verdura
lectern Púlpito
lens-concave Lente côncava
lens-convex Lente convexa
library Biblioteca
library-big Biblioteca grande
life-buoy Boia salva-vidas
ligature Ligadura
lightbulb Lâmpada
lightbulb-off Lâmpada riscada
lighthouse Farol
line-dot-right-horizontal Linha horizontal com ponto à direita
line-squiggle Linha ondulada
line-style Estilo de linha
link Link
link-2 Link 2
link-2-off Link 2 riscado
list Lista
list-check Lista com marca de seleção
list-checks Lista com marcas de seleção
list-chevrons-down-up Recolher itens da lista
list-chevrons-up-down Expandir itens da lista
list-clock Lista com relógio
list-collapse Recolher lista
list-end Fim da lista
list-filter Filtrar lista
list-filter-plus Filtrar lista com sinal de mais
list-indent-decrease Diminuir recuo da lista
list-indent-increase Aumentar recuo da lista
list-minus Lista com sinal de menos
list-music Lista com música
list-ordered Lista numerada
list-plus Lista com sinal de mais
list-restart Reiniciar lista
list-sort-ascending Lista em ordem crescente
list-sort-descending Lista em ordem decrescente
list-start Início da lista
list-todo Lista de tarefas
list-tree Lista em árvore
list-video Lista com vídeo
list-x Lista com X
loader Carregando
loader-circle Carregando em círculo
loader-pinwheel Carregando em cata-vento
locate Localização
locate-fixed Localização fixa
locate-off Localização desativada
lock Cadeado
lock-keyhole Cadeado com fechadura
lock-keyhole-open Cadeado aberto com fechadura
lock-open Cadeado aberto
log-in Entrar na conta
log-out Sair da conta
logs Registros
lollipop Pirulito
luggage Bagagem
magnet Ímã
mail E-mail
mail-badge E-mail com selo
mail-check E-mail com marca de seleção
mail-clock E-mail com relógio
mail-minus E-mail com sinal de menos
mail-open E-mail aberto
mail-pen E-mail com caneta
mail-plus E-mail com sinal de mais
mail-question-mark E-mail com interrogação
mail-search E-mail com lupa
mail-warning E-mail com aviso
mail-x E-mail com X
mailbox Caixa de correio
mails Pilha de e-mails
map Mapa
map-minus Mapa com sinal de menos
map-pin Alfinete de mapa
map-pin-check Alfinete de mapa com marca de seleção
map-pin-check-inside Alfinete de mapa com marca de seleção dentro
map-pin-house Alfinete de mapa com casa
map-pin-minus Alfinete de mapa com sinal de menos
map-pin-minus-inside Alfinete de mapa com sinal de menos dentro
map-pin-off Alfinete de mapa riscado
map-pin-pen Alfinete de mapa com caneta
map-pin-plus Alfinete de mapa com sinal de mais
map-pin-plus-inside Alfinete de mapa com sinal de mais dentro
map-pin-search Alfinete de mapa com lupa
map-pin-x Alfinete de mapa com X
map-pin-x-inside Alfinete de mapa com X dentro
map-pinned Mapa com alfinete
map-plus Mapa com sinal de mais
mars Marte
mars-stroke Marte com traço
martini Martíni
maximize Maximizar
maximize-2 Maximizar 2
medal Medalha
megaphone Megafone
megaphone-off Megafone riscado
memory-stick Pente de memória
menu Menu
merge Mesclar
message-circle Balão redondo de mensagem
message-circle-check Balão redondo de mensagem com marca de seleção
message-circle-code Balão redondo de mensagem com código
message-circle-dashed Balão redondo de mensagem tracejado
message-circle-dashed-check Balão redondo de mensagem tracejado com marca de seleção
message-circle-heart Balão redondo de mensagem com coração
message-circle-more Balão redondo de mensagem com reticências
message-circle-off Balão redondo de mensagem riscado
message-circle-plus Balão redondo de mensagem com sinal de mais
message-circle-question-mark Balão redondo de mensagem com interrogação
message-circle-reply Balão redondo de mensagem com resposta
message-circle-warning Balão redondo de mensagem com aviso
message-circle-x Balão redondo de mensagem com X
message-square Balão de mensagem
message-square-check Balão de mensagem com marca de seleção
message-square-code Balão de mensagem com código
message-square-dashed Balão de mensagem tracejado
message-square-diff Balão de mensagem com diferenças
message-square-dot Balão de mensagem com ponto
message-square-heart Balão de mensagem com coração
message-square-lock Balão de mensagem com cadeado
message-square-more Balão de mensagem com reticências
message-square-off Balão de mensagem riscado
message-square-plus Balão de mensagem com sinal de mais
message-square-quote Balão de mensagem com aspas
message-square-reply Balão de mensagem com resposta
message-square-share Balão de mensagem com seta de compartilhar
message-square-text Balão de mensagem com texto
message-square-warning Balão de mensagem com aviso
message-square-x Balão de mensagem com X
messages-circle Balões redondos de mensagem
messages-square Balões de mensagem
metronome Metrônomo
mic Microfone
mic-audio-lines Microfone com linhas de áudio
mic-off Microfone riscado
mic-signal Microfone com sinal
mic-vocal Microfone de voz
microchip Microchip
microscope Microscópio
microwave Micro-ondas
midi-port Porta MIDI
milestone Marco
milk Leite
milk-off Sem leite
minimize Minimizar
minimize-2 Minimizar 2
minus Menos
mirror-rectangular Espelho retangular
mirror-round Espelho redondo
monitor Monitor
monitor-check Monitor com marca de seleção
monitor-cloud Monitor com nuvem
monitor-cog Monitor com engrenagem
monitor-dot Monitor com ponto
monitor-down Monitor com seta para baixo
monitor-off Monitor riscado
monitor-pause Monitor com símbolo de pausa
monitor-pc Monitor e computador
monitor-play Monitor com símbolo de reproduzir
monitor-smartphone Monitor e celular
monitor-speaker Monitor e alto-falante
monitor-stop Monitor com símbolo de parar
monitor-up Monitor com seta para cima
monitor-x Monitor com X
moon Lua
moon-star Lua com estrela
mop Esfregão
mop-sparkles Esfregão com brilhos
mosque Mesquita
motorbike Motocicleta
mountain Montanha
mountain-snow Montanha com neve
mouse Mouse
mouse-left Botão esquerdo do mouse
mouse-off Mouse riscado
mouse-pointer Ponteiro do mouse
mouse-pointer-2 Ponteiro do mouse 2
mouse-pointer-2-off Ponteiro do mouse 2 riscado
mouse-pointer-ban Ponteiro do mouse com proibição
mouse-pointer-click Clique do ponteiro do mouse
mouse-right Botão direito do mouse
mouth Boca
mouth-off Boca silenciada
move Mover
move-3d Mover em 3D
move-diagonal Mover na diagonal
move-diagonal-2 Mover na diagonal 2
move-down Mover para baixo
move-down-left Mover para baixo e para a esquerda
move-down-right Mover para baixo e para a direita
move-horizontal Mover na horizontal
move-left Mover para a esquerda
move-right Mover para a direita
move-up Mover para cima
move-up-left Mover para cima e para a esquerda
move-up-right Mover para cima e para a direita
move-vertical Mover na vertical
music Música
music-2 Música 2
music-3 Música 3
music-4 Música 4
navigation Navegação
navigation-2 Navegação 2
navigation-2-off Navegação 2 riscada
navigation-off Navegação riscada
network Rede
newspaper Jornal
nfc NFC
non-binary Não binário
notebook Caderno
notebook-dot Caderno com ponto
notebook-pen Caderno com caneta
notebook-tabs Caderno com abas
notebook-text Caderno com texto
notepad-text Bloco de notas
notepad-text-dashed Bloco de notas tracejado
nut Noz
nut-off Sem nozes
octagon Octógono
octagon-alert Octógono com alerta
octagon-minus Octógono com sinal de menos
octagon-pause Octógono com símbolo de pausa
octagon-x Octógono com X
omega Ômega
option Tecla Option
orbit Órbita
origami Origami
package Pacote
package-2 Pacote 2
package-check Pacote com marca de seleção
package-minus Pacote com sinal de menos
package-open Pacote aberto
package-plus Pacote com sinal de mais
package-search Pacote com lupa
package-x Pacote com X
paint-bucket Balde de tinta
paint-roller Rolo de pintura
paintbrush Pincel
paintbrush-vertical Pincel vertical
palette Paleta
panda Panda
panel-bottom Painel embaixo
panel-bottom-close Fechar painel embaixo
panel-bottom-dashed Painel tracejado embaixo
panel-bottom-open Abrir painel embaixo
panel-left Painel à esquerda
panel-left-close Fechar painel à esquerda
panel-left-dashed Painel tracejado à esquerda
panel-left-open Abrir painel à esquerda
panel-left-right-dashed Painéis tracejados à esquerda e à direita
panel-right Painel à direita
panel-right-close Fechar painel à direita
panel-right-dashed Painel tracejado à direita
panel-right-open Abrir painel à direita
panel-top Painel em cima
panel-top-bottom-dashed Painéis tracejados em cima e embaixo
panel-top-close Fechar painel em cima
panel-top-dashed Painel tracejado em cima
panel-top-open Abrir painel em cima
panels-left-bottom Painéis à esquerda e embaixo
panels-right-bottom Painéis à direita e embaixo
panels-top-left Painéis em cima e à esquerda
paper-bag Saco de papel
paperclip Clipe de papel
parasol Guarda-sol
parentheses Parênteses
park Parque
parking-meter Parquímetro
party-popper Lança-confetes
pause Pausar
paw-print Pegada de animal
pc-case Gabinete de computador
pen Caneta
pen-line Caneta com linha
pen-off Caneta riscada
pen-tool Ferramenta de caneta
pencil Lápis
pencil-line Lápis com linha
pencil-off Lápis riscado
pencil-ruler Lápis e régua
pencil-sparkles Lápis com brilhos
pentagon Pentágono
percent Porcentagem
person-standing Pessoa em pé
phi Fi
philippine-peso Peso filipino
phone Telefone
phone-call Ligação telefônica
phone-forwarded Ligação encaminhada
phone-incoming Ligação recebida
phone-missed Ligação perdida
phone-off Telefone riscado
phone-outgoing Ligação efetuada
pi Pi
piano Piano
pickaxe Picareta
picture-in-picture Picture-in-picture
picture-in-picture-2 Picture-in-picture 2
piggy-bank Cofrinho
pilcrow Sinal de parágrafo
pilcrow-left Sinal de parágrafo para a esquerda
pilcrow-right Sinal de parágrafo para a direita
pill Comprimido
pill-bottle Frasco de comprimidos
pin Alfinete
pin-off Alfinete riscado
pipette Conta-gotas
pizza Pizza
plane Avião
plane-landing Avião pousando
plane-takeoff Avião decolando
plant-pot Vaso de planta
play Reproduzir
play-off Reproduzir riscado
playing-card Carta de baralho
playing-cards Cartas de baralho
playing-cards-fan Leque de cartas de baralho
plug Tomada
plug-2 Tomada 2
plug-zap Tomada com raio
plus Mais
pocket-knife Canivete
podium Pódio
pointer Mão apontando
pointer-off Mão apontando riscada
popcorn Pipoca
popsicle Picolé
pound-sterling Libra esterlina
power Ligar
power-off Desligar
presentation Apresentação
printer Impressora
printer-check Impressora com marca de seleção
printer-x Impressora com X
projector Projetor
proportions Proporções
puzzle Quebra-cabeça
pyramid Pirâmide
qr-code Código QR
quote Citação
rabbit Coelho
radar Radar
radiation Radiação
radical Radical
radio Rádio
radio-off Rádio riscado
radio-receiver Receptor de rádio
radio-tower Torre de rádio
radius Raio do círculo
rainbow Arco-íris
rat Rato
ratio Razão
receipt Recibo
receipt-cent Recibo com centavo
receipt-euro Recibo com euro
receipt-indian-rupee Recibo com rupia indiana
receipt-japanese-yen Recibo com iene japonês
receipt-pound-sterling Recibo com libra esterlina
receipt-russian-ruble Recibo com rublo russo
receipt-swiss-franc Recibo com franco suíço
receipt-text Recibo com texto
receipt-turkish-lira Recibo com lira turca
rectangle-circle Retângulo com círculo
rectangle-ellipsis Retângulo com reticências
rectangle-goggles Óculos de realidade virtual
rectangle-horizontal Retângulo horizontal
rectangle-vertical Retângulo vertical
recycle Reciclar
redo Refazer
redo-2 Refazer 2
redo-dot Refazer com ponto
refresh-ccw Recarregar no sentido anti-horário
refresh-ccw-dot Recarregar no sentido anti-horário com ponto
refresh-cw Recarregar no sentido horário
refresh-cw-off Recarregar no sentido horário riscado
refrigerator Geladeira
regex Expressão regular
remove-formatting Remover formatação
repeat Repetir
repeat-1 Repetir um
repeat-2 Republicar
repeat-off Repetir riscado
replace Substituir
replace-all Substituir tudo
reply Responder
reply-all Responder a todos
rewind Retroceder
ribbon Fita
road Estrada
robot-arm Braço robótico
robot-vacuum Robô aspirador
rocket Foguete
rocking-chair Cadeira de balanço
roller-coaster Montanha-russa
rose Rosa
rotate-3d Girar em 3D
rotate-ccw Girar no sentido anti-horário
rotate-ccw-clock Girar no sentido anti-horário com relógio
rotate-ccw-key Girar no sentido anti-horário com chave
rotate-ccw-square Girar quadrado no sentido anti-horário
rotate-cw Girar no sentido horário
rotate-cw-fading-clock Girar no sentido horário com relógio esmaecido
rotate-cw-square Girar quadrado no sentido horário
route Rota
route-off Rota riscada
router Roteador
rows-2 Duas linhas
rows-3 Três linhas
rows-4 Quatro linhas
rss RSS
ruler Régua
ruler-dimension-line Régua com linha de cota
russian-ruble Rublo russo
sailboat Veleiro
salad Salada
sandwich Sanduíche
satellite Satélite
satellite-dish Antena parabólica
saudi-riyal Rial saudita
save Salvar
save-all Salvar tudo
save-check Salvar com marca de seleção
save-off Salvar riscado
save-pen Salvar com caneta
save-plus Salvar com sinal de mais
scale Balança
scale-3d Mudar escala em 3D
scaling Mudar escala
scan Ler código
scan-barcode Ler código de barras
scan-box Ler caixa
scan-eye Ler olho
scan-face Ler rosto
scan-heart Ler coração
scan-line Ler linha
scan-qr-code Ler código QR
scan-search Ler com lupa
scan-square Ler quadrado
scan-text Ler texto
school Escola
scissors Tesoura
scissors-line-dashed Tesoura com linha tracejada
scooter Patinete
screen-share Compartilhar tela
screen-share-off Compartilhar tela riscado
scroll Pergaminho
scroll-text Pergaminho com texto
search Lupa
search-alert Lupa com alerta
search-check Lupa com marca de seleção
search-code Lupa com código
search-slash Lupa com barra
search-x Lupa com X
section Sinal de seção
send Enviar
send-horizontal Enviar na horizontal
send-to-back Enviar para trás
separator-horizontal Separador horizontal
separator-vertical Separador vertical
server Servidor
server-cog Servidor com engrenagem
server-crash Falha do servidor
server-off Servidor riscado
server-plus Servidor com sinal de mais
settings Opções
settings-2 Opções 2
shapes Formas
share Compartilhar
share-2 Compartilhar 2
sheet Folha de cálculo
shell Concha
shelving-unit Estante
shield Escudo
shield-alert Escudo com alerta
shield-ban Escudo com proibição
shield-check Escudo com marca de seleção
shield-cog Escudo com engrenagem
shield-cog-corner Escudo com engrenagem no canto
shield-ellipsis Escudo com reticências
shield-half Escudo pela metade
shield-keyhole Escudo com fechadura
shield-lock Escudo com cadeado
shield-minus Escudo com sinal de menos
shield-off Escudo riscado
shield-plus Escudo com sinal de mais
shield-question-mark Escudo com interrogação
shield-user Escudo com usuário
shield-x Escudo com X
ship Navio
ship-cargo Navio cargueiro
ship-wheel Timão
shirt Camiseta
shopping-bag Sacola de compras
shopping-basket Cesta de compras
shopping-cart Carrinho de compras
shopping-cart-minus Carrinho de compras com sinal de menos
shopping-cart-plus Carrinho de compras com sinal de mais
shovel Pá
shower-head Chuveiro
shredder Fragmentadora
shrimp Camarão
shrimp-off Sem camarão
shrink Encolher
shrub Arbusto
shuffle Aleatório
sigma Sigma
signal Sinal
signal-high Sinal forte
signal-low Sinal fraco
signal-medium Sinal médio
signal-zero Sem sinal
signature Assinatura
signpost Placa de direção
signpost-big Placa de direção grande
siren Sirene
skip-back Faixa anterior
skip-forward Próxima faixa
skull Caveira
slash Barra
slice Estilete
sliders-horizontal Controles deslizantes horizontais
sliders-vertical Controles deslizantes verticais
smartphone Celular
smartphone-charging Celular carregando
smartphone-nfc Celular com NFC
snail Caracol
snowflake Floco de neve
soap-dispenser-droplet Saboneteira com gota
sofa Sofá
solar-panel Painel solar
soup Sopa
space Espaço
spade Naipe de espadas
sparkle Brilho
sparkles Brilhos
speaker Alto-falante
speech Fala
spell-check Verificação ortográfica
spell-check-2 Verificação ortográfica 2
spline Curva
spline-pointer Curva com ponteiro
split Dividir
spool Carretel
sport-shoe Tênis
spotlight Holofote
spray-can Lata de spray
sprout Broto
square Quadrado
square-activity Quadrado com linha de atividade
square-arrow-down Quadrado com seta para baixo
square-arrow-down-left Quadrado com seta para baixo e para a esquerda
square-arrow-down-right Quadrado com seta para baixo e para a direita
square-arrow-left Quadrado com seta para a esquerda
square-arrow-out-down-left Quadrado com seta saindo para baixo e para a esquerda
square-arrow-out-down-right Quadrado com seta saindo para baixo e para a direita
square-arrow-out-up-left Quadrado com seta saindo para cima e para a esquerda
square-arrow-out-up-right Quadrado com seta saindo para cima e para a direita
square-arrow-right Quadrado com seta para a direita
square-arrow-right-enter Quadrado com seta entrando pela direita
square-arrow-right-exit Quadrado com seta saindo pela direita
square-arrow-up Quadrado com seta para cima
square-arrow-up-left Quadrado com seta para cima e para a esquerda
square-arrow-up-right Quadrado com seta para cima e para a direita
square-asterisk Quadrado com asterisco
square-bookmark Quadrado com marcador
square-bottom-dashed-scissors Quadrado com base tracejada e tesoura
square-centerline-dashed-horizontal Quadrado com linha central vertical tracejada
square-centerline-dashed-vertical Quadrado com linha central horizontal tracejada
square-chart-gantt Quadrado com gráfico de Gantt
square-check Quadrado com marca de seleção
square-check-big Quadrado com marca de seleção grande
square-chevron-down Quadrado com divisa para baixo
square-chevron-left Quadrado com divisa para a esquerda
square-chevron-right Quadrado com divisa para a direita
square-chevron-up Quadrado com divisa para cima
square-code Quadrado com código
square-dashed Quadrado tracejado
square-dashed-bottom Quadrado com base tracejada
square-dashed-bottom-code Quadrado com base tracejada e código
square-dashed-kanban Quadrado tracejado com kanban
square-dashed-mouse-pointer Quadrado tracejado com ponteiro do mouse
square-dashed-text Quadrado tracejado com texto
square-dashed-top-solid Quadrado tracejado com topo sólido
square-dimensions Dimensões do quadrado
square-divide Quadrado com sinal de divisão
square-dot Quadrado com ponto
square-equal Quadrado com sinal de igual
square-exclamation-point Quadrado com exclamação
square-function Quadrado com função
square-kanban Quadrado com kanban
square-library Quadrado com biblioteca
square-m Quadrado com letra M
square-menu Quadrado com menu
square-minus Quadrado com sinal de menos
square-mouse-pointer Quadrado com ponteiro do mouse
square-off Quadrado riscado
square-parking Quadrado de estacionamento
square-parking-off Placa quadrada de proibido estacionar
square-pause Quadrado com símbolo de pausa
square-pen Quadrado com caneta
square-percent Quadrado com porcentagem
square-pi Quadrado com pi
square-pilcrow Quadrado com sinal de parágrafo
square-play Quadrado com símbolo de reproduzir
square-plus Quadrado com sinal de mais
square-power Quadrado com símbolo de ligar
square-radical Quadrado com radical
square-round-corner Quadrado com canto arredondado
square-scissors Quadrado com tesoura
square-sigma Quadrado com sigma
square-slash Quadrado com barra
square-split-horizontal Quadrado dividido na horizontal
square-split-vertical Quadrado dividido na vertical
square-square Quadrado com quadrado
square-stack Pilha de quadrados
square-star Quadrado com estrela
square-stop Quadrado com símbolo de parar
square-terminal Quadrado com terminal
square-text Quadrado com texto
square-user Quadrado com usuário
square-user-round Quadrado com usuário redondo
square-x Quadrado com X
squares-exclude Quadrados sem a sobreposição
squares-intersect Interseção de quadrados
squares-subtract Subtrair quadrados
squares-unite Unir quadrados
squircle Quadrado arredondado
squircle-dashed Quadrado arredondado tracejado
squirrel Esquilo
stamp Carimbo
star Estrela
star-check Estrela com marca de seleção
star-half Meia estrela
star-minus Estrela com sinal de menos
star-off Estrela riscada
star-plus Estrela com sinal de mais
star-x Estrela com X
step-back Voltar um passo
step-forward Avançar um passo
stethoscope Estetoscópio
sticker Adesivo
sticky-note Nota adesiva
sticky-note-check Nota adesiva com marca de seleção
sticky-note-minus Nota adesiva com sinal de menos
sticky-note-off Nota adesiva riscada
sticky-note-plus Nota adesiva com sinal de mais
sticky-note-x Nota adesiva com X
sticky-notes Notas adesivas
stone Pedra
store Loja
stretch-horizontal Esticar na horizontal
stretch-vertical Esticar na vertical
strikethrough Tachado
subscript Subscrito
summary Resumo
sun Sol
sun-dim Sol fraco
sun-medium Sol médio
sun-moon Sol e lua
sun-snow Sol e neve
sunrise Nascer do sol
sunset Pôr do sol
superscript Sobrescrito
swatch-book Catálogo de cores
swiss-franc Franco suíço
switch-camera Trocar câmera
sword Espada
swords Espadas
syringe Seringa
table Tabela
table-2 Tabela 2
table-cells-merge Mesclar células da tabela
table-cells-split Dividir células da tabela
table-columns-split Dividir colunas da tabela
table-of-contents Sumário
table-properties Propriedades da tabela
table-rows-split Dividir linhas da tabela
tablet Tablet
tablet-smartphone Tablet e celular
tablets Comprimidos
tag Etiqueta
tag-plus Etiqueta com sinal de mais
tag-x Etiqueta com X
tags Etiquetas
tally-1 Contagem de 1
tally-2 Contagem de 2
tally-3 Contagem de 3
tally-4 Contagem de 4
tally-5 Contagem de 5
tangent Tangente
target Alvo
telescope Telescópio
tent Barraca
tent-tree Barraca com árvore
terminal Terminal
test-tube Tubo de ensaio
test-tube-diagonal Tubo de ensaio na diagonal
test-tubes Tubos de ensaio
text-align-center Texto centralizado
text-align-end Texto alinhado ao fim
text-align-justify Texto justificado
text-align-start Texto alinhado ao início
text-cursor Cursor de texto
text-cursor-input Campo com cursor de texto
text-initial Letra capitular
text-quote Citação no texto
text-search Texto com lupa
text-wrap Quebra de texto
theater Teatro
thermometer Termômetro
thermometer-snowflake Termômetro com floco de neve
thermometer-sun Termômetro com sol
thumbs-down Polegar para baixo
thumbs-up Polegar para cima
tic-tac-toe Jogo da velha
ticket Ingresso
ticket-check Ingresso com marca de seleção
ticket-minus Ingresso com sinal de menos
ticket-percent Ingresso com porcentagem
ticket-plus Ingresso com sinal de mais
ticket-slash Ingresso com barra
ticket-x Ingresso com X
tickets Ingressos
tickets-plane Passagens de avião
timeline Linha do tempo
timer Cronômetro
timer-off Cronômetro riscado
timer-reset Zerar cronômetro
toggle-left Chave de alternância à esquerda
toggle-right Chave de alternância à direita
toilet Vaso sanitário
tool-case Maleta de ferramentas
toolbox Caixa de ferramentas
toothbrush Escova de dentes
toothbrush-sparkles Escova de dentes com brilhos
tornado Tornado
torus Toro
touchpad Touchpad
touchpad-off Touchpad riscado
towel-rack Toalheiro
tower-control Torre de controle
toy-brick Bloco de montar
tractor Trator
traffic-cone Cone de trânsito
trailer Reboque
train-front Trem de frente
train-front-tunnel Trem no túnel
train-track Trilho de trem
tram-front Bonde de frente
transgender Transgênero
trash Lixeira
trash-off Lixeira riscada
tree-deciduous Árvore decídua
tree-palm Palmeira
tree-pine Pinheiro
trees Árvores
trending-down Tendência de queda
trending-up Tendência de alta
trending-up-down Tendência de alta e queda
triangle Triângulo
triangle-alert Triângulo com alerta
triangle-dashed Triângulo tracejado
triangle-right Triângulo retângulo
triangles-centerline-dashed-horizontal Triângulos com linha central vertical tracejada
triangles-centerline-dashed-vertical Triângulos com linha central horizontal tracejada
trophy Troféu
truck Caminhão
truck-electric Caminhão elétrico
turkish-lira Lira turca
turntable Toca-discos
turtle Tartaruga
tv TV
tv-minimal TV simples
tv-minimal-play TV simples com símbolo de reproduzir
type Letra T
type-outline Letra T em contorno
umbrella Guarda-chuva
umbrella-off Guarda-chuva riscado
underline Sublinhado
undo Desfazer
undo-2 Desfazer 2
undo-dot Desfazer com ponto
unfold-horizontal Desdobrar na horizontal
unfold-vertical Desdobrar na vertical
ungroup Desagrupar
university Universidade
unlink Remover link
unlink-2 Remover link 2
unplug Desconectar da tomada
upload Enviar arquivo
usb USB
usb-c-port Porta USB-C
user Usuário
user-check Usuário com marca de seleção
user-cog Usuário com engrenagem
user-group Grupo de usuários
user-key Usuário com chave
user-lock Usuário com cadeado
user-minus Usuário com sinal de menos
user-pen Usuário com caneta
user-plus Usuário com sinal de mais
user-round Usuário redondo
user-round-arrow-left Usuário redondo com seta para a esquerda
user-round-check Usuário redondo com marca de seleção
user-round-cog Usuário redondo com engrenagem
user-round-group Grupo de usuários redondos
user-round-key Usuário redondo com chave
user-round-minus Usuário redondo com sinal de menos
user-round-pen Usuário redondo com caneta
user-round-plus Usuário redondo com sinal de mais
user-round-search Usuário redondo com lupa
user-round-x Usuário redondo com X
user-search Usuário com lupa
user-shield Usuário com escudo
user-star Usuário com estrela
user-x Usuário com X
users Usuários
users-round Usuários redondos
utensils Talheres
utensils-crossed Talheres cruzados
utility-pole Poste de energia
van Van
variable Variável
vault Cofre
vector-polygon Polígono vetorial
vector-square Quadrado vetorial
vegan Vegano
venetian-mask Máscara veneziana
venus Vênus
venus-and-mars Vênus e Marte
vibrate Vibração
vibrate-off Vibração riscada
video Câmera de vídeo
video-off Câmera de vídeo riscada
videotape Fita de vídeo
view Visualização
virus Vírus
virus-off Sem vírus
voicemail Correio de voz
volleyball Bola de vôlei
volume Volume
volume-1 Volume 1
volume-2 Volume 2
volume-off Volume riscado
volume-x Volume com X
vote Voto
wallet Carteira
wallet-cards Carteira com cartões
wallet-minimal Carteira simples
wallpaper Papel de parede
wand Varinha
wand-sparkles Varinha com brilhos
warehouse Armazém
washing-machine Máquina de lavar
watch Relógio de pulso
waves-arrow-down Ondas com seta para baixo
waves-arrow-up Ondas com seta para cima
waves-horizontal Ondas horizontais
waves-ladder Piscina
waves-vertical Ondas verticais
waypoints Pontos de passagem
webcam Webcam
webcam-off Webcam riscada
webhook Webhook
webhook-off Webhook riscado
weight Peso
weight-tilde Peso com til
wheat Trigo
wheat-off Sem trigo
whistle Apito
whole-word Palavra inteira
wifi Wi-Fi
wifi-cog Wi-Fi com engrenagem
wifi-high Wi-Fi forte
wifi-low Wi-Fi fraco
wifi-off Wi-Fi riscado
wifi-pen Wi-Fi com caneta
wifi-sync Wi-Fi com sincronização
wifi-zero Wi-Fi sem sinal
wind Vento
wind-arrow-down Vento com seta para baixo
wine Vinho
wine-off Sem vinho
workflow Fluxo de trabalho
worm Minhoca
wrench Chave inglesa
wrench-off Chave inglesa riscada
x X
x-line-top X com barra em cima
zap Raio
zap-off Raio riscado
zodiac-aquarius Aquário
zodiac-aries Áries
zodiac-cancer Câncer
zodiac-capricorn Capricórnio
zodiac-gemini Gêmeos
zodiac-leo Leão
zodiac-libra Libra
zodiac-ophiuchus Ofiúco
zodiac-pisces Peixes
zodiac-sagittarius Sagitário
zodiac-scorpio Escorpião
zodiac-taurus Touro
zodiac-virgo Virgem
zoom-in Mais zoom
zoom-out Menos zoom
`;
