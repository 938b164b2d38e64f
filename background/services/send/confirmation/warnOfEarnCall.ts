import type { BackgroundApi } from '@background/api/BackgroundApi'
import { countUnits } from '@chains/base/numbers/countUnits'
import { vaultFactory } from '@chains/vaultFactory'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { findKnownToken } from '@shared/tokens/knownTokens'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { comparePaid } from '../../swap/checks/comparePaid'
import { comparePoints } from '../../swap/checks/comparePoints'
import { tryOrder } from '../preparation/tryOrder'
import { warnOfUntried } from '../preparation/warnOfUntried'

const largestNumber = 2n ** 256n

/**
 * What an earn order takes that nobody can read from its call: a provider's server may have called a token's own function,
 * which gives all away. Shares are given for what comes back at once.
 */
export async function warnOfEarnCall({
  backgroundApi,
  unsignedTx,
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
}): Promise<string[]> {
  const { encodedTx, stakingInfo } = unsignedTx
  if (!stakingInfo) return []
  const vault = await vaultFactory.getVault(account)
  if (!(await vault.hidesWork(unsignedTx))) return []
  const { label, send, asked, receive, protocol: provider } = stakingInfo
  const given = send ?? asked
  const order = { ...account, backgroundApi, encodedTx }
  const owner = await vault.getAccountAddress()
  const sold = given?.token.address
  const bought = receive && { token: receive.token.address, owner }
  const tried = await tryOrder({ ...order, sold, bought })
  // What moves nothing may let somebody take the deposit from then on.
  if (!tried || (tried.taken.length === 0 && tried.received === 0n)) {
    return warnOfUntried({ ...order, provider, text: ETranslations.swap_built_takes_more })
  }
  const count = ({ amount, token }: NonNullable<typeof given>) => countUnits(amount, token.decimals)
  const { received } = tried
  const isBack = receive && received > 0n && received * 100n >= count(receive) * 99n
  const isShare = (address: string) =>
    isBack && label !== EEarnLabels.Claim && !findKnownToken({ ...account, address })
  const token = foldEvmCase({ ...account, text: sold ?? '' })
  // Coins have a warning of their own.
  const most = token ? undefined : largestNumber
  const ordered = given ? [{ ...given.token, token, units: count(given), most }] : []
  const taken = tried.taken.filter((one) => (one.token ? !isShare(one.token) : sold === ''))
  return comparePoints([await comparePaid({ vault, ordered, taken })]).warnings
}
