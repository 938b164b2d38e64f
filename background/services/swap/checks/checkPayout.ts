import { BigNumber } from 'bignumber.js'
import { askInTime } from '@chains/base/nodes/askInTime'
import { vaultFactory } from '@chains/vaultFactory'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapToken } from '@shared/types/swapToken'

const patienceMs = getTimeDurationMs({ seconds: 5 })

/**
 * Whether an account can be paid what a swap or a purchase brings: what its network refuses stays with the provider.
 * Throws, in words for the user, what is wrong with the account or the amount. A node that is silent refuses nothing.
 */
export async function checkPayout({
  token: { contractAddress, isNative = contractAddress === '', name = '', ...token },
  address,
  amount = '',
}: {
  token: SwapToken
  address: string
  /** In token units. Missing while nobody knows it. */
  amount?: string
}): Promise<'possible' | 'lacksToken'> {
  const { networkId, decimals } = token
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  // A provider may name more decimals than the token has.
  const counted = amount && toDecimal(amount).toFixed(decimals, BigNumber.ROUND_DOWN)
  await Promise.race([
    vault.validateSendAmount({ to: address, amount: counted, tokenBalance: '0', isNative }),
    wait(patienceMs),
  ])
  const tokenInfo = { ...token, name, isNative, address: contractAddress }
  const canHold = await askInTime(() => vault.checkCanHold({ address, token: tokenInfo }))
  return canHold === false ? 'lacksToken' : 'possible'
}
