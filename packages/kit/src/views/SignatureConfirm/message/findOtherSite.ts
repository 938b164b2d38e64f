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

type Asked = { text: string; origin: string }

const readHosts = ({ text, origin }: Asked) => [`https://${findSignInSite(text)}`, origin].map(readHost)

/**
 * Whether a text signs in to the site above the one that asks. Many have their accounts there, as shop.example for
 * app.shop.example, but a name beneath it may also belong to anybody who was given a place.
 */
export function isSignInAbove(asked: Asked): boolean {
  const [host, asking] = readHosts(asked)
  return Boolean(host?.includes('.') && asking?.endsWith(`.${host}`)) && asking !== `www.${host}`
}

/**
 * Names the site that a sign-in text leads to, if it isn't the one that asks: with the signature, that one would get
 * into the user's account there. Whoever has a name also has those beneath it.
 */
export function findOtherSite(asked: Asked): string | undefined {
  if (isForLightningService(asked.text)) return 'Lightning Network'
  const site = findSignInSite(asked.text)
  if (!site || isSignInAbove(asked)) return undefined
  const [host, asking] = readHosts(asked)
  const isItsOwn = host && asking && (`.${host}`.endsWith(`.${asking}`) || asking === `www.${host}`)
  return isItsOwn ? undefined : site
}
