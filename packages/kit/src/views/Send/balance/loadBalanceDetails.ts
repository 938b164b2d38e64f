/*
 * Fetches what an account has as decimal strings for the available, frozen and total parts.
 * Without merging, one request for accountId is enough; otherwise the accounts of the address
 * types are fetched side by side, filled up by readParts and summed part by part. A failure in any
 * of these steps ends in empty strings, so the caller gets a result and not a rejected promise.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { AccountDetails } from '@shared/types/serverAccount'
import { shouldCheckInscriptions } from '../shouldCheckInscriptions'

export type BalanceOwner = {
  accountId: string
  networkId: string
  /**
   * Merging needs it: without it only accountId is read, even if mergeDeriveAssetsEnabled is set.
   */
  indexedAccountId?: string
  /** The network shows the accounts of all address types as one. */
  mergeDeriveAssetsEnabled?: boolean
}

const parts = ['balanceParsed', 'totalBalanceParsed', 'frozenBalanceParsed'] as const

export type BalanceParts = Record<(typeof parts)[number], string>
type BalanceDetails = BalanceParts & {
  deriveItems?: (BalanceParts & { deriveInfo: AccountDeriveInfo })[]
}

const fillParts = (read: (part: (typeof parts)[number]) => string): BalanceParts => ({
  balanceParsed: read('balanceParsed'),
  totalBalanceParsed: read('totalBalanceParsed'),
  frozenBalanceParsed: read('frozenBalanceParsed'),
})

/** Not every server adds up. */
function readParts({
  balanceParsed = '0',
  frozenBalanceParsed = '0',
  ...details
}: AccountDetails): BalanceParts {
  // Used only if no total was sent, so 1.5 available and 0.5 frozen give 2. A total that was sent
  // is kept, even if it differs from this sum.
  const sum = toDecimalOr(0, balanceParsed).plus(toDecimalOr(0, frozenBalanceParsed)).toFixed()
  return { balanceParsed, frozenBalanceParsed, totalBalanceParsed: details.totalBalanceParsed ?? sum }
}

/** What an account has, and how much of it can be spent. Empty texts where nobody tells. */
export async function loadBalanceDetails(owner: BalanceOwner): Promise<BalanceDetails> {
  const { accountId, networkId, indexedAccountId, mergeDeriveAssetsEnabled } = owner
  const { serviceAccount, serviceAccountProfile } = backgroundApiProxy
  try {
    const withCheckInscription = await shouldCheckInscriptions(owner)
    const fetchDetails = (id: string): Promise<AccountDetails> =>
      serviceAccountProfile.fetchAccountDetails({
        networkId,
        accountId: id,
        withNonce: false,
        withFrozenBalance: true,
        withCheckInscription,
      })
    if (!mergeDeriveAssetsEnabled || !indexedAccountId) {
      return readParts(await fetchDetails(accountId))
    }
    const { networkAccounts } = await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
      networkId,
      indexedAccountId,
      excludeEmptyAccount: true,
    })
    // One failed request rejects them all, so a sum never quietly lacks an address type.
    const deriveItems = await Promise.all(
      networkAccounts.map(async ({ account, deriveInfo }) => ({
        deriveInfo,
        ...readParts(await fetchDetails(account?.id ?? '')),
      })),
    )
    // With no accounts the reduce returns its start value, and each part is '0', which differs
    // from the empty text of a failure.
    const sum = (part: keyof BalanceParts) =>
      deriveItems.reduce((total, item) => total.plus(toDecimalOr(0, item[part])), toDecimalOr(0, 0)).toFixed()
    return { ...fillParts(sum), deriveItems }
  } catch {
    return fillParts(() => '')
  }
}
