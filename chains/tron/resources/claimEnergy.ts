/*
 * Estimates the fee and, if the account's free energy doesn't cover the transaction, claims some
 * from the provider through the proxy. Gives undefined when no claim was sent. Otherwise it tells
 * whether the claim worked, along with the fee from the estimate made before it, which is the fee
 * without the claimed energy.
 */
import { calculateFeeForSend } from '@chains/display'
import { TRON_CLAIM_PAUSE_MS } from '@shared/constants/tronResources'
import { buildTronClaimRequest } from '@shared/helpers/buildTronClaimRequest'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { VaultBackground } from '../../base/types'

/** Until the network has given the account what was claimed, and an estimate counts it. */
const arrivalMs = 1000

/** Has the provider give the account free energy, once a day, if the transaction needs more than there is. */
export async function claimEnergy({
  backgroundApi: { serviceAccountProfile, serviceGas, simpleDb },
  isTestnet,
  ...transaction
}: {
  backgroundApi: VaultBackground
  accountId: string
  networkId: string
  accountAddress: string
  encodedTx: unknown
  isTestnet: boolean
}): Promise<Pick<TransferPayload, 'isTronResourceAutoClaimed' | 'txOriginalFee'> | undefined> {
  const { networkId, accountAddress } = transaction
  const { common, feeTron: levels = [] } = await serviceGas.estimateFee(transaction)
  // The second level if there is one, else the first; without either there is no need to compare
  // with.
  const feeTron = levels[1] ?? levels[0]
  if (!feeTron) return undefined
  const { energyTotal = 0, energyUsed = 0 } = feeTron.accountInfo ?? {}
  // With 100000 in total and 30000 used, 70000 are left: no claim for a need of 65000, but one for
  // 70000 or more. Without accountInfo, nothing counts as left.
  if (energyTotal - energyUsed > feeTron.requiredEnergy) return undefined
  const { lastClaimTime } = (await simpleDb.chainResource.getTronClaimResourceInfo({ accountAddress })) ?? {}
  if (checkIsRecent(lastClaimTime, TRON_CLAIM_PAUSE_MS)) return undefined

  const body = buildTronClaimRequest({ accountAddress, isTestnet })
  const { sourceFlag, timestamp } = body.data
  const answer = await serviceAccountProfile.sendProxyRequestWithTrxRes({
    networkId,
    body,
    returnRawData: true,
  })
  const isTronResourceAutoClaimed = isPlainObject(answer) && answer.code === 0
  // Also noted after a claim that was answered with a refusal, so the pause runs from the last
  // answered attempt. The time is the one in the request.
  await simpleDb.chainResource.updateTronClaimResourceInfo({ accountAddress, lastClaimTime: timestamp })
  defaultLogger.reward.tronReward.claimResource({
    networkId,
    address: accountAddress,
    sourceFlag,
    isSuccess: isTronResourceAutoClaimed,
    resourceType: 'energy',
    isAutoClaimed: true,
  })
  if (isTronResourceAutoClaimed) await wait(arrivalMs)
  const nativeTokenPrice = common.nativeTokenPrice ?? 0
  const { totalNative, totalFiat } = calculateFeeForSend({ feeInfo: { common, feeTron }, nativeTokenPrice })
  return { isTronResourceAutoClaimed, txOriginalFee: { totalNative, totalFiat } }
}
