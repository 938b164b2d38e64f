import { looksLikePhrase } from './looksLikePhrase'
import { looksLikePrivateKey } from './looksLikePrivateKey'

export type SecretKind = 'phrase' | 'privateKey'

/** What somebody may have put into a search by mistake. */
export function findSecret(text: string, place?: { networkId?: string }): SecretKind | undefined {
  if (looksLikePhrase(text)) return 'phrase'
  return looksLikePrivateKey(text, place) ? 'privateKey' : undefined
}
