/*
 * Finds out in steps whether a wallet may still bind a referral code, the local checks on its id
 * before any request. The modal uses the answer for its offer, and the mobile layout runs the
 * check without reading it.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useWalletBoundReferralCode } from '@kit/hooks/referral/useWalletBoundReferralCode'
import { accountHelpers } from '@shared/accounts/accountHelpers'

const unsupported = { isWalletSupported: false, shouldBoundReferralCode: false }

/** Whether the wallet can use a friend's code, and still lacks one. Without an answer neither is known. */
export function useCheckWalletReferralCodeBound({ walletId }: { walletId?: string }) {
  const { getReferralCodeBondStatus } = useWalletBoundReferralCode({ entry: 'modal' })
  const { result, isLoading, run } = usePromiseResult(
    async () => {
      if (!walletId) return unsupported
      if (!accountHelpers.isHdWallet({ walletId }) && !accountHelpers.isHwWallet({ walletId })) {
        return unsupported
      }
      const { serviceAccount, serviceReferralCode } = backgroundApiProxy
      const wallet = await serviceAccount.getWallet({ walletId }).catch(() => undefined)
      // A wallet that can't be read counts as unsupported, whereas a failure further down leaves
      // the whole result undefined.
      if (!wallet || wallet.isMocked || accountHelpers.isHwHiddenWallet({ wallet })) return unsupported
      const known = await serviceReferralCode.getWalletReferralCode({ walletId })
      // A stored record decides by itself: with a walletId and isBound false the answer is true,
      // without a walletId false. Only where there is no record is the status asked for.
      const shouldBoundReferralCode = known
        ? Boolean(known.walletId) && !known.isBound
        : await getReferralCodeBondStatus({ walletId })
      return { isWalletSupported: true, shouldBoundReferralCode }
    },
    [walletId, getReferralCodeBondStatus],
    { watchLoading: true, undefinedResultIfError: true, revalidateOnReconnect: true },
  )
  return {
    shouldBoundReferralCode: result?.shouldBoundReferralCode ?? false,
    isWalletSupported: result?.isWalletSupported ?? false,
    isLoadingReferralCodeButton: isLoading ?? true,
    refreshReferralCodeStatus: run,
  }
}
