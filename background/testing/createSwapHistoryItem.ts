/*
 * Makes swap tokens and a pending swap history entry out of defaults, so that a test names just
 * the fields it cares about.
 */
import { EProtocolOfExchange, ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * Whether it is native follows from the given address: none gives true, '0x5fbd…' gives false. The
 * given fields come last, so an explicit isNative wins over this.
 */
export const createSwapToken = (fields: Partial<SwapToken>): SwapToken => ({
  networkId: 'evm--31337',
  contractAddress: '',
  symbol: 'ETH',
  name: 'Ether',
  decimals: 18,
  isNative: !fields.contractAddress,
  logoURI: '',
  networkLogoURI: '',
  ...fields,
})

/** One coin for 2000 test dollars, just sent. */
export function createSwapHistoryItem({
  account = { networkId: 'evm--31337' },
  toToken = { contractAddress: '0x5fbdb2315678afecb367f032d93f642f64180aa3', symbol: 'TUSD', decimals: 6 },
  ...txInfo
}: {
  account?: { accountId?: string; networkId: string }
  toToken?: Partial<SwapToken>
} & Partial<SwapHistoryItem['txInfo']>): SwapHistoryItem {
  // Just the coin paid with follows the account's network. For a swap on another network, toToken
  // needs its own networkId, or it stays on evm--31337.
  return {
    status: ESwapTxHistoryStatus.PENDING,
    accountInfo: { sender: account, receiver: account },
    txInfo: { sender: '0xpayer', receiver: '0xreceiver', ...txInfo },
    baseInfo: {
      fromToken: createSwapToken({ networkId: account.networkId }),
      toToken: createSwapToken(toToken),
      fromAmount: '1',
      toAmount: '2000',
    },
    swapInfo: { provider: { provider: 'one', providerName: 'One' }, protocol: EProtocolOfExchange.SWAP },
    date: { created: 1, updated: 1 },
  }
}
