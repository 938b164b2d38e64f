/*
 * Lets the user pick accounts for a WalletConnect proposal and approve it. The trigger list
 * reports each slot's account and whether the slot has settled; both are kept here by slot number.
 * The settled flags open the confirm button, and the accounts go to useApproveSession, which
 * answers the site.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import type { SessionProposalQuery } from '@background/services/walletConnect/approveSession'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  type DappApproveAction,
  type DappPageRequest,
  type RiskDetection,
} from '@kit/components/DappRequest'
import { ETranslations } from '@shared/locale/ETranslations'
import { WalletConnectAccountTriggerList, type SlotAccount } from '@kit/components/SiteAccounts'
import { DAppRequestedPermissionContent } from '../connect/DAppRequestedPermissionContent'
import { useApproveSession } from './useApproveSession'

type SessionRequestProps = {
  request: DappPageRequest<SessionProposalQuery>
  dappApprove: DappApproveAction
  risk: RiskDetection
}

/** An account for each of the chain families that the site wants. */
export function SessionRequest({ request, dappApprove, risk }: SessionRequestProps) {
  const { $sourceInfo: sourceInfo, sessionAccountsInfo } = request
  const { formatMessage } = useIntl()
  // A slot that hasn't reported yet has no entry, so useApproveSession must check for it in spite
  // of the type.
  const [slots, setSlots] = useState<Record<number, SlotAccount>>({})
  const [settled, setSettled] = useState<Record<number, boolean>>({})
  // With slots 0 and 1 asked for, { 0: true } isn't enough: slot 1 gives undefined, which counts
  // as not settled.
  const isSettled = sessionAccountsInfo.every(({ accountSelectorNum }) => settled[accountSelectorNum])
  const approve = useApproveSession({ request, slots, dappApprove })
  // Both handlers build on the state before them, not on the rendered one, so two slots that
  // report before the next render don't overwrite each other.
  return (
    <>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.dapp_connect_title })}
        subtitle={
          sourceInfo.peerCheck === 'unknown'
            ? formatMessage({ id: ETranslations.dapp_wc_peer_unknown })
            : undefined
        }
        origin={sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        <WalletConnectAccountTriggerList
          sceneUrl={sourceInfo.origin}
          sessionAccountsInfo={sessionAccountsInfo}
          handleAccountChanged={(slot, num) => setSlots((before) => ({ ...before, [num]: slot }))}
          handleSettledChanged={(isNow, num) => setSettled((before) => ({ ...before, [num]: isNow }))}
        />
        <DAppRequestedPermissionContent />
      </DAppRequestLayout>
      <DAppRequestFooter {...risk.footer} confirmButtonProps={{ disabled: !isSettled }} onConfirm={approve} />
    </>
  )
}
