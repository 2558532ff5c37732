/**
 * Two fixed ladders for a points total: tiers, which carry a multiplier and their looks, and
 * milestones, which carry a bonus and a title. Both tables are read-only data in ascending order
 * and work out nothing themselves. They are separate scales that meet only at 50 and 5000. An id
 * added to this union has no tier until TIERS gets a row for it, and the compiler does not ask for
 * one.
 */
export type TierId =
  | 'seed'
  | 'sprout'
  | 'sapling'
  | 'bronze'
  | 'iron'
  | 'silver'
  | 'gold'
  | 'emerald'
  | 'sapphire'
  | 'ruby'
  | 'diamond'
  | 'platinum'
  | 'obsidian'
  | 'elder'
  | 'ancestor'

export interface PointTier {
  id: TierId
  label: string
  /** The total that reaches it. */
  threshold: number
  multiplier: number
  color: string
  emoji: string
}

/**
 * Threshold and multiplier are numbers side by side: swapped, they would still compile.
 */
function tier(
  id: TierId,
  label: string,
  threshold: number,
  multiplier: number,
  color: string,
  emoji: string,
): PointTier {
  return { id, label, threshold, multiplier, color, emoji }
}

/**
 * Starts at 0, so a total of 420 lies in bronze, past 400 and short of iron's 800. Colours and
 * emojis repeat (gold and ancestor share a colour), so tell tiers apart by id.
 */
export const TIERS: readonly PointTier[] = [
  tier('seed', 'Seed', 0, 1, '#8B7355', '🌱'),
  tier('sprout', 'Sprout', 50, 1.05, '#90B77D', '🌿'),
  tier('sapling', 'Sapling', 150, 1.1, '#4CAF50', '🌳'),
  tier('bronze', 'Bronze', 400, 1.15, '#CD7F32', '🥉'),
  tier('iron', 'Iron', 800, 1.2, '#A19D94', '⚒️'),
  tier('silver', 'Silver', 1500, 1.25, '#C0C0C0', '🥈'),
  tier('gold', 'Gold', 3000, 1.3, '#FFD700', '🥇'),
  tier('emerald', 'Emerald', 5000, 1.4, '#50C878', '💎'),
  tier('sapphire', 'Sapphire', 8000, 1.5, '#0F52BA', '💠'),
  tier('ruby', 'Ruby', 13000, 1.6, '#E0115F', '❤️🔥'),
  tier('diamond', 'Diamond', 21000, 1.75, '#B9F2FF', '💎'),
  tier('platinum', 'Platinum', 34000, 1.9, '#E5E4E2', '⚡'),
  tier('obsidian', 'Obsidian', 55000, 2, '#3D3D3D', '🖤'),
  tier('elder', 'Elder', 89000, 2.25, '#8B5CF6', '👑'),
  tier('ancestor', 'Ancestor', 144000, 2.5, '#FFD700', '🌟'),
]

export interface Milestone {
  at: number
  bonus: number
  title: string
}

/**
 * The bonus grows more slowly than the total: 10 at 50 is a fifth, 5000 at 100000 a twentieth.
 */
export const MILESTONES: readonly Milestone[] = [
  { at: 50, bonus: 10, title: 'First Steps' },
  { at: 100, bonus: 25, title: 'Getting Started' },
  { at: 250, bonus: 50, title: 'Rising Voice' },
  { at: 500, bonus: 75, title: 'Community Member' },
  { at: 1000, bonus: 150, title: 'Trusted Participant' },
  { at: 2500, bonus: 300, title: 'Cultural Bridge' },
  { at: 5000, bonus: 500, title: 'Wisdom Keeper' },
  { at: 10000, bonus: 1000, title: 'Market Oracle' },
  { at: 25000, bonus: 2000, title: "Elder's Apprentice" },
  { at: 50000, bonus: 3500, title: 'Voice of the People' },
  { at: 100000, bonus: 5000, title: 'Legend of Kesro' },
]
