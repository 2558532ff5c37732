/** The media player over every screen. Nothing can be played in it yet. */
export default function KesroPlayer() {
  return null
}
