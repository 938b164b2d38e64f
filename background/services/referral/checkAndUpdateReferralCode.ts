import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { WalletReferralRecord } from '@shared/types/referral'

/** The account that the wallet is bound by, if it is. */
export async function checkAndUpdateReferralCode({
  backgroundApi: { serviceReferralCode, simpleDb },
  accountId,
}: {
  backgroundApi: BackgroundApi
  accountId: string
}): Promise<WalletReferralRecord | undefined> {
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
  const known = await serviceReferralCode.getWalletReferralCode({ walletId })
  if (!known) return undefined
  // What was known last must do: no payment waits for the referral programme.
  const isBound = await serviceReferralCode.checkWalletIsBoundReferralCode(known).catch(() => known.isBound)
  const referralCodeInfo = { ...known, isBound }
  if (isBound !== known.isBound) {
    await simpleDb.referralCode.setWalletReferralCode({ walletId, referralCodeInfo })
  }
  return isBound ? referralCodeInfo : undefined
}
