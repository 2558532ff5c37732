/**
 * Names the topics that a question can have and holds three short commentaries for each.
 * detectTopic in offlineElder.ts turns a message into one of these names, and composeElderResponse
 * uses it to draw a commentary, which becomes the third paragraph of the reply, after the proverb
 * and before the closing. 'default' has no keywords: it is what remains when none match, and also
 * the fallback for a topic name without an entry. A new name does not compile until it has texts
 * here and suggestions there, but nothing demands keywords for it, and without them detectTopic
 * never returns it.
 */
export type Topic = 'naira' | 'market' | 'prediction' | 'crypto' | 'football' | 'wisdom' | 'default'

/**
 * The draw does not look at the Elder or the proverb, so a text has to make sense after whichever
 * of them comes before it. The test wants three texts per topic, each 270 to 360 characters long,
 * without a double quotation mark, ending in a full stop and used only once. A blank line inside a
 * text would break the test that splits the reply into four parts. The sum in the prediction texts
 * holds: a share that costs 40 and pays 100 breaks even at 40 wins in 100. At a price of 80, even
 * a seventy percent chance loses 10 on average.
 */
export const TOPIC_COMMENTARY: Readonly<Record<Topic, readonly string[]>> = {
  naira: [
    'The naira has an official rate and a street rate, and the gap between them tells you how hard it is to find dollars. Watch the central bank’s announcements, the oil price and the reserves. When the two rates draw together, trade grows calmer. When they part, leave yourself more room before you promise a price.',
    'A currency grows strong in workshops, on farms and in ports, long before it does in a bank. A country that sells more of what it makes earns the foreign money that it needs. So look past this week’s rate, and ask what is being produced, what is exported, and whether the lights stay on.',
    'Money that family abroad sends home keeps many households standing, and it steadies the currency too. Compare what arrives in the hand, because a low fee can hide a poor exchange rate. Use a channel that you can trace, send a small sum first, and keep the receipt until your people have the money.',
  ],
  market: [
    'A market price is what many people, with their own money at stake, believe at this moment. It can be wrong, but it is rarely foolish, so ask what it knows before you disagree. If you still see something that others have missed, risk only what lets you sleep, and write down what would change your mind.',
    'African markets do not move alone. When interest rates rise in the rich countries, money flows back there, and our currencies and shares soon feel it. The prices of oil, cocoa, copper and gold pull on them too. Before you judge a local company, look at the weather that the whole world is trading in.',
    'Before you buy, see how easily you could sell. In a thin market a few orders move the price, and the figure on the screen may be gone when you reach for it. Look at how much is offered on both sides of the book, and how wide the gap is. Where it is shallow, go in small steps and name your own price.',
  ],
  prediction: [
    'A crowd guesses well when its members think for themselves and have something to lose. Putting money behind an opinion makes people check it first, and the price gathers what each of them knows. Be careful when everybody repeats the same source. Then the crowd is a single voice, and it can be wrong all at once.',
    'A good forecaster who says seventy percent is right about seven times in ten. Keep a record of your own calls, and see how close you come. Then set your figure against the price: a share that costs forty and pays a hundred must win more than four times in ten. Even a likely result can be a poor bet.',
    'You know things about your own region that a trader far away cannot see: how the harvest looks, what people pay at the market, which candidate fills the square. That is a real advantage in local questions. Use it there, check it against a second source, and stay modest about places where you have never stood.',
  ],
  crypto: [
    'Most payments in our part of the world are small, and a high fee eats them up. A network that settles in seconds for a fraction of a cent makes it sensible to send the price of a meal, a lesson or a song. Check the address twice before you send, because a payment on the chain cannot be called back.',
    'Many people have a phone but no bank account, because the branch is far away or asks for papers that they do not have. A wallet lets them save, receive and pay all the same. It also makes them their own bank. Write the recovery phrase on paper, keep it hidden, and never tell it to anyone who asks.',
    'There are two reasons to hold a coin: hoping that its price will rise, and using it for something. The first depends on the next buyer, the second on whether the thing works. Ask which of the two you are paying for. Keep the rent and the school money out of it, and be wary of anyone who promises a return.',
  ],
  football: [
    'African football no longer comes to the great tournaments as a guest. In 2022 Morocco played a World Cup semi-final, the first team from the continent to do so, and more children now train in good academies. When you judge a match, look at the form of the last few months before you look at the famous name.',
    'In every transfer window, clubs abroad come looking for our players. A good move brings minutes on the pitch, and a poor one brings a seat on the bench in a cold city. Before you expect much of a new signing, ask who plays in that position now, what the coach wants from it, and how long it takes to settle.',
    'People praise the speed and strength of our players, and forget how well they read the game. Matches turn on who finds space, who presses together and who stays calm in the last ten minutes. Watch how a team behaves without the ball. It tells you more about the next result than the height of its defenders.',
  ],
  wisdom: [
    'It helps to know where your knowledge ends. Say aloud what you are sure of, what you suppose, and what you have only heard. The third pile is usually the largest. Once you can see it, you know whom to ask, and a decision that frightened you becomes a list of small questions.',
    'Your phone is new, but the questions that you bring to it are old. Whom can I trust, how much is enough, what do I owe my family? People before you met them with fewer tools, and found answers that still hold. Ask the oldest person you know, and then fit the answer to your own day.',
    'Growing is rarely comfortable. The first weeks of a new job, a new language or an honest friendship feel clumsy, and many people take that as a sign to stop. Mostly it means that you are learning. Choose one difficult thing, do a little of it every day, and judge it after a month instead of an hour.',
  ],
  default: [
    'Hard conditions teach a kind of skill that no school offers. People who live with power cuts, long queues and changing prices know how to plan twice and waste little. If you come from such a place, count that as experience. Think of the last hard thing that you got through, and use what helped you then.',
    'There is more information today than anyone can read, and most of it only makes us hurry. What helps is perspective: to see how this day fits into your year, and your question into the lives of others. Kesro is where the Elders offer it. Take the part that fits your life, and leave the rest with us.',
    'Before you act, tell one other person what you plan to do. Saying it aloud shows you the weak places, and a listener who wants nothing from you will notice what you no longer see. You need not follow the advice. Even an hour between the thought and the deed has saved people a great deal of trouble.',
  ],
}
