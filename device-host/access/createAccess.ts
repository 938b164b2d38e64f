import { createHash, createHmac, randomBytes } from 'node:crypto'

export type Access = ReturnType<typeof createAccess>

/**
 * A code, which is good for one browser, buys the key. The browser keeps it where no page can read it and answers the
 * challenge of each start with it. So what a stranger hears here, or has answered while the host is away, opens nothing.
 */
export const createAccess = ({ key }: { key: Buffer }) => {
  const challenge = randomBytes(32).toString('hex')
  const codes = new Map<string, (() => void) | undefined>()
  return {
    challenge,
    /** The right answer. */
    token: createHmac('sha256', key).update(challenge).digest('hex'),
    /** Tells a browser whether its key is this one, and nobody what the key is. */
    keyName: createHash('sha256').update(key).digest('hex'),
    createCode: ({ onUsed }: { onUsed?: () => void } = {}): string => {
      const code = randomBytes(16).toString('base64url')
      codes.set(code, onUsed)
      return code
    },
    useCode: (code: string): Buffer | undefined => {
      const onUsed = codes.get(code)
      if (!codes.delete(code)) return undefined
      onUsed?.()
      return key
    },
  }
}
