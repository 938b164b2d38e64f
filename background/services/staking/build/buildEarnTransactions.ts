import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { EApproveType } from '@shared/enums/earn'
import { KelvraLocalError } from '@shared/errors'
import type { EarnBuildResult } from '@shared/types/earn'

type Background = { backgroundApi: BackgroundApi }

/** Amounts are decimal texts in token units. */
export type EarnBuildQuery = {
  accountId: string
  networkId: string
  provider: string
  symbol: string
  amount?: string
  /** One of several positions. */
  identity?: string
}

type Approved = { approveType?: EApproveType; permitSignature?: string }

/** Approvals that were paid for need no signature, whatever the form still keeps. */
const describeApproval = ({ approveType, permitSignature }: Approved) => ({
  approveType,
  ...(approveType === EApproveType.Permit && { permitSignature }),
})

export async function buildStakeTransaction({
  backgroundApi,
  accountId,
  protocolVault,
  approveType,
  permitSignature,
  ...query
}: Background &
  EarnBuildQuery &
  Approved & { term?: number; feeRate?: number; protocolVault?: string }): Promise<EarnBuildResult> {
  const account = await describeAccount({ ...query, backgroundApi, accountId })
  const isVaultBased = earnHelpers.isVaultBasedProvider({ providerName: query.provider })
  const inviter = await backgroundApi.serviceReferralCode.checkAndUpdateReferralCode({ accountId })
  return backgroundApi.callServer('buildEarnStake', {
    ...account,
    ...query,
    ...describeApproval({ approveType, permitSignature }),
    ...(isVaultBased && { vault: protocolVault }),
    ...(inviter && { bindedAccountAddress: inviter.address, bindedNetworkId: inviter.networkId }),
  })
}

export async function buildUnstakeTransaction({
  backgroundApi,
  accountId,
  protocolVault,
  approveType,
  permitSignature,
  ...query
}: Background &
  EarnBuildQuery &
  Approved & { protocolVault?: string; withdrawAll?: boolean }): Promise<EarnBuildResult> {
  const account = await describeAccount({ ...query, backgroundApi, accountId })
  const isVaultBased = earnHelpers.isVaultBasedProvider({ providerName: query.provider })
  return backgroundApi.callServer('buildEarnUnstake', {
    ...account,
    ...query,
    ...describeApproval({ approveType, permitSignature }),
    vault: (isVaultBased && protocolVault) || '',
  })
}

export async function buildClaimTransaction({
  backgroundApi,
  accountId,
  claimTokenAddress,
  vault,
  ...query
}: Background &
  EarnBuildQuery & {
    /** The reward's token, where it is another one. */
    claimTokenAddress?: string
    vault?: string
  }): Promise<EarnBuildResult> {
  const account = await describeAccount({ ...query, backgroundApi, accountId })
  const isVaultBased = earnHelpers.isVaultBasedProvider({ providerName: query.provider })
  return backgroundApi.callServer('buildEarnClaim', {
    ...account,
    ...query,
    ...(claimTokenAddress && { rewardTokenAddress: claimTokenAddress }),
    ...(isVaultBased && vault && { vault }),
  })
}

/** For whom the server builds. */
async function describeAccount({
  backgroundApi: { serviceAccount, serviceStaking },
  accountId,
  networkId,
  provider,
  symbol,
}: Background & EarnBuildQuery) {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const { address: accountAddress, pub } = await vault.getAccount()
  const config = await serviceStaking.getStakingConfigs({ networkId, symbol, provider })
  if (!config) throw new KelvraLocalError('Staking config not found')
  // Some devices can't sign everything, and get another transaction.
  const device = await serviceAccount.getAccountDeviceSafe({ accountId })
  return {
    accountAddress,
    ...(config.usePublicKey && { publicKey: pub }),
    firmwareDeviceType: device?.deviceType,
  }
}
