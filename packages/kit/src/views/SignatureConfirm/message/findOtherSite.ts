import { urlHelpers } from '@shared/links/urlHelpers'

/** EIP-4361, and what other chains made of it. */
const signIn = /^\s*(?:[a-z][\w+.-]*:\/\/)?(\S+) wants you to sign in with your /i

/**
 * Names the site that a sign-in text leads to, if it isn't the one that asks: with the signature, that one would get
 * into the user's account there.
 */
export function findOtherSite({ text, origin }: { text: string; origin: string }): string | undefined {
  const site = signIn.exec(text)?.[1]
  if (!site) return undefined
  const host = urlHelpers.safeParseURL(`https://${site}`)?.host
  return host !== undefined && host === urlHelpers.safeParseURL(origin)?.host ? undefined : site
}
