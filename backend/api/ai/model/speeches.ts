/*
 * Holds all that the model says in languages other than English, as data without logic. The
 * language named in the instructions picks a `Speech`, the topic picks a group of its sentences
 * through `GROUPS`, and `speak` in `answer.ts` joins those not yet said. English has no entry,
 * which is what sends it to `speakEnglish`. Two links rest on position alone: `phrases` follows
 * `PHRASES`, and `metals` has gold before silver. Only `intro` and `now` have their slots filled.
 */
import type { TopicId } from './topics'

/**
 * Each group is a required list in every `Speech`, so a new name here does not compile until all
 * languages have sentences for it. The topic `saving` leads to `money`, for example: if two of its
 * three sentences were already said, the third comes alone, and after that the answer falls back
 * on `other`. That group also serves topics without an entry in `GROUPS`, so it must not be empty.
 * Long answers add `wisdom` and `other` to the topic's own group. The sentences are spoken as they
 * stand, so a slot in one of them would show in the answer.
 */
export type Group = 'money' | 'trade' | 'sport' | 'care' | 'wisdom' | 'other'

/** What the model can say outside English: few sentences, each sound in its language. */
export interface Speech extends Record<Group, string[]> {
  /**
   * Used in two places: as the answer to a greeting, and as the whole result when a greeting in
   * this language is requested. The second happens before any persona is chosen, so the text has
   * to suit all of them and cannot contain `{name}`.
   */
  hello: string
  /**
   * The complete answer to thanks. It comes back unchanged however often somebody thanks, because
   * `speak` returns it before it looks at what was said, at the figures or at the wished length.
   */
  thanks: string
  /** With {name}, the Elder's. */
  intro: string
  /** With {facts}, a list of figures. */
  now: string
  /** Gold and silver. */
  metals: [string, string]
  /** In the order of PHRASES. */
  phrases: [string, string, string, string, string]
}

/** English phrases that the model translates, both ways. */
export const PHRASES = [
  'Hello',
  'Thank you',
  'Good morning',
  'How are you?',
  'What is the price of gold?',
]

/** Where a topic's sentences stand in a `Speech`; the others stand under `other`. */
export const GROUPS: Partial<Record<TopicId, Group>> = {
  saving: 'money',
  sending: 'money',
  work: 'money',
  currency: 'trade',
  crypto: 'trade',
  markets: 'trade',
  sport: 'sport',
  comfort: 'care',
  health: 'care',
  wisdom: 'wisdom',
  story: 'wisdom',
}

/** By the language's English name. */
export const SPEECHES: Record<string, Speech> = {
  Swahili: {
    hello: 'Karibu, mwanangu. Keti karibu nami.',
    thanks: 'Karibu sana, mwanangu.',
    intro:
      'Mimi ni {name}. Niulize chochote kuhusu masoko na utabiri, au utafute hekima ya wahenga.',
    now: 'Sasa hivi: {facts}.',
    metals: ['dhahabu', 'fedha'],
    phrases: [
      'Habari',
      'Asante',
      'Habari za asubuhi',
      'Habari yako?',
      'Bei ya dhahabu ni kiasi gani?',
    ],
    money: [
      'Weka akiba siku ile ile pesa zinapoingia.',
      'Anza na akiba ya miezi mitatu ya chakula na kodi.',
      'Kiasi kidogo kila mwezi ni bora kuliko kiasi kikubwa unachokisubiri.',
    ],
    trade: [
      'Bei hufuata mafuta na nguvu ya dola.',
      'Usiweke pesa ya kodi kwenye kitu kinachopanda na kushuka kila siku.',
      'Nenda polepole, na ununue kidogo kidogo.',
    ],
    sport: [
      'Ninaangalia kwanza timu iliyopumzika vizuri.',
      'Bao la mapema linaweza kubadilisha kila kitu.',
    ],
    care: [
      'Pole sana, mwanangu.',
      'Kunywa maji, kula kitu cha moto, na mpigie simu mtu unayemwamini.',
      'Ukiwa na homa kali, nenda kliniki leo.',
    ],
    wisdom: [
      'Wahenga walisema: “Haba na haba hujaza kibaba.”',
      'Kidogo kidogo, kazi kubwa hukamilika.',
    ],
    other: [
      'Swali lako ni zuri.',
      'Tafuta kwanza jambo moja linaloamua jibu, kisha muulize anayelijua.',
      'Niambie zaidi, nami nitakujibu kwa undani.',
    ],
  },
  Yoruba: {
    hello: 'Káàbọ̀, ọmọ mi. Jókòó sí ẹ̀gbẹ́ mi.',
    thanks: 'Kò tọ́pẹ́, ọmọ mi.',
    intro:
      'Èmi ni {name}. Béèrè lọ́wọ́ mi nípa ọjà àti àsọtẹ́lẹ̀, tàbí kí o wá ọgbọ́n àwọn baba ńlá wa.',
    now: 'Ní báyìí: {facts}.',
    metals: ['wúrà', 'fàdákà'],
    phrases: ['Ẹ n lẹ́', 'Ẹ ṣeun', 'Ẹ káàárọ̀', 'Ṣé dáadáa ni?', 'Èló ni wúrà?'],
    money: [
      'Ya owó ìpamọ́ sọ́tọ̀ ní ọjọ́ tí owó bá wọlé.',
      'Kọ́kọ́ tọ́jú owó oúnjẹ àti ilé fún oṣù mẹ́ta.',
      'Díẹ̀ lóṣooṣù dára ju púpọ̀ tí kò dé lọ.',
    ],
    trade: [
      'Iye ọjà ń tẹ̀lé epo àti agbára dọ́là.',
      'Má ṣe fi owó ilé sínú ohun tó ń lọ sókè sódò lójoojúmọ́.',
      'Rọra lọ, kí o sì máa rà díẹ̀díẹ̀.',
    ],
    sport: ['Mo kọ́kọ́ ń wo ẹgbẹ́ tó sinmi dáadáa.', 'Góòlù àkọ́kọ́ lè yí ohun gbogbo padà.'],
    care: [
      'Pẹ̀lẹ́, ọmọ mi.',
      'Mu omi, jẹ oúnjẹ gbígbóná, kí o sì pe ẹni tí o fọkàn tán.',
      'Bí ibà bá pọ̀, lọ sí ilé ìwòsàn lónìí.',
    ],
    wisdom: ['Àwọn àgbà ní: “Igi kan kì í dá igbó ṣe.”', 'Wá àwọn tí ẹ ó jọ ṣiṣẹ́.'],
    other: [
      'Ìbéèrè rẹ dára.',
      'Kọ́kọ́ wá ohun kan tó ń pinnu ìdáhùn, lẹ́yìn náà béèrè lọ́wọ́ ẹni tó mọ̀ ọ́n.',
      'Sọ díẹ̀ sí i fún mi.',
    ],
  },
  Zulu: {
    hello: 'Ngiyakwamukela, mntanami. Hlala eduze kwami.',
    thanks: 'Kuyintokozo, mntanami.',
    intro:
      'Igama lami ngu-{name}. Ngibuze ngezimakethe nezibikezelo, noma ufune ukuhlakanipha kokhokho.',
    now: 'Njengamanje: {facts}.',
    metals: ['igolide', 'isiliva'],
    phrases: ['Sawubona', 'Ngiyabonga', 'Sawubona ekuseni', 'Unjani?', 'Libiza malini igolide?'],
    money: [
      'Yonga ngosuku imali engena ngalo.',
      'Qala ngemali yokudla neyerente yezinyanga ezintathu.',
      'Okuncane njalo ngenyanga kungcono kunokuningi okungafiki.',
    ],
    trade: [
      'Amanani alandela uphethiloli namandla edola.',
      'Ungafaki imali yerente entweni ekhuphuka yehle nsuku zonke.',
      'Hamba kancane, uthenge kancane kancane.',
    ],
    sport: ['Ngibheka kuqala iqembu eliphumule kahle.', 'Igoli lokuqala lingashintsha konke.'],
    care: [
      'Duduzeka, mntanami.',
      'Phuza amanzi, udle okufudumele, bese ushayela umuntu omethembayo.',
      'Uma unemfiva ephezulu, yana emtholampilo namuhla.',
    ],
    wisdom: ['Abadala bathi: “Umuntu ngumuntu ngabantu.”', 'Cela usizo, nawe usize abanye.'],
    other: [
      'Umbuzo omuhle.',
      'Thola kuqala iqiniso elinquma impendulo, bese ubuza umuntu olaziyo.',
      'Ngitshele kabanzi.',
    ],
  },
  French: {
    hello: 'Bienvenue, mon enfant. Assieds-toi près de moi.',
    thanks: 'Je t’en prie, mon enfant.',
    intro:
      'Je suis {name}. Pose-moi tes questions sur les marchés et les prédictions, ou viens chercher la sagesse des ancêtres.',
    now: 'En ce moment : {facts}.',
    metals: ['or', 'argent'],
    phrases: ['Bonjour', 'Merci', 'Bonjour', 'Comment vas-tu ?', 'Quel est le prix de l’or ?'],
    money: [
      'Mets de côté le jour même où l’argent arrive.',
      'Garde d’abord trois mois de nourriture et de loyer.',
      'Une petite somme chaque mois vaut mieux qu’une grande que l’on attend.',
    ],
    trade: [
      'Les prix suivent le carburant et la force du dollar.',
      'Ne mets pas l’argent du loyer dans ce qui monte et descend chaque jour.',
      'Avance doucement, par petits achats réguliers.',
    ],
    sport: [
      'Je regarde d’abord l’équipe la mieux reposée.',
      'Un but marqué tôt peut tout changer.',
    ],
    care: [
      'C’est lourd à porter, et tu as bien fait d’en parler.',
      'Bois de l’eau, mange quelque chose de chaud et appelle quelqu’un de confiance.',
      'Si la fièvre est forte, va au dispensaire aujourd’hui.',
    ],
    wisdom: [
      'Les anciens disent : « Petit à petit, l’oiseau fait son nid. »',
      'Un petit pas chaque jour suffit.',
    ],
    other: [
      'C’est une bonne question.',
      'Cherche d’abord le fait qui décide de la réponse, puis la personne qui le connaît.',
      'Dis-m’en un peu plus, et je répondrai mieux.',
    ],
  },
  Spanish: {
    hello: 'Te doy la bienvenida. Siéntate a mi lado.',
    thanks: 'De nada. Vuelve cuando quieras.',
    intro:
      'Soy {name}. Pregúntame sobre mercados y predicciones, o busca la sabiduría de los antepasados.',
    now: 'Ahora mismo: {facts}.',
    metals: ['oro', 'plata'],
    phrases: ['Hola', 'Gracias', 'Buenos días', '¿Cómo estás?', '¿Cuál es el precio del oro?'],
    money: [
      'Aparta tus ahorros el mismo día en que llega el dinero.',
      'Guarda primero lo necesario para tres meses de comida y alquiler.',
      'Un poco cada mes vale más que una gran suma que nunca llega.',
    ],
    trade: [
      'Los precios siguen al combustible y a la fuerza del dólar.',
      'No pongas el dinero del alquiler en algo que sube y baja cada día.',
      'Ve despacio y compra poco a poco.',
    ],
    sport: [
      'Primero miro qué equipo llega más descansado.',
      'Un gol temprano puede cambiarlo todo.',
    ],
    care: [
      'Eso pesa mucho, y has hecho bien en contarlo.',
      'Bebe agua, come algo caliente y llama a alguien de confianza.',
      'Si tienes fiebre alta, ve hoy mismo al centro de salud.',
    ],
    wisdom: [
      'Mi gente dice: «Poco a poco se va lejos».',
      'Un paso pequeño cada día es suficiente.',
    ],
    other: [
      'Es una buena pregunta.',
      'Busca primero el dato que decide la respuesta, y luego a quien lo conoce.',
      'Cuéntame un poco más y te responderé mejor.',
    ],
  },
  Portuguese: {
    hello: 'Que bom que você veio. Sente-se ao meu lado.',
    thanks: 'De nada. Volte quando quiser.',
    intro:
      'Eu sou {name}. Pergunte-me sobre mercados e previsões, ou busque a sabedoria dos ancestrais.',
    now: 'Neste momento: {facts}.',
    metals: ['ouro', 'prata'],
    phrases: ['Olá', 'Obrigado', 'Bom dia', 'Como vai você?', 'Qual é o preço do ouro?'],
    money: [
      'Guarde a sua parte no mesmo dia em que o dinheiro chega.',
      'Primeiro, junte o suficiente para três meses de comida e aluguel.',
      'Um pouco todo mês vale mais do que uma grande soma que nunca chega.',
    ],
    trade: [
      'Os preços seguem o combustível e a força do dólar.',
      'Não ponha o dinheiro do aluguel em algo que sobe e desce todo dia.',
      'Vá devagar e compre aos poucos.',
    ],
    sport: ['Primeiro olho qual time chega mais descansado.', 'Um gol cedo pode mudar tudo.'],
    care: [
      'Isso pesa muito, e você fez bem em contar.',
      'Beba água, coma algo quente e ligue para alguém de confiança.',
      'Se a febre estiver alta, vá hoje ao posto de saúde.',
    ],
    wisdom: [
      'Os mais velhos dizem: “Água mole em pedra dura, tanto bate até que fura.”',
      'Com paciência, até a pedra cede.',
    ],
    other: [
      'É uma boa pergunta.',
      'Procure primeiro o fato que decide a resposta, e depois quem o conhece.',
      'Conte-me um pouco mais e eu responderei melhor.',
    ],
  },
  Arabic: {
    hello: 'أهلًا وسهلًا بك في مجلسنا.',
    thanks: 'على الرحب والسعة.',
    intro: 'أنا {name}. يمكنك أن تسألني عن الأسواق والتوقعات، أو أن تطلب حكمة الأجداد.',
    now: 'الآن: {facts}.',
    metals: ['الذهب', 'الفضة'],
    phrases: ['مرحبًا', 'شكرًا', 'صباح الخير', 'كيف حالك؟', 'ما سعر الذهب؟'],
    money: [
      'الأفضل أن تدّخر في اليوم نفسه الذي يصل فيه المال.',
      'ابدأ بما يكفي ثلاثة أشهر من الطعام والإيجار.',
      'القليل كل شهر خير من الكثير الذي لا يأتي.',
    ],
    trade: [
      'الأسعار تتبع الوقود وقوة الدولار.',
      'لا تضع مال الإيجار في شيء يصعد ويهبط كل يوم.',
      'تقدّم بهدوء واشترِ قليلًا قليلًا.',
    ],
    sport: ['أنظر أولًا إلى الفريق الذي نال قسطًا أكبر من الراحة.', 'هدف مبكر قد يغيّر كل شيء.'],
    care: [
      'هذا حمل ثقيل، وقد أحسنت حين تحدثت عنه.',
      'اشرب الماء، وكُل شيئًا دافئًا، واتصل بشخص تثق به.',
      'إذا كانت الحمى شديدة فاذهب إلى الطبيب اليوم.',
    ],
    wisdom: ['قال أجدادنا: «الصبر مفتاح الفرج».', 'خطوة صغيرة كل يوم تكفي.'],
    other: [
      'هذا سؤال جيد.',
      'ابحث أولًا عن الأمر الذي يحسم الجواب، ثم عمّن يعرفه.',
      'أخبرني بالمزيد لأجيبك بدقة أكبر.',
    ],
  },
  Hindi: {
    hello: 'नमस्ते बेटा, आओ, मेरे पास बैठो।',
    thanks: 'खुश रहो बेटा।',
    intro: 'मैं {name} हूँ। मुझसे बाज़ार और भविष्यवाणियों के बारे में पूछो, या पुरखों का ज्ञान माँगो।',
    now: 'अभी: {facts}।',
    metals: ['सोना', 'चाँदी'],
    phrases: ['नमस्ते', 'धन्यवाद', 'सुप्रभात', 'आप कैसे हैं?', 'सोने का भाव क्या है?'],
    money: [
      'जिस दिन पैसा आए, उसी दिन बचत अलग रख दो।',
      'पहले तीन महीने के राशन और किराए का इंतज़ाम करो।',
      'हर महीने की छोटी बचत उस बड़ी रकम से बेहतर है जो कभी नहीं आती।',
    ],
    trade: [
      'दाम ईंधन और डॉलर की ताकत के साथ चलते हैं।',
      'किराए का पैसा ऐसी चीज़ में मत लगाओ जो रोज़ ऊपर-नीचे होती है।',
      'धीरे चलो और थोड़ा-थोड़ा खरीदो।',
    ],
    sport: ['पहले यह देखो कि कौन-सी टीम ज़्यादा आराम करके आई है।', 'शुरुआती विकेट पूरा खेल बदल सकता है।'],
    care: [
      'यह बोझ भारी है, और तुमने बताकर अच्छा किया।',
      'पानी पियो, कुछ गरम खाओ और किसी अपने को फ़ोन करो।',
      'तेज़ बुखार हो तो आज ही डॉक्टर के पास जाओ।',
    ],
    wisdom: ['बड़े-बुज़ुर्ग कहते हैं: “बूँद-बूँद से घड़ा भरता है।”', 'रोज़ का एक छोटा कदम काफ़ी है।'],
    other: [
      'यह अच्छा सवाल है।',
      'पहले वह एक बात ढूँढो जिससे जवाब तय होता है, फिर उसे जानने वाले से पूछो।',
      'थोड़ा और बताओ, ताकि जवाब और साफ़ हो सके।',
    ],
  },
  Indonesian: {
    hello: 'Selamat datang, Nak. Duduklah di dekatku.',
    thanks: 'Sama-sama, Nak.',
    intro:
      'Aku {name}. Tanyakan apa saja tentang pasar dan prediksi, atau carilah kebijaksanaan para leluhur.',
    now: 'Saat ini: {facts}.',
    metals: ['emas', 'perak'],
    phrases: ['Halo', 'Terima kasih', 'Selamat pagi', 'Apa kabar?', 'Berapa harga emas?'],
    money: [
      'Sisihkan tabungan pada hari uang itu masuk.',
      'Kumpulkan dulu uang makan dan sewa untuk tiga bulan.',
      'Sedikit setiap bulan lebih baik daripada jumlah besar yang tak kunjung datang.',
    ],
    trade: [
      'Harga mengikuti bahan bakar dan kekuatan dolar.',
      'Jangan taruh uang sewa pada sesuatu yang naik turun setiap hari.',
      'Pelan-pelan saja, belilah sedikit demi sedikit.',
    ],
    sport: ['Aku melihat dulu tim mana yang lebih segar.', 'Gol cepat bisa mengubah segalanya.'],
    care: [
      'Itu berat, dan baik sekali kamu mau bercerita.',
      'Minumlah air, makan yang hangat, dan hubungi orang yang kamu percaya.',
      'Kalau demamnya tinggi, pergilah ke puskesmas hari ini.',
    ],
    wisdom: [
      'Orang tua berkata: “Sedikit demi sedikit, lama-lama menjadi bukit.”',
      'Satu langkah kecil setiap hari sudah cukup.',
    ],
    other: [
      'Pertanyaan yang bagus.',
      'Carilah dulu satu fakta yang menentukan jawabannya, lalu tanyakan kepada yang tahu.',
      'Ceritakan sedikit lagi, supaya jawabanku lebih tepat.',
    ],
  },
  Tagalog: {
    hello: 'Tuloy ka, anak. Maupo ka sa tabi ko.',
    thanks: 'Walang anuman, anak.',
    intro:
      'Ako si {name}. Magtanong ka tungkol sa mga merkado at hula, o humingi ng karunungan ng mga ninuno.',
    now: 'Ngayon: {facts}.',
    metals: ['ginto', 'pilak'],
    phrases: ['Kumusta', 'Salamat', 'Magandang umaga', 'Kumusta ka?', 'Magkano ang ginto?'],
    money: [
      'Magtabi ng ipon sa araw mismo na dumating ang pera.',
      'Unahin ang pagkain at upa para sa tatlong buwan.',
      'Mas mabuti ang kaunti buwan-buwan kaysa sa malaking halagang hindi dumarating.',
    ],
    trade: [
      'Sumusunod ang mga presyo sa langis at sa lakas ng dolyar.',
      'Huwag ilagay ang pang-upa sa bagay na tumataas at bumababa araw-araw.',
      'Dahan-dahan lang, at bumili nang paunti-unti.',
    ],
    sport: [
      'Una kong tinitingnan kung aling koponan ang mas nakapagpahinga.',
      'Maaaring baguhin ng maagang puntos ang lahat.',
    ],
    care: [
      'Mabigat iyan, anak, at mabuti na sinabi mo.',
      'Uminom ng tubig, kumain ng mainit, at tawagan ang taong pinagkakatiwalaan mo.',
      'Kung mataas ang lagnat, pumunta sa klinika ngayon.',
    ],
    wisdom: [
      'Sabi ng matatanda: “Kapag may tiyaga, may nilaga.”',
      'Sapat na ang isang maliit na hakbang araw-araw.',
    ],
    other: [
      'Magandang tanong iyan.',
      'Hanapin muna ang bagay na nagpapasya sa sagot, at tanungin ang nakaaalam nito.',
      'Magkuwento ka pa, para mas malinaw ang sagot ko.',
    ],
  },
}
