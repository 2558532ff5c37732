/** Of the encyclopedia's front page. */
export const NEWS = [
  'Solar ferries begin trial runs on Lake Victoria',
  'Caribbean islands agree on a shared hurricane warning service',
  'Electricity ministers discuss a power market for East Africa',
  'Pacific leaders meet on climate finance and fishing rights',
  'Music festival in Lagos opens its stage to village choirs',
]

/** What the news search finds. */
export const HEADLINES = [
  'Central banks across Africa hold interest rates as food prices ease',
  'Football fans travel early for the Africa Cup of Nations weekend',
  'Farmers in South Asia plant earlier after a dry winter',
  'Mobile money transfers reach a new high in Kenya and Ghana',
  'Election observers publish their first report on rural polling stations',
  'Smugglers lose a shipment of gold at the border',
  'Bitcoin and the naira: what small traders watch this month',
]

/**
 * Posts that all forums share. The feed starts at the index “length of the forum's name modulo the
 * length of this list”, so adding or removing a post also changes which one comes first in many
 * forums.
 */
export const POSTS = [
  'What did your grandmother teach you about money?',
  'The price of bread in your town this week, compared',
  'My first year of selling phone repairs from a market stall',
  'Which road trip shows the country at its best?',
  'Power has been back for a month here. What changed for you?',
  'Photos of the harvest before and after the rain',
  'How do you explain mobile money to a visitor?',
]

/**
 * The place in this list is part of a story's id: the first is `FIRST_STORY`, the fifth is four
 * higher. Add new stories at the end, as one put in the middle shifts the ids of those after it.
 */
export const TECH_STORIES = [
  'A radio mesh that survives a week without power',
  'Show HN: Offline maps in two megabytes',
  'Why small language models are good enough for forms',
  'The history of the prepaid meter',
  'Notes on writing software for phones with one gigabyte of memory',
]
