/*
 * Finds the account that stands for a wallet when a referral code is bound. The wallet's kind is
 * checked first, then network and path are chosen, and last the address and public key are read. A
 * failure on the way gives null, just like an unsupported wallet, so callers can't tell the two
 * apart.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FIRST_BTC_TAPROOT_ADDRESS_PATH, FIRST_EVM_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { RefilledWallet } from '@shared/types/refilledRecords'

export type ReferralCodeWalletInfo = {
  wallet: RefilledWallet
  walletId: string
  networkId: string
  accountId: string
  address: string
  pubkey: string
  isBtcOnlyWallet: boolean
}

async function findInfo(walletId: string): Promise<ReferralCodeWalletInfo | null> {
  // Needs only the id, so other kinds of wallet are turned away before the background is asked.
  if (!accountHelpers.isHdWallet({ walletId }) && !accountHelpers.isHwWallet({ walletId })) return null
  const { serviceAccount, serviceHardware } = backgroundApiProxy
  const wallet = await serviceAccount.getWallet({ walletId })
  if (accountHelpers.isHwHiddenWallet({ wallet })) return null
  const isBtcOnlyWallet = await serviceHardware.isBtcOnlyWallet({ walletId })
  const { btc, eth } = getNetworkIdsMap()
  const [networkId, path] = isBtcOnlyWallet
    ? [btc, FIRST_BTC_TAPROOT_ADDRESS_PATH]
    : [eth, FIRST_EVM_ADDRESS_PATH]
  // For example, `hd-1` with the path m/44'/60'/0'/0/0 gives `hd-1--m/44'/60'/0'/0/0`.
  const accountId = `${walletId}--${path}`
  const { address, pub: pubkey } = await serviceAccount.getAccount({ accountId, networkId })
  return { wallet, walletId, networkId, accountId, address, pubkey, isBtcOnlyWallet }
}

/** The account by which a wallet is bound to a friend's code; null for a wallet that can't be bound. */
export const getReferralCodeWalletInfo = async (walletId?: string): Promise<ReferralCodeWalletInfo | null> =>
  walletId ? findInfo(walletId).catch(() => null) : null

/**
 * Hands out the same function at every render, so it can stand in dependency lists without causing
 * new work.
 */
export const useGetReferralCodeWalletInfo = () => getReferralCodeWalletInfo
