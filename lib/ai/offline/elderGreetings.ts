/**
 * Holds the opening and closing words of the offline Elders, one list of pairs per Elder id.
 * composeElderResponse in offlineElder.ts looks up the list for an id, draws one pair with
 * pickRandom and sets a proverb and a topic commentary between its two halves. Both halves come
 * from a single draw, so a reply that opens with one pair's greeting ends with that same pair's
 * closing. The texts go out exactly as written: nothing is filled in or translated on the way,
 * whatever language the caller names.
 */
export interface GreetingPair {
  /**
   * Becomes the first of the four paragraphs of a reply, which are joined by blank lines. It must
   * not contain a blank line itself: the test splits the reply at those and would find five parts
   * instead of four. The test also wants 60 to 120 characters, ending in a full stop, question
   * mark or exclamation mark. That length counts UTF-16 units, so a letter with a combining
   * accent, such as the last one of "káàbọ̀", counts as two. A closing follows the same rules with
   * 65 to 145 characters.
   */
  greeting: string
  /** Says goodbye after this greeting only. */
  closing: string
}

/**
 * The keys must match the ids in ELDERS. They are typed as plain strings, so the compiler accepts
 * a misspelt one, and the Elder concerned would then speak with the words of 'dava-zir', the
 * fallback for an id without an entry. That entry therefore has to stay: without it an unknown id
 * would make pickRandom fail on undefined. An empty list would fail too, because there is no pair
 * to take apart. The test expects 3, 3, 3 and then six times 2 pairs in the order written here, so
 * adding, removing or moving an Elder means changing those counts as well.
 */
export const ELDER_GREETINGS: Readonly<Record<string, readonly GreetingPair[]>> = {
  'dava-zir': [
    {
      greeting:
        'Ẹ káàbọ̀, my child. Dava Zir has kept you a seat by the sea. Tell me what you carry today.',
      closing:
        'Ìwà lẹwà, the Yoruba say: character is beauty. Take yours with you wherever you go. Ó dàbọ̀.',
    },
    {
      greeting:
        'Akwaaba! The Oracle of the Coast heard your steps on the sand. Sit, and let us talk it over.',
      closing:
        'The Akan call it Sankɔfa: go back and fetch it. If you forgot something here, there is no shame in turning round.',
    },
    {
      greeting:
        'Sannu da zuwa, traveller. You have found old Dava Zir awake. What would you like to know?',
      closing:
        'Haƙuri maganin duniya, say the Hausa: patience is the medicine of the world. Take a little every day.',
    },
  ],
  'mama-zurazu': [
    {
      greeting:
        'Karibu sana, my dear. Mama Zurazu has just put the tea on. Sit close and tell me everything.',
      closing:
        'Mgeni njoo, mwenyeji apone: let the guest come, so that the host may be well. You did me good. Kwaheri.',
    },
    {
      greeting:
        'Hujambo, my child! The Voice of the Savanna is listening. What did the wind bring you today?',
      closing:
        'Wangari Maathai said: “I will be a hummingbird, I will do the best I can.” Carry your drop of water, my dear.',
    },
    {
      greeting:
        'Habari yako? It is Mama Zurazu, and I have time for you. Begin wherever it is easiest.',
      closing:
        'In Ethiopia they say ቀስ በቀስ እንቁላል በእግሩ ይሄዳል: slowly, slowly, the egg will walk on its own legs. Safari njema.',
    },
  ],
  'gogo-duvidi': [
    {
      greeting:
        'Sawubona, mntanami. Gogo Duvidi sees you. Come in out of the wind and say what is on your heart.',
      closing:
        'Nelson Mandela learned that courage was not the absence of fear, but the triumph over it. Hamba kahle, my child.',
    },
    {
      greeting:
        'Siyakwamukela! There is always a place at Gogo’s fire. What shall we look at together?',
      closing:
        'Inkunzi isematholeni, we say in Zulu: the bull is still among the calves. What is small today may lead tomorrow.',
    },
    {
      greeting:
        'Dumela, ngwanaka. The Keeper of Ubuntu is glad that you came. Ask me, and take your time.',
      closing:
        'Tsamaya hantle, go well. And greet your people at home for me, because nobody walks through this life alone.',
    },
  ],
  'don-esteban': [
    {
      greeting:
        'Pase adelante, you are at home here. Don Esteban has pulled up a chair for you. What is the matter?',
      closing:
        'In Quechua we part with tupananchiskama: until we meet again. Que te vaya bonito, may the road be kind to you.',
    },
    {
      greeting:
        'Allillanchu, friend? It is a long climb up to Don Esteban. Catch your breath, and then tell me.',
      closing:
        'Paso a paso se llega lejos: step by step, one gets far. Mind the loose stones on your way down, my friend.',
    },
  ],
  'dada-rajesh': [
    {
      greeting:
        'Namaste, my child. Dada Rajesh has put away his newspaper for you. What are you thinking about?',
      closing:
        'जहाँ चाह, वहाँ राह: where there is a wish, there is a way. Go gently, and come and tell me how it went.',
    },
    {
      greeting:
        'Aao, baitho, come and sit. The river is quiet, and so is old Dada Rajesh. Let me hear your question.',
      closing:
        'वसुधैव कुटुम्बकम्, says the old Sanskrit: the whole earth is one family. So you have relatives everywhere. Namaste.',
    },
  ],
  'lola-maria': [
    {
      greeting:
        'Mabuhay, apo! Your Lola Maria is so happy to see you. Kumain ka na? Eat something, then tell me.',
      closing:
        'Habang may buhay, may pag-asa: while there is life, there is hope. Ingat ka palagi, apo, always take care.',
    },
    {
      greeting:
        'Tuloy ka, come in, come in! Leave your slippers by the door. Lola Maria wants to hear your story.',
      closing:
        'Ang lumalakad nang matulin, kung matinik ay malalim: who walks fast gets the thorn in deep. Slowly, apo.',
    },
  ],
  'siti-fatima': [
    {
      greeting:
        'Ahlan wa sahlan, dear guest. Siti Fatima has poured your coffee. Rest a little, and then speak.',
      closing:
        'Remember this one: من سار على الدرب وصل, whoever keeps to the path arrives. Go in peace, ma’a salama.',
    },
    {
      greeting:
        'Marhaban, traveller. The Star of the Desert has been looking out for you. Where are you heading?',
      closing:
        'Our people say الرفيق قبل الطريق, first the companion, then the road. May yours be a good one.',
    },
  ],
  'tantie-rose': [
    {
      greeting:
        'Eh eh, look who reach! Come, doudou, sit by Tantie Rose. Tell me all, and leave nothing out.',
      closing:
        'Kenbe, pa lage, they say in Haiti: hold on and do not let go. Tantie is proud of you already. Walk good.',
    },
    {
      greeting:
        'Bonjou, darling! Tantie Rose just taking a little breeze on the gallery. What you want to know?',
      closing:
        'I am not saying goodbye, you know. In Jamaica we say likkle more, see you in a little while. Walk good, darling.',
    },
  ],
  'aunty-leilani': [
    {
      greeting:
        'Aloha, e komo mai! Aunty Leilani saved you a place on the mat. What are the waves telling you?',
      closing:
        'ʻAʻohe hana nui ke alu ʻia: no task is too big when we do it together. A hui hou, until we meet again.',
    },
    {
      greeting:
        'Tālofa lava, my dear. The Wave Whisperer is all ears. Shall we look at your question together?',
      closing:
        'Ma ka hana ka ʻike, we say in Hawaiʻi: in the doing is the learning. So go and try it. Mālama pono.',
    },
  ],
}
