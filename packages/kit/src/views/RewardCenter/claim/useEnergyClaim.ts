/*
 * Claims energy for a Tron address and keeps track of when the next claim is possible. The last
 * claim time lives in simpleDb, from which the hook derives the remaining number; a successful
 * claim writes it, and the hook then reads it again. Progress, success and refusal are state of
 * the component, so they are gone after a remount while the stored time remains.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { TRON_CLAIM_PAUSE_MS } from '@shared/constants/tronResources'
import { getErrorText } from '@shared/errors/getErrorText'
import { buildTronClaimRequest } from '@shared/helpers/buildTronClaimRequest'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type Claimant = { account: Pick<NetworkAccount, 'address'>; network: Pick<ServerNetwork, 'id' | 'isTestnet'> }

async function claimEnergy({ account: { address }, network: { id: networkId, isTestnet } }: Claimant) {
  const { serviceAccountProfile, simpleDb } = backgroundApiProxy
  const body = buildTronClaimRequest({ accountAddress: address, isTestnet })
  // Must come before the write: when the request throws, no time is stored and the address can try
  // again.
  await serviceAccountProfile.sendProxyRequestWithTrxRes({ networkId, body })
  // The time stored is the one that was sent in the request, not that of the answer.
  const { sourceFlag, timestamp } = body.data
  await simpleDb.chainResource.updateTronClaimResourceInfo({
    accountAddress: address,
    lastClaimTime: timestamp,
  })
  defaultLogger.reward.tronReward.claimResource({
    networkId,
    address,
    sourceFlag,
    isSuccess: true,
    resourceType: 'energy',
    isAutoClaimed: false,
  })
}

/** One claim in 24 hours, those that are made with a payment counted. */
export function useEnergyClaim({ account, network }: Claimant) {
  const { formatMessage } = useIntl()
  const { address } = account
  const [isClaiming, setIsClaiming] = useState(false)
  const [hasClaimed, setHasClaimed] = useState(false)
  const [refusal, setRefusal] = useState('')
  const { result, run } = usePromiseResult(async () => {
    const { chainResource } = backgroundApiProxy.simpleDb
    // With nothing stored the last claim counts as time 0, in 1970, which is long past the pause,
    // so 1 remains. After a claim at time t, nextTime is t plus the pause and 0 remains until
    // then.
    const { lastClaimTime = 0 } =
      (await chainResource.getTronClaimResourceInfo({ accountAddress: address })) ?? {}
    const nextTime = lastClaimTime + TRON_CLAIM_PAUSE_MS
    return { nextTime, remaining: checkIsRecent(lastClaimTime, TRON_CLAIM_PAUSE_MS) ? 0 : 1 }
  }, [address])

  const claim = async () => {
    setIsClaiming(true)
    setRefusal('')
    try {
      await claimEnergy({ account, network })
      setHasClaimed(true)
      // Picks up the time just stored, so remaining is 0 before the button stops loading.
      await run({ alwaysSetState: true })
      Toast.success({ title: formatMessage({ id: ETranslations.global_success }) })
    } catch (error) {
      setRefusal(getErrorText(error))
    }
    setIsClaiming(false)
  }
  // Until the first read there is no result to spread, so remaining and nextTime are undefined.
  return { ...result, isClaiming, hasClaimed, refusal, claim }
}
