import type { Getter, Setter } from 'jotai'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import { readSelectedAccount, type Slot } from './readSlots'

/** The network to go to for an account that doesn't work on the slot's own. Nothing when the network may stay. */
export function getAutoSelectNetworkIdForAccount(
  get: Getter,
  _set: Setter,
  {
    num,
    account,
    autoChangeToAccountMatchedNetworkId,
  }: Slot & { account?: DBAccount; autoChangeToAccountMatchedNetworkId?: boolean },
): string | undefined {
  if (!account || !autoChangeToAccountMatchedNetworkId) return undefined
  const { networkId } = readSelectedAccount(get, { num })
  const matching = accountHelpers.getAccountCompatibleNetwork({ account, networkId })
  return matching === networkId ? undefined : matching
}
