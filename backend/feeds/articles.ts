/** What the encyclopedia and the answer service know, by title. */
export const ARTICLES: Record<string, string> = {
  Solana:
    'Solana is a public blockchain platform that uses proof of stake. Its native cryptocurrency is SOL, and it went live in March 2020.',
  Bitcoin:
    'Bitcoin is the first decentralized cryptocurrency. It was described in 2008 under the name Satoshi Nakamoto, and its supply is limited to 21 million coins.',
  Stablecoin:
    'A stablecoin is a cryptocurrency whose value is meant to follow that of another asset, most often the US dollar. Its holders depend on the reserves of its issuer.',
  Gold: 'Gold is a chemical element with the symbol Au and the atomic number 79. It has been used for coinage and jewellery for thousands of years.',
  Naira:
    'The naira is the currency of Nigeria. It replaced the Nigerian pound in 1973 and is divided into 100 kobo.',
  Inflation:
    'Inflation is a general rise in the prices of an economy. When prices rise, each unit of money buys fewer goods and services.',
  Remittance:
    'A remittance is money that a migrant sends to people in the home country. Remittances are among the largest financial inflows of many developing countries.',
  'M-Pesa':
    'M-Pesa is a mobile phone-based money transfer service. It was launched in Kenya in 2007.',
  Ubuntu:
    'Ubuntu is a Nguni Bantu term that is often rendered as “I am because we are”. It names a philosophy of humanity towards others.',
  'Africa Cup of Nations':
    'The Africa Cup of Nations is the main international men’s football competition in Africa. It was first held in 1957.',
  'Nelson Mandela':
    'Nelson Mandela was a South African anti-apartheid activist and politician. He served as the first president of South Africa after apartheid, from 1994 to 1999.',
  Lagos:
    'Lagos is the largest city of Nigeria. It lies on the Gulf of Guinea and is one of the main financial centres of Africa.',
  Nairobi:
    'Nairobi is the capital and largest city of Kenya. It lies about 1,795 metres above sea level.',
}

/** The longest title that occurs in `text`, so that more exact ones win. */
export function findArticle(text: string): string | undefined {
  // Both sides are compared in lower case and as substrings, so “what are STABLECOINS?” finds
  // `Stablecoin`. The text may be a whole question; the title only has to occur somewhere in it.
  const asked = text.toLowerCase()
  // For “Africa Cup of Nations in Lagos” two titles pass the filter, and the one of 21 characters
  // goes before the one of 5. Titles of the same length keep their order in `ARTICLES`, because
  // the sort is stable: “Bitcoin in Nairobi” gives `Bitcoin`, 7 against 7. When no title occurs,
  // as in an empty text, the list is empty and `[0]` gives undefined, which callers must handle.
  // The sort reorders the filtered copy, so `ARTICLES` keeps its order.
  return Object.keys(ARTICLES)
    .filter((title) => asked.includes(title.toLowerCase()))
    .sort((a, b) => b.length - a.length)[0]
}
