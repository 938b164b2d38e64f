/*
 * Turns a press on a claim button into a claim: it gathers the amount, its fiat value and what is
 * to be displayed from the row's context, and hands them to `useHandleClaim`. Around that it runs
 * the button's loading state, which ends when the claim settles or when the longest wait is over.
 * A counter shared by all presses decides whose end may clear that state.
 */
import { useRef } from 'react'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnActionRecord } from '@shared/types/earnText'
import type { EarnActionContext } from '../components/ProtocolDetails/earnActionContext'
import { useHandleClaim } from './useHandleClaim'

type ClaimAction = { actionIcon: EarnActionRecord; setLoading: (isLoading: boolean) => void }

/**
 * Only the button is freed after this; the claim itself runs on, so a second press can meet one
 * that is still open.
 */
const longestWait = getTimeDurationMs({ seconds: 10 })

/** Claims what a row's button stands for. */
export function useHandleClaimAction({ protocolInfo, tokenInfo, token, price }: EarnActionContext) {
  // Hooks have to run on every render, so missing ids are passed as empty text rather than
  // skipping the call.
  const claim = useHandleClaim({
    accountId: protocolInfo?.earnAccount?.accountId ?? '',
    networkId: tokenInfo?.networkId ?? '',
  })
  // The number of the latest press. As a ref it outlives renders without causing any.
  const latestRef = useRef(0)

  return async ({ actionIcon, setLoading }: ClaimAction) => {
    // If press 1 is still open when press 2 comes, the ref holds 2, and neither the timer nor the
    // end of press 1 clears the loading state.
    const own = ++latestRef.current
    // Who has pressed again since then waits for the newer claim.
    const free = () => own === latestRef.current && setLoading(false)
    const { balance, identity } = actionIcon.data ?? {}
    // `||` lets empty text fall through as well: a claimable of '' with a balance of '1.5' claims
    // '1.5', and with neither it is '0'.
    const claimAmount = protocolInfo?.claimable || balance || '0'
    setLoading(true)
    const timer = setTimeout(free, longestWait)
    try {
      await claim({
        claimType: actionIcon.type,
        symbol: protocolInfo?.symbol ?? '',
        protocolInfo,
        tokenInfo: tokenInfo && { ...tokenInfo, token },
        claimAmount,
        claimTokenAddress: token?.address || undefined,
        fiatValue: price && toDecimal(price).times(toDecimal(claimAmount)).toFixed(),
        identity,
        stakingInfo: {
          label: EEarnLabels.Claim,
          protocol: earnHelpers.getEarnProviderName({ providerName: tokenInfo?.provider ?? '' }),
          protocolLogoURI: protocolInfo?.providerDetail?.logoURI,
          receive: token && { token, amount: claimAmount },
          tags: protocolInfo?.stakeTag ? [protocolInfo.stakeTag] : [],
        },
      })
    } catch (error) {
      // Backing out is no error to show. Other errors end here too, after the toast, so callers
      // don't learn of them from the promise.
      if (!isCancelledByUser(error)) errorToastHelpers.toastIfError(error)
    } finally {
      clearTimeout(timer)
      free()
    }
  }
}
