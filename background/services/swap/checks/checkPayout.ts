import { BigNumber } from 'bignumber.js'
import { vaultFactory } from '@chains/vaultFactory'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * Whether an account can be paid what a swap brings: what its network refuses stays with the provider. Throws, in words
 * for the user, what is wrong with the account or the amount.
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
  await vault.validateSendAmount({ to: address, amount: counted, tokenBalance: '0', isNative })
  const tokenInfo = { ...token, name, isNative, address: contractAddress }
  return (await vault.checkCanHold({ address, token: tokenInfo })) ? 'possible' : 'lacksToken'
}
