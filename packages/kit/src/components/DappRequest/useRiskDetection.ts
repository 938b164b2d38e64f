import { useEffect, useState, type ComponentProps } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { HostSecurity } from '@shared/types/hostSecurity'
import type { PeerCheck } from '@shared/types/peerCheck'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import type { DAppRequestFooter } from './DAppRequestFooter'
import {
  isCellSign,
  isCommandSign,
  isEthSignType,
  isForAnotherChain,
  isHashSign,
  isPaymentInside,
  isPrimaryTypeOrderSign,
  isPrimaryTypePermitSign,
} from './riskySignatures'

export type RiskDetection = {
  /** The footer has to show the box. */
  showContinueOperate: boolean
  /** The box is ticked, or there is none. */
  continueOperate: boolean
  setContinueOperate: (continueOperate: boolean) => void
  /** Missing while the check runs, empty without a site. */
  urlSecurityInfo?: Partial<HostSecurity>
  riskLevel: EHostSecurityLevel
  isRiskSignMethod: boolean
  /** The signature can cost the user their funds. */
  mayPay: boolean
  /** Without all of it, a site could be answered before it is checked. */
  footer: Pick<
    ComponentProps<typeof DAppRequestFooter>,
    'continueOperate' | 'setContinueOperate' | 'showContinueOperateCheckbox' | 'riskLevel' | 'isChecking'
  >
}

const askedFreely: readonly EHostSecurityLevel[] = [EHostSecurityLevel.Security, EHostSecurityLevel.Unknown]

/** What is known of a site counts for one that names it only if that was checked. */
function judgePeer({
  security,
  peerCheck,
}: {
  security: Partial<HostSecurity>
  peerCheck?: PeerCheck
}): Partial<HostSecurity> {
  if (peerCheck === 'false') {
    const alert = appLocale.intl.formatMessage({ id: ETranslations.dapp_wc_peer_false })
    return { level: EHostSecurityLevel.High, alert }
  }
  if (peerCheck !== 'unknown') return security
  const isTrusted = security.level === EHostSecurityLevel.Security
  return isTrusted ? { level: EHostSecurityLevel.Unknown } : { ...security, dapp: undefined }
}

/** Checks the site that asks, and whether the user has to agree to a risk first. */
export function useRiskDetection({
  origin,
  peerCheck,
  unsignedMessage,
  isSignIn = false,
  isSignInAbove = false,
  networkId,
}: {
  origin: string
  /** Of a site that asks through WalletConnect. */
  peerCheck?: PeerCheck
  unsignedMessage?: UnsignedMessage
  /** Its signature opens an account at the site. */
  isSignIn?: boolean
  /** That account is with the site above it, which may be a stranger's. */
  isSignInAbove?: boolean
  /** On which the message is asked for. */
  networkId?: string
}): RiskDetection {
  const { result } = usePromiseResult(async () => {
    const { serviceDiscovery } = backgroundApiProxy
    const security = origin ? await serviceDiscovery.checkUrlSecurity({ url: origin, from: 'app' }) : {}
    return { origin, security }
  }, [origin])
  const checked = result?.origin === origin ? result : undefined
  const urlSecurityInfo: Partial<HostSecurity> | undefined =
    checked && judgePeer({ security: checked.security, peerCheck })
  const riskLevel = urlSecurityInfo?.level ?? EHostSecurityLevel.Unknown

  const mayPay =
    unsignedMessage !== undefined &&
    (isEthSignType({ unsignedMessage }) ||
      (urlSecurityInfo !== undefined &&
        riskLevel !== EHostSecurityLevel.Security &&
        [
          isPrimaryTypePermitSign,
          isPrimaryTypeOrderSign,
          isCommandSign,
          isPaymentInside,
          isHashSign,
          isCellSign,
        ].some((isRisky) => isRisky({ unsignedMessage }))))
  const isRiskSignMethod =
    mayPay ||
    (unsignedMessage !== undefined &&
      (isForAnotherChain({ unsignedMessage, networkId }) ||
        isSignInAbove ||
        (isSignIn && peerCheck === 'unknown')))
  const showContinueOperate = isRiskSignMethod || !askedFreely.includes(riskLevel)

  // What was ticked goes with the box, and with the warnings above it: the site's check may bring worse ones.
  const reasons = showContinueOperate ? [riskLevel, isRiskSignMethod, mayPay].join(' ') : ''
  const [box, setBox] = useState({ reasons, isTicked: false })
  if (box.reasons !== reasons) setBox({ reasons, isTicked: false })
  const continueOperate = !showContinueOperate || (box.reasons === reasons && box.isTicked)

  useEffect(() => {
    defaultLogger.discovery.dapp.dappRiskDetect({
      riskLevel,
      showContinueOperateCheckBox: showContinueOperate,
      currentContinueOperate: continueOperate,
    })
  }, [riskLevel, showContinueOperate, continueOperate])

  const setContinueOperate = (isTicked: boolean) => setBox({ reasons, isTicked })
  return {
    showContinueOperate,
    continueOperate,
    setContinueOperate,
    urlSecurityInfo,
    riskLevel,
    isRiskSignMethod,
    mayPay,
    footer: {
      continueOperate,
      setContinueOperate,
      showContinueOperateCheckbox: showContinueOperate,
      riskLevel,
      isChecking: urlSecurityInfo === undefined,
    },
  }
}
