import { checkIsOwnLogin } from '../links/checkIsOwnLogin'
import type { NostrEventContent } from './isNostrEvent'

/** HTTP Auth (NIP-98): a server lets in whoever shows such an event. */
const signInKind = 27_235

/** Names the server that an event signs the user in to, if it isn't one of the site that asks. */
export function findNostrSignIn({
  event: { kind, tags },
  origin,
}: {
  event: NostrEventContent
  origin: string
}): string | undefined {
  if (kind !== signInKind) return undefined
  const addresses = tags.filter(([name]) => name === 'u').map(([, url]) => String(url))
  const other = addresses.find((url) => !URL.canParse(url) || !checkIsOwnLogin({ url, origin }))
  return other && URL.canParse(other) ? new URL(other).host : other
}
