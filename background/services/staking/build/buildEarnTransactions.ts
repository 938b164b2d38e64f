/*
 * Has the server build stake, unstake and claim transactions. Stake and unstake go through
 * describeOrder, which adds approval and vault fields to what describeAccount gathers from the
 * vault, the staking config and the device; a claim uses describeAccount directly. accountId stays
 * out of the request, which carries the account's address instead. A product without a config
 * throws before anything is built.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { EApproveType } from '@shared/enums/earn'
import { KelvraLocalError } from '@shared/errors'
import type { EarnBuildResult } from '@shared/types/earn'

type Background = { backgroundApi: BackgroundApi }

/** Amounts are decimal texts in token units. */
type EarnBuildQuery = {
  accountId: string
  networkId: string
  provider: string
  symbol: string
  amount?: string
  /** One of several positions. */
  identity?: string
}

type EarnOrderQuery = EarnBuildQuery & {
  approveType?: EApproveType
  permitSignature?: string
  protocolVault?: string
}

export async function buildStakeTransaction(
  order: Background & EarnOrderQuery & { term?: number; feeRate?: number },
): Promise<EarnBuildResult> {
  const { backgroundApi, accountId } = order
  // This runs before the referral check, so an order for an unknown product throws without
  // touching the referral code.
  const request = await describeOrder(order)
  const inviter = await backgroundApi.serviceReferralCode.checkAndUpdateReferralCode({ accountId })
  return backgroundApi.callServer('buildEarnStake', {
    ...request,
    ...(inviter && { bindedAccountAddress: inviter.address, bindedNetworkId: inviter.networkId }),
  })
}

export async function buildUnstakeTransaction(
  order: Background & EarnOrderQuery & { withdrawAll?: boolean },
): Promise<EarnBuildResult> {
  // describeOrder leaves vault out for providers that aren't vault-based; the default makes it an
  // empty text, so an unstake request has the field either way.
  const { vault = '', ...request } = await describeOrder(order)
  return order.backgroundApi.callServer('buildEarnUnstake', { ...request, vault })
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
  // A vault is sent only if the provider is vault-based and the caller gave one; otherwise the
  // claim request lacks the field.
  const isVaultBased = earnHelpers.isVaultBasedProvider({ providerName: query.provider })
  return backgroundApi.callServer('buildEarnClaim', {
    ...account,
    ...query,
    ...(claimTokenAddress && { rewardTokenAddress: claimTokenAddress }),
    ...(isVaultBased && vault && { vault }),
  })
}

/**
 * The type parameter and the rest object let fields that aren't named here, such as term, feeRate
 * or withdrawAll, pass through to the server unchanged.
 */
async function describeOrder<Order extends Background & EarnOrderQuery>({
  backgroundApi,
  accountId,
  protocolVault,
  approveType,
  permitSignature,
  ...query
}: Order) {
  const account = await describeAccount({ ...query, backgroundApi, accountId })
  const isVaultBased = earnHelpers.isVaultBasedProvider({ providerName: query.provider })
  return {
    ...account,
    ...query,
    approveType,
    // Approvals that were paid for need no signature, whatever the form still keeps.
    ...(approveType === EApproveType.Permit && { permitSignature }),
    ...(isVaultBased && { vault: protocolVault }),
  }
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
  // The public key is sent only where the product's config asks for it. Without a device,
  // firmwareDeviceType is undefined.
  return {
    accountAddress,
    ...(config.usePublicKey && { publicKey: pub }),
    firmwareDeviceType: device?.deviceType,
  }
}
