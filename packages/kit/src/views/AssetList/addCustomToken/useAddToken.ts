/*
 * Finds the token behind a typed address and reports how far the search has come. The address is
 * trimmed and debounced, then lookUp checks its form and asks the token service. Each answer is
 * kept together with its query, so the hook can hold it against what the form contains now and say
 * 'searching' when the two differ.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDebounce } from '@kit/hooks/useDebounce'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { TokenRecord } from '@shared/types/serverToken'

type Query = { networkId: string; contractAddress: string }

export type TokenLookup =
  | { status: 'idle' | 'searching' | 'missing' | 'failed' }
  | { status: 'found'; token: TokenRecord }

const LOOKUP_DELAY_MS = 300

/**
 * Case and outer spaces don't count, so "0xAB " equals "0xab".
 */
const isSame = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase()

/** Takes an answer only when it is about what was asked for. */
async function lookUp({
  networkId,
  contractAddress,
  walletId,
}: Query & { walletId: string }): Promise<TokenLookup> {
  if (!contractAddress) return { status: 'idle' }
  try {
    const { serviceCustomToken, serviceValidator } = backgroundApiProxy
    const query = { networkId, address: contractAddress }
    // An address that isn't valid on this network ends here, without a search.
    if (!(await serviceValidator.checkIsTokenAddress(query))) return { status: 'missing' }
    const [found] = await serviceCustomToken.searchTokenByContractAddress({
      walletId,
      networkId,
      contractAddress,
    })
    // The search may return another token than the one asked for. Its address and network must
    // both match, or it is reported as missing.
    const isAsked =
      found && isSame(found.info.address, contractAddress) && isSame(found.info.networkId, networkId)
    return isAsked ? { status: 'found', token: found.info } : { status: 'missing' }
  } catch {
    // Kept apart from 'missing', because a call that threw says nothing about the token and is
    // worth a retry.
    return { status: 'failed' }
  }
}

/** What stands behind a contract address on a network. */
export function useAddToken({ walletId, ...typed }: Query & { walletId: string }) {
  const contractAddress = typed.contractAddress.trim()
  const { networkId } = typed
  const settledAddress = useDebounce(contractAddress, LOOKUP_DELAY_MS)
  const { result, run } = usePromiseResult(
    async () => {
      const query = { networkId, contractAddress: settledAddress }
      return { query, lookup: await lookUp({ ...query, walletId }) }
    },
    [networkId, settledAddress, walletId],
    { revalidateOnReconnect: true },
  )
  // An answer to what the form held before says nothing.
  const isAnswered = result?.query.networkId === networkId && result.query.contractAddress === contractAddress
  // Also covers the debounce: with "0xab" answered and "0xabc" just typed, the status is
  // 'searching' at once. An emptied field is 'idle' without waiting.
  const searching: TokenLookup = { status: contractAddress ? 'searching' : 'idle' }
  return { lookup: isAnswered ? result.lookup : searching, retry: () => run() }
}
