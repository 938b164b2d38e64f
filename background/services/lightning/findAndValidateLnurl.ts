import { getLnurlServiceUrl } from '@shared/lightning/lnurlTexts'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import { askLnurlService, createLnurlFailure } from './lnurl/askLnurlService'
import { readLnurlDetails } from './lnurl/readLnurlDetails'

/** What the service behind an LNURL or a Lightning address wants. Null for any other text. */
export async function findAndValidateLnurl({
  toVal,
}: {
  toVal: string
  networkId: string
}): Promise<LnurlDetails | null> {
  const url = getLnurlServiceUrl(toVal)
  if (!url) return null
  const { searchParams } = new URL(url)
  // The address itself says all of a login, and asking there would be the login.
  if (searchParams.get('tag') === 'login') {
    const action = searchParams.get('action') ?? undefined
    return { tag: 'login', url, callback: url, k1: searchParams.get('k1') ?? '', action }
  }
  const answer = await askLnurlService({ url })
  try {
    return readLnurlDetails({ url, answer })
  } catch {
    throw createLnurlFailure(new URL(url))
  }
}
