import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { buildBindingRequest } from '@shared/endpoints/buildBindingRequest'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralCodeWalletInfo } from './useGetReferralCodeWalletInfo'

const { serviceReferralCode, serviceSend, serviceVudad, simpleDb } = backgroundApiProxy

/** The server knows whose code it is, but not who holds this phone. */
async function isOwnCode(inviteCode: string): Promise<boolean> {
  if (!(await serviceVudad.isLoggedIn())) return false
  const { items } = await serviceReferralCode.getInviteCodeList()
  return items.some(({ code }) => code === inviteCode.toUpperCase())
}

/** Signs for the code and has the server bind the wallet to it. Rejects with what is wrong with the code. */
export async function bindWallet({
  wallet: { walletId, accountId, address, networkId, pubkey },
  inviteCode,
}: {
  wallet: ReferralCodeWalletInfo
  inviteCode: string
}): Promise<void> {
  // Without an answer the server still judges the code.
  if (await isOwnCode(inviteCode).catch(() => false)) {
    throw new KelvraError({ key: ETranslations.referral_own_code })
  }
  const account = { accountId, networkId }
  const unsignedMessage = buildBindingRequest({ address, networkId, inviteCode })
  const signature =
    (await serviceReferralCode.autoSignBoundReferralCodeMessageByHDWallet({ ...account, unsignedMessage })) ??
    (await serviceSend.signMessage({ ...account, unsignedMessage }))
  await serviceReferralCode.boundReferralCodeWithSignedMessage({
    networkId,
    address,
    pubkey,
    referralCode: inviteCode,
    signature,
  })
  await simpleDb.referralCode.setWalletReferralCode({
    walletId,
    referralCodeInfo: { walletId, address, networkId, pubkey, inviteCode, isBound: true },
  })
}
