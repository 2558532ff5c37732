import type { RegionKey } from '@/lib/core/region/regions'

// Sayings that are really in use, spelled as their people spell them. A saying in Arabic begins with
// a mark for left-to-right (\u200E): its first letter would turn the English after it around.
export const REGIONAL_PROVERBS: Readonly<Record<RegionKey, readonly string[]>> = {
  westAfrica: [
    '"Ọ̀nà kan ò wọ ọjà", more than one road leads into the market, the Yoruba say. If this one is closed to you today, try the next before you turn for home.',
    '"Bí ọmọdé bá ṣubú, a wo iwájú; bí àgbà bá ṣubú, a wo ẹ̀yìn", a child who falls looks ahead, an elder looks back, say the Yoruba. See what tripped you, then walk on.',
    '"Díẹ̀ díẹ̀ ni imú ẹlẹ́dẹ̀ ń wọ ọgbà", little by little the pig’s snout enters the garden, the Yoruba say. Mend the small gap in your fence today.',
    '"Ìgwè bụ̀ íké", there is strength in numbers, the Igbo say. What is too heavy for you alone may be light for five of you, so tell your people about it.',
    '"Wisdom is like a baobab tree: no one person can embrace it." So the Ewe teach. Hold what you know, and ask your neighbour what the tree looks like from over there.',
  ],
  eastAfrica: [
    '"Haba na haba hujaza kibaba", little by little fills the measure, the Swahili say. Put something small aside today, and do the same again tomorrow.',
    '"Haraka haraka haina baraka", hurry, hurry has no blessing, the Swahili say. If somebody presses you to decide this minute, that is a good reason to wait.',
    '"Asiyesikia la mkuu huvunjika guu", whoever will not hear an elder breaks a leg, the Swahili say. Ask someone who has walked this road, and then choose for yourself.',
    '"Akili ni mali", a good mind is wealth, the Swahili say. Learn how a thing works before you put money into it. Nobody can take that part from you.',
    '"Medany olkimojino obo elashei", one finger does not kill a louse, the Maasai say. Even a small trouble wants a second hand, so call somebody today.',
  ],
  southernAfrica: [
    '"Umuntu ngumuntu ngabantu", a person is a person through other people, the Zulu say. Think of who will feel this decision with you, and speak to them first.',
    '"Indlela ibuzwa kwabaphambili", the way is asked of those who have gone ahead, the Zulu say. Somebody near you has already done this. Go and find them.',
    '"Izandla ziyagezana", hands wash each other, the Zulu say. Help where you can today, and do not be too proud to accept help when your own turn comes.',
    '"Ntjapedi ha e hlolwe ke sebata", two dogs together are not beaten by a wild beast, the Basotho say. Find your second before you go out to meet this one.',
    '"Tshwene ha e ipone lekopo", the baboon does not see its own heavy brow, the Basotho say. Ask a friend who is honest with you what you might be missing.',
  ],
  latinAmerica: [
    '"Camarón que se duerme se lo lleva la corriente", the shrimp that falls asleep is carried off by the current, we say all over Latin America. Keep one eye open today.',
    '"Más vale paso que dure y no trote que canse", better a pace that lasts than a trot that tires, they say in Mexico. Choose the speed that you can keep for a year.',
    '"Más sabe el diablo por viejo que por diablo", the devil knows more from being old than from being the devil. Ask somebody with grey hair before you sign.',
    '"El que mucho abarca, poco aprieta", whoever grasps at much holds little firmly, our grandmothers say. Pick the one thing that matters most, and give it both hands.',
    '"No por mucho madrugar amanece más temprano", getting up early does not make the day break sooner. Prepare well, and then let this take the time that it takes.',
  ],
  southAsia: [
    '"विद्या ददाति विनयम्", knowledge gives humility, says the Sanskrit of the Hitopadesha. The more you learn about this, the more gladly you will ask a question.',
    '"उद्यमेन हि सिध्यन्ति कार्याणि न मनोरथैः", work is accomplished by effort and not by wishes, says an old Sanskrit verse. Do the first small part of it today.',
    '"बूँद-बूँद से घड़ा भरता है", drop by drop the pot fills, people say in Hindi. Do not despise the small sum or the short hour. Only see that the pot has no crack.',
    '"अब पछताए होत क्या, जब चिड़िया चुग गई खेत", why be sorry now that the birds have eaten the field, people say in Hindi. Guard what is still growing.',
    '"नाच न जाने, आँगन टेढ़ा", one who cannot dance calls the courtyard crooked, people say in Hindi. Before you blame the floor, practise the step once more.',
  ],
  southeastAsia: [
    '"Kung may tiyaga, may nilaga", where there is patience, there is stew, we say in Tagalog. Good things need a low fire and time, so do not keep lifting the lid.',
    '"Kung may isinuksok, may madudukot", if you tuck something away, there will be something to draw out, we say in Tagalog. Hide a little from yourself this week.',
    '"Alon-alon waton kelakon", slowly, as long as it gets done, the Javanese say. Nobody will ask how fast you were. They will see that the work is finished.',
    '"Có công mài sắt, có ngày nên kim", keep grinding the iron, and one day it becomes a needle, the Vietnamese say. Today you need only do today’s share.',
    '"น้ำขึ้นให้รีบตัก", when the water rises, hurry to scoop it up, the Thai say. Have your jar clean and ready, so that you know a good moment when it comes.',
  ],
  mena: [
    '"\u200Eالصبر مفتاح الفرج", patience is the key to relief, we say in Arabic. You need not solve all of it tonight. Sleep, and look at it again in the morning.',
    '"\u200Eفي التأني السلامة وفي العجلة الندامة", in taking your time there is safety, and in haste there is regret, we say in Arabic. Read it once more before you agree.',
    '"\u200Eاسأل مجرّب ولا تسأل حكيم", ask one who has been through it, not a wise man, we say in Arabic. Find a person who has done this with their own hands.',
    '"\u200Eالقرش الأبيض ينفع في اليوم الأسود", the white coin helps on the black day, they say in Egypt. Put one away while your days are bright, however small it is.',
    '"\u200Eيد واحدة لا تصفق", one hand does not clap, we say in Arabic. Whatever you are planning, think first of whose hand you would like to meet yours.',
  ],
  caribbean: [
    '"Piti piti, zwazo fè nich li", little by little the bird builds its nest, the Haitians say. One twig today is enough, darling, as long as you bring one tomorrow.',
    '"Men anpil, chay pa lou", with many hands the load is not heavy, the Haitians say. Call your people before you lift this, and cook something for them after.',
    '"Dèyè mòn gen mòn", behind the mountains there are mountains, the Haitians say. Save some breath for the next climb, and enjoy the view from this one.',
    '"Chicken merry, hawk deh near", when the chicken is merry, the hawk is close by, they say in Jamaica. When it all looks too easy, darling, look up at the sky.',
    '"Wha sweet nanny goat a go run him belly", what tastes sweet to the goat will upset its belly, they say in Jamaica. Ask what it costs you tomorrow, darling.',
  ],
  pacific: [
    '"E lele le toloa ae maʻau i le vai", the wild duck flies off, yet it comes back to the water, the Samoans say. Go as far as you like, and remember your way home.',
    '"O le ala i le pule o le tautua", the path to authority is service, the Samoans say. If you want people to follow you in this, ask them first what they need.',
    '"E fofō e le alamea le alamea", the starfish that stings also heals its sting, the Samoans say. Look for the answer close to where the trouble began.',
    '"ʻOua lau e kafo kae lau e lava", do not count the wounds, count what was achieved, the Tongans say. Name three things that went well, and then plan the next.',
    '"Takanga ʻenau fohe", their paddles move as one, the Tongans say. Agree on the rhythm with your people first, and the distance will look after itself.',
  ],
}
