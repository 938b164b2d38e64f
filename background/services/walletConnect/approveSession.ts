/*
 * Takes one session proposal from its arrival to a stored connection. The site's address and the
 * networks it asks for are checked first, then the user decides in a modal, and after a yes the
 * session is approved and saved through settle. Every way out before that yes goes through refuse,
 * which answers the site and ends its link.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDAppConnectionModal } from '@shared/routes/modals/EDAppConnectionModal'
import { EModalRoutes } from '@shared/routes/modals/EModalRoutes'
import type { PeerCheck } from '@shared/types/peerCheck'
import type { ISignClient, ProposalTypes, SessionTypes } from '@walletconnect/types'
import type { ConnectionAccountInfo } from '../../dbs/simple/dappConnectionSlots'
import type { SessionSlot } from './namespaces'
import { readPeerOrigin } from './readPeerOrigin'
import { sessionErrors } from './sessionErrors'

/** What the page of a proposal is given beside its source. */
export type SessionProposalQuery = { proposal: ProposalTypes.Struct; sessionAccountsInfo: SessionSlot[] }

/** What it answers. */
export type SessionApproval = {
  accountsInfo: ConnectionAccountInfo[]
  supportedNamespaces: SessionTypes.Namespaces
}

const explain = (id: ETranslations) => new KelvraError({ message: appLocale.intl.formatMessage({ id }) })

/** Asks the user whether a site gets its session. What stands in its way is told to both. */
export async function approveSession({
  backgroundApi,
  wallet,
  proposal,
  peerCheck,
  signal,
  endLink,
  settle,
}: {
  backgroundApi: BackgroundApi
  wallet: ISignClient
  proposal: ProposalTypes.Struct
  peerCheck: PeerCheck
  signal: AbortSignal
  /** Else the site could ask again and again. */
  endLink: () => Promise<void>
  /** Runs what follows the user's yes. */
  settle: (run: () => Promise<void>) => Promise<void>
}): Promise<void> {
  const { serviceApp, serviceDApp, serviceWalletConnect } = backgroundApi
  const { id, proposer } = proposal
  const tell = (method: 'success' | 'error', title: string) => serviceApp.showToast({ method, title })
  // The toast appears only when an error is given. An aborted signal means that the proposal has
  // run out, so there is nothing left to reject, but the link is still ended.
  const refuse = async (reason: { code: number; message: string }, error?: unknown) => {
    if (error instanceof Error) tell('error', error.message)
    if (!signal.aborted) await wallet.reject({ id, reason })
    await endLink()
  }

  const origin = readPeerOrigin(proposer.metadata)
  if (!origin) return refuse(sessionErrors.userRejected, explain(ETranslations.dapp_wc_no_address))
  // A failure to work out the accounts counts as no usable network, and the proposal is refused
  // below instead of staying unanswered.
  const sessionAccountsInfo = await serviceWalletConnect
    .getSessionApprovalAccountInfo(proposal)
    .catch(() => [])
  if (sessionAccountsInfo.length === 0) {
    return refuse(sessionErrors.unsupportedChains, explain(ETranslations.dapp_wc_other_networks))
  }

  const query: SessionProposalQuery = { proposal, sessionAccountsInfo }
  let approval: SessionApproval
  try {
    approval = (await serviceDApp.openModal({
      request: {
        origin,
        scope: IInjectedProviderNames.$walletConnect,
        data: { method: 'wc_sessionPropose' },
        isWalletConnectRequest: true,
        peerCheck,
        signal,
      },
      screens: [EModalRoutes.DAppConnectionModal, EDAppConnectionModal.WalletConnectSessionProposalModal],
      params: query,
    })) as SessionApproval
  } catch {
    // Reached when the user declines and also when the signal ends the modal. No error is passed
    // on, so no toast tells users of their own choice.
    return refuse(sessionErrors.userRejected)
  }

  // Requests wait for what settle runs. Without that, a site's first request could arrive before
  // the connection is saved and be told that no account is connected.
  await settle(async () => {
    // Shows how far it got when something fails: without a topic the proposal can still be
    // refused, with one the session exists and has to be disconnected.
    let topic: string | undefined
    try {
      const { accountsInfo, supportedNamespaces: namespaces } = approval
      ;({ topic } = await wallet.approve({ id, namespaces }))
      // Only possible after the approval, which yields the topic that later requests are checked
      // against.
      await serviceDApp.saveConnectionSession({
        origin,
        accountsInfo,
        storageType: 'walletConnect',
        walletConnectTopic: topic,
      })
      tell('success', appLocale.intl.formatMessage({ id: ETranslations.global_connected }))
    } catch (error) {
      // A session without a connection would show nowhere.
      if (topic) await serviceWalletConnect.walletConnectDisconnect(topic)
      else await refuse(sessionErrors.userRejected).catch(() => undefined)
      throw error
    }
  }).catch((error: unknown) => {
    // The user gets a general message, while the error itself goes on to the caller, which logs
    // it.
    tell('error', explain(ETranslations.dapp_wc_failed).message)
    throw error
  })
}
