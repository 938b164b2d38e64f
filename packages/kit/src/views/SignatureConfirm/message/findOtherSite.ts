import { readFields } from '@shared/helpers/readFields'
import { urlHelpers } from '@shared/links/urlHelpers'

/** EIP-4361, and what other chains made of it. */
const signIn = /^\s*(?:[a-z][\w+.-]*:\/\/)?(\S+) wants you to sign in with your /i

/**
 * By such a text, the Lightning service knows who may read and spend what a Lightning account has. It is signed with the
 * key of a Bitcoin address, as messages are.
 */
function isForLightningService(text: string): boolean {
  try {
    const { type, nonce, randomSeed } = readFields(JSON.parse(text))
    return typeof type === 'string' && nonce !== undefined && randomSeed !== undefined
  } catch {
    return false
  }
}

/** Into whose accounts a text leads who has it signed. */
export const findSignInSite = (text: string): string | undefined => signIn.exec(text)?.[1]

const readHost = (url: string) => urlHelpers.safeParseURL(url)?.host

/**
 * Names the site that a sign-in text leads to, if it isn't the one that asks: with the signature, that one would get
 * into the user's account there. Whoever has a name also has those beneath it.
 */
export function findOtherSite({ text, origin }: { text: string; origin: string }): string | undefined {
  if (isForLightningService(text)) return 'Lightning Network'
  const site = findSignInSite(text)
  if (!site) return undefined
  const [host, asking] = [`https://${site}`, origin].map(readHost)
  const isItsOwn = host && asking && (`.${host}`.endsWith(`.${asking}`) || asking === `www.${host}`)
  return isItsOwn ? undefined : site
}
