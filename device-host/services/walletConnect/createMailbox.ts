/** Sealed, so that only the two ends of a session can read it. */
export type Letter = {
  topic: string
  message: string
  publishedAt: number
  expiresAt: number
  tag: number
  /** The clients that have it, whoever wrote it among them. */
  readers: Set<string>
}

/** Any site may write here. */
const limits = {
  letters: 2000,
  topicLetters: 200,
  bytes: 500_000,
  totalBytes: 50_000_000,
  seconds: 7 * 86_400,
}

export class LetterRefused extends Error {}

/** Keeps letters until they run out. The oldest give way to new ones. */
export function createMailbox({ now = Date.now }: { now?: () => number } = {}) {
  let letters: Letter[] = []

  const dropOldest = (isMeant: (letter: Letter) => boolean) => {
    const index = letters.findIndex(isMeant)
    if (index >= 0) letters.splice(index, 1)
  }
  const countBytes = () => letters.reduce((sum, { message }) => sum + message.length, 0)

  return {
    put: ({
      topic,
      message,
      seconds,
      tag,
      writer,
    }: {
      topic: string
      message: string
      seconds: number
      tag: number
      writer: string
    }): Letter => {
      if (!/^[\da-f]{64}$/.test(topic)) throw new LetterRefused('Unknown topic')
      if (!message || message.length > limits.bytes) throw new LetterRefused('The message is too large')
      if (!(seconds > 0)) throw new LetterRefused('The message has run out')
      const publishedAt = now()
      letters = letters.filter(({ expiresAt }) => expiresAt > publishedAt)
      const ofTopic = (letter: Letter) => letter.topic === topic
      if (letters.filter(ofTopic).length >= limits.topicLetters) dropOldest(ofTopic)
      while (letters.length >= limits.letters || countBytes() + message.length > limits.totalBytes)
        letters.shift()
      const expiresAt = publishedAt + Math.min(seconds, limits.seconds) * 1000
      const letter = { topic, message, publishedAt, expiresAt, tag, readers: new Set([writer]) }
      letters.push(letter)
      return letter
    },
    /** What a client has yet to read. */
    list: ({ topics, reader }: { topics: readonly string[]; reader: string }): Letter[] =>
      letters.filter(
        ({ topic, expiresAt, readers }) =>
          topics.includes(topic) && expiresAt > now() && !readers.has(reader),
      ),
  }
}
