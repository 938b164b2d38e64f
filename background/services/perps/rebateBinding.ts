import type { BackgroundApi } from '@background/api/BackgroundApi'
import { perpsActiveAccountAtom } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

type Background = { backgroundApi: BackgroundApi }

/** What the exchange was sent when an account approved an agent. */
type AgentApproval = {
  action: Record<string, unknown>
  nonce: number
  signature: unknown
  signerAddress: string
}

/** The address by which our server knows a wallet whose accounts share the rebate; null for wallets without one. */
export async function getRebateBindingReferenceInfo({
  backgroundApi: { serviceAccount, serviceReferralCode },
  accountId,
  signerAddress,
}: Background & { accountId?: string | null; signerAddress: string }): Promise<{
  walletId: string
  referenceAddress: string
  referenceNetworkId: string
} | null> {
  if (!accountId) return null
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
  if (!accountHelpers.isHdWallet({ walletId }) && !accountHelpers.isHwWallet({ walletId })) return null
  const wallet = await serviceAccount.getWalletSafe({ walletId })
  if (!wallet || accountHelpers.isHwHiddenWallet({ wallet })) return null
  const known = await serviceReferralCode.getWalletReferralCode({ walletId })
  const boundAddress = known && networkHelpers.isEvmNetwork(known) ? known.address : undefined
  return {
    walletId,
    referenceAddress: boundAddress || wallet.firstEvmAddress || signerAddress,
    referenceNetworkId: presetNetworksMap.arbitrum.id,
  }
}

/** False only where the wallet has a rebate and this account of it doesn't. */
export async function checkInternalRebateBindingStatus({
  backgroundApi,
  accountId,
  accountAddress,
}: Background & { accountId?: string | null; accountAddress: string }): Promise<boolean> {
  const { serviceReferralCode } = backgroundApi
  try {
    const signerAddress = accountAddress
    const info = await getRebateBindingReferenceInfo({ backgroundApi, accountId, signerAddress })
    if (!info || info.referenceAddress.toLowerCase() === accountAddress.toLowerCase()) return true
    const isBound = (address: string) =>
      serviceReferralCode.checkWalletIsBoundReferralCode({ address, networkId: info.referenceNetworkId })
    return (await isBound(accountAddress)) || !(await isBound(info.referenceAddress))
  } catch {
    return true
  }
}

/** Has the rebate of the wallet count for the account, too. Never rejects. */
export async function reportAgentApprovalToBackend({
  backgroundApi,
  accountId,
  ...approval
}: Background & AgentApproval & { accountId?: string }): Promise<void> {
  const { serviceHyperliquid, serviceReferralCode } = backgroundApi
  const { signerAddress } = approval
  try {
    const owner = accountId ?? (await perpsActiveAccountAtom.get()).accountId
    const info = await getRebateBindingReferenceInfo({ backgroundApi, accountId: owner, signerAddress })
    if (!info) return
    await serviceReferralCode.bindPerpsWallet({ ...approval, referenceAddress: info.referenceAddress })
    serviceHyperliquid.checkInternalRebateBindingStatusWithCache.clear()
  } catch {
    // The next approval reports it again.
  }
}

/** For notifications about what happens to the account at the exchange. Never rejects. */
export async function notifyHyperliquidAccountBind({
  backgroundApi: { serviceAccount, serviceNotification },
  ...approval
}: Background & AgentApproval): Promise<void> {
  if (!approval.signerAddress) return
  try {
    const { accountId } = await perpsActiveAccountAtom.get()
    if (!accountId) return
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    const wallet = await serviceAccount.getWalletSafe({ walletId })
    const account = await serviceAccount.getDBAccountSafe({ accountId })
    const accountName = [wallet?.name, account?.name].filter(Boolean).join(' / ')
    await serviceNotification.notifyHyperliquidAccountBind({ ...approval, accountId, accountName })
  } catch {
    // Trading works without.
  }
}
