/**
 * Keeps 8 leading and 6 trailing characters: 44 become 17.
 */
export function shortenAddress(address: string): string {
  return `${address.slice(0, 8)}...${address.slice(-6)}`
}
